#pragma once
#include "data/tables/StageTables.h"
#include "ui/UIBaseItem.h"

class UISound;

// One stage: what it pays to those who idle there, and what can be found. From the list of stages the player may also move there.
class UI_LevelNodeDetailWin : public UIBaseItem {
    FIELDS(UI_LevelNodeDetailWin, UIBaseItem, mWinObj, mHookObj, mObj1, mObj2, mLoopListView, mLoopListView2, mSoulNum, mGoldNum,
           mExpNum, mTitleDesc, mCloseBtn, mSound)
public:
    void ClickTagWin(int tag);
    void InitWin();
    void OpenWin(int tag);
    void PlaySoundEnd();

    void Awake() override;

private:
    void InitTimeAwardInfo();
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);
    Ref<Component> OnGetItemByIndex2(LoopList& list, int index);
    void ClickClose();
    void ClickHook();

    Ref<Node> mWinObj;
    Ref<Button> mHookObj;  // shown when the player may move there
    Ref<Node> mObj1, mObj2;  // what can be found: with and without that button
    Ref<LoopList> mLoopListView, mLoopListView2;
    Ref<Text> mSoulNum, mGoldNum, mExpNum, mTitleDesc;
    Ref<Button> mCloseBtn;
    Ref<UISound> mSound;
    Ptr<const MapStageData> mStageData;
    std::vector<int> mItemTabs;
};
