/*
 * Keeps a dark panel behind the pop-up it was last given and closes that pop-up when the panel is
 * tapped, if its mode is Auto. SetMaskWindow moves the panel, the window's 3D models and the
 * window to the end of their parents one after another, so the order of these calls decides what
 * is drawn in front. It also switches the post effect off, and CancelMaskWindow restores it.
 * GetInstance is empty until Awake has run.
 */
#include "ui/UIMaskManager.h"

#include "platform/render/Camera.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Image.h"
#include "platform/ui/Pointer.h"
#include "ui/UIManager.h"
#include "ui/stage/UI3D.h"
#include "ui/stage/UI3DHelper.h"

static Ref<UIMaskManager> _instance;

Ref<UIMaskManager> UIMaskManager::GetInstance() {
    HOTFIX_STATIC(UIMaskManager, GetInstance);
    return _instance;
}

void UIMaskManager::Awake() {
    HOTFIX(Awake);
    _instance = this;
    _goMaskPanel->GetOrAdd<PointerEvents>()->on[Pointer::Click].Subscribe(this, &UIMaskManager::OnClick);
}

void UIMaskManager::OnClick() {
    HOTFIX(OnClick);
    if (!_current || _current->UIType.UIFormShowMode != UIFormShowMode::Auto) return;
    EventSystem::IgnoreSecondTap();  // a second tap would close the window below, too
    _current->CloseUIForm();
}

void UIMaskManager::SetRPCamrea(bool ishow) {
    HOTFIX(SetRPCamrea, ishow);
    if (_scene3D) _scene3D->SetEnabled(ishow);
}

void UIMaskManager::ShowScene(bool ishow) {
    HOTFIX_STATIC(UIMaskManager, ShowScene, ishow);
    if (_instance) _instance->SetRPCamrea(ishow);
}

void UIMaskManager::SetMaskWindow(Ref<UIBaseForm> goDisplayUIForms, UIFormLucenyType lucenyType) {
    HOTFIX(SetMaskWindow, goDisplayUIForms, lucenyType);
    // A Pentrate window gets no active panel, so taps outside it never reach OnClick.
    bool masked = lucenyType != UIFormLucenyType::Pentrate;
    if (masked != _goMaskPanel->ActiveInScene()) {
        _goMaskPanel->SetActive(masked);
        _maskBG->color = masked ? Color{0, 0, 0, 0.7F} : Color{};
    }
    _maskBG->SetActive(true);
    // Bloom is switched off behind pop-ups. With several of them, it is switched on again only after the last one has closed.
    bool effect = UI3DHelper::SetPostEffect(false);
    // With two pop-ups, the first call can return true and the second false, because the effect is
    // already off. The OR keeps the true until CancelMaskWindow consumes it.
    _old_effect = _old_effect || effect;
    _goMaskPanel->ToLast();
    // Draw the window's 3D models in front of the mask, behind the window's own elements.
    if (Ref<UI3D> stage = goDisplayUIForms->m_ui3D; stage && stage->group) {
        stage->group->node().SetParent(goDisplayUIForms->node().Parent());
        stage->group->node().ToLast();
    }
    goDisplayUIForms->node().ToLast();
    // This has to follow the window's own move to the end, or the window would cover the fixed
    // layer.
    if (goDisplayUIForms->m_needFixed == UIFixedType::Show) UIManager::GetInstance()->m_transFixed->ToLast();
    _current = goDisplayUIForms;
}

void UIMaskManager::CancelMaskWindow() {
    HOTFIX(CancelMaskWindow);
    _goMaskPanel->SetActive(false);
    if (_normal && !_normal->Enabled()) {
        // The target is cleared first, so the camera is never enabled with its old one.
        _normal->target = {};
        _normal->SetEnabled(true);
    }
    if (std::exchange(_old_effect, false)) UI3DHelper::SetPostEffect(true);
    _maskBG->SetActive(false);
}
