#include "features/arena/champion/ChampionFormationWindow.h"

#include "core/GameManager.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshArenas.h"
#include "ui/team/TeamHeroes.h"
#include "ui/team/TeamPosition.h"
#include "ui/tips/TopTips.h"

constexpr int kTeams = 3;
constexpr int kPositions = 6;  // in each team
constexpr float kHiddenY = -800;  // of the hero list while it is closed

static const ChampionArenaBaseData& Base() { return Player().mChampionBaseData; }

// ---- Opening
void UI_ChampionArenaSetFormationPanel::OnAwake() {
    HOTFIX(OnAwake);
    CurFormationList.resize(mCells.size());
    PrepareTeam();
    mPetMoveItem->node().GetOrAdd<GroupAlpha>()->blocksHits = false;
    for (int position = 0; const Ref<UI_TeamPosition>& cell : mCells) cell->mCellIndex = position++;
    mBattleBtn->onClick.Subscribe(this, &UI_ChampionArenaSetFormationPanel::ClickBattle);
    mCloseBtn->onClick.Subscribe(this, &UI_ChampionArenaSetFormationPanel::CloseUIForm);
    mSetFormationBtn->onClick.Subscribe(this, &UI_ChampionArenaSetFormationPanel::ClickSetFormation);
    mPetBtn->onClick.Subscribe(this, &UI_ChampionArenaSetFormationPanel::ClickPet);
    mSkipBtn->onClick.Subscribe(this, &UI_ChampionArenaSetFormationPanel::ClickSkip);
    mMaskBtn->onClick.Subscribe(this, &UI_ChampionArenaSetFormationPanel::ClickMaskBtn);
    SetCaptions({{mSkipDesc, 1152}, {mTitle, 5088}, {mPetDesc, 5087}, {mFormationDesc, 5470}});
}

void UI_ChampionArenaSetFormationPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    mWinType = static_cast<int>(data.GetInteger(0).value_or(0));
    mEnemyGid = data.GetInteger(1).value_or(0);
    StopMoving();
    SwapPet(m_petPointer);  // ends a drag that closing the window has interrupted
    m_slide.Kill();
    m_heroListOpen = false;
    mFliterRoot->SetLocalPos(Vec3(0, kHiddenY, 0));
    mMaskBtn->SetActive(false);
    mCurCamp = CampTypeEnum::None;
    mFilter->CloseFilter();
    InitPanel();
    ShowSkip();
}

void UI_ChampionArenaSetFormationPanel::InitPanel() {
    HOTFIX(InitPanel);
    mSkipObj->SetActive(mWinType == Attack);
    SetCaptions({{mBattleDesc, mWinType == Defence ? 5286 : 5102}});
    ResetSortButtons();
    std::ranges::fill(CurFormationList, 0);
    const std::vector<ChampionOneTeam>& stored = mWinType == Attack ? Base().mChampionAtkTeams : Base().mChampionDefTeams;
    for (std::size_t team = 0; team < kTeams; ++team) {
        const ChampionOneTeam teamData = team < stored.size() ? stored[team] : ChampionOneTeam{};
        for (std::size_t position = 0; position < std::min<std::size_t>(teamData.mHeroIds.size(), kPositions); ++position)
            CurFormationList[team * kPositions + position] = teamData.mHeroIds[position];
        mTeamUIs[team]->mPetItem->SetPetHead(teamData.mPetTabId, false);
    }
    ShowHeroes();
}

void UI_ChampionArenaSetFormationPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    using enum RefreshChampionTeams;
    const auto reason = data.Get<RefreshChampionTeams>(0);
    const auto team = data.GetInteger(1);
    if (reason == Pet && team >= 0 && team < kTeams)
        mTeamUIs[static_cast<std::size_t>(*team)]->mPetItem->SetPetHead(static_cast<int>(data.GetInteger(2).value_or(0)), false);
    if (reason == Skip) ShowSkip();
    if (reason == Accepted && mWinType == Defence) CloseWhenOnTop();  // otherwise the window was reopened for an attack
}

void UI_ChampionArenaSetFormationPanel::OnReconnect() {  // the server has sent all heroes again
    HOTFIX(OnReconnect);
    ShowHeroes();
}

// ---- The teams
void UI_ChampionArenaSetFormationPanel::UpdateFormationCells() {
    HOTFIX(UpdateFormationCells);
    for (const Ref<UI_TeamPosition>& cell : mCells) cell->InitCell();
    mPower->text = std::to_string(Power());
}

