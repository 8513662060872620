#include "features/arena/ArenaWindow.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "core/Utility.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/records/ShopRecords.h"
#include "features/arena/champion/ChampionFormationWindow.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/tips/TopTips.h"

template struct Registered<UI_ArenaMainWin>;

// ---- Opening
void UI_ArenaPanel::OnAwake() {
    HOTFIX(OnAwake);
    mCloseBtn->onClick.Subscribe(this, &UI_ArenaPanel::CloseBtnClick);
    mShopBtn->onClick.Subscribe(this, &UI_ArenaPanel::ClickShop);
    SetCaptions({{mShopBtnDesc, 5536}, {mTitle, 1073}});
}

void UI_ArenaPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    UIManager::isJumpMainUI = true;
    for (const auto& door : mDoorItems) door->AllowRetry();
    SetItems();
}

void UI_ArenaPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (data.empty() || data.GetInteger(0) == Doors) UpdateItems();
}

void UI_ArenaPanel::OnDisplay() {  // shows changes that arrived while another window covered this one
    HOTFIX(OnDisplay);
    UpdateItems();
}

void UI_ArenaPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    for (const auto& door : mDoorItems) door->AllowRetry();
    UpdateItems();
}

void UI_ArenaPanel::SetItems() {
    HOTFIX(SetItems);
    for (const auto& door : mDoorItems) door->SetTitle();
    UpdateItems();
}

void UI_ArenaPanel::UpdateItems() {
    HOTFIX(UpdateItems);
    for (const auto& door : mDoorItems) door->UpdateItem();
}

void UI_ArenaPanel::OnUpdate() {  // one request at a time: any other would be dropped while the first is pending
    HOTFIX(OnUpdate);
    if (GameManager::GameNet()->iswaiting()) return;
    for (const auto& door : mDoorItems)
        if (door->RequestNextState()) return;
}

// ---- Buttons
void UI_ArenaPanel::ClickShop() {
    HOTFIX(ClickShop);
    Player().m_CurrentShopType = static_cast<int>(enumShopType::champion);
    UIManager::ShowUIForms(UIFormConst::HeroShopPanel);
}

void UI_ArenaPanel::CloseBtnClick() {
    HOTFIX(CloseBtnClick);
    UIManager::isJumpMainUI = false;
    CloseUIForm();
}

// ---- A door
namespace {
// The properties in which the team arena and the champions' arena differ.
struct ArenaInfo {
    int title;  // text id
    int level;  // required level of the player
    bool open;
    std::int64_t countdown;  // id of the timer that ends when the arena opens or closes
    GAME_MSG_ID stateRequest;
    UIFormConst rankWindow;
};
}  // namespace

static ArenaInfo InfoOf(int arena) {
    if (arena == UI_ArenaDoorItem::Team)
        return {.title = 5471,
                .level = GameConfigData::Team3v3OpenLevel,
                .open = Player().mArenaTeamBaseData.mIsOpened,
                .countdown = GameConfigData::ArenaTeam3v3Time,
                .stateRequest = GAME_MSG_ID::ARENATEAMBASEINFO,
                .rankWindow = UIFormConst::Team3v3HistoryRank};
    return {.title = 5495,
            .level = GameConfigData::ChampionArenaLevel,
            .open = Player().mChampionBaseData.mIsOpened,
            .countdown = GameConfigData::ChampionArenaTime,
            .stateRequest = GAME_MSG_ID::ARENASENIORBASEINFO,
            .rankWindow = UIFormConst::ChampionHistoryRank};
}

void UI_ArenaDoorItem::Awake() {
    HOTFIX(Awake);
    mBtn->onClick.Subscribe(this, &UI_ArenaDoorItem::OnClickBtn);
    if (mRankBtn) mRankBtn->onClick.Subscribe(this, &UI_ArenaDoorItem::ClickRank);
}

void UI_ArenaDoorItem::SetTitle() {
    HOTFIX(SetTitle);
    int title = 0;
    if (mIndex == Crystal) title = 5148;
    if (mIndex == Team || mIndex == Champion) title = InfoOf(mIndex).title;
    mDoorTitle->text = Global::TextOf(title);
}

