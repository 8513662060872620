/*
 * Draws the dungeon's page from the player's stored run and turns taps into requests to the
 * server. Message handlers store new data first, then call Enter or Refresh, or ask for one part
 * through OnRefreshData. A full redraw goes through ShowPage to ShowFloorOrPotion, which deals
 * with the last fight's reward before ShowDungeonInfo draws the teams, the potions and the right
 * side. What stands on the right is kept in m_CurrentRightType, and the fight button and the
 * button over the right model act according to it.
 */
#include "features/pve/dungeon/DungeonWindow.h"

#include "battle/Actor.h"
#include "battle/BattleController.h"
#include "core/GameManager.h"
#include "core/TextOrDefault.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "data/tables/StageTables.h"
#include "features/pve/dungeon/DungeonCells.h"
#include "net/NetGameManager.h"
#include "platform/motion/Clip.h"
#include "platform/ui/Controls.h"
#include "platform/ui/Pointer.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/boxes/ItemBuyBox.h"
#include "ui/boxes/MsgBox.h"
#include "ui/cells/UI_ClimbEnemyHead.h"
#include "ui/cells/UI_RoleHeadItem.h"
#include "ui/effects/Blinking.h"
#include "ui/input/SpinWithMouse.h"
#include "ui/stage/UI3D.h"

static Dungeoninfo& CurrentRun() { return Player().mDungeoninfo; }
// Not const, because showing a reward sets its rewardid to 0 in the stored result.
static DungeonFightInfo& LastFight() { return Player().m_FightResult.DungeonFightinfo; }
static Ptr<const DungeonShopData> ShopRow(int id) { return TableWrapper<DungeonShopData>::Instance->GetData(id); }

enum { kPotion = 2, kItem = 3 };  // DungeonFightInfo::rewardtype

// ---- Opening
void UI_DungeonPanel::OnAwake() {
    HOTFIX(OnAwake);
    // The handler of DungeonInfo reaches the window through this pointer, after checking that the
    // window is active.
    if (!mInstance) mInstance = this;
    SetCaptions({{m_Title, 1151},
                 {m_SkipText, 1152},
                 {m_TimeText, 1156},
                 {m_MonsterTitle, 1157},
                 {m_ShopTitle, 1158},
                 {m_RankTitle, 5106},
                 {m_AwardTitle, 1159},
                 {m_AwardBtnText, 1022},
                 {m_TimeText1, 1160},
                 {m_Max, 1174},
                 {m_AllText, 1024}});
    BindButtons();
    BindPotions();
    // Numbers the shops 0, 1 and 2 in the order of the array, the tiers that ShowShopUI expects.
    for (int tier = 0; const Ref<UI_DungeonShopType>& shop : m_ShopTypes) shop->SetTier(tier++);
}

void UI_DungeonPanel::BindButtons() {
    HOTFIX(BindButtons);
    m_BackBtn->onClick.Subscribe(this, &UI_DungeonPanel::BackBtn);
    m_RankBtn->onClick.Subscribe(this, &UI_DungeonPanel::RankBtn);
    m_HelpBtn->onClick.Subscribe(this, &UI_DungeonPanel::HelpBtn);
    m_SkipbattleBtn->onClick.Subscribe(this, &UI_DungeonPanel::QuickbattleBtn);
    m_FightingBtn->onClick.Subscribe(this, &UI_DungeonPanel::FightingBtn);
    m_Monster->onClick.Subscribe(this, &UI_DungeonPanel::MonstarBtn);
    m_Monster->node().GetOrAdd<PointerEvents>()->on[Pointer::Drag].Subscribe(this, &UI_DungeonPanel::TurnRightModel);
    m_SweepAwakeClose->onClick.Subscribe(this, &UI_DungeonPanel::CloseReward);

    auto closes = [this](const Ref<Button>& button, const Ref<Node>& panel) {
        // The handler holds its own copy of the Ref, because the parameter no longer exists when
        // the button is clicked.
        button->onClick.Subscribe(this, [panel] { panel->SetActive(false); });
    };
    m_ShopBtn->onClick.Subscribe(this, [this] { m_ShopObj->SetActive(true); });
    closes(m_ShopCloseBtn, m_ShopObj);
    closes(m_ShopCloseBtn1, m_ShopObj);
    closes(m_ShopInfoCloseBtn, m_ShopInfoObj);
    closes(m_RankCloseBtn, m_RankObj);
    closes(m_MonstarClose, m_MonsterObj);

    // Each handler captures its position by value, so later increments do not change it. The heads
    // stay hidden until ShowTeam has heroes for them.
    for (int position = 1; const Ref<UI_RoleHeadItem>& head : m_RoleHeadItemList) {
        head->m_SelectedBtn->onClick.Subscribe(this, [this, position] { HeroItemOnClick(position); });
        head->SetActive(false);
        ++position;
    }
}

