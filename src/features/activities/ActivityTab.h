#pragma once
#include "features/activities/Activities.h"
#include "ui/UIBaseItem.h"

class UI_WonderfulActivityPanel;

// Base of the activity window's pages. A page is visible while the selected activity or fixed entry is one of its types.
//
// To add a page, derive from this class, or from UI_ActivityTab below if the page lists tasks or goods:
//
//     class UI_MyWin : public UI_ActivityTab {
//         FIELDS(UI_MyWin, UI_ActivityTab)
//     public:
//         UI_MyWin() : UI_ActivityTab({ActivityWinType::Exchange}) {}  // its types, see PageOf and FindFixedEntry
//     protected:
//         Ref<Component> GetTaskRow(LoopList& list, const ActivityTaskData& task) override;  // a row
//     };
//     template struct Registered<UI_MyWin>;  // in the .cpp file: registers the class, which only its template uses
//
// The page needs a template, Prefabs/UI/Activities/MyTab.json, with the parts of TabHead.json above its list. Include it in the
// window with one line below "Pages" in UI_WonderfulActivityPanel.json. mPanel, the window, is set automatically.
class UI_ActivityPage : public UIBaseItem {
    FIELDS(UI_ActivityPage, UIBaseItem, mPanel)
public:
    explicit UI_ActivityPage(std::vector<ActivityWinType> pages = {}) : m_pages(std::move(pages)) {}
    void ClickTagWin(ActivityWinType page);

    void Awake() override;

protected:
    // Fills the page from the player's state. Called again after each change of that state, so it must keep what the player has
    // opened or typed on the page.
    virtual void UpdateWin(ActivityWinType page) = 0;
    virtual void ResetPage() {}  // called when the selection changes or the window opens again; closes what is open here

    Ref<UI_WonderfulActivityPanel> mPanel;

private:
    std::vector<ActivityWinType> m_pages;
    int m_shownId = 0;  // id of the activity or fixed entry on the page; 0: the page is hidden
};

// Base of the pages with a list. Shows the activity's picture, description, loops and remaining time above its tasks or goods.
class UI_ActivityTab : public UI_ActivityPage {
    FIELDS(UI_ActivityTab, UI_ActivityPage, mLoopListView, mImage, mDesc, mTimeDesc, mEndTime, mLoopNumDesc)
public:
    enum class Order { UnfinishedFirst, ById };
    explicit UI_ActivityTab(std::vector<ActivityWinType> pages = {}, Order order = Order::UnfinishedFirst)
        : UI_ActivityPage(std::move(pages)), m_order(order) {}

    void Awake() override;

protected:
    void UpdateWin(ActivityWinType page) override;
    virtual void UpdateScrollData();  // fills the list with a row from GetTaskRow for each task
    virtual Ref<Component> GetTaskRow(LoopList& list, const ActivityTaskData& task);
    int ActivityId() const;

    Ref<LoopList> mLoopListView;
    std::vector<Shared<ActivityTaskData>> m_tasks;  // in the order of the list

private:
    void ShowHead(const ActivityData& activity);
    void ShowTime(int id);
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    Order m_order;
    Ref<Image> mImage;
    Ref<Text> mDesc, mTimeDesc, mEndTime, mLoopNumDesc;
};

// Requests an offer of an activity. The response contains the reward or, if the offer costs real money, makes the client start
// the payment.
void QuestGetActivity(int activityId, int taskId, std::int64_t times);
