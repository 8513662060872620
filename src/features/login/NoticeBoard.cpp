/*
 * Shows the launch server's notice and holds up the launch until it is closed. The panel fills
 * itself from GameData in Start, and WaitForClosePlacard watches it through Active.
 */
#include "features/login/NoticeBoard.h"

#include "core/GameManager.h"
#include "data/GameData.h"
#include "hotpatch/Hotfix.h"

void UI_PlacardPanel::Awake() {
    HOTFIX(Awake);
    if (m_OkBtn) m_OkBtn->onClick.Subscribe(this, &UI_PlacardPanel::OkClick);
}

void UI_PlacardPanel::Start() {
    HOTFIX(Start);
    Active = this;
    ShowPlacardInfo();
}

void UI_PlacardPanel::ShowPlacardInfo() {
    HOTFIX(ShowPlacardInfo);
    const GameData& data = *GameManager::GameData();
    m_Title->text = data.m_placardTitle;
    m_Content->text = data.m_placardContent;
    // Unless m_oktype is 1 the button is hidden, and the player's way to close the panel goes with
    // it.
    if (m_OkBtn) m_OkBtn->SetActive(data.m_oktype == 1);
}

void UI_PlacardPanel::OkClick() {
    HOTFIX(OkClick);
    SetActive(false);
}

bool WaitForClosePlacard::Check() {
    HOTFIX(Check);
    const Ref<UI_PlacardPanel>& placard = UI_PlacardPanel::Active;
    const bool canEnter = GameManager::GameData()->m_entertype == 1;
    if (placard && !canEnter) placard->SetActive(true);
    return placard && canEnter && !placard->node().Active();  // no notice yet: still loading
}
