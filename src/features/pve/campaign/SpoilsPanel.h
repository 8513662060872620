#pragma once
#include "ui/UIBaseItem.h"

// The panel with the items found on the idle stage. They are all collected at once.
class UI_LevelNodeAwardItemsWin : public UIBaseItem {
    FIELDS(UI_LevelNodeAwardItemsWin, UIBaseItem, mWinObj, mLoopListView, mTitleDesc, mReceivedBtn)
public:
    void ClickTagWin(int tag);
    void InitWin();
    void OpenWin();
    void GetAward();
    void QuestInstanceSpoils();

    void Awake() override;

private:
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    Ref<Node> mWinObj;
    Ref<LoopList> mLoopListView;
    Ref<Text> mTitleDesc;
    Ref<Button> mReceivedBtn;
};
