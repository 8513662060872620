#pragma once
#include "features/activities/Activities.h"
#include "ui/UIBaseItem.h"

class UI_WonderfulActivityPanel;

// A page of the activities' window, beside its buttons: it shows the selected activity while that is of its kind.
//
// To make one, derive from this class, or from UI_ActivityTab below when it lists what the activity offers:
//
//     class UI_MyWin : public UI_ActivityTab {
//         FIELDS(UI_MyWin, UI_ActivityTab)
//     public:
//         UI_MyWin() : UI_ActivityTab({ActivityWinType::Exchange}) {}       // what opens it: see PageOf and FindFixedEntry
//     protected:
//         Ref<Component> GetTask(LoopList& list, const ActivityTaskData& task) override;  // a row
//     };
//     template struct Registered<UI_MyWin>;  // in the .cpp file: only the template names the class
//
// Its template is a file of its own, Prefabs/UI/Activities/MyTab.json, with the parts of TabHead.json above its list. The
// window takes it in by one line below "Pages" in UI_WonderfulActivityPanel.json. mPanel, the window, is found by itself.
class UI_ActivityPage : public UIBaseItem {
    FIELDS(UI_ActivityPage, UIBaseItem, mPanel)
public:
    explicit UI_ActivityPage(std::vector<ActivityWinType> pages = {}) : m_pages(std::move(pages)) {}
    void ClickTagWin(ActivityWinType page);

    void Awake() override;

protected:
    // Reads the state. It comes again with every change of it, so what the player has open or typed here has to stay.
    virtual void UpdateWin(ActivityWinType page) = 0;
    virtual void LeaveWin() {}  // another activity was chosen, or the window opens anew: what was open here is over

    Ref<UI_WonderfulActivityPanel> mPanel;

private:
    std::vector<ActivityWinType> m_pages;
    int m_shown = 0;  // whose page this is now
};

// What most of them share: the activity's picture, description, loops and end, above the list of its tasks or goods.
class UI_ActivityTab : public UI_ActivityPage {
    FIELDS(UI_ActivityTab, UI_ActivityPage, mLoopListView, mImage, mDesc, mTimeDesc, mEndTime, mLoopNumDesc)
public:
    enum class Order { OpenFirst, ById };
    explicit UI_ActivityTab(std::vector<ActivityWinType> pages = {}, Order order = Order::OpenFirst)
        : UI_ActivityPage(std::move(pages)), m_order(order) {}

    void Awake() override;

protected:
    void UpdateWin(ActivityWinType page) override;
    virtual void ShowTasks();  // a row each, from GetTask
    virtual Ref<Component> GetTask(LoopList& list, const ActivityTaskData& task);
    int ActivityId() const;

    Ref<LoopList> mLoopListView;
    std::vector<Shared<ActivityTaskData>> m_tasks;  // in their order

private:
    void ShowHead(const ActivityData& activity);
    void ShowTime(int id);
    Ref<Component> GetRow(LoopList& list, int index);

    Order m_order;
    Ref<Image> mImage;
    Ref<Text> mDesc, mTimeDesc, mEndTime, mLoopNumDesc;
};

// Asks the server for something that an activity offers. It answers with the reward, or that it has to be paid for first.
void BuyFromActivity(int activityId, int taskId, std::int64_t times);
