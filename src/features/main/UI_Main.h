#pragma once
#include "data/records/GiftRecords.h"
#include "data/tables/HeroTables.h"
#include "ui/UIBaseForm.h"
#include "ui/refresh/RefreshMain.h"

// The main window. It shows the player's level and money, and has a button for every feature, with a red point where there is
// something to do.
//
// UI_Main.cpp opens the window and shows the player's values. MainButtons.cpp handles the buttons, MainRedPoints.cpp the red
// points, and MainUnlocks.cpp the features that become available with the player's level.
class UI_Main : public UIBaseForm {
    FIELDS(UI_Main, UIBaseForm,
           // Buttons
           mItemShopBtn, mResourceStoreBtn, m_LevelGiftBtn, m_Battle, m_Bag, m_Hero, m_Arena, m_CallHero, m_Tower, m_Equip,
           m_sevenActivity, m_dailyRecharge, m_InvestPlan, m_Chat, m_Drunkery, m_Friend, m_GoldFinger, m_Setting, m_HeroCompound,
           m_HeroDecompose, m_Mail, m_Market, m_PlayerInfo, m_ProphetTree, m_GM, m_Achievement, m_Task, m_wonderfulActivity,
           m_VipUpgrade, m_RechargeBtn, m_VipContentBtn, m_ChallengeFightBtn, m_TurnTableBtn, m_DungeonBtn, m_ExpeditionBtn,
           m_PetBtn, m_WorldBossBtn, stronger, m_signInfoBtn, m_signBtn, mRecommendBtn, m_NewTurnBtn, m_CampTurnBtn,
           m_UnlimitChargeBtn, m_firstChargeBtn, m_GuildBtn, mIslandBtn,
           // Values of the player, countdowns
           m_PlayerIcon, m_PlayerGroup, m_VIPIcon, VIPText, m_Level, m_GoldNum, m_DiamondNum, m_GiftTime, m_LevelGiftTime,
           m_DailyRechargeTime, m_FirstChargeTime, m_TimeGift, m_SignInfoTex, m_SignInfImg,
           // Captions
           mBtnDesc1, mBtnDesc2, mBtnDesc3, mBtnDesc4, mBtnDesc5, mBtnDesc6, mBtnDesc7, mBtnDesc8, mBtnDesc9, mBtnDesc10,
           mBtnDesc11, mBtnDesc12, mBtnDesc13, mBtnDesc14, mBtnDesc16, mBtnDesc17, mBtnDesc18, mGuildBtnDesc, m_MagicbeastText,
           mIslandBtnDesc, mExpeditionDesc, m_WorldBossText, m_DungeonText,
           // Groups
           mWonderfulObj, mPayObj, mFixedObj, mLeft, mRight, mHead, m_viewport, CheckLevelBg, m_MainTaskPreTips,
           // Red points
           m_AchievementRedPoint, m_DailyTaskRedPoint, m_MailRedPoint, m_ChatRedPoint, m_GoldRedPoint, m_BagRedPoint,
           m_PubTaskRedPoint, mCallHeroRedPoint, mHeadRedPoint, mGuildRedpoint, mFriendRedPoint, m_NewTurnRed, m_CampTurnRed,
           mExpeditionRedPoint, mSevenRedPoint, mDailyRechargeRedPoint, m_InvestPlanRedPoint, mChallengeRedPoint,
           mDungeonRedPoint, m_WorldBossRedPoint, mIslandRedpoint, m_InstanceRedPoint, m_HeroCompoundRedPoint, m_UnlimitChargeRed,
           mSignRedPoint, mWonderfulRedPoint, mMainRedPoint, m_FirstChargePoint)
    OPTIONAL_FIELDS(UI_Main, MvoeTest, m_PlayerFrame, m_SignInXiong, m_viewport_x_zhanyi, mTxlist, m_ItemShopRed,
                    m_ResourceStoreRed)
public:
    static inline Ref<UI_Main> mInstance;
    int turnChooseId = 1;  // the turntable selected for the turntables' windows

    UI_Main();

