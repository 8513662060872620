#pragma once
#include "ui/UIBaseForm.h"

class StagePreview;
class UI_BattleMainWin;
class UI_LevelNodeDetailWin;
class UI_SpeedUpAwardItemsWin;
class UI_SpeedUpWin;
enum class CampTypeEnum;
struct Canvas;
struct ClipPlayer;

// The campaign's window, with the stages, the idle rewards, and a small battle in the background. It has several panels, on nodes
// that always stay active. OnClickTag tells them which panel to open. The others hide, except the main panel, which stays open
// below them. The panels for the speed-up have no tag and are opened directly.
class UI_BattlePanel : public UIBaseForm {
    FIELDS(UI_BattlePanel, UIBaseForm, mGetBtnDesc, mBttleBtnDesc, mMapBtnDesc, mDropBtnDesc, mRankTitle, mDesc1, mDesc2, mDesc3,
           mHookBtnDesc, mDropBtnDesc2, mDropAwardTitle, mMainWin, mNodeDetail, mSpeedUpWin, mSpeedUpAwardItemWin, reciveTx)
    OPTIONAL_FIELDS(UI_BattlePanel, mStageTabId, mLastTeamLevel, BgLoopAni0, BgLoopAni1, BattleFormationPower, mCurCamp, mCvs)
public:
    enum Tag { Pet = 2, Main = 3, Ranks = 4, IdleStage = 5, Spoils = 6, Stage = 8 };
    static inline Ref<UI_BattlePanel> mInstance;

    Event<int> OnClickTag;  // a Tag: the panel to open
    Event<> OnInitChildWin;  // closes all panels but the main one when the window opens
    Event<int> ResetChildWin;  // for patches; the client's own panels do not need it
    Slot<> UpdateFormationWinAction;  // refreshes the list of stages

    // ---- Opening panels and other windows; the client does not need all of these, but patches can call them
    void OnClickHookWin();
    void OnClickLevelNodeDetail();
    void OnClickLevelNodeAwardWin();
    void OnClickLevelRank();
    void OnClickPet();
    void OnClickBattleFormationWin();
    void OnClickAutoBattleFormationWin();
    void OnClickChooseChapterWin();
    void OpenSpeedUpWin();
    void RefreshSpeedUpWin();
    void OnPanelClosed();  // called by a panel that has closed itself; resumes the small battle
    void ShowStage(int stageTabId, Tag tag);

    // ---- Forwarded to the panels
    void UpdateHookAward();
    void UpdateOwnerGold();
    void UpdateOwnerStone();
    void PlayEffect();
    void UpdateFormationWin();
    void ResetWin(int tag);

    int mStageTabId = 0;  // the stage that the detail panel shows
    int mLastTeamLevel = 0;  // the player's level when the stages were last shown
    Ref<UI_BattleMainWin> mMainWin;
    Ref<UI_LevelNodeDetailWin> mNodeDetail;
    Ref<UI_SpeedUpWin> mSpeedUpWin;
    Ref<UI_SpeedUpAwardItemsWin> mSpeedUpAwardItemWin;
    Ref<Node> reciveTx;  // effect on the idle rewards, shown while no panel is open
    Ref<ClipPlayer> BgLoopAni0, BgLoopAni1;  // scenery that moves past while the heroes run

    // ---- Not used by the client, but available to patches
    int BattleFormationPower = 0;
    CampTypeEnum mCurCamp{};
    Ref<Canvas> mCvs;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
    void OnDisplay() override;
    void OnHiding() override;
    void OnClose() override;
    void OnReconnect() override;
    void OnLateDestroy() override;

private:
    void SetUpBackground();
    void Open();
    void StartOpening();
    Routine OpenPanel();
    void BeginPreview();
    Routine CheckLevelUp();
    void ClosePanels();
    void OpenPage(Tag tag);
    void OnPanelOpened();
    void Refresh();
    void ShowNewStage();
    void ShowProgress();
    void ShowCollected();
    void ShowSpeedUpRewards(const Args& data);
    void OnNewEnemy();

    Ref<Text> mGetBtnDesc, mBttleBtnDesc, mMapBtnDesc, mDropBtnDesc, mRankTitle, mDesc1, mDesc2, mDesc3, mHookBtnDesc,
        mDropBtnDesc2, mDropAwardTitle;
    Ref<StagePreview> m_preview;
    RoutineRef m_opening;
    int m_shownStage = 0;  // the idle stage that the window shows; 0: none yet
    std::pair<int, int> m_shownProgress;  // the furthest stage that the window shows, and its status
    bool m_panelOpen = false;
};
