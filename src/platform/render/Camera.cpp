#include "platform/render/Camera.h"

#include <glm/gtc/matrix_transform.hpp>

#include "platform/device/Screen.h"
#include "platform/scene/Node.h"

template struct Registered<Camera>;

Rect Camera::Pixels() const {
    Vec2 whole = target ? Vec2(target->width, target->height) : Vec2(Screen::viewWidth, Screen::viewHeight);
    Rect part = area.Intersect({0, 0, 1, 1});
    return {part.x * whole.x, part.y * whole.y, part.width * whole.x, part.height * whole.y};
}

Rect Camera::PixelsOf(const Camera* camera) {
    if (camera) return camera->Pixels();
    return {0, 0, static_cast<float>(Screen::viewWidth), static_cast<float>(Screen::viewHeight)};
}

float Camera::Aspect() const {
    if (aspect > 0) return aspect;
    Rect pixels = Pixels();
    return pixels.height > 0 ? pixels.width / pixels.height : 1;
}

Mat4 Camera::View() const {
    if (m_view) return *m_view;
    Mat4 toWorld = glm::mat4_cast(node().Rot());  // ignores the node's scale
    toWorld[3] = Vec4(node().Pos(), 1);
    return glm::inverse(toWorld);
}

Mat4 Camera::Projection() const {
    if (m_projection) return *m_projection;
    if (orthographic) return glm::orthoLH_NO(-orthoSize * Aspect(), orthoSize * Aspect(), -orthoSize, orthoSize, near, far);
    return glm::perspectiveLH_NO(glm::radians(fov), Aspect(), near, far);
}

// Moves the near plane to `plane`. Objects stay where they are on the screen, but the far plane tilts.
//
// In clip space, the near plane is at z = -w and the far plane at z = w. The new row for z is `scaled` minus the row for w. It
// gives -w on the plane, where dot(scaled, point) is 0. The scale makes it w at the corner of the view that is farthest from the
// plane, so that the whole view stays in front of the far plane.
Mat4 Camera::Oblique(Vec4 plane) const {
    Mat4 projection = Projection();
    Vec4 corner = glm::inverse(projection) * Vec4(glm::sign(plane.x), glm::sign(plane.y), 1, 1);
    Vec4 scaled = plane * (2 / glm::dot(plane, corner));
    for (int column = 0; column < 4; ++column) projection[column][2] = scaled[column] - projection[column][3];
    return projection;
}

Vec3 Camera::ToScreen(Vec3 world) const {
    const Vec4 inView = View() * Vec4(world, 1);
    const Vec4 clip = Projection() * inView;
    const float w = clip.w == 0 ? 1e-6F : clip.w;
    const Vec2 share = (Vec2(clip) / w + 1.0F) / 2.0F;  // of the camera's pixels, from 0 to 1
    const Rect pixels = Pixels();
    return {pixels.x + share.x * pixels.width, pixels.y + share.y * pixels.height, inView.z};
}

Vec3 Camera::ToWorld(Vec3 screen) const {
    const Rect pixels = Pixels();
    const Mat4 projection = Projection();
    const Vec4 ahead = projection * Vec4(0, 0, screen.z, 1);  // the point at that distance in the middle of the view
    const float depth = ahead.w == 0 ? 0 : ahead.z / ahead.w;
    const Vec4 clip((screen.x - pixels.x) / pixels.width * 2 - 1, (screen.y - pixels.y) / pixels.height * 2 - 1, depth, 1);
    const Vec4 inView = glm::inverse(projection) * (clip * ahead.w);
    return Vec3(glm::inverse(View()) * Vec4(inView.x, inView.y, screen.z, 1));
}

Mat4 Camera::ScreenMatrix() const {
    Rect pixels = Pixels();
    Mat4 toPixels(1);
    toPixels[0][0] = pixels.width / 2;
    toPixels[1][1] = pixels.height / 2;
    toPixels[3] = Vec4(pixels.Center(), 0, 1);
    return toPixels * Projection() * View();
}

static std::vector<Camera*>& EnabledCameras() {
    static auto& cameras = *new std::vector<Camera*>;
    return cameras;
}

void Camera::OnEnable() { EnabledCameras().push_back(this); }
void Camera::OnDisable() { std::erase(EnabledCameras(), this); }
std::span<Camera* const> Camera::All() { return EnabledCameras(); }

Ref<Camera> Camera::Main() {
    for (Camera* camera : EnabledCameras())
        if (camera->main) return camera;
    return {};
}
