/*
 * Reveals summoned heroes with a coroutine that is started and stopped by the events of
 * UI_CallHeroPanel. UpdateData clears the page, sets up the repeat buttons and starts
 * ShowCallItems, which reads the hero ids from the window's mAwarItems. A single hero appears in
 * the centre, several go through PlayEffect one by one, and rare ones pass through ShowBigItemAni
 * first. The buttons in btns appear at the very end, so their visibility also tells whether a
 * reveal has finished.
 */
#include "features/hero/summon/SummonResult.h"

#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "features/hero/summon/SummonWindow.h"
#include "platform/motion/Clip.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/UISound.h"
#include "ui/cells/UI_HeroHeadGridItem.h"
#include "ui/effects/Blinking.h"
#include "ui/tips/Role1LevelInfoTip.h"

STATIC_FIELDS(UI_CallResultWin, callType)

static bool IsRare(int tabId) {
    auto hero = TableWrapper<HeroData>::Instance->GetData(tabId);
    return hero && hero->MaxStar >= 5;
}

// ---- Showing and hiding
void UI_CallResultWin::Awake() {
    HOTFIX(Awake);
    // The window's OnAwake sets mInstance and has to run before this.
    auto window = UI_CallHeroPanel::mInstance;
    window->OnClickTag.Subscribe(this, &UI_CallResultWin::ClickWinSwitch);
    window->OnRefreshWin.Subscribe(this, &UI_CallResultWin::RefreshWin);
    window->OnInitChildWin.Subscribe(this, &UI_CallResultWin::CloseWin);
    window->OnCloseWin.Subscribe(this, &UI_CallResultWin::CloseWin);
    // Closing goes through the window, whose event hides this page and opens the first one in the
    // same step.
    mCloseBtn->onClick.Subscribe(window, &UI_CallHeroPanel::ShowCallWin);
    mCenterHead->OnSelectedItem = {this, &UI_CallResultWin::ShowInfo};
    for (const auto& head : mAwardItemIcons) head->OnSelectedItem = {this, &UI_CallResultWin::ShowInfo};
}

void UI_CallResultWin::ShowInfo(const Shared<S_Role>& hero) {
    HOTFIX(ShowInfo, hero);
    if (hero) Role1LevelInfoTip::SetTip(hero->m_tabId, 0, false, {});
}

void UI_CallResultWin::ClickWinSwitch(int page) {
    HOTFIX(ClickWinSwitch, page);
    if (page == UI_CallHeroPanel::Result) UpdateData();
    else CloseWin();
}

void UI_CallResultWin::RefreshWin(int page) {
    HOTFIX(RefreshWin, page);
    // The page is open but its buttons have not appeared, so the reveal did not reach its end and
    // is played again from the start. A finished result is left alone.
    const bool unfinished = mWinObj->Active() && !btns->Active();
    if (page == UI_CallHeroPanel::Result && unfinished) UpdateData();
}

void UI_CallResultWin::CloseWin() {
    HOTFIX(CloseWin);
    StopReveal();
    mWinObj->SetActive(false);
}

void UI_CallResultWin::StopReveal() {
    HOTFIX(StopReveal);
    // Both have to be stopped, or an old tween would go on moving nodes that the next reveal
    // places anew.
    StopRoutine(mIr);
    m_moving.Kill();
}

void UI_CallResultWin::UpdateData() {
    HOTFIX(UpdateData);
    StopReveal();
    HideAllHeads();
    // Has to be read before mWinObj is switched on below. A reveal that RefreshWin restarts finds
    // the page open and so skips the window's animation too.
    const bool first = !mWinObj->Active();  // not a repeated summon: plays the window's animation
    if (first) UI_CallHeroPanel::mInstance->ShowCallAni(callType);
    mWinObj->SetActive(true);
    SetBtns();
    mIr = StartRoutine(ShowCallItems(first));
}

void UI_CallResultWin::HideAllHeads() {
    HOTFIX(HideAllHeads);
    // Hiding btns also marks the reveal as unfinished until ShowCallItems shows them again.
    for (const auto& part : {mCenterItem, mMoveItem, btns, bigRoot, bigRootTx, showJ}) part->SetActive(false);
    mOneLight->SetShow(false);
    for (const auto& head : mAwardItemIcons) head->SetActive(false);
    for (const auto& light : mTenLight) light->SetShow(false);
}

void UI_CallResultWin::SetBtns() {
    HOTFIX(SetBtns);
    auto window = UI_CallHeroPanel::mInstance;
    // Both buttons get the same arguments and tell themselves apart by their own index.
    for (const auto& button : {m_leftBtn, m_rightBtn}) button->SetUISencondPage(window->mClickTableType, window->mClickBtnIndex);
}

// ---- Revealing the heroes
int UI_CallResultWin::HeroAt(int index) const {
    HOTFIX(HeroAt, index);
    return UI_CallHeroPanel::mInstance->mAwarItems.at(static_cast<std::size_t>(index));
}

