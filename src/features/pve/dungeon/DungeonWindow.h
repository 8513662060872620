#pragma once
#include "data/records/DungeonRecords.h"
#include "platform/motion/Tween.h"
#include "ui/UIBaseForm.h"

struct ClipPlayer;
struct DungeonData;
struct DungeonShopData;

enum class RefreshDungeon { RefreshRank, ShowDungeonUI, ShowDungeonReward, ShowSelectHero, RefreshShop };

class UI_CallResLight;
class UI_ClimbEnemyHead;
class UI_DrugTips;
class UI_DungeonRankItem;
class UI_DungeonShopType;
class UI_RoleHeadItem;

// The dungeon, floor by floor: the team on the left, and on the right the monsters to beat or a merchant. Its potions, shops,
// ranking and what a cleared floor has brought lie in the same window. It shows what the server has told of the run; a refresh
// names the part (RefreshDungeon).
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

    void Enter();  // also when the run has ended: with whom does the next one begin?
    void CatchUp();  // the run has changed, and no answer will tell
    void BackBtn();
    void ShowShopUI(int tier);  // 0 to 2

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnAmounts() override;
    void OnUpdate() override;
    void OnDisplay() override;
    void OnReconnect() override;

private:
    enum class Right { None, Merchant, Monsters, WonPotion };  // what stands there
    struct itemcell {
        FIELDS(itemcell, void, itemIcon, itemnum)
        Ref<Image> itemIcon;
        Ref<Text> itemnum;
    };

    void BindButtons();
    void BindPotions();
    void ShowPage();

    // ---- The floor
    void ShowFloorOrPotion();
    void TellWonItem();
    void ShowWonPotion(const Druglist& potion);
    void ShowDungeonInfo();
    void EndWonPotion();
    void ShowRight();
    void ShowMerchant();
    void ShowFloor();
    void ShowPotions();
    void ShowTeam();
    void ShowChosen();
    void MarkHero(int place);
    void ShowMonsters();

    // ---- What the player does there
    void FightingBtn();
    void MonstarBtn();
    void TurnRightModel(PointerData& finger);
    void HeroItemOnClick(int place);
    void QuickbattleBtn();
    void HelpBtn();
    void AskForPotion(int place);
    void UsePotion();
    void PressPotion(int place);
    void ReleasePotion();

    // ---- Shops, ranking, what was cleared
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
    static constexpr std::size_t kToDrink = 3;  // the first potions; of the others each one held counts
    std::array<itemcell, 6> m_DrugsList;
    std::array<Ref<Node>, 6> m_DrugObj;
    std::array<Ref<Slider>, 3> DrugSlider;  // of the others, which count
    std::array<Ref<UI_RoleHeadItem>, 5> m_RoleHeadItemList;
    std::array<Ref<Image>, 5> m_ChosenList;  // marks who fights next
    std::array<Ref<Slider>, 5> HeroHpperSlider, HeroEnperSlider;
    std::array<Ref<UI_ClimbEnemyHead>, 4> m_MonsterList;
    std::array<Ref<Slider>, 4> MonsterSlider;
    std::array<Ref<UI_DungeonShopType>, 3> m_ShopTypes;
    Ref<Node> m_ShopObj, m_RankObj, m_ShopInfoObj, m_MonsterObj, m_DungeonInfoObj, m_UnopenedObj, m_SweepAwakeObj, m_DrugInfoObj,
        m_BgTx, m_BgTx1, m_rightModel, m_leftModel;
    Ref<UI_DrugTips> m_TipsObj;
    Ref<Button> m_Monster;  // over the right model
    Ref<Image> m_Fight, m_Next, m_Select, m_Fightingimg, m_Nextimg, m_GetDrugimg;
    Ref<UI_CallResLight> mDrugLight;
    Ref<ClipPlayer> DunAni;
    Ref<LoopList> m_ShopLoopListView, m_RankLoopListView, m_SweepAwardLoopListView;
    Ref<UI_DungeonRankItem> m_Rankitem;

    Right m_CurrentRightType = Right::None;
    int m_CurrentSelectHeroIndex = 0;  // who fights next, as the player has chosen, from 1
    int m_CurrentShopType = 0;  // of the merchant
    int m_Skip = 0;  // 1: fights are not played
    int ShopType = 0;  // that is open
    int CurrentDrugType = 0;  // the potion's place, from 1
    bool isDown = false;
    double lastIsDownTime = 0;
    bool isLongpress = false;
    std::array<TweenRef, 6> tweener;  // of the potions
    RoutineRef m_reward;
};
