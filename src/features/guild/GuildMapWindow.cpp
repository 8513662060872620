#include "features/guild/GuildMapWindow.h"

#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/records/ShopRecords.h"
#include "features/guild/RefreshGuild.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/tips/TopTips.h"

// ---- Opening
void UI_GuildMapPanel::OnAwake() {
    HOTFIX(OnAwake);
    mCloseBtn->onClick.Subscribe(this, &UI_GuildMapPanel::CloseUIForm);
    mMillBtn->onClick.Subscribe(this, &UI_GuildMapPanel::ClickMill);
    mSkillBtn->onClick.Subscribe(this, [] { UIManager::ShowUIForms(UIFormConst::GuildSkill); });
    mBossBtn->onClick.Subscribe(this, [] { UIManager::ShowUIForms(UIFormConst::GuildBoss); });
    mShopBtn->onClick.Subscribe(this, &UI_GuildMapPanel::ClickShop);
    mGuildWarBtn->onClick.Subscribe(this, &UI_GuildMapPanel::ClickWar);
    SetCaptions({{mDesc1, 5400}, {mDesc2, 5399}, {mDesc3, 5289}, {mDesc4, 5398}, {mDesc5, 1230}});
}

void UI_GuildMapPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    ShowRedPoints();
}

void UI_GuildMapPanel::OnDisplay() {
    HOTFIX(OnDisplay);
    ShowRedPoints();
}

// ---- Refreshing
void UI_GuildMapPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (data.Get<RefreshGuildTown>(0) != RefreshGuildTown::RedPoints)
        SetUITimer(GameConfigData::GuildMillRereshTime, {this, &UI_GuildMapPanel::ShowMillTime});
    ShowRedPoints();
}

void UI_GuildMapPanel::ShowRedPoints() {
    HOTFIX(ShowRedPoints);
    const PlayerData& player = Player();
    mMillRed->SetEnabled(player.mGuildTaskRed);
    mBossRed->SetEnabled(player.mGuildBossRed);
    mGuildBattleRed->SetEnabled(player.mGuildWarRed);
}

void UI_GuildMapPanel::ShowMillTime(std::int64_t seconds) {  // removes the mill's red point while its countdown runs
    HOTFIX(ShowMillTime, seconds);
    if (seconds < 1) return;
    Player().mGuildTaskRed = false;
    mMillRed->SetEnabled(false);
}

// ---- The player's actions
bool UI_GuildMapPanel::CheckGuildLevel(int required) {
    HOTFIX(CheckGuildLevel, required);
    const bool reached = Player().mBaseGuildData.mGuildLevel >= required;
    if (!reached) TopTips::ShowTopTipsWithParam(5412, {required});  // "This opens at guild level {0}"
    return reached;
}

void UI_GuildMapPanel::ClickMill() {
    HOTFIX(ClickMill);
    if (CheckGuildLevel(GameConfigData::GuildMillOpenLevel)) UIManager::ShowUIForms(UIFormConst::GuildTask);
}

void UI_GuildMapPanel::ClickShop() {
    HOTFIX(ClickShop);
    Player().m_CurrentShopType = static_cast<int>(enumShopType::guild);
    UIManager::ShowUIForms(UIFormConst::HeroShopPanel);
}

void UI_GuildMapPanel::ClickWar() {
    HOTFIX(ClickWar);
    if (!CheckGuildLevel(GameConfigData::gwlevel)) return;
    Player().mGuildBattleUIType = 1;  // opens the window's first tab
    UIManager::ShowUIForms(UIFormConst::GuildBattlePanel, {RefreshGuildBattle::SendThehallMsg});
}
