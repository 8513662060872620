/*
 * Shows the stored daily payment data and asks the server for newer data when the window opens, is
 * displayed again or the connection returns. Every refresh goes through UpdateAll, which sets up
 * the tabs, restores or picks the selection, and then fills in the awards, the next target and the
 * big reward. The selection is held in mSelectTag, and a click on a tab takes the same path
 * through ClickTag as a refresh does. Collecting a reward just sends a request; the buttons change
 * with the next refresh.
 */
#include "features/pay/DailyRechargeWindow.h"

#include "core/Global.h"
#include "data/PlayerData.h"
#include "fx/ParticleScale.h"
#include "net/NetGameManager.h"
#include "net/SendWhenIdle.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/cells/UI_WonderfulActivityItemCell.h"
#include "ui/tips/DetailsTips.h"

static const DailyRechargeInfo& Info() { return Player().mDailyRechargeInfo; }

// ---- A reward's tab
void UI_DailyRechargeBtnItem::Awake() {
    HOTFIX(Awake);
    mBtn->onClick.Subscribe(this, &UI_DailyRechargeBtnItem::ClickBtn);
}

// Also clears the selection and the red point, so a caller has to set both again afterwards.
// UpdateTags does this for the red point, and ClickTag for the selection.
void UI_DailyRechargeBtnItem::SetUI(int _tag, std::string _name, Slot<int> _click) {
    HOTFIX(SetUI, _tag, _name, _click);
    OnClickBtn = _click;
    mTag = _tag;
    mTagName->text = _name;
    SetSelected(false);
    SetRedPoint(false);
}

void UI_DailyRechargeBtnItem::SetSelected(bool _selected) {
    HOTFIX(SetSelected, _selected);
    mSelectedIcon->SetActive(_selected);
    mTagName->color = _selected ? mSelectColor : mNormalColor;
    mTagName->effectType = _selected ? mSelectEffect : mNormalEffect;
    mTagName->effectColor = _selected ? mSelectEffectColor : mNormalEffectColor;
}

void UI_DailyRechargeBtnItem::SetRedPoint(bool _show) {
    HOTFIX(SetRedPoint, _show);
    mRedPoint->SetActive(_show);
}

void UI_DailyRechargeBtnItem::ClickBtn() {
    HOTFIX(ClickBtn);
    OnClickBtn.Call(mTag);
}

// ---- Opening
void UI_DailyRechargePanel::OnAwake() {
    HOTFIX(OnAwake);
    if (!mInstance) mInstance = this;
    UIType.UIFormType = UIFormType::PopUp;
    ShowTipsOnClick(mItems);
    mBigAwardItem->OnSelectedItem = {this, &UI_DailyRechargePanel::ClickBigAward};
    m_GetBtn->onClick.Subscribe(this, &UI_DailyRechargePanel::ClickGet);
    m_GoBtn->onClick.Subscribe(this, &UI_DailyRechargePanel::ClickGo);
    m_CloseBtn->onClick.Subscribe(this, &UI_DailyRechargePanel::ClickClose);
}

void UI_DailyRechargePanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    ShowEffects(true);
    // With no tab selected, UpdateAll picks one through FirstOpenTag. OnDisplay leaves the
    // selection alone, so a player who comes back finds the same tab.
    mSelectTag = -1;
    UpdateAll();
    StartRoutine(SendWhenIdle(GAME_MSG_ID::DAILYPAYINFO));
}

void UI_DailyRechargePanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    UpdateAll();
}

void UI_DailyRechargePanel::OnDisplay() {  // the player may have paid for something in the shop
    HOTFIX(OnDisplay);
    // OnHiding has turned the effects off.
    ShowEffects(true);
    UpdateAll();
    StartRoutine(SendWhenIdle(GAME_MSG_ID::DAILYPAYINFO));
}

void UI_DailyRechargePanel::OnReconnect() {  // the response may have been lost
    HOTFIX(OnReconnect);
    StartRoutine(SendWhenIdle(GAME_MSG_ID::DAILYPAYINFO));
}

void UI_DailyRechargePanel::OnHiding() {
    HOTFIX(OnHiding);
    ShowEffects(false);
}