    // ---- The player's values
    void SetMoneyCount();
    void SetHead();
    std::string SetVIP(int num);  // returns the title of a VIP level
    void ShowTimeGift();
    void ShowGuidePanel();

    // ---- Red points and buttons that depend on the player's state
    void RefreshUI();  // refreshes all of them
    void CheckAchievementRedPoint();
    void CheckDailyTaskRedPoint();
    void CheckMailRedPoint();
    void CheckChatRedPoint(bool IsShow);
    void CheckGoldRedPoint();
    void CheckBagRedPoint();
    void CheckPubTaskRedPoint();
    void CheckCallHeroRedPoint();
    void CheckHeadRedPoint();
    void CheckGuildRedPoint();
    void CheckFriendRedPoint();
    void CheckNewTurnRedPoint();
    void CheckCampTurnRedPoint();
    void CheckExpeditionRedPoint();
    void CheckSevenActivityRedPoint();
    void CheckDailyRechargeRedPoint();
    void CheckInvestPlanRedPoint();
    void CheckChallengeRedPoint();
    void CheckDungeonRedPoint();
    void CheckWorldBossRedPoint();
    void CheckIslandRedpoint();
    void CheckInstanceRedPoint();
    void CheckHeroConpoundRedPoint();
    void CheckUnlimitChargeRedPoint();
    void CheckMainTaskPreRefresh();
    void CheckActivityRedPointWonderful();

    // ---- Features that depend on the player's level
    void CheckLevel();  // starts the guide for a newly available feature, if there is one; hides `stronger` during the tutorial
    void LevelOpenText();
    void CheckSevenActivityVisible();
    void CheckDailyRechargeVisible();
    void CheckInvestPlanVisible();
    void CheckLevelGift();

    // ---- For additional buttons of a template
    void Click7();
    void Click15();

    void OnAwake() override;
    void Start() override;
    void OnUpdate() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
    void OnDisplay() override;
    void OnHiding() override;
    void OnReconnect() override;

    Ref<Button> stronger;
    Ref<Image> m_ItemShopRed, m_ResourceStoreRed;  // red points for the distribution channels' shops
    Ref<Node> CheckLevelBg;  // backdrop, shown until the guide for a new feature has opened
    Ref<Node> m_MainTaskPreTips;  // holds a UI_MainTaskPreTips

private:
    void BindButtons();
    Routine ShowNewPlayerGift();
    Routine BeginGuide();  // waits until the story is over
    Routine ShowFeatureGuide(int id);
    void ShowPayButtons();
    void ShowSignInfo();
    void RefreshTime();
    void ShowTime(std::int64_t time, std::int64_t id);
    void SendGetTimeGiftMsg(int _TabId, Ref<Node> _trs);
    void SetDailyRechargeTime(std::int64_t time, std::int64_t id);
    void SetTime(std::int64_t _time, std::int64_t id);
    void SetFullScreen();
    void ShowEffects(bool shown);
    void Refresh(RefreshMain part);
    bool CheckMeetComRedPoint(int heroTabId);

    // ---- The buttons. Those with a number open the window that the comment names.
    void ClickItemShopBtn();
    void ClickResourceStoreBtn();
    void Click0();  // the campaign
    void Click1();  // the bag
    void Click2();  // the heroes
    void Click3();  // the arenas
    void Click4();  // the summons
    void Click5();  // the tower
    void Click6();  // the furnace
    void ClickSevenActivity();
    void ClickDailyRecharge();
    void ClickInvestPlan();
    void Click8();  // the chat
    void Click9();  // the tavern
    void Click10();  // the friends
    void Click11();  // the gold finger
    void Click12();  // the settings
    void Click13();  // the composing of heroes
    void Click14();  // the decomposing of heroes
    void Click16();  // the mail
    void Click17();  // the marketplace
    void Click18();  // the player's profile
    void Click19();  // the prophet tree
    void Click20();  // the game masters' commands
    void Click21();  // the achievements
    void Click22();  // the daily tasks
    void Click23();  // the activities
    void Click24();  // the VIP window
    void Click25();  // the VIP window
    void ClickVipContent();
    void ClickChallengeFight();
    void ClickTurnTable();
    void ClickDungeon();
    void ClickExpedition();
    void ClickPet();
    void ClickWorldBoss();
    void Clickstronger();
    void ClickSignInfo();
    void ClickSign();
    void ClickRecommend();
    void ClickNewTurn();
    void ClickCampTurn();
    void ClickUnlimitCharge();
    void ClickOpenFirstCharge();
    void ClickOpenGuild();
    void ClickIsland();

