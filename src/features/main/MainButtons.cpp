// The buttons of the main window, which open the other windows.
#include "core/GameManager.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/main/UI_Main.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "sdk/SDK.h"
#include "ui/UIManager.h"
#include "ui/tips/TopTips.h"

// Without a second argument the window receives an empty Args.
static void OpenWindow(UIFormConst window, const Args& data = {}) { UIManager::ShowUIForms(window, data); }

// The level is compared at the moment of the click, so a level gained while the main window is
// open counts at once. With a requirement of 30, a player at 29 gets a tip that is passed the
// number 30 and no window opens; at 30 it opens.
static void OpenFromLevel(int level, UIFormConst window) {
    if (Player().m_level < level) return TopTips::ShowTopTipsWithParam(5211, {level});
    OpenWindow(window);
}

void UI_Main::BindButtons() {
    HOTFIX(BindButtons);
    using Handler = void (UI_Main::*)();
    // Each entry pairs a button with a member function that takes no arguments. A new button needs
    // an entry here as well as its handler. Two buttons may share a handler, as m_LevelGiftBtn and
    // m_wonderfulActivity do with Click23.
    const std::pair<Ref<Button>, Handler> buttons[] = {
        {mItemShopBtn, &UI_Main::ClickItemShopBtn},
        {mResourceStoreBtn, &UI_Main::ClickResourceStoreBtn},
        {m_LevelGiftBtn, &UI_Main::Click23},
        {m_Battle, &UI_Main::Click0},
        {m_Bag, &UI_Main::Click1},
        {m_Hero, &UI_Main::Click2},
        {m_Arena, &UI_Main::Click3},
        {m_CallHero, &UI_Main::Click4},
        {m_Tower, &UI_Main::Click5},
        {m_Equip, &UI_Main::Click6},
        {m_sevenActivity, &UI_Main::ClickSevenActivity},
        {m_dailyRecharge, &UI_Main::ClickDailyRecharge},
        {m_InvestPlan, &UI_Main::ClickInvestPlan},
        {m_Chat, &UI_Main::Click8},
        {m_Drunkery, &UI_Main::Click9},
        {m_Friend, &UI_Main::Click10},
        {m_GoldFinger, &UI_Main::Click11},
        {m_Setting, &UI_Main::Click12},
        {m_HeroCompound, &UI_Main::Click13},
        {m_HeroDecompose, &UI_Main::Click14},
        {m_Mail, &UI_Main::Click16},
        {m_Market, &UI_Main::Click17},
        {m_PlayerInfo, &UI_Main::Click18},
        {m_ProphetTree, &UI_Main::Click19},
        {m_GM, &UI_Main::Click20},
        {m_Achievement, &UI_Main::Click21},
        {m_Task, &UI_Main::Click22},
        {m_wonderfulActivity, &UI_Main::Click23},
        {m_VipUpgrade, &UI_Main::Click24},
        {m_RechargeBtn, &UI_Main::Click25},
        {m_VipContentBtn, &UI_Main::ClickVipContent},
        {m_ChallengeFightBtn, &UI_Main::ClickChallengeFight},
        {m_TurnTableBtn, &UI_Main::ClickTurnTable},
        {m_DungeonBtn, &UI_Main::ClickDungeon},
        {m_ExpeditionBtn, &UI_Main::ClickExpedition},
        {m_PetBtn, &UI_Main::ClickPet},
        {m_WorldBossBtn, &UI_Main::ClickWorldBoss},
        {stronger, &UI_Main::Clickstronger},
        {m_signInfoBtn, &UI_Main::ClickSignInfo},
        {m_signBtn, &UI_Main::ClickSign},
        {mRecommendBtn, &UI_Main::ClickRecommend},
        {m_NewTurnBtn, &UI_Main::ClickNewTurn},
        {m_CampTurnBtn, &UI_Main::ClickCampTurn},
        {m_UnlimitChargeBtn, &UI_Main::ClickUnlimitCharge},
        {m_firstChargeBtn, &UI_Main::ClickOpenFirstCharge},
        {m_GuildBtn, &UI_Main::ClickOpenGuild},
        {mIslandBtn, &UI_Main::ClickIsland},
    };
    for (const auto& [button, handler] : buttons) button->onClick.Subscribe(this, handler);
}

// ---- Pages of the distribution channel
void UI_Main::ClickItemShopBtn() {
    HOTFIX(ClickItemShopBtn);
    // The page is left to the current SDK object; UIManager is not involved.
    SDK::current()->ItemShop();
}

void UI_Main::ClickResourceStoreBtn() {
    HOTFIX(ClickResourceStoreBtn);
    SDK::current()->ResourcesStore();
}