void UI_CallResultWin::PlayBackground(const std::string& clip) {
    HOTFIX(PlayBackground, clip);
    bgAni->SetActive(true);
    bgAni->Play(clip);
    bgTx->SetActive(false);
    bgTx->SetActive(true);  // restarts its effects
}

Routine UI_CallResultWin::ShowCallItems(bool afterAnimation) {
    HOTFIX_ROUTINE(ShowCallItems, afterAnimation);
    // The values are the positions of the sounds in usound.
    enum Sound { One, Several };
    bgTx->SetActive(false);
    bgAni->SetActive(false);
    if (afterAnimation) {
        // Leaves time for the window's animation that UpdateData has started.
        co_await Seconds(0.8);
        showJ->SetActive(true);
    }
    // Limits the heroes to the ten places, so 12 ids would show 10. It is set before any hero
    // appears because ShowCell and ShowBigItemAni use it to choose between the centre and the
    // grid.
    ItemTotal = static_cast<int>(std::min(UI_CallHeroPanel::mInstance->mAwarItems.size(), mTargetPos.size()));
    PlayBackground(afterAnimation ? "CallHeroBgAni1" : "CallHeroBgAni");
    co_await Seconds(0.5);
    showJ->SetActive(false);
    if (ItemTotal == 1) {
        if (IsRare(HeroAt(0))) co_await ShowBigItemAni(HeroAt(0), 0);
        usound->PlaySound(One);
        ShowCell(0);
    } else {
        usound->PlaySound(Several);
        // Waiting for each effect keeps the heroes in order and m_moving in use by one of them at
        // a time. With no heroes the loop is skipped and the buttons appear at once.
        for (int index = 0; index < ItemTotal; ++index) co_await PlayEffect(index);
    }
    btns->SetActive(true);
}

Routine UI_CallResultWin::PlayEffect(int index) {
    HOTFIX_ROUTINE(PlayEffect, index);
    // The card is placed now but shown only after the large view of a rare hero has gone.
    mMoveItem->SetLocalPos(mTargetPos.at(static_cast<std::size_t>(index))->LocalPos());
    if (IsRare(HeroAt(index))) co_await ShowBigItemAni(HeroAt(index), index);
    mMoveItem->SetActive(true);
    m_moving = Sequence(this)
                   .Then(Tween::Scale(mMoveItem, 0.9F, 0.05))
                   .Then(Tween::Scale(mMoveItem, 1.1F, 0.1))
                   .Then(Tween::Scale(mMoveItem, 1, 0.05));
    // The three steps take 0.05 + 0.1 + 0.05 = 0.2 seconds.
    co_await Until([this] { return m_moving.Done(); });
    // The hero is shown before the card is hidden, so the place does not look empty in between.
    ShowCell(index);
    mMoveItem->SetActive(false);
}

void UI_CallResultWin::ShowCell(int index) {
    HOTFIX(ShowCell, index);
    const auto position = static_cast<std::size_t>(index);
    auto hero = Player().CreateRole(HeroAt(index), 1, 0, false);
    // The place stays empty if no role can be created for the id.
    if (!hero) return;
    const bool single = ItemTotal == 1;
    const auto& head = single ? mCenterHead : mAwardItemIcons.at(position);
    const auto& light = single ? mOneLight : mTenLight.at(position);
    if (single) mCenterItem->SetActive(true);
    head->SetActive(true);
    head->SetItemUI(hero);
    if (IsRare(hero->m_tabId)) light->SetShow(true);
}

Routine UI_CallResultWin::ShowBigItemAni(int hero, int index) {
    HOTFIX_ROUTINE(ShowBigItemAni, hero, index);
    // Callers check IsRare first, which is true only if the table has this row, so it is used
    // without a null check.
    auto kind = TableWrapper<HeroData>::Instance->GetData(hero);
    // The view grows out of the hero's own place and later shrinks back to it. Only the position
    // is read, so mCenterItem may still be hidden.
    const Ref<Node>& position = ItemTotal == 1 ? mCenterItem : mTargetPos.at(static_cast<std::size_t>(index));
    const Vec3 from = position->LocalPos();
    bigItem->SetLocalPos(from);
    // Set before bigRoot is shown, or the view would start at the size the last one ended with.
    bigItem->SetLocalScale(Vec3(0));
    SetImageSprite(bigIcon, kind->HeroCard02, false);
    SetGroupIcon(bigCamp, kind->Group);
    bigRoot->SetActive(true);
    m_moving = Sequence(this).Then(Tween::Scale(bigItem, 1.5F, 0.3)).With(Tween::LocalMove(bigItem, Vec3(0), 0.3));
    co_await Seconds(0.3);
    bigRootTx->SetActive(true);
    co_await Seconds(1);
    bigRootTx->SetActive(false);
    m_moving = Sequence(this).Then(Tween::Scale(bigItem, 0.1F, 0.3)).With(Tween::LocalMove(bigItem, from, 0.3));
    // Shorter than the 0.3 seconds of shrinking, so the view disappears just before it has
    // arrived. A rare hero thus adds 0.3 + 1 + 0.2 = 1.5 seconds.
    co_await Seconds(0.2);
    bigRoot->SetActive(false);
}
