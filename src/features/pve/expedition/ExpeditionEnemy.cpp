/*
 * Shows one opponent from Player().mExpeditionEnemyInfo, so that record must be filled before
 * SetItemData runs. SetItemData first decides whether this opponent is the one to fight now; the
 * result controls both the battle button and whether the team is drawn in grey. The team is then
 * matched to the heads by position, and a head without a hero hides itself. The battle button
 * passes a starting team on to the formation window.
 */
#include "features/pve/expedition/ExpeditionEnemy.h"

#include "data/Formations.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "features/pve/expedition/ExpeditionWindow.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Slider.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/cells/PlayerRow.h"
#include "ui/cells/RewardCells.h"

// ---- A head
void UI_ExpeditionEnemyHead::HideHead() {
    HOTFIX(HideHead);
    mChild->SetActive(false);
}

void UI_ExpeditionEnemyHead::SetHead(int heroId, int level, int percent, int star, bool gray) {
    HOTFIX(SetHead, heroId, level, percent, star, gray);
    auto hero = TableWrapper<HeroData>::Instance->GetData(heroId);
    mChild->SetActive(hero != nullptr);
    if (!hero) return;
    // The cast comes before the division because 45 / 100 in integers would be 0; this way 45
    // percent gives 0.45.
    mSlier->SetValue(static_cast<float>(percent) / 100);
    mLevel->text = std::to_string(level);
    SetGroupIcon(mCampyIcon, hero->Group);
    SetHeroHeadIcon(mHeadIcon, heroId);
    SetHeroHeadFrameByStarLvl(mFramebk, star);
    ShowStarRow(star, mStars);
    for (const Ref<Image>& part : {mHeadIcon, mFramebk, mCampyIcon}) SetGrey(part, gray);
    for (const Ref<Image>& image : mStars) SetGrey(image, gray);
}

// ---- The opponent
void UI_ExpeditionEnemyWin::Awake() {
    HOTFIX(Awake);
    mCloseBtn->onClick.Subscribe(this, &UI_ExpeditionEnemyWin::HideWin);
    mBattleBtn->onClick.Subscribe(this, &UI_ExpeditionEnemyWin::OpenFormationWin);
    SetCaptions({{mBtnDesc, 5102}, {mAwardDesc, 5150}});
}

void UI_ExpeditionEnemyWin::HideWin() {
    HOTFIX(HideWin);
    mChildWin->SetActive(false);
}

void UI_ExpeditionEnemyWin::SetItemData() {
    HOTFIX(SetItemData);
    const ExpeditionNodeDataInfo& enemy = Player().mExpeditionEnemyInfo;
    // At the last fight the position is not enough: mCurPos is still 15 after that win, so
    // IsExpeditionWon has to rule it out.
    const bool isCurrent = enemy.mPos == Player().mExpeditionInfo.mCurPos && !IsExpeditionWon();
    mChildWin->SetActive(true);
    mBattleBtn->SetActive(isCurrent);
    ShowPlayerHead(*this, enemy.mHeadTabId, {mHeadIcon, mFrameBk, mCamp});
    mPower->text = std::to_string(enemy.mPower);
    mServer->text = enemy.mServerName;
    mName->text = enemy.mPlayerName;
    mLevel->text = std::to_string(enemy.mPlayerLevel);
    SetEnemies(!isCurrent);
    const std::array cells{mItem1, mItem2};
    // Both cells are written every time. With a single reward, the second cell gets a default item
    // instead of keeping the reward of the opponent shown before.
    for (std::size_t i = 0; i < cells.size(); ++i) {
        const ArenaRewardItem award = i < enemy.AwardItemList.size() ? enemy.AwardItemList[i] : ArenaRewardItem();
        ShowReward(*cells[i], award.ItemId, award.ItemNum);
    }
}

void UI_ExpeditionEnemyWin::SetEnemies(bool gray) {
    HOTFIX(SetEnemies, gray);
    const auto& heroes = Player().mExpeditionEnemyInfo.mEnemyGuidList;
    for (int i = 0; i < static_cast<int>(mEnemies.size()); ++i) {
        const auto& head = mEnemies[static_cast<std::size_t>(i)];
        // Positions count from 0, and the list may be unsorted or have gaps: a hero with mPos 4
        // goes to the fifth head. If two heroes share a position, the first one in the list is
        // shown.
        auto hero = std::ranges::find(heroes, i, &ExpeditionEmemyData::mPos);
        auto row = hero == heroes.end() ? nullptr : TableWrapper<HeroData>::Instance->GetData(hero->mTabId);
        // The star comes from the hero's table row, while level and health come from the
        // opponent's data.
        if (row) head->SetHead(hero->mTabId, hero->mLevel, hero->mHpPresent, row->Star, gray);
        else head->HideHead();
    }
}

void UI_ExpeditionEnemyWin::OpenFormationWin() {  // starts with the last team, or at first with the campaign's
    HOTFIX(OpenFormationWin);
    const std::vector<std::int64_t>& last = Player().mExpeditionInfo.mFormationHeroGuids4Expedition;
    UIManager::ShowUIForms(UIFormConst::Formation,
                           {0, FormationType::Expedition, last.empty() ? Player().mFormationHeroGuids : last});
}
