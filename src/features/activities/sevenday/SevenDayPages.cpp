/*
 * Fills pages that show the server's activities inside the seven-day window. A page connects
 * itself to the panel in Awake, and a page number that arrives by a click on a tag or by an update
 * ends in UpdateWin, where each page decides whether the number concerns it. The pages share the
 * selection through the panel's mSelectedActivityTabId: the buttons write it, and the goods read
 * it whenever they draw.
 */
#include "features/activities/sevenday/SevenDayPages.h"

#include "data/GameConfigData.h"
#include "features/activities/Activities.h"
#include "features/activities/SaleTab.h"
#include "features/activities/sevenday/SevenDayWindow.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshMain.h"

// Registers the classes that are used by templates only.
template struct Registered<UI_SevenActivityBtnWin>;
template struct Registered<UI_SevenActivitySaleWin>;

void SevenDayPage::Awake() {
    HOTFIX(Awake);
    mPanel->OnClickTag.Subscribe(this, &SevenDayPage::ClickTagWin);
    mPanel->OnInitChildWin.Subscribe(this, &SevenDayPage::InitWin);
    // Assigned, unlike the two subscriptions above, so a page that awakes later takes the place of
    // an earlier one.
    mPanel->OnUpdateWin = {this, &SevenDayPage::UpdateWin};
}

void SevenDayPage::ClickTagWin(int page) {
    HOTFIX(ClickTagWin, page);
    UpdateWin(page);
}

// ---- The buttons
void UI_SevenActivityBtnWin::OpenWin() {
    HOTFIX(OpenWin);
    ClickTagWin(0);
}

void UI_SevenActivityBtnWin::UpdateWin(int page) {
    HOTFIX(UpdateWin, page);
    // The list of buttons answers to page 0 only. Other numbers leave it as it is and do not hide
    // it; that happens in InitWin.
    if (page != 0) return;
    mWinObj->SetActive(true);
    UpdateScrollData();
}

void UI_SevenActivityBtnWin::InitWin() {
    HOTFIX(InitWin);
    mWinObj->SetActive(false);
}

void UI_SevenActivityBtnWin::UpdateScrollData() {
    HOTFIX(UpdateScrollData);
    constexpr int kMonthCards = 3;
    const PlayerData& player = Player();
    // With five entries in the task list, the Wonderful type has 5 + 3 + 1 = 9 rows before the
    // first purchase and 8 after it. Other types have just the five.
    mItemCount = static_cast<int>(player.mSevenActivityInfo.mSevenTaskList.size());
    if (mPanel->mCurActivityType == ActivityType::Wonderful) {
        mItemCount += kMonthCards;
        if (!player.mHadFirstPay) ++mItemCount;  // the offer for the first purchase
    }
    // The backgrounds and the notice about an empty list depend on opposite conditions, so they
    // are never switched on together.
    for (const auto& back : {mbkobj1, mbkobj2}) back->SetActive(mItemCount > 0);
    mNoActivityObj->SetActive(mItemCount < 1);
    mLoopListView->Init(mItemCount, {this, &UI_SevenActivityBtnWin::OnGetItemByIndex});
}

Ref<Component> UI_SevenActivityBtnWin::OnGetItemByIndex(LoopList& list, int index) {  // the template provides the row's content
    HOTFIX(OnGetItemByIndex, list, index);
    return list.NewRow<UIBaseItem>("WActivityBtn");
}

void UI_SevenActivityBtnWin::Select(int id) {
    HOTFIX(Select, id);
    MarkActivitySeen(id);
    // The id is stored before the buttons and the activity window are refreshed, so that both can
    // follow the new selection.
    mPanel->mSelectedActivityTabId = id;
    mPanel->ClickSetSlectedBtnState();
    UIManager::RefreshUIForms(UIFormConst::Activity);
    const bool wonderful = mPanel->mCurActivityType == ActivityType::Wonderful;
    RefreshMainWindow(wonderful ? RefreshMain::WonderfulActivityRedPoint : RefreshMain::LimitActivityRedPoint);
}

void UI_SevenActivityBtnWin::ClickActivityBtn(Shared<ActivityData> activity) {
    HOTFIX(ClickActivityBtn, activity);
    // A row without an activity does nothing when clicked.
    if (activity) Select(activity->mTabId);
}

void UI_SevenActivityBtnWin::ClickSignInBtn(int id) {
    HOTFIX(ClickSignInBtn, id);
    if (id == GameConfigData::mSignIn) Select(id);
}

void UI_SevenActivityBtnWin::ClickBigCardBtn(int id) {
    HOTFIX(ClickBigCardBtn, id);
    if (id == GameConfigData::mMonthCard) Select(id);
}

void UI_SevenActivityBtnWin::ClickSmallCardBtn(int id) {
    HOTFIX(ClickSmallCardBtn, id);
    if (id == GameConfigData::mSmallMonthCard) Select(id);
}

void UI_SevenActivityBtnWin::ClickNewCardBtn(int id) {
    HOTFIX(ClickNewCardBtn, id);
    if (id == GameConfigData::mNewMonthCard) Select(id);
}

void UI_SevenActivityBtnWin::ClickFirstPay(int id) {
    HOTFIX(ClickFirstPay, id);
    if (id == GameConfigData::mFirstPayGuid) Select(id);
}

// ---- The goods
void UI_SevenActivitySaleWin::UpdateWin(int page) {
    HOTFIX(UpdateWin, page);
    const auto kind = static_cast<ActivityWinType>(page);
    // The page numbers are ActivityWinType values here. Other kinds return before mWithDiamond
    // changes, because rows that are created later still read it.
    if (kind != ActivityWinType::SaleWin && kind != ActivityWinType::BuyWithDiamond) return;
    mWithDiamond = kind == ActivityWinType::BuyWithDiamond;
    UpdateScrollData();
}

void UI_SevenActivitySaleWin::UpdateScrollData() {
    HOTFIX(UpdateScrollData);
    const auto activity = FindActivity(mPanel->mSelectedActivityTabId);
    // If the selected activity no longer exists, the list is set to 0 rows, which clears the old
    // goods.
    mItemCount = activity ? static_cast<int>(activity->mTasks.size()) : 0;
    SetScrollRectPos();
    mLoopListView->Init(mItemCount, {this, &UI_SevenActivitySaleWin::OnGetItemByIndex});
}

// Changes the title image only, whatever the name suggests. The image is hidden when the activity
// has no icon name or cannot be found.
void UI_SevenActivitySaleWin::SetScrollRectPos() {
    HOTFIX(SetScrollRectPos);
    const auto activity = FindActivity(mPanel->mSelectedActivityTabId);
    const std::string title = activity ? activity->mActivityTitleIcon : "";
    mImage->SetActive(!title.empty());
    if (!title.empty()) SetImageSprite(mImage, title, false);
}

Ref<Component> UI_SevenActivitySaleWin::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    const auto activity = FindActivity(mPanel->mSelectedActivityTabId);
    const auto task = static_cast<std::size_t>(index);
    // The activity is looked up again for each row, as it may have changed since the rows were
    // counted. If four tasks were counted and two are left, indexes 2 and 3 give an empty row. A
    // negative index becomes a huge unsigned number and fails the same test.
    if (!activity || task >= activity->mTasks.size()) return {};
    auto row = list.NewRow<UI_WonderfulActivitySaleItem>("WonderActivitySaleAwardItem");
    row->SetUI(activity->mTabId, *activity->mTasks[task], mWithDiamond);
    return row;
}
