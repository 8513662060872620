#pragma once
#include "platform/scene/Component.h"

// Keeps looking at its target, and moves slightly up or down around it as the player tilts the device.
class CameraGyro : public Component {
    FIELDS(CameraGyro, Component, m_GyroMaxAngleOffsetX, m_GyroMinAngleOffsetX, m_UpateRate, m_GyroFactor, m_ValidRangeOffset,
           m_GyroInputType, m_EditorDebugInputOffset)
    OPTIONAL_FIELDS(CameraGyro, m_LookTargetTransform, m_InitEuler, m_CurFinalEuler, m_InitDir, m_CurFinalDir,
                    m_CurGyroInputOffset, m_CurTargetPos, m_fDistanceToTarget)
public:
    enum Gyro_inputType { RotateRate, RotationUnbiased, UserAcceleration };

    Ref<Node> m_LookTargetTransform;
    float m_GyroMaxAngleOffsetX = 6, m_GyroMinAngleOffsetX = 2;  // limits of the tilt in degrees, from the initial angle
    int m_UpateRate = 30;  // readings of the gyroscope per second
    float m_GyroFactor = 2;
    float m_ValidRangeOffset = 0.01F;  // smaller values are ignored, as hands tremble
    Gyro_inputType m_GyroInputType = RotateRate;
    Vec3 m_EditorDebugInputOffset{0};  // replaces the device's values for UserAcceleration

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
