// The player's own values. BaseInfo, sent at the login, contains all of them except the total amount paid and the stamina.
// UpdatePlayerInfo contains only those that have changed.
#include "core/GameManager.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/GameData.h"
#include "data/PlayerData.h"
#include "features/activities/Activities.h"
#include "features/friends/FriendsWindow.h"
#include "features/guide/Tutorial.h"
#include "features/main/LevelUp.h"
#include "features/main/UI_PlayerInfoPanel.h"
#include "features/pay/RefreshVip.h"
#include "features/pve/campaign/RefreshCampaign.h"
#include "features/shop/MarketplaceWindow.h"
#include "net/MessageHandler.h"
#include "sdk/SDK.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshMain.h"

// ---- Parts of both messages
static void ReadPay(PlayerData& player, const JsonData& pay) {
    player.mHadFirstPay = pay["firstPay"].As<int>() > 0;
    player.mSmallCardDays = pay["smallCard"];
    player.mBigCardDays = pay["bagCard"];
    player.mSuperCardDays = pay["supreCard"];
    // If the field is missing, mNewCardDays keeps its former value.
    ReadOptional(pay, "newCard", player.mNewCardDays);  // not sent by every server
    player.mDoublePayDatas = ReadList<std::string>(pay["doublePay"]);
}

static void ReadDefence(PlayerData& player, const JsonData& formation) {
    player.mFormationHeroGuids4CrystalArena = ReadList<std::int64_t>(formation);
    // The formation has exactly six places. A shorter list is filled up with 0, so {11, 12}
    // becomes {11, 12, 0, 0, 0, 0}, and a longer one is cut.
    player.mFormationHeroGuids4CrystalArena.resize(6);
}

static void ReadTower(PlayerData& player, const JsonData& tower) {
    player.mTowerFloor = tower["floor"];
    player.mTowerState = tower["state"].As<int>() > 0;
}

// ---- All values
static void ReadPlayer(PlayerData& player, const JsonData& msg) {
    // Fields read with msg[...] are expected in every BaseInfo. Those that may be missing use
    // ReadOptional, which keeps the old value, or ValueOr, which sets a default.
    player.m_name = msg["name"];
    player.m_level = msg["level"];
    player.m_vip = msg["vip"];
    player.m_exp = msg["exp"];
    player.m_vipExp = msg["vipExp"];
    player.m_headTabId = msg["headid"];
    player.m_gold = msg["gold"];
    player.m_diamond = msg["diamond"];
    player.m_roleCreateTime = msg["createtime"];
    ReadOptional(msg, "servertime", player.m_serverTime);
    player.mPlayerBagCellNum = msg["heroBagCount"];
    player.m_playerNumforBagBuy = msg["heroBagBuy"];
    player.m_friendPoint = msg["friendPoint"];
    player.m_defPetTabId = ValueOr(msg, "defPetTabId", 0);
    player.m_heroEnergy = msg["heroEnergy"];
    player.m_treeEnergy = msg["treeEnergy"];
    player.m_guideId = msg["guideId"];
}

// Fills in PlayerData at the login. MainScene::WaitForPlayer polls m_gid meanwhile, so if reading
// fails at the first login, the ID stays 0 and loading is aborted after the timeout.
ON_MESSAGE(BaseInfo) {
    PlayerData& player = Player();
    ReadPlayer(player, msg);
    ReadPay(player, msg["recharge"]);
    player.chatVipShow = msg["chatVipShow"];
    player.mCrystalSeasonTime = ValueOr<std::int64_t>(msg, "seasonTime");
    player.m_TimerManager.SetTimer(GameConfigData::CrystalArenaSeasonTime, player.mCrystalSeasonTime);
    // A missing flag counts as 1, not as 0.
    player.mNewPlayerGiftData.mNewPlayerGiftFlag = ValueOr(msg, "newplayergiftflag", 1);
    ReadDefence(player, msg["defFormation"]);
    ReadTower(player, msg["towerFloor"]);
    player.m_gid = msg["gid"];  // set last: the city opens as soon as there is an id, and needs all values
    int isnew = 0;
    // True marks a newly created player; later changes of the name or level report with false.
    if (ReadOptional(msg, "isnew", isnew) && isnew == 1) SDK::current()->CollectRoleData(true);
}