void UI_DungeonPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // Forgets what stood on the right before. A leftover RewardPotion would make Refresh wait for
    // a potion that is no longer shown.
    m_CurrentRightType = RightSide::None;
    // Stops the routine together with its clip. If the clip stayed active, OnDisplay would take
    // the rewards as still to be shown.
    m_reward.Stop();
    DunAni->SetActive(false);
    ReleasePotion();
    const Ref<Node> hero = m_ui3D ? m_ui3D->getModel(m_leftModel) : Ref<Node>();
    if (hero) hero->Get<Actor>()->PlayAnimation("win");
    Enter();
}

void UI_DungeonPanel::OnReconnect() {  // a response may have been lost, and a new run may have begun
    HOTFIX(OnReconnect);
    Enter();
    // Enter does not touch the shop panel, which may still be open with old goods.
    RefreshShop();
}

void UI_DungeonPanel::OnDisplay() {  // hidden windows receive no refreshes
    HOTFIX(OnDisplay);
    ReleasePotion();
    Enter();
    if (DunAni->node().Active()) m_reward = StartRoutine(ShowDungeonReward());  // was stopped when the window was hidden
    RefreshShop();
}

// The page is drawn even when the formation window opens, so it is already up to date behind it.
void UI_DungeonPanel::Enter() {
    HOTFIX(Enter);
    // A run of type 1 without heroes has not begun yet, so a team is needed first.
    if (CurrentRun().ttype == 1 && CurrentRun().heroList.empty()) UIManager::ShowUIForms(UIFormConst::DunFormation);
    ShowPage();
}

void UI_DungeonPanel::ShowPage() {
    HOTFIX(ShowPage);
    constexpr int kClosed = 2;
    const bool open = CurrentRun().ttype != kClosed;
    m_DungeonInfoObj->SetActive(open);
    m_UnopenedObj->SetActive(!open);
    m_BgTx->SetActive(open);
    m_BgTx1->SetActive(true);
    // Removes the potion of an earlier draw. ShowRewardPotion turns the picture and its light on
    // again if one is due.
    m_GetDrugimg->SetActive(false);
    mDrugLight->SetShow(false);
    if (m_ui3D) m_ui3D->SetModelVisible(open);
    // One timer feeds both pages: m_Time belongs to the open dungeon and m_Time1 to the closed
    // one.
    ShowCountdown(GameConfigData::DungeonTime, open ? m_Time : m_Time1);
    if (open) ShowFloorOrPotion();
}

void UI_DungeonPanel::Refresh() {
    HOTFIX(Refresh);
    RefreshShop();
    // Nothing is lost by leaving this out while a potion is shown: the delayed ShowDungeonInfo
    // reads the run only when it is called.
    if (m_CurrentRightType != RightSide::RewardPotion) ShowDungeonInfo();  // otherwise shown after the potion
}

void UI_DungeonPanel::BackBtn() {
    HOTFIX(BackBtn);
    // Both backgrounds are switched off before closing. ShowPage turns them on again.
    m_BgTx->SetActive(false);
    m_BgTx1->SetActive(false);
    CloseUIForm();
}

void UI_DungeonPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    auto part = data.Get<RefreshDungeon>(0);
    // A refresh without a RefreshDungeon value as its first argument is ignored.
    if (!part) return;
    switch (*part) {
        case RefreshDungeon::RefreshRank: return ShowRanks();
        // Calls ShowPage rather than Enter, so this refresh does not open the formation window.
        case RefreshDungeon::ShowDungeonUI: return ShowPage();
        // The handle is kept so that OnInitedData can stop the routine when the window is opened
        // anew.
        case RefreshDungeon::ShowDungeonReward: m_reward = StartRoutine(ShowDungeonReward()); return;
        case RefreshDungeon::ShowSelectHero: return ShowDungeonInfo();
        case RefreshDungeon::RefreshShop: return RefreshShop();
    }
}

void UI_DungeonPanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    // The shop panel shows gold and diamonds, so it has to follow a change of the inventory.
    RefreshShop();
}

