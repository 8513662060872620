#include "features/activities/ActivityButtons.h"

#include "core/Global.h"
#include "core/TextOrDefault.h"
#include "features/activities/ActivityHub.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

// Registers the classes that are used by templates only.
template struct Registered<UI_NewMonthCardBtn>;
template struct Registered<UI_MonthCardBigBtn>;
template struct Registered<UI_MonthCardBtn>;
template struct Registered<UI_CdKeyActivityBtn>;
template struct Registered<UI_SignInBtn>;

// ---- All buttons
void UI_ActivityBtn::Awake() {
    HOTFIX(Awake);
    mBtn->onClick.Subscribe(this, &UI_ActivityBtn::ClickBtn);
    mPanel->CallSelectedFunc.Subscribe(this, &UI_ActivityBtn::SetBtnState);
}

void UI_ActivityBtn::SetUI(int id) {
    HOTFIX(SetUI, id);
    mActivityGuid = id;
    SetBtnState(mPanel->mSelectedActivityTabId);
}

void UI_ActivityBtn::SetBtnState(int selected) {
    HOTFIX(SetBtnState, selected);
    mSelectedIcon->SetActive(selected == mActivityGuid);
    mRedPoint->SetActive(IsNewActivity(mActivityGuid));
}

void UI_ActivityBtn::ClickBtn() {
    HOTFIX(ClickBtn);
    mPanel->Select(mActivityGuid);
}

// ---- Buttons of the server's activities
void UI_WonderfulActivityBtnItem::Awake() {
    HOTFIX(Awake);
    UI_ActivityBtn::Awake();
    mPanel->OnTime.Subscribe(this, &UI_WonderfulActivityBtnItem::SetTime);
}

void UI_WonderfulActivityBtnItem::SetUI(int id) {
    HOTFIX(SetUI, id);
    UI_ActivityBtn::SetUI(id);
    const auto activity = FindActivity(id);
    if (!activity) return;
    mActivityName->text = activity->mName;
    mBtnIcon->SetActive(!activity->mActivityBtnIcon.empty());
    SetImageSprite(mBtnIcon, activity->mActivityBtnIcon, false);
    mActivityTime->SetActive(activity->mRemaingTime > 0);
    SetTime(id);
}

void UI_WonderfulActivityBtnItem::SetTime(int id) {
    HOTFIX(SetTime, id);
    if (id == mActivityGuid) ShowTimeLeft(id, mActivityTime);
}

// ---- Buttons of fixed entries
void UI_FixedActivityBtn::Awake() {
    HOTFIX(Awake);
    UI_ActivityBtn::Awake();
    SetUI(mActivityGuid);
}

void UI_FixedActivityBtn::SetUI(int id) {
    HOTFIX(SetUI, id);
    UI_ActivityBtn::SetUI(id);
    const FixedEntry* entry = FindFixedEntry(id);
    if (!entry) return;
    if (entry->caption > 0) mBtnDesc->text = Global::GetString(entry->caption);
    else mBtnDesc->text = TextOrDefault(2099003, "新手文牒");  // "Newcomer's card"
}

void UI_FirstPayActivityBtn::SetBtnState(int selected) {
    HOTFIX(SetBtnState, selected);
    UI_FixedActivityBtn::SetBtnState(selected);
    SetActive(!Player().mHadFirstPay);
}