// ---- Changed values
namespace {
// The change of a value. Reaches(threshold) is true only if this change has lifted the value from below the threshold.
struct ValueChange {
    int from, to;
    // From 39 to 41 reaches 40, although 40 itself was skipped. From 40 to 41 does not, nor does
    // any fall.
    bool Reaches(int threshold) const { return from < threshold && to >= threshold; }
};
}  // namespace

// One change may pass several thresholds and then logs an event for each: from VIP 0 to 6 it logs
// both VIP1 and VIP6.
static void LogMilestones(ValueChange change, std::initializer_list<std::pair<int, LogEventType>> milestones) {
    for (const auto& [threshold, event] : milestones)
        if (change.Reaches(threshold)) SDK::current()->LogEvent(event);
}

static void UnlockSpeedUp(PlayerData& player) {  // of the campaign
    // Must come first, as the main window's check only reads the flag mSpeedUpRedPoint that this
    // updates.
    player.m_LevelNodeData.RefreshRedPoint();
    UIManager::RefreshUIForms(UIFormConst::Battle, {RefreshCampaign::All});
    RefreshMainWindow(RefreshMain::InstanceRedPoint);
}

// Keeps the old level for the comparisons, then stores the new one before any window is refreshed,
// because their checks read it from PlayerData.
static void SetLevel(PlayerData& player, int level) {
    const ValueChange change{player.m_level, level};
    player.m_level = level;
    RefreshMainWindow(RefreshMain::Head);
    if (change.Reaches(GameManager::GameData()->m_reviewlv)) LevelUp::showReview = true;
    // A message that repeats the current level is not reported as a level-up.
    if (change.from < change.to) {
        SDK::current()->PlayerLevelUp(level);
        SDK::current()->CollectRoleData(false);
    }
    // The main window's full refresh does not update these three buttons, so each has to be
    // requested when its level is reached.
    if (change.Reaches(GameConfigData::sevenlv)) RefreshMainWindow(RefreshMain::ShowSevenActivity);
    if (change.Reaches(GameConfigData::dailypaylv)) RefreshMainWindow(RefreshMain::ShowDailyRecharge);
    if (change.Reaches(GameConfigData::investplanlv)) RefreshMainWindow(RefreshMain::ShowInvestPlan);
    if (change.Reaches(GameConfigData::InstanceSpeedUpLv)) UnlockSpeedUp(player);
    // Requested at every change, as each type of challenge has its own minimum level.
    RefreshMainWindow(RefreshMain::ChallengeRedPoint);
    LogMilestones(change, {{40, LogEventType::Level40}, {70, LogEventType::Level70}});
    SDK::current()->LogEvent(LogEventType::Levelup);
}

static void SetVip(PlayerData& player, std::int16_t vip) {
    const ValueChange change{player.m_vip, vip};
    player.m_vip = vip;
    UIManager::RefreshUIForms(UIFormConst::VIP, {RefreshVip::Level});
    UIManager::RefreshUIForms(UIFormConst::GoldFingerPanel);  // its amounts depend on the VIP level
    RefreshMainWindow(RefreshMain::Head);
    LogMilestones(change, {{1, LogEventType::VIP1}, {6, LogEventType::VIP6}, {9, LogEventType::VIP9}});
}

static void UpdatePay(PlayerData& player, const JsonData& pay) {
    // Has to be saved before ReadPay overwrites it; otherwise the first payment could not be told
    // from later ones.
    const bool hadFirstPay = player.mHadFirstPay;
    ReadPay(player, pay);
    // Read here and not in ReadPay, because BaseInfo does not contain it.
    player.rechargeRmb = pay["rechargeRmb"];
    UIManager::RefreshUIForms(UIFormConst::VIP, {RefreshVip::Goods});
    RefreshMainWindow(RefreshMain::WonderfulActivityRedPoint);
    const bool isFirstPay = !hadFirstPay && player.mHadFirstPay;
    if (isFirstPay) UIManager::RefreshUIForms(UIFormConst::Activity, {RefreshActivity::FirstPay});
    else UIManager::RefreshUIForms(UIFormConst::Activity);
}