// ---- The reward of the last fight, shown once. A potion appears on the right for a moment, before the floor is shown.
void UI_DungeonPanel::ShowFloorOrPotion() {
    HOTFIX(ShowFloorOrPotion);
    const DungeonFightInfo& fight = LastFight();
    const std::vector<Druglist>& potions = CurrentRun().drugList;
    if (fight.rewardtype == kPotion && fight.rewardid > 0) {
        // For a potion, rewardid is a position in drugList, not a table id: 4 means index 3, the
        // fourth cell.
        const auto index = static_cast<std::size_t>(fight.rewardid) - 1;
        // The position must lie within both the held potions and the cells. rewardid is kept here,
        // since HideRewardPotion needs it to find the cell that pulses.
        if (index < std::min(m_DrugsList.size(), potions.size())) return ShowRewardPotion(potions[index]);
    }
    // Also reached by a potion with an invalid position. Its rewardid is cleared, but no item is
    // shown, because the type is not kItem.
    ShowRewardItem();
    ShowDungeonInfo();
}

void UI_DungeonPanel::ShowRewardItem() {
    HOTFIX(ShowRewardItem);
    // Cleared as it is read, so that the next redraw does not show the same item again.
    const int item = std::exchange(LastFight().rewardid, 0);
    if (LastFight().rewardtype == kItem && TableWrapper<ItemData>::Instance->GetData(item))
        ShowNewItem(item, LastFight().rewardnum);
}

void UI_DungeonPanel::ShowRewardPotion(const Druglist& potion) {
    HOTFIX(ShowRewardPotion, potion);
    m_CurrentRightType = RightSide::RewardPotion;
    // The picture of the potion takes the place of the model on the right.
    if (m_ui3D) m_ui3D->unload(m_rightModel);
    m_GetDrugimg->SetActive(true);
    if (auto row = ShopRow(potion.tabId)) SetImageSprite(m_GetDrugimg, row->Icon, false);
    mDrugLight->SetShow(true);
    // A second redraw during the delay would otherwise leave two calls waiting, and the earlier
    // one would cut the potion short.
    CancelCall(&UI_DungeonPanel::ShowDungeonInfo);
    Call(&UI_DungeonPanel::ShowDungeonInfo, 1);
}

void UI_DungeonPanel::HideRewardPotion() {
    HOTFIX(HideRewardPotion);
    // ShowDungeonInfo calls this on each redraw, so it must do nothing unless a potion is on
    // display.
    if (m_CurrentRightType != RightSide::RewardPotion) return;
    m_GetDrugimg->SetActive(false);
    mDrugLight->SetShow(false);
    // The reward is used up here, at the end of its display. The matching cell then pulses:
    // position 4 restarts tweener[3].
    const int potion = std::exchange(LastFight().rewardid, 0);
    if (potion > 0) tweener.at(static_cast<std::size_t>(potion) - 1).Restart();
}

// ---- The floor
void UI_DungeonPanel::ShowDungeonInfo() {
    HOTFIX(ShowDungeonInfo);
    // Has to come first, because it tests m_CurrentRightType, which ShowRightSide overwrites.
    HideRewardPotion();
    ShowRightSide();
    ShowFloor();
    ShowPotions();
    ShowTeam();
    ShowMonsters();
}

void UI_DungeonPanel::ShowRightSide() {
    HOTFIX(ShowRightSide);
    // This rewardid belongs to the run and is the table id of the merchant's goods. It is not the
    // rewardid of the last fight.
    const bool merchant = CurrentRun().rewardid > 0;
    m_CurrentRightType = merchant ? RightSide::Merchant : RightSide::Monsters;
    m_Fight->SetActive(!merchant);
    m_Next->SetActive(merchant);
    m_DrugInfoObj->SetActive(merchant);
    if (merchant) return ShowMerchant();
    const auto& enemies = CurrentRun().enemyList;
    auto first = enemies.empty() ? nullptr : TableWrapper<EnemyData>::Instance->GetData(enemies.front().tabId);
    if (!m_ui3D) return;
    // The first enemy stands for the whole group, and only once a hero has been chosen. Otherwise
    // the model is removed, including one left from an earlier floor.
    if (first && CurrentRun().heroIndex > 0) m_ui3D->load(first->HeroId, m_rightModel, false);
    else m_ui3D->unload(m_rightModel);
}

namespace {
struct Merchant {
    const char* model;
    int nameText;  // text id
    const char* defaultName;  // for tables without the text
};
}  // namespace

