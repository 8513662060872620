/*
 * Animates a furnace that opens while its button is held and fires when the button is clicked.
 * Pointer events start Open or Close, which move one opening value from wherever it stands, and
 * SetCompose decides whether a click fires or a release is refused. After a fire the furnace stays
 * open until ComposeFinish closes it, at once or after a shine.
 */
#include "features/items/Furnace.h"

#include "platform/render/Material.h"
#include "platform/render/Particles.h"
#include "platform/ui/Image.h"
#include "platform/ui/Pointer.h"
#include "ui/UISound.h"

static constexpr double kOpenTime = 0.3, kShineTime = 1.5;  // seconds
static constexpr float kOpen = 0.5F, kClosed = 0;  // values of the opening

void UI_Stove::Awake() {
    HOTFIX(Awake);
    Ref<PointerEvents> pointer = m_button->node().GetOrAdd<PointerEvents>();
    pointer->on[Pointer::Down].Subscribe(this, &UI_Stove::OnPress);
    pointer->on[Pointer::Up].Subscribe(this, &UI_Stove::OnRelease);
    pointer->on[Pointer::Click].Subscribe(this, &UI_Stove::OnClick);
    Color faded(1, 1, 1, 0);
    // Keep lets SetCompose pause and restart this one tween for as long as the furnace exists.
    tweener2 = Tween::Color(mBtnAni, faded, 0.7).Ease(Ease::InOutQuad).Loops(-1, Loop::BackAndForth).Keep().Paused();
    Reset();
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
static void PlaySound(const Ref<Image>& button, int clip) {
    if (Ref<UISound> sound = button->node().Get<UISound>()) sound->PlaySound(clip);
}

void UI_Stove::OnPress() {
    HOTFIX(OnPress);
    PlaySound(m_button, 0);
    if (canCompose) Open();
}

void UI_Stove::OnRelease() {  // also called when the touch is cancelled
    HOTFIX(OnRelease);
    if (canCompose) return Close();
    SetOpening(kOpen);  // so that the player sees it close
    Close();
    OnRefused.Call();
}

void UI_Stove::OnClick() {
    HOTFIX(OnClick);
    if (!canCompose) return;
    shineTween.Kill();  // the end of the previous shine would put out the new fire
    m_shine->SetActive(false);
    // Relies on the click arriving after the release: Open then replaces the closing that
    // OnRelease has started.
    Open();
    newFire->SetActive(false);  // restarts the effect
    newFire->SetActive(true);
    // Also marks that a fire took place; Close checks this when it ends.
    m_bg->SetActive(false);
    PlaySound(m_button, 1);
    OnFire.Call();
}

// ---- The result
void UI_Stove::ComposeFinish(bool fused) {
    HOTFIX(ComposeFinish, fused);
    if (!fused) return Close();
    m_shine->SetActive(true);
    shineTween.Kill();
    // The empty setter makes this a plain timer of 1.5 seconds.
    shineTween = Tween::Number(this, 0, 1, kShineTime, [](float) {}).OnEnd([this] {
        m_shine->SetActive(false);
        Close();
    });
}

void UI_Stove::OnClose() {
    HOTFIX(OnClose);
    // Otherwise the end of the shine would start Close on a furnace that has already been reset.
    shineTween.Kill();
    m_openingTween.Kill();
    Reset();
}

// ---- Appearance
void UI_Stove::SetOpening(float value) {
    HOTFIX(SetOpening, value);
    yc = value;
    if (m_stove->material) m_stove->material->Set("_YCutout", yc);
}

void UI_Stove::Open() {
    HOTFIX(Open);
    m_openingTween.Kill();
    // Starting from yc avoids a jump when the button is pressed again while the furnace is half
    // closed.
    m_openingTween = Tween::Number(this, yc, kOpen, kOpenTime, [this](float value) { SetOpening(value); });
}

void UI_Stove::Close() {
    HOTFIX(Close);
    m_openingTween.Kill();
    m_openingTween = Tween::Number(this, yc, kClosed, kOpenTime, [this](float value) { SetOpening(value); }).OnEnd([this] {
        // After a press without a fire m_bg is still active, and there is nothing to restore.
        if (!m_bg->node().Active()) Reset();
    });
}

void UI_Stove::Reset() {
    HOTFIX(Reset);
    SetOpening(kClosed);
    for (const Ref<Particles>& fire : m_fire) fire->emitting = false;
    m_bg->SetActive(true);
    m_shine->SetActive(false);
    newFire->SetActive(false);
}