Ref<Node> UI_ChampionArenaSetFormationPanel::CellAt(int position) const {
    HOTFIX(CellAt, position);
    return mCells.at(static_cast<std::size_t>(position))->node();
}

bool UI_ChampionArenaSetFormationPanel::CanAddHero() const {
    HOTFIX(CanAddHero);
    const bool free = std::ranges::count(CurFormationList, 0) > 0;
    if (!free) TopTips::ShowTopTips(5201);
    return free;
}

bool UI_ChampionArenaSetFormationPanel::CanRemoveHero() const {
    HOTFIX(CanRemoveHero);
    return m_heroListOpen && !m_slide.Playing();
}

void UI_ChampionArenaSetFormationPanel::ResetSortButtons() {
    HOTFIX(ResetSortButtons);
    mSortOriginIdx = -1;
    for (const auto& team : mTeamUIs) team->SetState(ChampionArenaSortBtn_State::Default);
}

void UI_ChampionArenaSetFormationPanel::SelectedSortBtn(int team) {  // clicks on two teams swap them
    HOTFIX(SelectedSortBtn, team);
    if (team < 0 || team >= kTeams) throw std::out_of_range("no team " + std::to_string(team));
    if (mSortOriginIdx < 0) {
        mSortOriginIdx = team;
        for (const auto& item : mTeamUIs)
            item->SetState(item->mIndex == team ? ChampionArenaSortBtn_State::Selected : ChampionArenaSortBtn_State::Idle);
        return;
    }
    const int other = mSortOriginIdx;
    if (other != team) {
        auto heroesOfTeam = CurFormationList.begin() + team * kPositions;
        auto heroesOfOther = CurFormationList.begin() + other * kPositions;
        std::swap_ranges(heroesOfTeam, heroesOfTeam + kPositions, heroesOfOther);
        ExchangePets(team, other);
        UpdateFormationCells();
    }
    ResetSortButtons();
}

void UI_ChampionArenaSetFormationPanel::ExchangePets(int team, int other) {
    HOTFIX(ExchangePets, team, other);
    UI_Team3v3PetHead& first = *mTeamUIs.at(static_cast<std::size_t>(team))->mPetItem;
    UI_Team3v3PetHead& second = *mTeamUIs.at(static_cast<std::size_t>(other))->mPetItem;
    const int firstPet = first.mPetTabId;
    first.SetPetHead(second.mPetTabId, false);
    second.SetPetHead(firstPet, false);
}

// ---- Dragging a pet
bool UI_ChampionArenaSetFormationPanel::TriggerDragPet(int pointer, int team) {
    HOTFIX(TriggerDragPet, pointer, team);
    const auto& head = mTeamUIs.at(static_cast<std::size_t>(team))->mPetItem;
    if (m_petPointer >= 0 || head->mPetTabId < 1) return false;
    m_petPointer = pointer;
    m_originPetTeam = team;
    m_targetPetTeam = -1;
    mPetMoveItem->SetActive(true);
    mPetMoveItem->SetPetHead(head->mPetTabId, false);
    head->SetHide();
    return true;
}

void UI_ChampionArenaSetFormationPanel::DragPet(int pointer, Vec3 to) {
    HOTFIX(DragPet, pointer, to);
    if (pointer == m_petPointer) mPetMoveItem->node().SetPos(to);
}

void UI_ChampionArenaSetFormationPanel::DragFinishPet(int pointer, int team) {
    HOTFIX(DragFinishPet, pointer, team);
    if (pointer == m_petPointer) m_targetPetTeam = team;
}

void UI_ChampionArenaSetFormationPanel::SwapPet(int pointer) {
    HOTFIX(SwapPet, pointer);
    if (m_petPointer >= 0 && pointer != m_petPointer) return;  // another finger drags the pet
    mPetMoveItem->SetActive(false);
    if (m_petPointer < 0) return;
    m_petPointer = -1;
    const bool dropped = m_targetPetTeam >= 0;  // otherwise the pet returns to its team
    ExchangePets(m_originPetTeam, dropped ? m_targetPetTeam : m_originPetTeam);
}

// ---- The buttons
void UI_ChampionArenaSetFormationPanel::Slide(bool up) {
    HOTFIX(Slide, up);
    m_heroListOpen = up;
    mMaskBtn->SetActive(up);
    if (!up) mFilter->CloseFilter();
    m_slide = Tween::LocalY(mFliterRoot, up ? 0 : kHiddenY, 0.5).Ease(Ease::InOutQuad);
}

