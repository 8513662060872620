#pragma once
#include "data/records/DungeonRecords.h"
#include "platform/motion/Tween.h"
#include "ui/UIBaseForm.h"
#include "ui/cells/ItemCells.h"

struct ClipPlayer;
struct DungeonData;
struct DungeonShopData;

// What the dungeon's window has to update: the first argument of UIManager::RefreshUIForms for DungeonPanel.
enum class RefreshDungeon {
    RefreshRank,  // shows the ranking that has arrived
    ShowDungeonUI,  // the whole page; if the last fight has won a potion, shows it first
    ShowDungeonReward,  // shows the rewards for automatically cleared floors
    ShowSelectHero,  // the floor with both teams
    RefreshShop
};

// Values of "type" in a DUNGEONBUY request and its response.
constexpr int kFromMerchant = 1;
constexpr int kFromShop = 2;

class UI_CallResLight;
class UI_ClimbEnemyHead;
class UI_DrugTips;
class UI_DungeonRankItem;
class UI_DungeonShopType;
class UI_RoleHeadItem;

// The dungeon's window. It shows the current floor, with the team on the left, and monsters or a merchant on the right. The
// panels for shops, ranking and rewards belong to the same window.
class UI_DungeonPanel : public UIBaseForm {
    FIELDS(UI_DungeonPanel, UIBaseForm, m_Title, m_Facility, m_Floor, m_TimeText, m_Time, m_TimeText1, m_Time1, m_Max, m_DrugInfo,
           m_SkipText, m_MonsterTitle, m_ShopTitle, m_RankTitle, m_AwardTitle, m_AwardBtnText, m_AllText, m_GoldNum, m_DiamondNum,
           m_allCount, m_ShopInfoTitle, m_BackBtn, m_ShopBtn, m_ShopCloseBtn, m_ShopCloseBtn1, m_RankBtn, m_RankCloseBtn,
           m_HelpBtn, m_SkipbattleBtn, m_FightingBtn, m_ShopInfoCloseBtn, m_MonstarClose, m_SweepAwakeClose, m_DrugsList,
           m_DrugObj, DrugSlider, m_RoleHeadItemList, m_ChosenList, HeroHpperSlider, HeroEnperSlider, m_MonsterList,
           MonsterSlider, m_ShopTypes, m_ShopObj, m_RankObj, m_ShopInfoObj, m_MonsterObj, m_DungeonInfoObj, m_UnopenedObj,
           m_SweepAwakeObj, m_TipsObj, m_DrugInfoObj, m_BgTx, m_BgTx1, m_Monster, m_rightModel, m_leftModel, m_Fight, m_Next,
           m_Select, m_Fightingimg, m_Nextimg, m_GetDrugimg, mDrugLight, DunAni, m_ShopLoopListView, m_RankLoopListView,
           m_SweepAwardLoopListView, m_Rankitem)
public:
    static inline Ref<UI_DungeonPanel> mInstance;

    void Enter();  // shows the current run, or opens the formation window to start a new one
    void Refresh();  // after a change for which no response is pending
    void BackBtn();
    void ShowShopUI(int tier);  // 0 to 2

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
    void OnUpdate() override;
    void OnDisplay() override;
    void OnReconnect() override;

private:
    enum class RightSide { None, Merchant, Monsters, RewardPotion };

    void BindButtons();
    void BindPotions();
    void ShowPage();

    // ---- The floor
    void ShowFloorOrPotion();
    void ShowRewardItem();
    void ShowRewardPotion(const Druglist& potion);
    void ShowDungeonInfo();
    void HideRewardPotion();
    void ShowRightSide();
    void ShowMerchant();
    void ShowFloor();
    void ShowPotions();
    void ShowTeam();
    void ShowSelectedHero();
    void MarkHero(int position);
    void ShowMonsters();

    // ---- Player actions
    void FightingBtn();
    void MonstarBtn();
    void TurnRightModel(PointerData& finger);
    void HeroItemOnClick(int position);
    void QuickbattleBtn();
    void HelpBtn();
    void DungeonDrugBtn(int position);
    void UsePotion();
    void PressPotion(int position);
    void ReleasePotion();

    // ---- Shops, ranking, rewards
    Ref<Component> FillShopRow(LoopList& list, int index);
    void RefreshShop();
    void ShowRanks();
    Ref<Component> FillRankRow(LoopList& list, int index);
    Routine ShowDungeonReward();
    Ref<Component> FillRewardRow(LoopList& list, int index);
    void CloseReward();
    void RankBtn();

    Ref<Text> m_Title, m_Facility, m_Floor, m_TimeText, m_Time, m_TimeText1, m_Time1, m_Max, m_DrugInfo, m_SkipText,
        m_MonsterTitle, m_ShopTitle, m_RankTitle, m_AwardTitle, m_AwardBtnText, m_AllText, m_GoldNum, m_DiamondNum, m_allCount,
        m_ShopInfoTitle;
    Ref<Button> m_BackBtn, m_ShopBtn, m_ShopCloseBtn, m_ShopCloseBtn1, m_RankBtn, m_RankCloseBtn, m_HelpBtn, m_SkipbattleBtn,
        m_FightingBtn, m_ShopInfoCloseBtn, m_MonstarClose, m_SweepAwakeClose;
    static constexpr std::size_t kUsablePotions = 3;  // the first ones; the others are not consumed
    std::array<itemcell, 6> m_DrugsList;
    std::array<Ref<Node>, 6> m_DrugObj;
    std::array<Ref<Slider>, 3> DrugSlider;  // for the potions that are not consumed
    std::array<Ref<UI_RoleHeadItem>, 5> m_RoleHeadItemList;
    std::array<Ref<Image>, 5> m_ChosenList;  // mark the hero for the next fight
    std::array<Ref<Slider>, 5> HeroHpperSlider, HeroEnperSlider;
    std::array<Ref<UI_ClimbEnemyHead>, 4> m_MonsterList;
    std::array<Ref<Slider>, 4> MonsterSlider;
    std::array<Ref<UI_DungeonShopType>, 3> m_ShopTypes;
    Ref<Node> m_ShopObj, m_RankObj, m_ShopInfoObj, m_MonsterObj, m_DungeonInfoObj, m_UnopenedObj, m_SweepAwakeObj, m_DrugInfoObj,
        m_BgTx, m_BgTx1, m_rightModel, m_leftModel;
    Ref<UI_DrugTips> m_TipsObj;
    Ref<Button> m_Monster;  // covers the model on the right
    Ref<Image> m_Fight, m_Next, m_Select, m_Fightingimg, m_Nextimg, m_GetDrugimg;
    Ref<UI_CallResLight> mDrugLight;
    Ref<ClipPlayer> DunAni;
    Ref<LoopList> m_ShopLoopListView, m_RankLoopListView, m_SweepAwardLoopListView;
    Ref<UI_DungeonRankItem> m_Rankitem;

    RightSide m_CurrentRightType = RightSide::None;
    int m_CurrentSelectHeroIndex = 0;  // the hero chosen for the next fight, from 1
    int m_CurrentShopType = 0;  // the merchant's type
    int m_Skip = 0;  // 1: the playback of fights is skipped
    int ShopType = 0;  // the open shop, 0 to 2
    int CurrentDrugType = 0;  // the pressed potion, from 1
    bool isDown = false;  // a finger is on the potion
    double lastIsDownTime = 0;  // when the finger touched it
    bool isLongpress = false;  // the potion's description has been shown, so releasing the finger does not use the potion
    std::array<TweenRef, 6> tweener;  // pulse of each potion
    RoutineRef m_reward;  // ShowDungeonReward
};