// ---- Buttons with conditions or effects of their own
void UI_Main::ClickVipContent() {
    HOTFIX(ClickVipContent);
    // If payment is switched off, the click has no effect and shows no tip. The argument 99 is
    // what sets this call apart from Click24 and Click25, which open the same window without one.
    if (GameManager::OpenPay()) OpenWindow(UIFormConst::VIP, {99});
}

void UI_Main::ClickOpenFirstCharge() {
    HOTFIX(ClickOpenFirstCharge);
    // The point is switched off by the click itself, whatever the player then does in the window.
    m_FirstChargePoint->SetEnabled(false);
    OpenWindow(UIFormConst::FirstChargePanel);
}

void UI_Main::ClickOpenGuild() {
    HOTFIX(ClickOpenGuild);
    // Guild ids start at 1, so anything lower means that the player is in no guild. The choice
    // only selects the window; the level requirement applies to both.
    bool hasNoGuild = Player().mPlayerGuildInfo.mGuildGid < 1;
    OpenFromLevel(GameConfigData::GuildOpenLevel, hasNoGuild ? UIFormConst::GuildNonePanel : UIFormConst::GuildMainPanel);
}

void UI_Main::ClickSevenActivity() {
    HOTFIX(ClickSevenActivity);
    OpenWindow(UIFormConst::SevenActivity);
    // The order matters: the activity's data is updated first, and CheckSevenActivityRedPoint then
    // runs on the result.
    Player().mSevenActivityInfo.RefreshTaskBoxRedPoint(-1);
    CheckSevenActivityRedPoint();
}

// ---- Buttons that only open a window, some from a certain level on
void UI_Main::Click0() {
    HOTFIX(Click0);
    OpenWindow(UIFormConst::Battle);
}

void UI_Main::Click1() {
    HOTFIX(Click1);
    OpenWindow(UIFormConst::Bag);
}

void UI_Main::Click2() {
    HOTFIX(Click2);
    OpenWindow(UIFormConst::Hero);
}

void UI_Main::Click4() {
    HOTFIX(Click4);
    OpenWindow(UIFormConst::Call);
}

// The equipment button leads to the FusionEquip window, not to the bag.
void UI_Main::Click6() {
    HOTFIX(Click6);
    OpenWindow(UIFormConst::FusionEquip);
}

void UI_Main::Click7() {
    HOTFIX(Click7);
    // This is the same window as in Click23, but with the argument 1 instead of 0.
    OpenWindow(UIFormConst::Activity, {1});
}

void UI_Main::Click8() {
    HOTFIX(Click8);
    OpenWindow(UIFormConst::ChatPanel);
}

void UI_Main::Click10() {
    HOTFIX(Click10);
    OpenWindow(UIFormConst::FriendPanel);
}

void UI_Main::Click11() {
    HOTFIX(Click11);
    OpenWindow(UIFormConst::GoldFingerPanel);
}

void UI_Main::Click12() {
    HOTFIX(Click12);
    OpenWindow(UIFormConst::HelpSettingPanel);
}

void UI_Main::Click13() {
    HOTFIX(Click13);
    OpenWindow(UIFormConst::HeroCompoundPanel);
}

void UI_Main::Click14() {
    HOTFIX(Click14);
    OpenWindow(UIFormConst::HeroDecomposePanel);
}

void UI_Main::Click15() {
    HOTFIX(Click15);
    OpenWindow(UIFormConst::HeroShopPanel);
}

void UI_Main::Click16() {
    HOTFIX(Click16);
    OpenWindow(UIFormConst::MailPanel);
}

void UI_Main::Click17() {
    HOTFIX(Click17);
    OpenWindow(UIFormConst::MarketplacePanel);
}

void UI_Main::Click18() {
    HOTFIX(Click18);
    OpenWindow(UIFormConst::PlayerInfoPanel);
}

void UI_Main::Click20() {
    HOTFIX(Click20);
    OpenWindow(UIFormConst::GM);
}

void UI_Main::Click21() {
    HOTFIX(Click21);
    OpenWindow(UIFormConst::AchievementPanel);
}

void UI_Main::Click22() {
    HOTFIX(Click22);
    OpenWindow(UIFormConst::DailyTaskPanel);
}

// Two entries in BindButtons use this handler, so a change here affects both buttons.
void UI_Main::Click23() {
    HOTFIX(Click23);
    OpenWindow(UIFormConst::Activity, {0});
}

// This opens the VIP window without an argument and, unlike ClickVipContent, does not depend on
// OpenPay.
void UI_Main::Click24() {
    HOTFIX(Click24);
    OpenWindow(UIFormConst::VIP);
}