void UI_ChampionArenaSetFormationPanel::ClickSetFormation() {
    HOTFIX(ClickSetFormation);
    if (!m_slide.Playing()) Slide(!m_heroListOpen);
}

void UI_ChampionArenaSetFormationPanel::ClickMaskBtn() {
    HOTFIX(ClickMaskBtn);
    if (CanRemoveHero()) Slide(false);
}

std::vector<int> UI_ChampionArenaSetFormationPanel::Pets() const {
    HOTFIX(Pets);
    std::vector<int> pets;
    for (const auto& team : mTeamUIs) pets.push_back(team->mPetItem->mPetTabId);
    return pets;
}

void UI_ChampionArenaSetFormationPanel::ClickPet() {
    HOTFIX(ClickPet);
    const int level = GameConfigData::petopenlv;
    if (Player().m_level < level) return TopTips::ShowTopTipsWithParam(5211, {level});
    UIManager::ShowUIForms(UIFormConst::ChampionArenaPet, {mWinType, Pets()});
}

void UI_ChampionArenaSetFormationPanel::ShowSkip() {
    HOTFIX(ShowSkip);
    mSkipIcon->SetActive(Base().mIsSkipFight);
}

void UI_ChampionArenaSetFormationPanel::ClickSkip() {
    HOTFIX(ClickSkip);
    NetGameManager::sendmsg(GAME_MSG_ID::ARENASENIORFIGHTSKIP, {{"skip", Base().mIsSkipFight ? 0 : 1}});
}

void UI_ChampionArenaSetFormationPanel::ClickBattle() {
    HOTFIX(ClickBattle);
    const std::vector<int> pets = Pets();
    std::vector<std::vector<std::int64_t>> heroes;
    std::vector<ChampionOneTeam> teams;
    for (int team = 0; team < kTeams; ++team) {
        auto first = CurFormationList.begin() + team * kPositions;
        heroes.emplace_back(first, first + kPositions);
        if (std::ranges::count(heroes.back(), 0) == kPositions) return TopTips::ShowTopTips(5498);  // a team is empty
        teams.push_back({pets.at(static_cast<std::size_t>(team)), heroes.back()});
    }
    if (mWinType == Attack) {
        NetGameManager::sendmsg(GAME_MSG_ID::ARENASENIORFIGHT,
                                {{"gid", mEnemyGid}, {"heroIdList", heroes}, {"petTabIdList", pets}});
    } else if (mWinType == Defence) {
        Player().mChampionBaseData.mPendingDefTeams = teams;
        Player().mSetDefFormationType = 1;
        NetGameManager::sendmsg(GAME_MSG_ID::ARENASENIORFORMATION, {{"heroIdList", heroes}, {"petTabId", pets}});
    }
}

// ---- A team
void UI_ChampionArenaTeamData::Awake() {
    HOTFIX(Awake);
    mSortNum->text = std::to_string(mIndex + 1);
    mSelectedBtn->onClick.Subscribe(this, &UI_ChampionArenaTeamData::ClickBtn);
}

void UI_ChampionArenaTeamData::SetState(ChampionArenaSortBtn_State state) {
    HOTFIX(SetState, state);
    mBtnDefault->SetActive(state == ChampionArenaSortBtn_State::Default);
    mBtnSelected->SetActive(state == ChampionArenaSortBtn_State::Selected);
    mBtnIdle->SetActive(state == ChampionArenaSortBtn_State::Idle);
}

void UI_ChampionArenaTeamData::ClickBtn() {
    HOTFIX(ClickBtn);
    mPanel->SelectedSortBtn(mIndex);
}

// ---- A team's pet
bool UI_ChampionArenaPetDragCell::Takes(Pointer::Kind kind) const {
    HOTFIX(Takes, kind);
    return kind == Pointer::BeginDrag || kind == Pointer::Drag || kind == Pointer::EndDrag || kind == Pointer::Drop;
}

void UI_ChampionArenaPetDragCell::OnPointer(Pointer::Kind kind, PointerData& data) {
    HOTFIX(OnPointer, kind, data);
    if (kind == Pointer::BeginDrag && !mPanel->TriggerDragPet(data.id, mIndex)) return;
    if (kind == Pointer::BeginDrag || kind == Pointer::Drag)
        if (auto point = mPanel->layout().ToPlane(data.at, Canvas::Of(node())->camera)) mPanel->DragPet(data.id, *point);
    if (kind == Pointer::Drop) mPanel->DragFinishPet(data.id, mIndex);
    if (kind == Pointer::EndDrag) mPanel->SwapPet(data.id);
}
