/*
 * Opens the formation window for a given type of fight, takes the player's team and hands it to
 * the matching FormationKind to be sent. OnInitedData turns the arguments into the type, pet and
 * hero list, and the child page mSetFormationWin draws them. ClickFight itself leaves the window
 * open. The server's answer arrives in OnRefreshData, which closes the window if the saved team
 * belongs to the current type.
 */
#include "features/formation/FormationWindow.h"

#include "core/TextOrDefault.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/formation/FormationCells.h"
#include "features/formation/FormationKinds.h"
#include "features/formation/FormationTeam.h"
#include "net/NetGameManager.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"

// ---- Opening
void UI_FormationPanel::OnAwake() {
    HOTFIX(OnAwake);
    mInstance = this;
    CurFormationList.resize(6);
    PrepareTeam();
    SetCaptions({{mDesc1, 5089}, {mDesc2, 5090}});
}

void UI_FormationPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    StopMoving();
    ShowPetLock();
    CurPetTabId = 0;
    // Without a type there is nothing to set up, so the former type and heroes stay, but the pet
    // is already cleared.
    if (data.size() < 2) return;
    mFormationType = data.at(1).As<FormationType>();
    mCurCamp = CampTypeEnum::None;
    mTitle->text = Show(mFormationType == FormationType::ArenaDefence ? 5024 : 5088);
    mTrans->SetLocalY(mShowHp() ? 12 : 0);
    if (data.size() > 2) {
        if (const FormationKind* kind = FormationKind::Find(mFormationType)) CurPetTabId = kind->LastPet(data);
        if (mFormationType == FormationType::ArenaDefence) Player().mCrystalArenaWinRefresh = true;
        CurFormationList = data.at(2).As<std::vector<std::int64_t>>();
        // A list of four guids is padded with two zeros and a longer one is cut to six, the size
        // that ChosenTeam requires.
        CurFormationList.resize(UI_BattleFormationWin::mCellMax);
    }
    // The pet has to be set by now, because OpenWin copies it to the player's m_CurrentPetTabId,
    // from which ClickFight sends it.
    if (data.at(0).As<int>() == 0) mSetFormationWin->OpenWin();
    else mSetFormationWin->CloseWin();
    ShowHeroes();
}

void UI_FormationPanel::ShowPetLock() {
    HOTFIX(ShowPetLock);
    const bool locked = Player().m_level < GameConfigData::petopenlv;
    m_ChosePetLockBtn->SetActive(locked);
    m_ChosePetText->text = locked ? "" : TextOrDefault(2099021, "选择魔兽");
}

bool UI_FormationPanel::CanFight(std::int64_t guid) const {
    HOTFIX(CanFight, guid);
    // IsDead matters in the expedition alone, the one type where mShowHp is true.
    return UI_TeamWindow::CanFight(guid) && !(mShowHp() && IsDead(guid));
}

// ---- Refreshing
void UI_FormationPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    const auto code = data.GetInteger(0).value_or(0);
    if (code == SkipRefused) return mSetFormationWin->ShowSkip();
    const bool savesDefence = mFormationType == FormationType::Team3v3Defence;
    const bool savesTeam = mFormationType == FormationType::ArenaDefence || mFormationType == FormationType::GuildWar;
    // The code has to fit the type: TeamSaved closes the window for ArenaDefence or GuildWar,
    // DefenceSaved for Team3v3Defence. TeamSaved during an expedition is ignored.
    const bool isSaved = (code == TeamSaved && savesTeam) || (code == DefenceSaved && savesDefence);
    if (!isSaved) return;  // a late response: the window is now open for another fight
    // The fourth argument is optional, and a missing one counts as false.
    const bool fromChat = savesDefence && Params.Get<bool>(3).value_or(false);
    CloseWhenOnTop();  // a tip may cover the window
    if (fromChat) UIManager::ShowUIForms(UIFormConst::Team3v3HallTeams);
}

void UI_FormationPanel::OnReconnect() {  // the server has sent all heroes again
    HOTFIX(OnReconnect);
    ShowHeroes();
}

void UI_FormationPanel::UpdateFormationCells() {
    HOTFIX(UpdateFormationCells);
    mSetFormationWin->ShowTeam();
}

Ref<Node> UI_FormationPanel::CellAt(int position) const {
    HOTFIX(CellAt, position);
    return mSetFormationWin->CellAt(position);
}

int UI_FormationPanel::MinLevel() const {
    HOTFIX(MinLevel);
    return mShowHp() ? GameConfigData::ExpeditionMinLevel : 0;
}

// ---- Buttons
void UI_FormationPanel::ClickFight() {
    HOTFIX(ClickFight);
    const int pet = Player().m_CurrentPetTabId;
    if (const FormationKind* kind = FormationKind::Find(mFormationType)) kind->Send({CurFormationList, pet, Params});
}

void UI_FormationPanel::ClickSkip(int skip) {
    HOTFIX(ClickSkip, skip);
    if (mFormationType == FormationType::ArenaAttack) NetGameManager::sendmsg(GAME_MSG_ID::ARENASKIP, {{"skip", skip}});
    if (mFormationType == FormationType::Challenge) NetGameManager::sendmsg(GAME_MSG_ID::CHALLENGESKIP, {{"skip", skip}});
}

void UI_FormationPanel::ClosePanel() {
    HOTFIX(ClosePanel);
    RefreshArenaWindows();
    CloseUIForm();
}
