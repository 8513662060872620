#pragma once
#include <map>

#include "platform/render/Camera.h"

// A flat water surface. Before a camera draws it, the mirrored scene is rendered for that camera.
class DFWater : public Component {
public:
    enum class WaterMode { Simple, Reflective };

private:
    FIELDS(DFWater, Component, m_WaterMode, m_TextureSize, m_ClipPlaneOffset, m_ReflectLayers)
    OPTIONAL_FIELDS(DFWater, m_ReflectionTexture, m_HardwareWaterSupport)
public:
    WaterMode m_WaterMode = WaterMode::Reflective;  // if the material and the device support it, otherwise Simple
    int m_TextureSize = 256;
    float m_ClipPlaneOffset = 0.07F;  // objects closer to the surface than this are not mirrored
    int m_ReflectLayers = -1;

    WaterMode FindHardwareWaterSupport() const;
    WaterMode GetWaterMode() const;
    // Prepares the texture and the camera for the reflection. Returns no camera in Simple mode.
    void CreateWaterObjects(Ref<Camera> currentCamera, Ref<Camera>& reflectionCamera);
    static void UpdateCameraModes(Ref<Camera> src, Ref<Camera> dest);
    // Returns the matrix that mirrors points at the plane of all points p with dot(plane.xyz, p) + plane.w = 0.
    static void CalculateReflectionMatrix(Mat4& reflectionMat, Vec4 plane);
    // Returns the plane through `pos` in the camera's coordinates, raised by m_ClipPlaneOffset. `sideSign`: 1, or -1 to turn the
    // plane over.
    Vec4 CameraSpacePlane(Ref<Camera> cam, Vec3 pos, Vec3 normal, float sideSign) const;

    void OnNotice(Notice notice, const Args& args) override;
    void OnDisable() override;

private:
    void Prepare(Ref<Camera> camera);
    void RemoveUnusedCameras();
    void CreateTexture();
    void RenderReflection(const Camera& from, Camera& reflection);

    std::map<Ref<Camera>, Ref<Camera>> m_ReflectionCameras;  // by the camera that draws the water
    Ref<RenderTexture> m_ReflectionTexture;  // shared by all cameras
    int m_OldReflectionTextureSize = 0;
    WaterMode m_HardwareWaterSupport = WaterMode::Reflective;
    static inline bool s_InsideWater = false;  // a reflection is being rendered; water seen in it does not render its own
};
