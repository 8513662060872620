#pragma once
#include "platform/scene/Component.h"

// Looks at its target from a little higher or lower as the player tilts the device.
class CameraGyro : public Component {
    FIELDS(CameraGyro, Component, m_GyroMaxAngleOffsetX, m_GyroMinAngleOffsetX, m_UpateRate, m_GyroFactor, m_ValidRangeOffset,
           m_GyroInputType, m_EditorDebugInputOffset)
    OPTIONAL_FIELDS(CameraGyro, m_LookTargetTransform, m_InitEuler, m_CurFinalEuler, m_InitDir, m_CurFinalDir,
                    m_CurGyroInputOffset, m_CurTargetPos, m_fDistanceToTarget)
public:
    enum Gyro_inputType { RotateRate, RotationUnbiased, UserAcceleration };

    Ref<Node> m_LookTargetTransform;
    float m_GyroMaxAngleOffsetX = 6, m_GyroMinAngleOffsetX = 2;  // degrees up and down from where it began
    int m_UpateRate = 30;  // how often a second the device is asked
    float m_GyroFactor = 2;
    float m_ValidRangeOffset = 0.01F;  // less than this is a hand that trembles
    Gyro_inputType m_GyroInputType = RotateRate;
    Vec3 m_EditorDebugInputOffset{0};  // in place of the device, for UserAcceleration

    static float GetClampValue(float fInitValue, float fCurValue, float fCurOffsetValue, float fMaxOffsetValue,
                               float fMinOffsetValue);

    void Start() override;
    void LateUpdate() override;

private:
    Vec3 ReadInput() const;
    void Tilt();
    void Approach();

    Vec3 m_InitEuler{0}, m_CurFinalEuler{0};
    Vec3 m_InitDir{0}, m_CurFinalDir{0};  // from the target to the camera
    Vec3 m_CurGyroInputOffset{0}, m_CurTargetPos{0};
    float m_fDistanceToTarget = 0;
};
