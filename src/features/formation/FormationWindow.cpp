#include "features/formation/FormationWindow.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/formation/FormationHeroList.h"
#include "features/formation/FormationKinds.h"
#include "features/formation/FormationTeam.h"
#include "net/NetGameManager.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/cells/UI_HeroHeadGridItem.h"
#include "ui/tips/TopTips.h"

// ---- Opening
void UI_FormationPanel::OnAwake() {
    HOTFIX(OnAwake);
    mInstance = this;
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    SetCaptions({{mDesc1, 5089}, {mDesc2, 5090}});
    mMoveItem->node().GetOrAdd<GroupAlpha>()->blocksHits = false;  // what is dropped reaches the cell below
    mMoveItem->SetActive(false);
}
void UI_FormationPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    m_flight.Kill();
    mMoveItem->SetActive(mIsMoving = false);
    m_pointer = -1;
    ShowPetLock();
    CurPetTabId = 0;
    if (data.size() < 2) return;
    mFormationType = data.at(1).As<FormationType>();
    mCurCamp = CampTypeEnum::None;
    mTitle->text = Show(mFormationType == FormationType::ArenaDefence ? 5024 : 5088);
    mTrans->SetLocalY(mShowHp() ? 12 : 0);
    if (data.size() > 2) {
        if (const FormationKind* kind = FormationKind::Find(mFormationType)) CurPetTabId = kind->Pet(data);
        if (mFormationType == FormationType::ArenaDefence) GameManager::PlayerData()->mCrystalArenaWinRefresh = true;
        TakeTeam(data.at(2).As<std::vector<std::int64_t>>());
    }
    if (data.at(0).As<int>() == 0) mSetFormationWin->OpenWin();
    else mSetFormationWin->CloseWin();
    UpdateHerolistWin();
}
void UI_FormationPanel::ShowPetLock() {
    HOTFIX(ShowPetLock);
    const bool locked = GameManager::PlayerData()->m_level < GameConfigData::petopenlv;
    m_ChosePetLockBtn->SetActive(locked);
    m_ChosePetText->text = locked ? "" : "选择魔兽";
}
void UI_FormationPanel::TakeTeam(const std::vector<std::int64_t>& team) {
    HOTFIX(TakeTeam, team);
    for (std::size_t i = 0; i < CurFormationList.size(); ++i) {
        const std::int64_t guid = i < team.size() ? team[i] : 0;
        CurFormationList[i] = GameManager::PlayerData()->GetRole(guid) ? guid : 0;  // it may have been given away since
    }
}

// ---- Refreshing
void UI_FormationPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    const int code = data.Get<int>(0).value_or(0);
    if (code != TeamSaved && code != DefenceSaved) return;
    const bool fromChat = mFormationType == FormationType::Team3v3Defence && Params.Get<bool>(3).value_or(false);
    CloseUIForm();
    if (code == DefenceSaved && fromChat) UIManager::ShowUIForms(UIFormConst::Team3v3HallTeams);
}
void UI_FormationPanel::OnReconnect() {  // the heroes have come anew
    HOTFIX(OnReconnect);
    TakeTeam(std::vector(CurFormationList));
    UpdateFormationCells();
    UpdateHerolistWin();
}
void UI_FormationPanel::UpdateFormationCells() {
    HOTFIX(UpdateFormationCells);
    mSetFormationWin->ShowTeam();
}
void UI_FormationPanel::UpdateHerolistWin() {
    HOTFIX(UpdateHerolistWin);
    mFliterWin->SetScrollViewData();
}
bool UI_FormationPanel::IsPlaced(std::int64_t guid) const {
    HOTFIX(IsPlaced, guid);
    return std::ranges::find(CurFormationList, guid) != CurFormationList.end();
}

