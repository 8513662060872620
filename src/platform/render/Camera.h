#pragma once
#include "platform/render/RenderTexture.h"
#include "platform/scene/Component.h"

// Looks along its node's z axis. Screen points are in pixels from the lower left corner; their z is the distance from the camera.
class Camera : public Component {
    FIELDS(Camera, Component, main, depth, clear, background, near, far, fov, aspect, orthographic, orthoSize, mask, area,
           depthTexture)
    OPTIONAL_FIELDS(Camera, target)
public:
    enum Clear { Sky, Colour, Depth, None };  // Sky does the same as Colour, Depth the same as None
    bool main = false;
    float depth = 0;  // lower is drawn earlier
    Clear clear = Colour;
    Color background{0, 0, 0, 1};
    float near = 0.3F, far = 1000, fov = 60;  // fov: vertical, in degrees
    float aspect = 0;  // width / height; 0: that of its part of the screen
    bool orthographic = false;
    float orthoSize = 5;  // half the visible height, in world units
    int mask = -1;  // the layers that it shows, one bit each
    Rect area{0, 0, 1, 1};  // its part of the screen, from 0 to 1
    Ref<RenderTexture> target;
    bool depthTexture = false;  // has no effect
    bool onlyShapes = false;  // for shadows: only the outlines of models matter, so they are drawn in a faster way

    Vec3 ToScreen(Vec3 world) const;
    Vec3 ToWorld(Vec3 screen) const;
    Rect Pixels() const;  // the area that it draws to, in pixels of the screen or target
    static Rect PixelsOf(const Camera* camera);  // null: the whole screen
    float Aspect() const;

    // View: from world to camera space (x right, y up, z forward). Projection: from camera to clip space, -1..1 on each axis.
    Mat4 View() const;
    void SetView(std::optional<Mat4> view) { m_view = view; }  // nullopt: follows the node again
    Mat4 Projection() const;
    void SetProjection(std::optional<Mat4> projection) { m_projection = projection; }  // nullopt: computed from the fields again
    Mat4 Oblique(Vec4 plane) const;  // the projection with `plane`, given in camera space, as near plane

    Mat4 ScreenMatrix() const;  // from world space to pixels, after division by w

    void Render();  // draws one image at this point of the frame, even if the camera is disabled
    static Ref<Camera> Main();
    static Ref<Camera> Current();  // the camera that is being drawn
    static std::span<Camera* const> All();  // all enabled cameras
    void OnEnable() override;
    void OnDisable() override;

    bool Sees(int layer) const { return (mask >> layer & 1) != 0; }

private:
    std::optional<Mat4> m_view, m_projection;
};