void UI_DailyRechargePanel::OnAnimationComplete() {  // the effects are scaled to the window's final size
    HOTFIX(OnAnimationComplete);
    for (const Ref<UIBillboardParticleScaler>& effect : node().Below<UIBillboardParticleScaler>(true)) effect->AutoScale();
}

void UI_DailyRechargePanel::ShowEffects(bool shown) {
    HOTFIX(ShowEffects, shown);
    m_GetEffectRoot->SetActive(shown);
    m_BigAwardEffectRoot->SetActive(shown);
}

// ---- Refreshing
void UI_DailyRechargePanel::UpdateAll() {  // there are no tabs before the first response, and the next day may have fewer
    HOTFIX(UpdateAll);
    // Must come before ClickTag, because SetUI deselects each tab that it fills.
    UpdateTags();
    const bool chosen = mSelectTag >= 0 && mSelectTag < static_cast<int>(Info().mTabs.size());
    // With tab 4 selected and just 3 tabs left, the selection moves to FirstOpenTag. Without tabs
    // this is ClickTag(-1), which deselects all tabs and hides the three award buttons.
    ClickTag(chosen ? mSelectTag : FirstOpenTag());
    mPayNumLabel->text = Format(Global::GetString(1220002), Info().mCurPayNum);
    UpdateTarget();
    UpdateBigAward();
}

void UI_DailyRechargePanel::UpdateTags() {
    HOTFIX(UpdateTags);
    const DailyRechargeInfo& info = Info();
    for (std::size_t i = 0; i < mTagBtns.size(); ++i) {
        mTagBtns[i]->SetActive(i < info.mTabs.size());
        if (i >= info.mTabs.size()) continue;
        mTagBtns[i]->SetUI(static_cast<int>(i), info.mTabs[i].Name, {this, &UI_DailyRechargePanel::ClickTag});
        // The list of red points may be shorter than the list of tabs; a tab without an entry has
        // no red point.
        mTagBtns[i]->SetRedPoint(i < info.mRedPoints.size() && info.mRedPoints[i]);
    }
}

int UI_DailyRechargePanel::FirstOpenTag() const {  // the first reward that was not collected, or the last of all
    HOTFIX(FirstOpenTag);
    const std::vector<int>& states = Info().mGetState;
    // Limited by both the buttons and the tabs. With 5 buttons and 3 tabs this is 2; without tabs
    // it is -1. For the states 1, 0, 0 the result is then tab 1, and for 1, 1, 1 it is tab 2.
    // Whether enough was paid for the reward does not matter here.
    const int last = static_cast<int>(std::min(mTagBtns.size(), Info().mTabs.size())) - 1;
    for (int i = 0; i <= last && i < static_cast<int>(states.size()); ++i)
        if (states[static_cast<std::size_t>(i)] == 0) return i;
    return last;
}

void UI_DailyRechargePanel::ClickTag(int tag) {
    HOTFIX(ClickTag, tag);
    mSelectTag = tag;
    for (int i = 0; i < static_cast<int>(mTagBtns.size()); ++i) mTagBtns[static_cast<std::size_t>(i)]->SetSelected(i == tag);
    UpdateAwards();
}

void UI_DailyRechargePanel::UpdateAwards() {
    HOTFIX(UpdateAwards);
    const DailyRechargeInfo& info = Info();
    const bool known = mSelectTag >= 0 && mSelectTag < static_cast<int>(info.mTabs.size());
    // Hidden first, so that none of them stays visible when no tab is selected. Otherwise
    // UpdateButton shows exactly one of them again.
    for (const auto& button : {m_GetBtn, m_GoBtn, m_HaveBtn}) button->SetActive(false);
    std::vector<int> ids, amounts;
    if (known)
        for (const AwardItemData& award : info.mTabs[static_cast<std::size_t>(mSelectTag)].Drop) {
            ids.push_back(award.ItemID);
            amounts.push_back(award.ItemNum);
        }
    ShowAwards(mItems, {ids, amounts});
    if (known) UpdateButton(mSelectTag, info.mCurPayNum, info.mTabs[static_cast<std::size_t>(mSelectTag)].PayNum);
}