// ---- What the player does
void UI_FormationPanel::ClickFight() {
    HOTFIX(ClickFight);
    const int pet = GameManager::PlayerData()->m_CurrentPetTabId;
    if (const FormationKind* kind = FormationKind::Find(mFormationType)) kind->Send({CurFormationList, pet, Params});
}
void UI_FormationPanel::ClickSkip(int skip) {
    HOTFIX(ClickSkip, skip);
    if (mFormationType == FormationType::ArenaAttack) NetGameManager::sendmsg(GAME_MSG_ID::ARENASKIP, {{"skip", skip}});
    if (mFormationType == FormationType::Challenge) NetGameManager::sendmsg(GAME_MSG_ID::CHALLENGESKIP, {{"skip", skip}});
}
void UI_FormationPanel::ClosePanel() {
    HOTFIX(ClosePanel);
    RefreshCrystalArena();
    CloseUIForm();
}

// ---- A tap: the hero flies to its place
void UI_FormationPanel::PlaceHero(Shared<S_Role> role, Ref<Node> from) {
    HOTFIX(PlaceHero, role, from);
    if (mIsMoving || m_pointer >= 0 || mFormationType == FormationType::Hook) return;
    auto free = std::ranges::find(CurFormationList, 0);
    if (free == CurFormationList.end()) return TopTips::ShowTopTips(5091);
    *free = role->m_guid;
    Fly(role, from, mSetFormationWin->CellAt(static_cast<int>(free - CurFormationList.begin())));
}
void UI_FormationPanel::LeaveFormation(int place) {
    HOTFIX(LeaveFormation, place);
    if (mIsMoving || m_pointer >= 0) return;
    Shared<S_Role> role = GameManager::PlayerData()->GetRole(std::exchange(CurFormationList.at(static_cast<std::size_t>(place)), 0));
    if (!role) return;
    UpdateFormationCells();
    Fly(role, mSetFormationWin->CellAt(place), mFliterWin->FindGuidTransform(role->m_guid));
}
void UI_FormationPanel::Fly(const Shared<S_Role>& role, const Ref<Node>& from, const Ref<Node>& to) {
    HOTFIX(Fly, role, from, to);
    if (!to) return ChangeFormationFinish();
    ShowHead(role, from);
    mIsMoving = true;
    m_flight = Tween::Move(mMoveItem->node(), to->Pos(), 0.25).OnEnd([this] { ChangeFormationFinish(); });
}
void UI_FormationPanel::ChangeFormationFinish() {
    HOTFIX(ChangeFormationFinish);
    mMoveItem->SetActive(mIsMoving = false);
    UpdateFormationCells();
    mFliterWin->UpdateMasks();
}
void UI_FormationPanel::ShowHead(const Shared<S_Role>& role, const Ref<Node>& at) {
    HOTFIX(ShowHead, role, at);
    mMoveItem->SetActive(true);
    mMoveItem->SetItemUI(role);
    mMoveItem->node().SetPos(at->Pos());
}

// ---- A drag: the heroes of both cells change places. Other fingers do nothing meanwhile.
bool UI_FormationPanel::BeginDrag(int pointer, int place) {
    HOTFIX(BeginDrag, pointer, place);
    if (mIsMoving || m_pointer >= 0) return false;
    m_pointer = pointer;
    mOriginalIndx = place;
    mTargetIndex = -1;
    if (Shared<S_Role> role = GameManager::PlayerData()->GetRole(CurFormationList.at(static_cast<std::size_t>(place))))
        ShowHead(role, mSetFormationWin->CellAt(place));
    return true;
}
void UI_FormationPanel::Drag(int pointer, Vec3 to) {
    HOTFIX(Drag, pointer, to);
    if (pointer == m_pointer) mMoveItem->node().SetPos(to);
}
void UI_FormationPanel::Drop(int pointer, int place) {
    HOTFIX(Drop, pointer, place);
    if (pointer == m_pointer) mTargetIndex = place;
}
void UI_FormationPanel::EndDrag(int pointer) {
    HOTFIX(EndDrag, pointer);
    if (pointer != m_pointer) return;
    m_pointer = -1;
    mMoveItem->SetActive(false);
    auto hero = [this](int place) -> std::int64_t& { return CurFormationList.at(static_cast<std::size_t>(place)); };
    if (mTargetIndex >= 0) std::swap(hero(mOriginalIndx), hero(mTargetIndex));
    UpdateFormationCells();
}
