/*
 * Keeps one window's visible or hidden state and turns its changes into hook calls and events.
 * UIManager calls CreateAnimation after loading, then Open, Hiding, Display and Close, which all
 * go through SetActiveByAlphaGroup; its result tells Display and Hiding whether anything changed.
 * A window does not close itself directly: CloseUIForm asks UIManager, which calls Close back.
 */
#include "ui/UIBaseForm.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "platform/motion/Clip.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"
#include "platform/ui/ScrollView.h"
#include "ui/OstrelHelper.h"
#include "ui/UIManager.h"
#include "ui/input/UIEventTrigger.h"

DESCRIBED_HERE(UIBaseForm)

void UIBaseForm::Awake() {
    HOTFIX(Awake);
    OnAwake();
}

void UIBaseForm::Update() {
    HOTFIX(Update);
    if (_isActive) OnUpdate();
    // Retried in each Update until the window is topmost; Close then clears the flag.
    if (_closePending) CloseUIForm();
}

// ---- For window classes
void UIBaseForm::CloseUIForm() {
    HOTFIX(CloseUIForm);
    UIManager::CloseUIForms(Ref<UIBaseForm>(this));
}

void UIBaseForm::CloseWhenOnTop() {
    HOTFIX(CloseWhenOnTop);
    // A closed window must not get the flag, or an Update after its next opening would close it
    // again.
    _closePending = m_inShowIndex != -1;
    CloseUIForm();
}

std::string UIBaseForm::Show(int id) {
    HOTFIX(Show, id);
    return Utility::WithLineBreaks(Global::GetString(id));
}

void UIBaseForm::RigisterButtonObjectEvent(std::string buttonName, Slot<> delHandle) {
    HOTFIX(RigisterButtonObjectEvent, buttonName, delHandle);
    if (Ref<Node> button = OstrelHelper::FindTheChildNode(node(), buttonName)) UIEventTrigger::Get(button)->onClick = delHandle;
}

void UIBaseForm::SetCampImageSprite(Ref<Image> image, std::string path, bool full) {
    HOTFIX(SetCampImageSprite, image, path, full);
    // Without full, "a" becomes KVImagePath("HeroBg/a"). The resize waits for the callback, as it
    // needs the loaded sprite.
    LoadSprite(image, full ? path : KVImagePath("HeroBg/" + path), Slot<>(this, [image] { image->NativeSize(); }));
}

void UIBaseForm::SetGroupBg(Ref<Image> image, std::string path) {
    HOTFIX(SetGroupBg, image, path);
    SetBgImageSprite(image, path, false);
}

bool UIBaseForm::IsActive() const {
    HOTFIX(IsActive);
    return _isActive;
}

// ---- For the window manager
void UIBaseForm::Open(int index, bool animation) {
    HOTFIX(Open, index, animation);
    m_inShowIndex = index;
    SetActiveByAlphaGroup(true);
    if (animation && _tween.Core()) {
        if (!_tween.Playing())
            _tween.SetEndValue(node().LocalScale());  // a running animation has not reached the final scale yet
        // The end value must be read before this line, or 0.5 would become the final scale.
        node().SetLocalScale(Vec3(0.5F));
        _tween.Restart();
    }
    if (Ref<ClipPlayer> clips = node().Get<ClipPlayer>()) {
        clips->Stop();
        clips->Play();
    }
}

void UIBaseForm::Display() {
    HOTFIX(Display);
    if (!SetActiveByAlphaGroup(true)) return;
    Guarded([&] { OnDisplay(); });
    if (_isActive) showEvent.Raise();  // it may have closed itself, or have opened a window that hides it
}

void UIBaseForm::Hiding() {
    HOTFIX(Hiding);
    if (!SetActiveByAlphaGroup(false)) return;
    Guarded([&] { OnHiding(); });
    hideEvent.Raise();
}

void UIBaseForm::Close() {
    HOTFIX(Close);
    // Set before OnClose and closeEvent, so that UIManager ignores a request to close this window
    // from there.
    m_inShowIndex = -1;
    _closePending = false;
    // The result is ignored: a window that was already hidden still gets OnClose.
    SetActiveByAlphaGroup(false);
    for (const Ref<ScrollView>& view : node().Below<ScrollView>(true)) view->ResetScroll();  // the next opening starts at the top
    Guarded([&] { OnClose(); });
    closeEvent.Raise();
}

bool UIBaseForm::SetActiveByAlphaGroup(bool isActive) {
    HOTFIX(SetActiveByAlphaGroup, isActive);
    if (m_needFixed != UIFixedType::Keep) UIManager::ShowFixed(m_needFixed == UIFixedType::Show);
    if (isActive == _isActive) return false;
    if (_alphaGroup) _alphaGroup->Show(isActive);
    _isActive = isActive;
    SetActive(isActive);
    return true;
}

void UIBaseForm::SetAlphaGroup(Ref<GroupAlpha> group) {
    HOTFIX(SetAlphaGroup, group);
    _alphaGroup = group;
    _isActive = true;  // a window that was just loaded counts as visible
}

void UIBaseForm::CreateAnimation() {
    HOTFIX(CreateAnimation);
    // UIType must be final by now. If no tween is made, Open skips the scaling.
    if (UIType.UIFormType != ::UIFormType::PopUp || !m_needAnimation) return;
    _tween = Tween::Scale(node(), node().LocalScale(), 0.3).Ease(Ease::OutBack).Keep().Paused().OnEnd([this] {
        OnAnimationComplete();
    });
}

void UIBaseForm::HideWhenPreload() {
    // Leaves the fixed layer alone, unlike SetActiveByAlphaGroup, so that a preload does not
    // change it under the window on the screen.
    HOTFIX(HideWhenPreload);
    _isActive = false;
    if (_alphaGroup) _alphaGroup->Show(false);
}

void UIBaseForm::InvokeOpen() {
    HOTFIX(InvokeOpen);
    openEvent.Raise();
}
