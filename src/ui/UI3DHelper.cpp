/*
 * Switches the bloom and the two light rigs of the current helper, which Awake stores in
 * _instance. Awake also applies the HD setting to the lights and looks up the Bloom on the
 * camera's node, so SetPostEffect has no effect before it has run.
 */
#include "ui/UI3DHelper.h"

#include "core/GameManager.h"
#include "platform/render/Camera.h"
#include "platform/render/SceneEffects.h"

static Ref<UI3DHelper> _instance;

Ref<UI3DHelper> UI3DHelper::GetInstance() {
    HOTFIX_STATIC(UI3DHelper, GetInstance);
    return _instance;
}
void UI3DHelper::Awake() {
    HOTFIX(Awake);
    _instance = this;
    ShadowEnable(GameManager::enableHD());
    if (m_NormalCamera) m_bo = m_NormalCamera->node().Get<Bloom>();
}
bool UI3DHelper::SetPostEffect(bool enable) {
    HOTFIX_STATIC(UI3DHelper, SetPostEffect, enable);
    if (!_instance || !_instance->m_bo) return false;
    bool before = _instance->m_bo->Enabled();
    // Without HD the bloom stays off even if `enable` is true. The caller receives the earlier
    // state and can restore it later.
    _instance->m_bo->SetEnabled(enable && GameManager::enableHD());
    return before;
}
// The main light of each rig stays on, without shadows.
static void SwitchOthers(const Ref<Node>& rig, const Ref<Light>& main, bool on) {
    if (!rig) return;
    for (Node* light : rig->Children())
        if (!main || &main->node() != light) light->SetActive(on);
}
void UI3DHelper::ShadowEnable(bool flag) {
    HOTFIX(ShadowEnable, flag);
    // The main light casts no shadows whatever the flag is; the flag switches only the other
    // lights of both rigs.
    if (ui_mlight) ui_mlight->shadows = false;
    SwitchOthers(ui_lightRoot, ui_mlight, flag);
    SwitchOthers(mb_lightRoot, mb_mlight, flag);
}
void UI3DHelper::ChangeLight(bool battle) {
    HOTFIX(ChangeLight, battle);
    if (ui_lightRoot) ui_lightRoot->SetActive(!battle);
    if (mb_lightRoot) mb_lightRoot->SetActive(battle);
}
