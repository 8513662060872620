/*
 * Runs the page with the six hero cells, the pet, the bonuses and the buttons. The formation type,
 * hero list and pet are read from the panel through mPanel, and clicks on fight, skip and close go
 * back to it. The bonuses are computed from the hero list, by counting heroes per camp and
 * comparing the counts with the bonus table. While the pet page is open the choice is held in the
 * player's data, and closing the page copies it to the panel.
 */
#include "features/formation/FormationTeam.h"

#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "features/arena/team/TeamArena.h"
#include "features/formation/FormationBonus.h"
#include "features/formation/FormationCells.h"
#include "features/formation/FormationKinds.h"
#include "features/formation/FormationPets.h"
#include "features/formation/FormationWindow.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/team/TeamHeroes.h"
#include "ui/tips/TopTips.h"

// ---- Opening
void UI_BattleFormationWin::Awake() {
    HOTFIX(Awake);
    for (int i = 0; i < mCellMax; ++i) mCells[static_cast<std::size_t>(i)]->mCellIndex = i;
    m_BattleBtn->onClick.Subscribe(this, &UI_BattleFormationWin::OnClickBattle);
    mHelpBtn->onClick.Subscribe(this, &UI_BattleFormationWin::OnClickHelp);
    m_CloseBtn->onClick.Subscribe(this, &UI_BattleFormationWin::ClosePanelCb);
    m_SkipBtn->onClick.Subscribe(this, &UI_BattleFormationWin::SkipBtn);
    m_ChosePetBtn->onClick.Subscribe(this, &UI_BattleFormationWin::OnClickChoosePet);
    m_ClosePetBtn->onClick.Subscribe(this, &UI_BattleFormationWin::ClosePetBtn);
    SetCaptions({{m_SkipbattleText, 1152}, {m_PetText, 1187}, {m_PetDes, 1188}});
    // A row's index in the bonus list is an index into mTableKeys, so the ids are gathered once
    // and must keep their order.
    for (const GroupAddData& bonus : TableWrapper<GroupAddData>::Instance->GetDictionary()) mTableKeys.push_back(bonus.ID);
}

// The panel sets its type and pet before this call: ShowPetList copies the pet to the player, and
// ShowSkip and ShowButton choose what to show by the type.
void UI_BattleFormationWin::OpenWin() {
    HOTFIX(OpenWin);
    ShowWin(true);
    m_PetFormationwin->m_Obj->SetActive(false);
    m_PetFormationwin->ShowPetList();
    mFilter->CloseFilter();
    ShowSkip();
    ShowButton();
}

void UI_BattleFormationWin::CloseWin() {
    HOTFIX(CloseWin);
    ShowWin(false);
}

void UI_BattleFormationWin::ShowWin(bool shown) {
    HOTFIX(ShowWin, shown);
    mWinObj->SetActive(shown);
    if (mIdle) mIdle->SetActive(!shown);
}

void UI_BattleFormationWin::ShowButton() {
    HOTFIX(ShowButton);
    const FormationKind* kind = FormationKind::Find(mPanel->mFormationType);
    const bool saves = kind && kind->savesOnly;
    if (mFight) mFight->SetActive(!saves);
    if (mSave) mSave->SetActive(saves);
}

// ---- The team
void UI_BattleFormationWin::ShowTeam() {
    HOTFIX(ShowTeam);
    for (const Ref<UI_FormationCell>& cell : mCells) cell->InitCell();
    mPetCell->SetPetHead(mPanel->CurPetTabId);
    mPowerContent->text = std::to_string(mPanel->Power());
    ShowBonuses();
}

Ref<Node> UI_BattleFormationWin::CellAt(int position) const {
    HOTFIX(CellAt, position);
    return mCells.at(static_cast<std::size_t>(position))->node();
}

void UI_BattleFormationWin::SetCellsParticles(std::string effect) {
    HOTFIX(SetCellsParticles, effect);
    auto found = std::ranges::find_if(mPetTxs, [&](const Ref<Node>& node) { return node->name == effect; });
    if (found == mPetTxs.end()) return;
    // Each cell gets its own copy, so the node in mPetTxs stays available for the next call.
    for (const Ref<UI_FormationCell>& cell : mCells) cell->SetPetTx((*found)->Copy());
}

// ---- Bonuses
std::map<int, int> UI_BattleFormationWin::GetFormationCampCount() const {
    HOTFIX(GetFormationCampCount);
    std::map<int, int> count;
    for (std::int64_t guid : mPanel->CurFormationList) {
        auto role = Player().GetRole(guid);
        // A guid that GetRole doesn't find is counted as an empty position, so it also rules out
        // every bonus.
        ++count[role ? role->m_heroData->Group : 0];
    }
    return count;
}

