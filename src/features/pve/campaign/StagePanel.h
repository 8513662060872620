#pragma once
#include "platform/motion/Tween.h"
#include "platform/render/HoldFrame.h"
#include "ui/UIBaseItem.h"

class UISound;
class UI_HookAwardEffectControl;
struct Material;

// The main panel of the campaign's window, with the stages of the current map, the idle rewards, and buttons for the other
// panels. The panel's node stays active: only mWinObj is shown and hidden.
class UI_BattleMainWin : public UIBaseItem {
    FIELDS(UI_BattleMainWin, UIBaseItem, mWinObj, mLoopListView, mCloseBtn, mRankBtn, mHelpBtn, mBattleBtn, mNodeDetailBtn,
           mAwardBtn, mMapBtn, mReceivedBtn, mSpeedUpBtn, mHeroBtn, mAwardGoldInfo, mAwardSoulInfo, mAwardExpInfo, mLevelNodeName,
           mOwnerGold, mOwnerSoul, mPassObj, mGetHookAwardSound, mAwardEffect, mAwardEffect1, mBattleBg, mSpeedUpBtnImg,
           mSpeedUpLock, mSpeedUpRedPoint, MapBtnTx)
    OPTIONAL_FIELDS(UI_BattleMainWin, mShineMaterialRes, mShineMaterial, mLastLoadPath, mHasAwardVal)
public:
    static inline Ref<UI_BattleMainWin> mInstance;

    void InitWin();
    void InitAward();
    void ClickTagWin(int tag);
    void OpenBattleMainWin();
    void OpenWin();

    // Requests the idle rewards. Repeated every few seconds once the panel has been opened.
    static void QuesetUpdateHookAward();
    void BeginQuestRefreshAward();

    void SetMatNum();
    void UpdateOwnerGold();
    void UpdateOwnerStone();
    void UpdateAwardInfo();
    void UpdateScrollData();
    void UpdateWinUI();
    void RefreshSpeedUpBtn();
    void RefreshSpeedUpRedPoint();

    void QuestInstanceGetExp();
    void OnOpenHookAwardWin();
    void GetSuccessSound();
    void PlayEffect();
    void ResetMapBtn();

    bool mHasAwardVal = false;  // there is gold or souls to collect
    Ref<UI_HookAwardEffectControl> mAwardEffect;  // for collected rewards
    Ref<UI_HookAwardEffectControl> mAwardEffect1;  // for new enemies in the small battle

    void Awake() override;
    void OnLateDestroy() override;

private:
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);
    void ShowSelectedLevelNodeAwardWin(int tabId);
    void ShowBackground(int fightMap);
    void OnLoadImage(std::string curPath, std::string lastPath);
    void ShowMapEffect(bool on);
    void PlayMapEffect();

    void ClickClose();
    void ClickRank();
    void ClickHelp();
    void ClickNodeDetail();
    void ClickSpeedUpWin();
    void ClickHeroBtn();

    Ref<Node> mWinObj, mPassObj;
    Ref<LoopList> mLoopListView;
    Ref<Button> mCloseBtn, mRankBtn, mHelpBtn, mBattleBtn, mNodeDetailBtn, mAwardBtn, mMapBtn, mReceivedBtn, mSpeedUpBtn,
        mHeroBtn;
    Ref<Text> mAwardGoldInfo, mAwardSoulInfo, mAwardExpInfo, mLevelNodeName, mOwnerGold, mOwnerSoul;
    Ref<UISound> mGetHookAwardSound;
    Ref<RawImage> mBattleBg;
    std::string mLastLoadPath;  // of the background that was requested last
    Loads m_backgrounds;
    std::optional<HoldFrame> m_frozenFrame;  // keeps the last picture on the screen until the first background has been loaded
    Ref<Image> mSpeedUpBtnImg, mSpeedUpLock, mSpeedUpRedPoint;
    Ref<Material> mShineMaterialRes, mShineMaterial;  // mShineMaterial is a copy of mShineMaterialRes
    Ref<ClipPlayer> MapBtnTx;  // effect on the map button when the player has just reached the next map
    TweenRef tweener;  // the fight button pulses
};
