#pragma once
#include "platform/motion/Tween.h"
#include "platform/render/StillPicture.h"
#include "ui/UIBaseItem.h"

class UISound;
class UI_HookAwardEffectControl;
struct Material;

// What the campaign window shows while none of its other panels is open: the stages of the present map, what has come in at the
// idle one, and the ways on from there. Its node stays active; mWinObj is what is shown and hidden.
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

    // Asks for what has come in; from its first opening on, every few seconds.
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

    bool mHasAwardVal = false;  // coins will fly when it is taken
    Ref<UI_HookAwardEffectControl> mAwardEffect, mAwardEffect1;  // what was taken; what the small battle brings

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
    std::string mLastLoadPath;  // of the background that was asked for last
    Loads m_backgrounds;
    std::optional<StillPicture> m_still;  // until the first background has come
    Ref<Image> mSpeedUpBtnImg, mSpeedUpLock, mSpeedUpRedPoint;
    Ref<Material> mShineMaterialRes, mShineMaterial;  // the second is a copy of the first
    Ref<ClipPlayer> MapBtnTx;  // the next map can be entered
    TweenRef tweener;  // the fight button pulses
};