// The result is the same as in Click24; the separate handler lets one of the two buttons change
// without the other.
void UI_Main::Click25() {
    HOTFIX(Click25);
    OpenWindow(UIFormConst::VIP);
}

// The level is not compared here; the rule for it is in GameManager::OpenDailyRecharge.
void UI_Main::ClickDailyRecharge() {
    HOTFIX(ClickDailyRecharge);
    OpenWindow(UIFormConst::DailyRecharge);
}

// As with the daily recharge, the level rule is not applied here but is found in
// GameManager::OpenInvestPlan.
void UI_Main::ClickInvestPlan() {
    HOTFIX(ClickInvestPlan);
    OpenWindow(UIFormConst::InvestPlan);
}

void UI_Main::ClickChallengeFight() {
    HOTFIX(ClickChallengeFight);
    OpenWindow(UIFormConst::ActivityChallenge);
}

void UI_Main::Clickstronger() {
    HOTFIX(Clickstronger);
    OpenWindow(UIFormConst::StrongerPanel);
}

// This window is not the one that ClickSign opens: SignInfoPanel and SignPanel are separate forms.
void UI_Main::ClickSignInfo() {
    HOTFIX(ClickSignInfo);
    OpenWindow(UIFormConst::SignInfoPanel);
}

void UI_Main::ClickSign() {
    HOTFIX(ClickSign);
    OpenWindow(UIFormConst::SignPanel);
}

void UI_Main::ClickRecommend() {
    HOTFIX(ClickRecommend);
    OpenWindow(UIFormConst::HeroRecommendPanel);
}

// The windows NewTurntablePanel and CampTurntablePanel open at any level, whereas ClickTurnTable
// requires dialopenlv.
void UI_Main::ClickNewTurn() {
    HOTFIX(ClickNewTurn);
    OpenWindow(UIFormConst::NewTurntablePanel);
}

void UI_Main::ClickCampTurn() {
    HOTFIX(ClickCampTurn);
    OpenWindow(UIFormConst::CampTurntablePanel);
}

void UI_Main::ClickUnlimitCharge() {
    HOTFIX(ClickUnlimitCharge);
    OpenWindow(UIFormConst::UnlimitChargePanel);
}

// Utility::JumpToUI checks the same level for CrystalArena, so a change of the value affects both
// ways in. This button opens the window for choosing an arena instead.
void UI_Main::Click3() {
    HOTFIX(Click3);
    OpenFromLevel(GameConfigData::mCrystalArenaOpenLevel, UIFormConst::ArenaChoosePanel);
}

void UI_Main::Click5() {
    HOTFIX(Click5);
    OpenFromLevel(GameConfigData::mTowerOpenLevel, UIFormConst::Tower);
}

// The level is the one that Utility::JumpToUI requires for this window, but the tip here is given
// the required level, while the one there is not.
void UI_Main::Click9() {
    HOTFIX(Click9);
    OpenFromLevel(GameConfigData::publevel, UIFormConst::DrunkeryPanel);
}

// The requirement summonlevel applies to this window only; Click4 opens the Call window at any
// level.
void UI_Main::Click19() {
    HOTFIX(Click19);
    OpenFromLevel(GameConfigData::summonlevel, UIFormConst::ProphetTreePanel);
}

// The button leads to the window for choosing a turntable. Utility::JumpToUI goes straight to
// TurntablePanel under the same level requirement and therefore sets turnChooseId itself.
void UI_Main::ClickTurnTable() {
    HOTFIX(ClickTurnTable);
    OpenFromLevel(GameConfigData::dialopenlv, UIFormConst::TurntChoosePanel);
}

void UI_Main::ClickDungeon() {
    HOTFIX(ClickDungeon);
    OpenFromLevel(GameConfigData::dungeonlv, UIFormConst::DungeonPanel);
}

void UI_Main::ClickExpedition() {
    HOTFIX(ClickExpedition);
    OpenFromLevel(GameConfigData::ExpeditionOpenLevel, UIFormConst::ExpeditionPanel);
}

void UI_Main::ClickPet() {
    HOTFIX(ClickPet);
    OpenFromLevel(GameConfigData::petopenlv, UIFormConst::PetPanel);
}

void UI_Main::ClickWorldBoss() {
    HOTFIX(ClickWorldBoss);
    OpenFromLevel(GameConfigData::bossopenlv, UIFormConst::WorldBossPanel);
}

// The level for the island is kept under the name HomeLandOpenLevel.
void UI_Main::ClickIsland() {
    HOTFIX(ClickIsland);
    OpenFromLevel(GameConfigData::HomeLandOpenLevel, UIFormConst::IslandMain);
}
