#pragma once
#include "platform/render/RenderTexture.h"
#include "platform/scene/Component.h"

// Looks along its node's z. Screen points count pixels from the lower left; their z is the distance from the camera.
class Camera : public Component {
    FIELDS(Camera, Component, main, depth, clear, background, near, far, fov, aspect, orthographic, orthoSize, mask, area,
           depthTexture)
    OPTIONAL_FIELDS(Camera, target)
public:
    enum Clear { Sky, Colour, Depth, None };
    bool main = false;
    float depth = 0;  // lower is drawn earlier
    Clear clear = Colour;
    Color background{0, 0, 0, 1};
    float near = 0.3F, far = 1000, fov = 60;  // fov: from the lower to the upper edge
    float aspect = 0;  // 0: that of its part of the screen
    bool orthographic = false;
    float orthoSize = 5;  // half the height in the world
    int mask = -1;  // a bit for each layer
    Rect area{0, 0, 1, 1};  // its share of the screen
    Ref<RenderTexture> target;
    bool depthTexture = false;
    bool onlyShapes = false;  // where something is counts, not how it looks

    Vec3 ToScreen(Vec3 world) const;
    Vec3 ToWorld(Vec3 screen) const;
    Rect Pixels() const;  // its part of the screen or target
    static Rect PixelsOf(const Camera* camera);  // none: the whole screen
    float Aspect() const;

    // The world as the camera sees it (x right, y up, z away), and from there to -1..1 each way.
    Mat4 View() const;
    void SetView(std::optional<Mat4> view) { m_view = view; }  // none: follows the node again
    Mat4 Projection() const;
    void SetProjection(std::optional<Mat4> projection) { m_projection = projection; }  // none: from the members again
    Mat4 Oblique(Vec4 plane) const;  // the projection with another near plane, given in the camera's space

    Mat4 ScreenMatrix() const;  // from the world to pixels; divide by w

    void Render();  // once, now, also disabled
    static Ref<Camera> Main();
    static Ref<Camera> Current();  // drawing now
    static std::span<Camera* const> All();  // those switched on
    void OnEnable() override;
    void OnDisable() override;

    bool Sees(int layer) const { return (mask >> layer & 1) != 0; }

private:
    std::optional<Mat4> m_view, m_projection;
};
