/*
 * Loads the two windows of a fight ahead of time and switches between them. Preload builds both,
 * with the result under an inactive node; ShowResult and HideResult then swap which one is active.
 * Either window may be missing after a failed load, so the methods check their reference before
 * they use it.
 */
#include "battle/panel/UIBattle.h"

#include "battle/BattleController.h"
#include "battle/panel/UI_BattleUIPanel.h"
#include "battle/result/UI_BattleResultPanel.h"
#include "core/Global.h"
#include "core/SysDialog.h"
#include "hotpatch/Hotfix.h"
#include "platform/assets/Template.h"
#include "platform/ui/Layout.h"
#include "ui/UIFormConst.h"

Routine UIBattle::Preload() {
    HOTFIX_ROUTINE(Preload);
    // Both loads are requested before the first wait, so the request for the second does not wait
    // until the first has finished.
    auto panel = LoadManager::LoadUIPrefab(UIFormConst::BattleUIPanel, m_loads);
    auto result = LoadManager::LoadUIPrefab(UIFormConst::BattleResultPanel, m_loads);
    co_await panel;
    co_await result;
    if (panel.Result()) m_bui = Global::AddChildUI(node(), panel.Result())->Get<UI_BattleUIPanel>();
    // On both early returns m_result stays null, which makes ShowResult leave the battle at once
    // instead of opening an empty window.
    if (!result.Result()) co_return;
    if (!result.Result()->Get<UI_BattleResultPanel>())  // the player could not leave the fight
        co_return SysDialog::ReportUnusableFile("Prefabs/UI/UI_BattleResultPanel");
    m_result = Node::Make("Result", node());  // inactive until ShowResult
    m_result->SetActive(false);
    m_result->GetLayout()->anchorMin = Vec2(0);  // full screen
    m_result->GetLayout()->anchorMax = Vec2(1);
    Global::AddChildUI(m_result, result.Result());
}

void UIBattle::ShowResult() {
    HOTFIX(ShowResult);
    if (m_bui) m_bui->SetActive(false);  // including everything that is open in it
    if (m_result) m_result->SetActive(true);
    else BattleController::Active->OnBattleExit();
}

void UIBattle::HideResult() {
    HOTFIX(HideResult);
    if (m_bui) m_bui->SetActive(true);
    if (m_result) m_result->SetActive(false);
}

void UIBattle::RefreshPetMp(int mp) {
    HOTFIX(RefreshPetMp, mp);
    if (m_bui) m_bui->RefreshPetMp(mp);
}

void UIBattle::PlayRandomBGM() {
    HOTFIX(PlayRandomBGM);
    if (m_bui) m_bui->PlayRandomBGM();
}

bool UIBattle::isPause() const {
    HOTFIX(isPause);
    return m_bui && m_bui->IsPaused();
}