// By DungeonShopData::Type, which begins at 1.
constexpr std::array<Merchant, 3> kMerchants = {{
    {"Assets/Prefabs/Npc/base.prefab", 2099011, "普通商人"},
    {"Assets/Prefabs/Npc/normal.prefab", 2099012, "中级商人"},
    {"Assets/Prefabs/Npc/high.prefab", 2099013, "高级商人"},
}};

void UI_DungeonPanel::ShowMerchant() {
    HOTFIX(ShowMerchant);
    if (auto goods = ShopRow(CurrentRun().rewardid)) m_CurrentShopType = goods->Type;
    // Types count from 1 and the array from 0: type 2 takes kMerchants[1]. For a type outside 1 to
    // 3 the caption is hidden and no model is loaded.
    const bool known = m_CurrentShopType >= 1 && m_CurrentShopType <= static_cast<int>(kMerchants.size());
    m_DrugInfoObj->SetActive(known);
    if (!known) return;
    const Merchant& merchant = kMerchants.at(static_cast<std::size_t>(m_CurrentShopType) - 1);
    m_DrugInfo->text = TextOrDefault(merchant.nameText, merchant.defaultName);
    if (m_ui3D) m_ui3D->load(merchant.model, m_rightModel, false);
}

void UI_DungeonPanel::ShowFloor() {
    HOTFIX(ShowFloor);
    // If the table has no row for the floor, the texts keep their previous values.
    if (auto floor = TableWrapper<DungeonData>::Instance->GetData(CurrentRun().floor)) {
        m_Facility->text = Global::GetFacility(floor->Facility);
        m_Floor->text = std::to_string(floor->Floor);
    }
    // Reduced to 0 or 1, because QuickbattleBtn switches the setting by subtracting it from 1.
    m_Skip = CurrentRun().skip == 1 ? 1 : 0;
    m_Select->SetActive(m_Skip == 1);
    m_Max->SetActive(CurrentRun().state == 1);
}

void UI_DungeonPanel::ShowTeam() {
    HOTFIX(ShowTeam);
    const auto& heroes = CurrentRun().heroList;
    for (std::size_t i = 0; i < m_RoleHeadItemList.size(); ++i) {
        UI_RoleHeadItem& head = *m_RoleHeadItemList[i];
        head.SetActive(i < heroes.size());
        HeroHpperSlider[i]->SetActive(i < heroes.size());
        HeroEnperSlider[i]->SetActive(i < heroes.size());
        // Heads and sliders without a hero are already hidden at this point, and reading heroes[i]
        // would go past the end.
        if (i >= heroes.size()) continue;
        const Herolist& hero = heroes[i];
        head.SetDungeonHeadUI(hero.tabId, hero.level, hero.dead);
        // A dead hero remains visible but cannot be chosen.
        head.m_SelectedBtn->interactable = hero.dead != 1;
        // The run stores percentages and the slider takes a fraction: 75 becomes 0.75.
        HeroHpperSlider[i]->SetValue(static_cast<float>(hero.hpper) / 100);
        HeroEnperSlider[i]->SetValue(static_cast<float>(hero.enper) / 100);
    }
    // The stored heroIndex replaces a mark that was set by a tap, so a choice the server has
    // refused disappears.
    MarkHero(CurrentRun().heroIndex);
    ShowSelectedHero();
}

void UI_DungeonPanel::MarkHero(int position) {
    HOTFIX(MarkHero, position);
    m_CurrentSelectHeroIndex = position;
    // Counts from 1, so position 0 marks nobody and 3 marks only the third hero.
    for (int i = 1; const Ref<Image>& mark : m_ChosenList) mark->SetActive(i++ == position);
}

// Shows the hero whom the player has chosen for the next fight. Until then, the buttons for the fight, for skipping its playback
// and for the potions are disabled.
void UI_DungeonPanel::ShowSelectedHero() {
    HOTFIX(ShowSelectedHero);
    const auto position = static_cast<std::size_t>(CurrentRun().heroIndex);
    const bool chosen = CurrentRun().heroIndex > 0;
    m_FightingBtn->interactable = chosen;
    m_SkipbattleBtn->interactable = chosen;
    SetGrey(m_Fightingimg, !chosen);
    SetGrey(m_Nextimg, !chosen);
    // Uses the buttons that BindPotions has added to these cells, so it must have run before.
    for (std::size_t i = 0; i < kUsablePotions; ++i) m_DrugObj[i]->Get<Button>()->interactable = chosen;
    if (!m_ui3D) return;
    // With heroIndex 0, chosen is false and position - 1 is not evaluated. An index beyond the
    // team removes the model instead.
    if (chosen && position <= CurrentRun().heroList.size())
        m_ui3D->load(CurrentRun().heroList[position - 1].tabId, m_leftModel, true);
    else m_ui3D->unload(m_leftModel);
}

