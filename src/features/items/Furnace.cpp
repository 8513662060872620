#include "features/items/Furnace.h"

#include "platform/render/Material.h"
#include "platform/render/Particles.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Image.h"
#include "platform/ui/Pointer.h"
#include "ui/UISound.h"

static constexpr double kOpen = 0.3, kShine = 1.5;

void UI_Stove::Awake() {
    HOTFIX(Awake);
    Ref<PointerEvents> pointer = m_button->node().GetOrAdd<PointerEvents>();
    pointer->on[Pointer::Down].Subscribe(this, &UI_Stove::OnPress);
    pointer->on[Pointer::Up].Subscribe(this, &UI_Stove::OnRelease);
    pointer->on[Pointer::Click].Subscribe(this, &UI_Stove::OnClick);
    Color faded(1, 1, 1, 0);
    tweener2 = Tween::Color(mBtnAni, faded, 0.7).Ease(Ease::InOutQuad).Loops(-1, Loop::BackAndForth).Keep().Paused();
    Rest();
}
void UI_Stove::SetCompose(bool value) {
    HOTFIX(SetCompose, value);
    canCompose = value;
    m_power->color.a = value ? 1 : 0;
    m_button_press->color.a = value ? 0 : 1;
    if (value) tweener2.Pause();
    else tweener2.Restart();
}

// ---- Input
static void Sound(const Ref<Image>& button, int clip) {
    if (Ref<UISound> sound = button->node().Get<UISound>()) sound->PlaySound(clip);
}
void UI_Stove::OnPress() {
    HOTFIX(OnPress);
    Sound(m_button, 0);
    if (canCompose) Rise();
}
void UI_Stove::OnRelease() {  // also called when the touch is cancelled
    HOTFIX(OnRelease);
    if (!canCompose) Cut(0.5F);
    Fall();
    if (!canCompose) OnRefused.Call();
}
void UI_Stove::OnClick() {
    HOTFIX(OnClick);
    EventSystem::EndTaps();  // otherwise a double tap would also compose the remaining items
    if (!canCompose) return;
    Rise();
    newFire->SetActive(false);  // restarts the effect
    newFire->SetActive(true);
    m_bg->SetActive(false);
    Sound(m_button, 1);
    OnFire.Call();
}

// ---- The result
void UI_Stove::ComposeFinish(bool fused) {
    HOTFIX(ComposeFinish, fused);
    if (!fused) return Fall();
    m_shine->SetActive(true);
    shineTween.Kill();
    shineTween = Tween::Number(this, 0, 1, kShine, [](float) {}).OnEnd([this] {
        m_shine->SetActive(false);
        Fall();
    });
}
void UI_Stove::OnClose() {
    HOTFIX(OnClose);
    shineTween.Kill();
    m_cut.Kill();
    Rest();
}

// ---- Appearance
void UI_Stove::Cut(float value) {
    HOTFIX(Cut, value);
    yc = value;
    if (m_stove->material) m_stove->material->Set("_YCutout", yc);
}
void UI_Stove::Rise() {
    HOTFIX(Rise);
    m_cut.Kill();
    m_cut = Tween::Number(this, yc, 0.5F, kOpen, [this](float value) { Cut(value); });
}
void UI_Stove::Fall() {
    HOTFIX(Fall);
    m_cut.Kill();
    m_cut = Tween::Number(this, yc, 0, kOpen, [this](float value) { Cut(value); }).OnEnd([this] {
        if (!m_bg->node().Active()) Rest();
    });
}
void UI_Stove::Rest() {
    HOTFIX(Rest);
    Cut(0);
    for (const Ref<Particles>& fire : m_fire) fire->emitting = false;
    m_bg->SetActive(true);
    m_shine->SetActive(false);
    newFire->SetActive(false);
}