    RoutineRef m_featureGuide;  // opens the guide for a new feature

    Ref<Button> mItemShopBtn, mResourceStoreBtn, m_LevelGiftBtn, m_Battle, m_Bag, m_Hero, m_Arena, m_CallHero, m_Tower, m_Equip,
        m_sevenActivity, m_dailyRecharge, m_InvestPlan, m_Chat, m_Drunkery, m_Friend, m_GoldFinger, m_Setting, m_HeroCompound,
        m_HeroDecompose, m_Mail, m_Market, m_PlayerInfo, m_ProphetTree, m_GM, m_Achievement, m_Task, m_wonderfulActivity,
        m_VipUpgrade, m_RechargeBtn, m_VipContentBtn, m_ChallengeFightBtn, m_TurnTableBtn, m_DungeonBtn, m_ExpeditionBtn,
        m_PetBtn, m_WorldBossBtn, m_signInfoBtn, m_signBtn, mRecommendBtn, m_NewTurnBtn, m_CampTurnBtn, m_UnlimitChargeBtn,
        m_firstChargeBtn, m_GuildBtn, mIslandBtn;
    Ref<Button> MvoeTest;  // not used by the client

    Ref<Image> m_PlayerIcon, m_PlayerFrame, m_PlayerGroup, m_VIPIcon, m_SignInfImg;
    Ref<Text> VIPText, m_Level, m_GoldNum, m_DiamondNum, m_GiftTime, m_LevelGiftTime, m_DailyRechargeTime, m_FirstChargeTime,
        m_SignInfoTex;
    Ref<UI_ItemCell> m_TimeGift;
    Ref<Sprite> m_SignInXiong;  // a bear, the reward of the fourth sign-in

    Ref<Text> mBtnDesc1, mBtnDesc2, mBtnDesc3, mBtnDesc4, mBtnDesc5, mBtnDesc6, mBtnDesc7, mBtnDesc8, mBtnDesc9, mBtnDesc10,
        mBtnDesc11, mBtnDesc12, mBtnDesc13, mBtnDesc14, mBtnDesc16, mBtnDesc17, mBtnDesc18, mGuildBtnDesc, m_MagicbeastText,
        mIslandBtnDesc, mExpeditionDesc, m_WorldBossText, m_DungeonText;

    Ref<Node> mWonderfulObj, mPayObj;  // shown only if payments are enabled
    Ref<Node> mFixedObj;  // the bar with the player's money, which some windows keep in front of them (UIFixedType)
    Ref<Node> mLeft, mRight, mHead, m_viewport;
    float m_viewport_x_zhanyi = 0;  // the viewport's position for the tutorial's campaign step
    std::vector<Ref<Node>> mTxlist;  // effects, active only while the window is visible

    Ref<Image> m_AchievementRedPoint, m_DailyTaskRedPoint, m_MailRedPoint, m_ChatRedPoint, m_GoldRedPoint, m_BagRedPoint,
        m_PubTaskRedPoint, mCallHeroRedPoint, mHeadRedPoint, mGuildRedpoint, mFriendRedPoint, m_NewTurnRed, m_CampTurnRed,
        mExpeditionRedPoint, mSevenRedPoint, mDailyRechargeRedPoint, m_InvestPlanRedPoint, mChallengeRedPoint, mDungeonRedPoint,
        m_WorldBossRedPoint, mIslandRedpoint, m_InstanceRedPoint, m_HeroCompoundRedPoint, m_UnlimitChargeRed, mSignRedPoint,
        mWonderfulRedPoint, mMainRedPoint, m_FirstChargePoint;
};
DESCRIBED_ELSEWHERE(UI_Main)
