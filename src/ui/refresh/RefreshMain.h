#pragma once

// What the main window has to update: the first argument of UIManager::RefreshUIForms for MainUIPanel.
//
//     RefreshMainWindow(RefreshMain::Head);
enum class RefreshMain {
    MailUI,  // everything
    Head,
    AchievementRedPoint,
    DailyTaskRedPoint,
    MailRedPoint,
    ChatRedPoint,  // followed by a bool: whether the point is visible
    RefreshMoneyCount,
    RefreshTimeGift,
    GoldRedPoint,
    BagRedPoint,
    PubTaskRedPoint,
    CallHeroRedPoint,
    WonderfulActivityRedPoint,
    LimitActivityRedPoint,
    HeadRedPoint,
    HideGM,
    GuildRedPoint,
    FriendRedPoint,
    NewTurnRedPoint,
    ExpeditionRedPoint,
    ShowSevenActivity,
    SevenRedPoint,
    ChallengeRedPoint,
    DungeonRedPoint,
    ArtifactNumMore,
    Tutorial,
    WorldBossRedPoint,
    IslandRedPoint,
    DailyRechargeRedPoint,
    ShowDailyRecharge,
    MainTaskRefresh,
    ShowInvestPlan,
    InvestPlanRedPoint,
    InstanceRedPoint,
    HeroCompoundRedPoint,
    CampTurnRedPoint = 200,
    UnlimitChargeRedPoint
};

void RefreshMainWindow(RefreshMain part);
