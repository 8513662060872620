/*
 * Turns the gyroscope's x values into an angle that adds up over the frames within limits around
 * the initial one. Start records the initial angle, direction and distance, on which the later
 * steps depend. In LateUpdate, Tilt sets a new goal at the same distance from the target, and
 * Approach moves the node towards it.
 */
#include "fx/CameraGyro.h"

#include "hotpatch/Hotfix.h"
#include "platform/input/Input.h"
#include "platform/scene/Node.h"

// Normalizing a zero vector would divide by zero, so it stays zero.
static Vec3 Direction(Vec3 way) { return glm::length(way) > 0 ? glm::normalize(way) : Vec3(0); }

// Returns the point halfway between both on an arc around the origin.
static Vec3 ArcMidpoint(Vec3 from, Vec3 to) {
    // The sum of two unit vectors points halfway between them. The result's length is the average,
    // so lengths 10 and 20 give 15.
    const Vec3 direction = Direction(Direction(from) + Direction(to));
    if (direction == Vec3(0)) return (from + to) / 2.0F;  // opposite directions
    return direction * (glm::length(from) + glm::length(to)) / 2.0F;
}

float CameraGyro::GetClampValue(float fInitValue, float fCurValue, float fCurOffsetValue, float fMaxOffsetValue,
                                float fMinOffsetValue) {
    HOTFIX_STATIC(CameraGyro, GetClampValue, fInitValue, fCurValue, fCurOffsetValue, fMaxOffsetValue, fMinOffsetValue);
    // The signs of the limits do not matter. With an initial value of 10, a current one of 15, an
    // offset of 3 and a maximum of 6, the result is 16 instead of 18.
    const float value = std::min(fCurValue + fCurOffsetValue, fInitValue + std::abs(fMaxOffsetValue));
    return std::max(value, fInitValue - std::abs(fMinOffsetValue));
}

void CameraGyro::Start() {
    HOTFIX(Start);
    Input::gyro.enabled = true;
    // The minimum of 1 prevents a division by zero.
    Input::gyro.interval = 1.0F / static_cast<float>(std::max(m_UpateRate, 1));
    m_CurTargetPos = node().Pos();
    m_InitEuler = m_CurFinalEuler = node().Angles();
    if (!m_LookTargetTransform) return;
    const Vec3 way = node().Pos() - m_LookTargetTransform->Pos();
    m_InitDir = m_CurFinalDir = Direction(way);
    m_fDistanceToTarget = glm::length(way);
}

void CameraGyro::LateUpdate() {
    HOTFIX(LateUpdate);
    m_CurGyroInputOffset = ReadInput() * m_GyroFactor;
    if (std::abs(m_CurGyroInputOffset.x) > m_ValidRangeOffset) Tilt();
    // Runs even if the input was too small for Tilt, so the camera still finishes its way to the
    // last goal.
    if (m_LookTargetTransform && m_fDistanceToTarget > 0) Approach();
}

Vec3 CameraGyro::ReadInput() const {
    HOTFIX(ReadInput);
    switch (m_GyroInputType) {
        case RotateRate: return Input::gyro.rate;
        case RotationUnbiased: return Input::gyro.unbiasedRate;
        default: return m_EditorDebugInputOffset;
    }
}

void CameraGyro::Tilt() {
    HOTFIX(Tilt);
    m_CurFinalEuler.x =
        GetClampValue(m_InitEuler.x, m_CurFinalEuler.x, m_CurGyroInputOffset.x, m_GyroMaxAngleOffsetX, m_GyroMinAngleOffsetX);
    // Turns the initial direction by the total change of the angle, so rounding errors do not
    // build up from frame to frame.
    m_CurFinalDir = FromAngles({m_CurFinalEuler.x - m_InitEuler.x, 0, 0}) * m_InitDir;
    if (m_LookTargetTransform) m_CurTargetPos = m_LookTargetTransform->Pos() + Direction(m_CurFinalDir) * m_fDistanceToTarget;
}

void CameraGyro::Approach() {  // moves halfway to the new position in each frame
    HOTFIX(Approach);
    node().SetLocalPos(ArcMidpoint(node().Pos(), m_CurTargetPos));
    node().LookAt(m_LookTargetTransform->Pos());
}
