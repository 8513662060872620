#pragma once
#include "data/tables/StageTables.h"
#include "ui/UIBaseItem.h"

class UISound;

// The panel for one stage, with its idle rewards and the items that can be found. If opened from the list of stages, it also has
// a button that makes this the idle stage.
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
    Ref<Button> mHookObj;  // makes this the idle stage
    Ref<Node> mObj1;  // the list of items, if mHookObj is visible
    Ref<Node> mObj2;  // the list of items, if mHookObj is hidden
    Ref<LoopList> mLoopListView, mLoopListView2;
    Ref<Text> mSoulNum, mGoldNum, mExpNum, mTitleDesc;
    Ref<Button> mCloseBtn;
    Ref<UISound> mSound;
    Ptr<const MapStageData> mStageData;
    std::vector<int> mItemTabs;
};
