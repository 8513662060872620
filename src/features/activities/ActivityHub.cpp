#include "features/activities/ActivityHub.h"

#include "core/Global.h"
#include "data/GameConfigData.h"
#include "data/records/ShopRecords.h"
#include "features/activities/ActivityButtons.h"
#include "platform/motion/Tween.h"
#include "platform/ui/Controls.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/input/EventTriggerListener.h"
#include "ui/refresh/RefreshMain.h"

// ---- Opening
void UI_WonderfulActivityPanel::OnAwake() {
    HOTFIX(OnAwake);
    m_needFixed = UIFixedType::Show;
    SetCaptions({{mDesc3, 5427}, {mDesc4, 5426}, {mDesc5, 5424}});
    // Listens for clicks, not for changes: a click on the active tab selects its first entry again.
    for (int type = 0; type < static_cast<int>(mTags.size()); ++type)
        EventTriggerListener::Get(Ref<Node>(mTags[static_cast<std::size_t>(type)]->node()))->onClick = {
            this, [this, type] { ClickToggle(type); }};
    mCloseBtn->onClick.Subscribe(this, &UI_WonderfulActivityPanel::CloseUIForm);
    mShopBtn->onClick.Subscribe(this, &UI_WonderfulActivityPanel::ClickShopBtn);
    Tween::Fade(mShopBk, 0.1F, 0.6F).Loops(-1, Loop::BackAndForth);
}

void UI_WonderfulActivityPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    OnClickTag.Raise(ActivityWinType::None);  // hides the page that was open when the window closed
    constexpr auto first = static_cast<int>(ActivityType::Limit);
    mTags[first]->SetOn(true);
    ClickToggle(first);
}

void UI_WonderfulActivityPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    const auto reason = static_cast<RefreshActivity>(data.GetInteger(0).value_or(0));
    if (reason == RefreshActivity::List) {
        if (data.GetInteger(1) == static_cast<int>(mCurActivityType)) UpdateScrollData();
        return CheckRedPoint();
    }
    if (reason == RefreshActivity::FirstPay) return OnFirstPurchase();
    if (reason == RefreshActivity::Exchanged) OnExchanged.Raise(data.GetInteger(1).value_or(0), data.GetInteger(2).value_or(0));
    CallSelectedFunc.Raise(mSelectedActivityTabId);
    ShowPage();
}

void UI_WonderfulActivityPanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    CallSelectedFunc.Raise(mSelectedActivityTabId);
    ShowPage();
}

void UI_WonderfulActivityPanel::OnFirstPurchase() {  // hides the offer for it; the Wonderful tab then opens the month card
    HOTFIX(OnFirstPurchase);
    if (mCurActivityType == ActivityType::Wonderful) mSelectedActivityTabId = GameConfigData::mMonthCard;
    else if (mSelectedActivityTabId == GameConfigData::mFirstPayGuid) mSelectedActivityTabId = 0;
    UpdateScrollData();
}

void UI_WonderfulActivityPanel::OnDisplay() {  // shows changes that were made while another window covered this one
    HOTFIX(OnDisplay);
    UpdateScrollData();
}

void UI_WonderfulActivityPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    UpdateScrollData();
}

// ---- The list
void UI_WonderfulActivityPanel::ClickToggle(int type) {
    HOTFIX(ClickToggle, type);
    mCurActivityType = static_cast<ActivityType>(type);
    mActivityTitle->text = Global::GetString(mCurActivityType == ActivityType::Wonderful ? 5147 : 5266);
    mSelectedActivityTabId = 0;
    UpdateScrollData();
    mLoopListView->MoveTo(0);  // the first entry is selected
}

void UI_WonderfulActivityPanel::UpdateScrollData() {
    HOTFIX(UpdateScrollData);
    m_entryIds = ActivityEntries(mCurActivityType);
    mNoActivityObj->SetActive(m_entryIds.empty());
    for (int id : m_entryIds) SetUITimer(id, {this, &UI_WonderfulActivityPanel::ShowTime});
    mLoopListView->Init(static_cast<int>(m_entryIds.size()), {this, &UI_WonderfulActivityPanel::OnGetItemByIndex});
    Select(mSelectedActivityTabId == 0 && !m_entryIds.empty() ? m_entryIds.front() : mSelectedActivityTabId);
}

Ref<Component> UI_WonderfulActivityPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    const int id = m_entryIds.at(static_cast<std::size_t>(index));
    const FixedEntry* fixed = FindFixedEntry(id);
    auto button = fixed ? Ref<UI_ActivityBtn>(list.NewRow<UI_FixedActivityBtn>(fixed->rowTemplate))
                        : Ref<UI_ActivityBtn>(list.NewRow<UI_WonderfulActivityBtnItem>("WActivityBtn"));
    button->SetUI(id);
    return button;
}

void UI_WonderfulActivityPanel::ShowTime(std::int64_t seconds, std::int64_t id) {
    HOTFIX(ShowTime, seconds, id);
    OnTime.Raise(static_cast<int>(id));
}

// ---- The selected activity
void UI_WonderfulActivityPanel::Select(int id) {
    HOTFIX(Select, id);
    mSelectedActivityTabId = id;
    MarkActivitySeen(id);
    CallSelectedFunc.Raise(id);
    ShowPage();
    CheckRedPoint();
    RefreshMainWindow(RefreshMain::WonderfulActivityRedPoint);
}

Shared<ActivityData> UI_WonderfulActivityPanel::SelectedActivity() const {
    HOTFIX(SelectedActivity);
    auto activity = FindActivity(mSelectedActivityTabId);
    return activity && activity->mActivityType == static_cast<int>(mCurActivityType) ? activity : nullptr;
}

void UI_WonderfulActivityPanel::ShowPage() {
    HOTFIX(ShowPage);
    auto page = ActivityWinType::None;
    if (const FixedEntry* fixed = FindFixedEntry(mSelectedActivityTabId)) page = fixed->page;
    else if (const auto activity = SelectedActivity()) page = PageOf(*activity);
    OnClickTag.Raise(page);
}

void UI_WonderfulActivityPanel::CheckRedPoint() {
    HOTFIX(CheckRedPoint);
    WonderRedp->SetActive(HasNewActivity(ActivityType::Wonderful));
    LimitRedp->SetActive(HasNewActivity(ActivityType::Limit));
    MonthRedp->SetActive(HasNewActivity(ActivityType::Month));
}

void UI_WonderfulActivityPanel::ClickShopBtn() {
    HOTFIX(ClickShopBtn);
    Player().m_CurrentShopType = static_cast<int>(enumShopType::monthly);
    UIManager::ShowUIForms(UIFormConst::HeroShopPanel);
}

void UI_WonderfulActivityPanel::ClickAddGold() {
    HOTFIX(ClickAddGold);
    UIManager::ShowUIForms(UIFormConst::GoldFingerPanel);
}

void UI_WonderfulActivityPanel::ClickAddDiamond() {
    HOTFIX(ClickAddDiamond);
    UIManager::ShowUIForms(UIFormConst::VIP);
}