// The tag must not be negative, which UpdateAwards checks before the call. For a reward that needs
// 50, a player who has paid 30 gets the button to the shop and one who has paid 50 can collect. A
// tab without a state also leads to the shop, whatever was paid.
void UI_DailyRechargePanel::UpdateButton(int tag, int payNum, int needNum) {
    HOTFIX(UpdateButton, tag, payNum, needNum);
    enum { Unknown = -1, Open, Collected };
    const std::vector<int>& states = Info().mGetState;
    const int state = tag < static_cast<int>(states.size()) ? states.at(static_cast<std::size_t>(tag)) : Unknown;
    const bool collected = state == Collected;
    const bool canCollect = state == Open && payNum >= needNum;
    m_HaveBtn->SetActive(collected);
    m_GetBtn->SetActive(canCollect);
    m_GoBtn->SetActive(!collected && !canCollect);
}

void UI_DailyRechargePanel::UpdateTarget() {
    HOTFIX(UpdateTarget);
    const std::vector<DailyPayData>& steps = Info().mTabs;
    if (steps.empty()) return;
    // Takes the first step above the paid amount, which is the nearest one as long as the steps
    // are in ascending order. With steps of 10, 30 and 50, a player who has paid 30 sees the icon
    // for 50; one who has paid 60 sees the last step.
    auto next = std::ranges::find_if(steps, [](const DailyPayData& step) { return step.PayNum > Info().mCurPayNum; });
    const DailyPayData& shown = next == steps.end() ? steps.back() : *next;
    mTargetImg->SetActive(!shown.PayNumIcon.empty());
    SetImageSprite(mTargetImg, shown.PayNumIcon, {this, [image = mTargetImg] { image->NativeSize(); }}, false);
}

void UI_DailyRechargePanel::UpdateBigAward() {
    HOTFIX(UpdateBigAward);
    const DailyRechargeInfo& info = Info();
    const bool hasBigAward = info.mBigDay > 0;
    mCanGetBigAward = info.mCanGetBigAward;
    for (const auto& text : {mBigAwardLvLabel, mSliderNum}) text->SetActive(hasBigAward);
    mBigAwardItem->SetItemUI(hasBigAward ? info.mBigItemId : 0, info.mBigItemNum, false);
    // Without a big reward mBigDay may be 0, so the division is skipped and the bar is full. The
    // casts keep the fraction: 3 of 4 days give 0.75, where whole numbers would give 0.
    mBigAwardSlider->SetValue(hasBigAward ? static_cast<float>(info.mCurBigDays) / static_cast<float>(info.mBigDay) : 1);
    mBigAwardLvLabel->text = info.mBigName;
    mSliderNum->text = std::to_string(info.mCurBigDays) + "/" + std::to_string(info.mBigDay);
    m_BigAwardEffect->SetActive(mCanGetBigAward);
}

// ---- Player actions
void UI_DailyRechargePanel::ClickBigAward(int itemId) {
    HOTFIX(ClickBigAward, itemId);
    // The same cell collects the reward or explains it. The flag was copied by UpdateBigAward
    // together with the effect, so a click does what the cell currently shows.
    if (!mCanGetBigAward) return ShowItemTip(itemId);
    NetGameManager::sendmsg(GAME_MSG_ID::DAILYPAYRECEIVEBIG);
}

void UI_DailyRechargePanel::ClickGet() {
    HOTFIX(ClickGet);
    // The index counts from 0. It belongs to an existing tab, because UpdateButton shows this
    // button for a known tab with an open reward.
    NetGameManager::sendmsg(GAME_MSG_ID::DAILYPAYRECEIVE, {{"index", mSelectTag}});
}

void UI_DailyRechargePanel::ClickGo() {
    HOTFIX(ClickGo);
    // The window does not close itself here; OnDisplay brings it up to date when the player
    // returns.
    UIManager::JumpUIForms(UIFormConst::VIP);
}

void UI_DailyRechargePanel::ClickClose() {
    HOTFIX(ClickClose);
    ShowEffects(false);
    CloseUIForm();
}