void UI_DungeonPanel::ShowMonsters() {
    HOTFIX(ShowMonsters);
    const auto& enemies = CurrentRun().enemyList;
    for (std::size_t i = 0; i < m_MonsterList.size(); ++i) {
        // An enemy without a table row is treated like an empty place, and both its head and its
        // slider are hidden.
        auto enemy = i < enemies.size() ? TableWrapper<EnemyData>::Instance->GetData(enemies[i].tabId) : nullptr;
        m_MonsterList[i]->SetActive(enemy != nullptr);
        MonsterSlider[i]->SetActive(enemy != nullptr);
        if (!enemy) continue;
        MonsterSlider[i]->SetValue(static_cast<float>(enemies[i].hpper) / 100);
        // Hero, level and stars come from the table, while health and death come from the run.
        m_MonsterList[i]->SetHeadDead(enemy->HeroId, enemy->ShowLevel, enemy->Star, enemies[i].dead);
    }
}

// ---- Player actions
void UI_DungeonPanel::HeroItemOnClick(int position) {
    HOTFIX(HeroItemOnClick, position);
    // Marks the hero at once, without waiting for the server. The model on the left and the
    // buttons change only when the response has triggered a redraw.
    MarkHero(position);
    NetGameManager::sendmsg(GAME_MSG_ID::DUNGEONCHOOSE, {{"heroIndex", position}});
}

void UI_DungeonPanel::FightingBtn() {
    HOTFIX(FightingBtn);
    // With a merchant on the right, the same button leaves him and asks for the next floor.
    if (m_CurrentRightType == RightSide::Merchant) return NetGameManager::sendmsg(GAME_MSG_ID::DUNGEONNEXT);
    // Taps do nothing while a won potion is shown, because the floor has not been drawn yet.
    if (m_CurrentRightType != RightSide::Monsters) return;
    // The map is prepared before the request, because the handler of DungeonFight starts the
    // battle with BattleController::MapId.
    if (auto floor = TableWrapper<DungeonData>::Instance->GetData(CurrentRun().floor))
        BattleController::InitBattleMapId(floor->Map);
    NetGameManager::sendmsg(GAME_MSG_ID::DUNGEONFIGHT, {{"heroIndex", m_CurrentSelectHeroIndex}});
}

void UI_DungeonPanel::MonstarBtn() {
    HOTFIX(MonstarBtn);
    if (CurrentRun().heroIndex == 0) return;
    if (m_CurrentRightType == RightSide::Monsters) return m_MonsterObj->SetActive(true);
    // Neither a potion on display nor an empty right side has goods, so both end at the check
    // below.
    auto goods = m_CurrentRightType == RightSide::Merchant ? ShopRow(CurrentRun().rewardid) : nullptr;
    if (!goods) return;
    const std::string buy = Global::GetString(5156);
    // The request is sent from the box's callback, not by the tap itself. It names only the kind
    // of purchase, not the goods.
    ItemBuyBox::ShowTip(buy, buy, goods->Drop, static_cast<int>(goods->Num1), goods->CostNum, goods->Cost,
                        {this, [] { NetGameManager::sendmsg(GAME_MSG_ID::DUNGEONBUY, {{"type", kFromMerchant}}); }});
}

void UI_DungeonPanel::TurnRightModel(PointerData& finger) {  // the button covers the model
    HOTFIX(TurnRightModel, finger);
    // There may be no model on the right, for example before a hero has been chosen, and then
    // dragging has no effect.
    const Ref<Node> model = m_ui3D ? m_ui3D->getModel(m_rightModel) : Ref<Node>();
    if (model) model->Get<SpinWithMouse>()->OnDrag(finger);
}

void UI_DungeonPanel::QuickbattleBtn() {
    HOTFIX(QuickbattleBtn);
    // Switches between 0 and 1 and shows the result immediately. If the server refuses, ShowFloor
    // restores the setting from the run.
    m_Skip = 1 - m_Skip;
    m_Select->SetActive(m_Skip == 1);
    NetGameManager::sendmsg(GAME_MSG_ID::DUNGEONSKIP, {{"skip", m_Skip}});
}

void UI_DungeonPanel::HelpBtn() {
    HOTFIX(HelpBtn);
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {9518});
}
