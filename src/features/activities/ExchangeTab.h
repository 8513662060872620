#pragma once
#include "features/activities/ActivityTab.h"

class HeroMaterialList;
class UI_HeroHeadWithMat;
class UI_ItemWithMat;
class UI_WonderfulActivityItemCell;
struct S_Role;

// One of an exchange's costs: an amount of an item, or heroes that the player chooses.
class UI_ActivityMatItem : public UIBaseItem {
    FIELDS(UI_ActivityMatItem, UIBaseItem, mHero, mItem)
    OPTIONAL_FIELDS(UI_ActivityMatItem, mIsHero)
public:
    Ref<UI_HeroHeadWithMat> mHero;
    Ref<UI_ItemWithMat> mItem;
    bool mIsHero = false;

    void ShowCost(const ActivityExchangeData& cost);  // keeps the chosen heroes that still fit
    void Hide();
    bool Fits(const S_Role& hero) const;
    bool mMatMore() const;  // enough items are owned or enough heroes chosen; true while the cost is hidden
    std::string GetMatStrName() const;  // empty if several kinds of heroes are accepted
    std::vector<std::int64_t> SelectedHeroes() const;

private:
    void ShowItem(int itemTabId, int needNum);
    void ShowHeroHead(int heroTabId, int needNum, int camp, int carrer, int star);
};

// The page where items or heroes are exchanged for rewards. Each exchange opens a dialog with its costs, where the player chooses
// the heroes to give away.
class UI_WonderfulActivityExchangeTaskWin : public UI_ActivityTab {
    FIELDS(UI_WonderfulActivityExchangeTaskWin, UI_ActivityTab, mQuestWin, mQuestTitle, mCloseQuestBtn, mSendBtn, mSendBtnDesc,
           mAwardItems, mMatItems, mFliterMatObj, mMaterials, mChooseDesc, mChooseBtnDesc, mCloseMatBtn, mChooseMatBtn)
    OPTIONAL_FIELDS(UI_WonderfulActivityExchangeTaskWin, TaskId)
public:
    UI_WonderfulActivityExchangeTaskWin() : UI_ActivityTab({ActivityWinType::Exchange}) {}
    void OpenTaskWin(int taskId);

    void Awake() override;

protected:
    void UpdateWin(ActivityWinType page) override;
    void ResetPage() override;
    void UpdateScrollData() override;

private:
    void ShowQuestWin();
    void OnExchanged(int activityId, int taskId);
    void SetMatItems(const std::vector<ActivityExchangeData>& costs);
    bool isMatFit() const;  // all costs are met
    std::string GetMatFitName() const;  // the names of the missing items and heroes
    void CloseQuestWin();
    void QuestSend();
    void ClickOpenMat(Ref<UI_HeroHeadWithMat> cost);
    void ClickChooseBtn();
    void CloseMatWin();

    int TaskId = 0;  // the exchange whose dialog is open; 0: none
    Ref<Node> mQuestWin;
    Ref<Text> mQuestTitle, mSendBtnDesc;
    Ref<Button> mCloseQuestBtn, mSendBtn;
    std::array<Ref<UI_WonderfulActivityItemCell>, 4> mAwardItems;
    std::array<Ref<UI_ActivityMatItem>, 2> mMatItems;

    Ref<Node> mFliterMatObj;  // the list of heroes to choose from
    Ref<HeroMaterialList> mMaterials;
    Ref<Text> mChooseDesc, mChooseBtnDesc;
    Ref<Button> mCloseMatBtn, mChooseMatBtn;
    Ref<UI_HeroHeadWithMat> mCurHeroMat;  // the cost that heroes are being chosen for
};

// An exchange in the page's list.
class UI_WonderfulActivityExchangeTaskItem : public UIBaseItem {
    FIELDS(UI_WonderfulActivityExchangeTaskItem, UIBaseItem, mRootWin, mItems, mBeginBtn, mBtnDesc1, mBtnDesc2, mObjRed, mObjGray)
    OPTIONAL_FIELDS(UI_WonderfulActivityExchangeTaskItem, mTaskId)
public:
    void SetUI(const ActivityTaskData& task);

    void Awake() override;

private:
    void ClickBeginBtn();

    int mTaskId = 0;
    Ref<UI_WonderfulActivityExchangeTaskWin> mRootWin;
    std::array<Ref<UI_WonderfulActivityItemCell>, 4> mItems;
    Ref<Button> mBeginBtn;
    Ref<Text> mBtnDesc1, mBtnDesc2;
    Ref<Node> mObjRed;  // shown while the exchange is available
    Ref<Node> mObjGray;  // shown once the exchange is completed
};