void UI_ArenaDoorItem::UpdateItem() {
    HOTFIX(UpdateItem);
    if (mIndex < Crystal || mIndex > Champion) return;
    bool locked = false;
    if (mIndex == Crystal) {
        mDesc->text = Global::GetString(5486);
        ShowCountdown(GameConfigData::CrystalArenaSeasonTime, mTime);
    } else {
        const ArenaInfo arena = InfoOf(mIndex);
        locked = Player().m_level < arena.level;
        mDesc->text = Global::GetString(arena.open ? 5479 : 5478);
        if (mBtnObj) mBtnObj->SetActive(!arena.open);
        Utility::ShowTimeBySecond(0, mTime);
        SetUITimer(arena.countdown, {this, &UI_ArenaDoorItem::ShowTime});
    }
    mGrayObj->SetActive(locked);
    mColoredObj->SetActive(!locked);
}

void UI_ArenaDoorItem::ShowTime(std::int64_t seconds) {
    HOTFIX(ShowTime, seconds);
    Utility::ShowTimeBySecond(seconds, mTime);
    if (seconds > 0) {
        m_countdown = CountingDown;
    } else if (m_countdown == CountingDown) {
        m_countdown = Expired;
        m_expiredAt = Clock::Now();
    }
}

bool UI_ArenaDoorItem::RequestNextState() {
    HOTFIX(RequestNextState);
    constexpr double kMaxTimerError = 1;  // seconds by which a countdown may end before the arena opens
    if (m_countdown != Expired || Clock::Now() < m_expiredAt + kMaxTimerError) return false;
    m_countdown = Requested;
    NetGameManager::sendmsg(InfoOf(mIndex).stateRequest);
    return true;
}

void UI_ArenaDoorItem::AllowRetry() {
    HOTFIX(AllowRetry);
    if (m_countdown == Requested) m_countdown = Expired;
}

// ---- Entering an arena. This window closes first, as only the topmost window can be closed.
static void Enter(UIFormConst window, Args args = {}) {
    UIManager::CloseUIForms(UIFormConst::ArenaChoosePanel);
    UIManager::ShowUIForms(window, std::move(args));
}

static bool CheckLevel(int level) {
    if (Player().m_level >= level) return true;
    TopTips::ShowTopTipsWithParam(5211, {level});
    return false;
}

void UI_ArenaDoorItem::OnClickBtn() {
    HOTFIX(OnClickBtn);
    if (mIndex == Crystal) Enter(UIFormConst::CrystalArena);
    if (mIndex == Team) EnterTeamArena();
    if (mIndex == Champion) EnterChampionArena();
}

void UI_ArenaDoorItem::EnterTeamArena() {
    HOTFIX(EnterTeamArena);
    if (!CheckLevel(GameConfigData::Team3v3OpenLevel)) return;
    if (Player().mArenaTeamBaseData.mCurState < 1) return TopTips::ShowTopTips(5417);
    Player().mTeam3v3WinState = Team3v3_State::None;
    Enter(UIFormConst::Team3v3MainWin);
}

void UI_ArenaDoorItem::EnterChampionArena() {
    HOTFIX(EnterChampionArena);
    Player().mClickChampionCommands.clear();
    if (!Player().mChampionBaseData.mIsOpened) return TopTips::ShowTopTips(5417);
    if (!CheckLevel(GameConfigData::ChampionArenaLevel)) return;
    if (Player().mChampionBaseData.mHasEnroll) {
        Player().ClickChampionAddCommand(CommandType_Champion::MainWin);
        return Enter(UIFormConst::ChampionMain, {1});
    }
    Player().mSetDefFormationType = 1;  // ChampionWindow.cpp sets 2; only patches use the difference
    // This window stays open until the defence is set.
    UIManager::ShowUIForms(UIFormConst::ChampionSetFormation, {UI_ChampionArenaSetFormationPanel::Defence});
}

void UI_ArenaDoorItem::ClickRank() {
    HOTFIX(ClickRank);
    if (mIndex == Team || mIndex == Champion) UIManager::ShowUIForms(InfoOf(mIndex).rankWindow);
}