static void UpdateValues(PlayerData& player, const JsonData& msg) {
    ReadOptional(msg, "createtime", player.m_roleCreateTime);
    ReadOptional(msg, "servertime", player.m_serverTime);
    // Only a message with a new bag size refreshes the hero window.
    if (ReadOptional(msg, "heroBagCount", player.mPlayerBagCellNum)) UIManager::RefreshUIForms(UIFormConst::Hero);
    ReadOptional(msg, "heroBagBuy", player.m_playerNumforBagBuy);
    ReadOptional(msg, "friendPoint", player.m_friendPoint);
    ReadOptional(msg, "defPetTabId", player.m_defPetTabId);
    ReadOptional(msg, "tili", player.m_FriendListInfo.m_TIli);
    // A reference to the stored field, so the timer gets the value that was just read.
    std::int64_t& nextPoint = player.m_FriendListInfo.m_TIliTime;
    if (ReadOptional(msg, "m_TIliTime", nextPoint)) player.m_TimerManager.SetTimer(GameConfigData::TiliTime, nextPoint);
    UIManager::RefreshUIForms(UIFormConst::FriendPanel, {RefreshFriend::Stamina});
}

static void ShowNewNameOrHead() {  // the response may have arrived before the new value
    UIManager::RefreshUIForms(UIFormConst::PlayerInfoPanel, {RefreshPlayerInfo::Values});
    RefreshMainWindow(RefreshMain::Head);
}

static void StartTutorialStep(int step) {
    constexpr int kStepWithoutOverlay = 40;
    // Step 40 has no overlay to trigger; it only lifts the tutorial's block on input.
    if (step == kStepWithoutOverlay) Tutorial::Block(false);
    else Tutorial::Trigger(step);
}

// Each field is optional, and a missing one leaves its value alone. The level and VIP level go
// through SetLevel and SetVip instead of ReadOptional, as these need the old value to detect
// thresholds.
ON_MESSAGE(UpdatePlayerInfo) {
    PlayerData& player = Player();
    if (ReadOptional(msg, "guideId", player.m_guideId)) StartTutorialStep(player.m_guideId);
    const bool name = ReadOptional(msg, "name", player.m_name);
    if (const JsonData* level = msg.TryGetValue("level")) SetLevel(player, *level);
    if (const JsonData* vip = msg.TryGetValue("vip")) SetVip(player, *vip);
    ReadOptional(msg, "exp", player.m_exp);
    if (ReadOptional(msg, "vipExp", player.m_vipExp)) UIManager::RefreshUIForms(UIFormConst::VIP, {RefreshVip::Level});
    const bool head = ReadOptional(msg, "headid", player.m_headTabId);
    if (name || head) ShowNewNameOrHead();
    const bool gold = ReadOptional(msg, "gold", player.m_gold);
    const bool diamonds = ReadOptional(msg, "diamond", player.m_diamond);
    // One notification covers both currencies, after both have been stored, so listeners do not
    // see a new amount of gold next to an old one of diamonds.
    if (gold || diamonds) UIManager::NotifyInventoryChanged();
    UpdateValues(player, msg);
    if (const JsonData* pay = msg.TryGetValue("recharge")) UpdatePay(player, *pay);
    constexpr int kSummonEnergy = 2;  // tells the summon window to update the energy only
    if (ReadOptional(msg, "heroEnergy", player.m_heroEnergy)) UIManager::RefreshUIForms(UIFormConst::Call, {kSummonEnergy});
    if (ReadOptional(msg, "treeEnergy", player.m_treeEnergy)) UIManager::RefreshUIForms(UIFormConst::ProphetTreePanel);
    ReadOptional(msg, "guideId", player.m_guideId);  // again, in case a call above has changed it
    ReadOptional(msg, "chatVipShow", player.chatVipShow);
    if (const JsonData* formation = msg.TryGetValue("defFormation")) ReadDefence(player, *formation);
    if (const JsonData* tower = msg.TryGetValue("towerFloor")) ReadTower(player, *tower);
}

ON_MESSAGE(RefreshTime) {  // a feature has a new countdown to its next refresh
    constexpr int kOrdinaryShop = 42;  // all other countdowns come with the messages of their features
    const int feature = msg["actionType"];
    const int seconds = msg["secTime"];
    ShopListInfo& shop = Player().m_ShopListInfo;
    // The countdown is stored only if the shop data currently held is the ordinary shop's.
    // Otherwise it would overwrite the time of another shop.
    if (feature != kOrdinaryShop || shop.m_shopType != static_cast<int>(enumShopType::ordinary)) return;
    shop.m_refTime = seconds;
    UIManager::RefreshUIForms(UIFormConst::MarketplacePanel, {RefreshMarketplace::RefreshTime});
}
