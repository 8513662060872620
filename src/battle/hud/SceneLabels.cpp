#include "battle/hud/SceneLabels.h"

#include "battle/Actor.h"
#include "platform/base/Clock.h"
#include "platform/device/Screen.h"
#include "platform/render/Camera.h"
#include "platform/render/Gui.h"

// `pivot`: the share of the label's size that lies to the left of the position and above it.
static void Draw(const std::string& text, Vec3 position, Vec2 size, float pivot, const GuiStyle& style) {
    Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    const Vec3 at = camera->ToScreen(position);
    if (at.z <= 0) return;  // behind the camera
    Gui::Label({at.x - size.x * pivot, static_cast<float>(Screen::viewHeight) - at.y - size.y * pivot, size.x, size.y}, text,
               style);
}

void UIHPHud::UpdateHUD(std::int64_t hp, std::int64_t mhp, float percentage) {
    HOTFIX(UpdateHUD, hp, mhp, percentage);
    this->hp = hp;
    this->mhp = mhp;
}

void UIHPHud::OnGui() {
    HOTFIX(OnGui);
    if (!Actor) return;
    Draw(std::to_string(hp) + "/" + std::to_string(mhp), Actor->node().Pos(), {ContentWidth, ContentHeight}, 0.5F,
         {Color, FontSize, Align::Center});
}

void UIPopupNumber::Start() {
    HOTFIX(Start);
    node().DestroyAfter(FreeTime);
}

void UIPopupNumber::Update() {
    HOTFIX(Update);
    node().SetPos(node().Pos() + node().Up() * (0.5F * Clock::delta));
}

void UIPopupNumber::OnGui() {
    HOTFIX(OnGui);
    Draw(Value, node().Pos(), {ContentWidth, ContentHeight}, 0, {Color, FontSize});
}