bool UI_BattleFormationWin::HasBonus(const GroupAddData& bonus) const {
    HOTFIX(HasBonus, bonus);
    std::map<int, int> count = GetFormationCampCount();
    if (count.contains(0)) return false;
    // Group[i] is the number for camp i + 1. With Group {3, 0, 3}, three heroes of camp 1 and
    // three of camp 3 pass, while four and two fail at camp 1. The lookup yields 0 for a camp that
    // nobody has.
    for (std::size_t i = 0; i < bonus.Group.size(); ++i)
        if (count[static_cast<int>(i) + 1] != bonus.Group[i]) return false;
    return true;
}

void UI_BattleFormationWin::ShowBonuses() {
    HOTFIX(ShowBonuses);
    mLoopListView->Init(static_cast<int>(mTableKeys.size()), {this, &UI_BattleFormationWin::OnGetItem});
    auto met =
        std::ranges::find_if(mTableKeys, [this](int id) { return HasBonus(*TableWrapper<GroupAddData>::Instance->GetData(id)); });
    if (met != mTableKeys.end()) UpdateHorizontalPos(static_cast<int>(met - mTableKeys.begin()));
}

void UI_BattleFormationWin::UpdateHorizontalPos(int _idx) {
    HOTFIX(UpdateHorizontalPos, _idx);
    // There are two scroll positions: index 9 gives 0 and index 10 gives 1.
    constexpr int kVisibleAtStart = 10;
    mLoopListView->SetPosition({_idx < kVisibleAtStart ? 0 : 1, 0});
}

Ref<Component> UI_BattleFormationWin::OnGetItem(LoopList& list, int index) {
    HOTFIX(OnGetItem, list, index);
    auto item = list.NewRow<UI_FormationAttrAdditiveItem>("battleFormationAttrItem");
    auto bonus = TableWrapper<GroupAddData>::Instance->GetData(mTableKeys.at(static_cast<std::size_t>(index)));
    item->SetIcon(bonus, HasBonus(*bonus));
    return item;
}

// ---- Buttons
void UI_BattleFormationWin::OnClickBattle() {
    HOTFIX(OnClickBattle);
    mPanel->ClickFight();
}

void UI_BattleFormationWin::OnClickHelp() {
    HOTFIX(OnClickHelp);
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {9552});
}

void UI_BattleFormationWin::ClosePanelCb() {
    HOTFIX(ClosePanelCb);
    // Worked out before the panel closes, so the check doesn't depend on what closing changes.
    const bool undefended = mPanel->mFormationType == FormationType::Team3v3Defence && !HasTeamDefence();
    mPanel->ClosePanel();
    if (undefended) UIManager::CloseUIForms(UIFormConst::Team3v3MainWin);  // a defence is required there
}

void UI_BattleFormationWin::ShowSkip() {
    HOTFIX(ShowSkip);
    const PlayerData& player = Player();
    const bool arena = mPanel->mFormationType == FormationType::ArenaAttack;
    m_SkipObj->SetActive(arena || mPanel->mFormationType == FormationType::Challenge);
    // For types other than ArenaAttack this reads the challenge setting, but m_SkipObj is hidden
    // unless the type is Challenge.
    m_Skip = arena ? player.mSkip : player.mChallengelist.skip;
    m_Select->SetActive(m_Skip != 0);
}

void UI_BattleFormationWin::SkipBtn() {
    HOTFIX(SkipBtn);
    // If the server refuses, the panel's SkipRefused refresh calls ShowSkip, which puts the stored
    // value back.
    m_Skip = m_Skip == 0 ? 1 : 0;  // shown immediately; the server sends the stored setting later
    m_Select->SetActive(m_Skip != 0);
    mPanel->ClickSkip(m_Skip);
}

// ---- The pet
void UI_BattleFormationWin::OnClickChoosePet() {
    HOTFIX(OnClickChoosePet);
    const int level = GameConfigData::petopenlv;
    if (Player().m_level < level) return TopTips::ShowTopTipsWithParam(5211, {level});
    SetCellsParticles("null");
    m_PetFormationwin->m_Obj->SetActive(true);
}

void UI_BattleFormationWin::ClosePetBtn() {
    HOTFIX(ClosePetBtn);
    m_PetFormationwin->m_Obj->SetActive(false);
    // Without this copy ShowTeam would draw the former pet again, since it reads CurPetTabId.
    mPanel->CurPetTabId = Player().m_CurrentPetTabId;
    mPetCell->SetPetHead(mPanel->CurPetTabId);
}
