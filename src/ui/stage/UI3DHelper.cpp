/*
 * Manages the stage that the windows' models share: its lights, its bloom and a group for each
 * window. Awake publishes the instance that UI3D asks for. Init must come before Show and Hide can
 * affect a window's group, since it creates that group below the root for pop-ups or for normal
 * windows. The other functions switch lights and effects depending on HD mode or battle.
 */
#include "ui/stage/UI3DHelper.h"

#include "core/GameManager.h"
#include "platform/render/Bloom.h"
#include "platform/render/Camera.h"
#include "platform/render/SceneEffects.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Layout.h"
#include "ui/UIBaseForm.h"
#include "ui/stage/UI3D.h"

static Ref<UI3DHelper> _instance;

Ref<UI3DHelper> UI3DHelper::GetInstance() {
    HOTFIX_STATIC(UI3DHelper, GetInstance);
    return _instance;
}

void UI3DHelper::Awake() {
    HOTFIX(Awake);
    _instance = this;
    ShadowEnable(GameManager::enableHD());
    // Without this camera or its Bloom, SetPostEffect changes nothing and returns false.
    if (m_NormalCamera) m_bloom = m_NormalCamera->node().Get<Bloom>();
}

bool UI3DHelper::SetPostEffect(bool enable) {
    HOTFIX_STATIC(UI3DHelper, SetPostEffect, enable);
    if (!_instance || !_instance->m_bloom) return false;
    // Read before the change, so that a caller can restore the previous state.
    bool before = _instance->m_bloom->Enabled();
    // Without HD mode the bloom stays off even if a window asks for it.
    _instance->m_bloom->SetEnabled(enable && GameManager::enableHD());
    return before;
}

// Switches the lights of a group on or off, except the main light.
static void SetOtherLights(const Ref<Node>& rig, const Ref<Light>& main, bool on) {
    if (!rig) return;
    // Without a main light all children of the group are switched.
    for (Node* light : rig->Children())
        if (!main || &main->node() != light) light->SetActive(on);
}

void UI3DHelper::ShadowEnable(bool flag) {
    HOTFIX(ShadowEnable, flag);
    // Independent of the flag, which only decides about the additional lights.
    if (ui_mlight) ui_mlight->shadows = false;
    SetOtherLights(ui_lightRoot, ui_mlight, flag);
    SetOtherLights(mb_lightRoot, mb_mlight, flag);
}

void UI3DHelper::ChangeLight(bool battle) {
    HOTFIX(ChangeLight, battle);
    // One group of lights is on at a time: that of the windows or that of the battle.
    if (ui_lightRoot) ui_lightRoot->SetActive(!battle);
    if (mb_lightRoot) mb_lightRoot->SetActive(battle);
}

// ---- Stages of the windows
static std::string RemoveCloneSuffix(std::string name) {
    static const std::string kClone = "(Clone)";
    std::size_t at = name.find(kClone);
    // Repeated suffixes are removed too: "Bag(Clone)(Clone)" becomes "Bag".
    while (at != name.npos) {
        name.erase(at, kClone.size());
        at = name.find(kClone);
    }
    return name;
}

void UI3DHelper::Init(Ref<UI3D> ui) {
    HOTFIX(Init, ui);
    Ref<Node> stage = Node::Make(RemoveCloneSuffix(ui->bform->node().name), ui->popup ? m_transPopUp3D : m_transNormal3D);
    if (Layout* layout = stage->GetLayout()) {
        // Anchors from 0 to 1 make the stage stretch with its parent.
        layout->anchorMin = Vec2(0);
        layout->anchorMax = Vec2(1);
    }
    stage->SetLocalScale(scale);
    ui->group = stage->Add<GroupAlpha>();
}

static void SetVisible(const Ref<UI3D>& ui, bool shown) {
    if (ui->group) ui->group->Show(shown);
    // Showing the window again also undoes an earlier SetModelVisible(false).
    if (ui->model) ui->model->SetActive(shown);
}

void UI3DHelper::Show(Ref<UI3D> ui) {
    HOTFIX(Show, ui);
    SetVisible(ui, true);
}

void UI3DHelper::Hide(Ref<UI3D> ui) {
    HOTFIX(Hide, ui);
    SetVisible(ui, false);
}
