/*
 * Shows two pages of the tower window, the ranking and the replays of the current floor. Both
 * listen to the window's OnClickTag, which is raised for every page change: a page shows itself
 * for its own tag and hides for any other, so at most one of the two is visible. Their data must
 * be in the player's data before the tag is raised, because they read it while opening. Closing
 * either one goes through ShowFloors, which brings back the buttons and redraws the doors.
 */
#include "features/arena/tower/TowerLists.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "data/PlayerData.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"
#include "ui/cells/PlayerRow.h"

// ---- The ranking
void UI_ClimbRankWin::Awake() {
    HOTFIX(Awake);
    UI_ClimbTowerPanel::mInstance->OnClickTag.Subscribe(this, &UI_ClimbRankWin::OpenWin);
    CloseBtn->onClick.Subscribe(this, &UI_ClimbRankWin::CloseWin);
}

void UI_ClimbRankWin::OpenWin(TowerPage page) {
    HOTFIX(OpenWin, page);
    mWinObj->SetActive(page == TowerPage::Ranks);
    // The tag was meant for another page. Going on would hide the window's buttons although this
    // page is closed.
    if (page != TowerPage::Ranks) return;
    UI_ClimbTowerPanel::mInstance->SetBtnsState(false);
    UI_ClimbTowerPanel::mInstance->SetMainWinEffect(false);
    // The count is taken at opening, so the ranking must not shrink while rows are still being
    // fetched by index.
    mLoopListView->Init(static_cast<int>(Player().mTowerRanklist.size()), {this, &UI_ClimbRankWin::OnGetItemByIndex});
    // Starts at the top, wherever the list was left the last time.
    mLoopListView->MoveTo(0);
}

void UI_ClimbRankWin::CloseWin() {
    HOTFIX(CloseWin);
    // Redrawing the doors also restores the effect that OpenWin switched off, provided the current
    // floor is open and its page isn't showing.
    UI_ClimbTowerPanel::mInstance->ShowFloors();
    mWinObj->SetActive(false);
}

Ref<Component> UI_ClimbRankWin::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    auto row = list.NewRow<UI_ClimbTowerRankItem>("ClimbRankItem");
    // Ranks come from the position in the list: index 0 is rank 1. The list must therefore already
    // be in order.
    row->SetItem(*Player().mTowerRanklist.at(static_cast<std::size_t>(index)), index + 1);
    return row;
}

void UI_ClimbTowerRankItem::Awake() {
    HOTFIX(Awake);
    mDesc->text = Global::TextOf(5281);
}

void UI_ClimbTowerRankItem::SetItem(const TowerRankData& climber, int rank) {
    HOTFIX(SetItem, climber, rank);
    ShowPlayerHead(*this, climber.PlayerHeadTabId, {mHeadIcon, mFrameBk, mCamp});
    ShowRank(rank, mRank, {mRank1, mRank2, mRank3});
    mName->text = climber.PlayerName;
    mLevel->text = std::to_string(climber.PlayerLevel);
    mFloor->text = std::to_string(climber.PlayerFloor);
}

// ---- The records
void UI_ClimbRecordWin::Awake() {
    HOTFIX(Awake);
    UI_ClimbTowerPanel::mInstance->OnClickTag.Subscribe(this, &UI_ClimbRecordWin::OpenWin);
    CloseBtn->onClick.Subscribe(this, &UI_ClimbRecordWin::CloseWin);
    int row = 0;
    for (const Ref<Button>& watch : {mHistoryBtn1, mHistoryBtn2, mHistoryBtn3}) {
        // The row is captured by value, so the buttons keep 0, 1 and 2. A reference would refer to
        // the counter, which changes with each pass and ends with this method.
        watch->onClick.Subscribe(this, [this, row] { ClickBattleForVideo(row); });
        ++row;
    }
}

void UI_ClimbRecordWin::OpenWin(TowerPage page) {
    HOTFIX(OpenWin, page);
    mWinObj->SetActive(page == TowerPage::Records);
    if (page != TowerPage::Records) return;
    UI_ClimbTowerPanel::mInstance->SetBtnsState(false);
    // The door effect is left alone here, unlike in the ranking; the floor page, from which the
    // records are requested, has already switched it off.
    SetUI();
}

void UI_ClimbRecordWin::CloseWin() {
    HOTFIX(CloseWin);
    UI_ClimbTowerPanel::mInstance->ShowFloors();
    mWinObj->SetActive(false);
}

void UI_ClimbRecordWin::SetUI() {
    HOTFIX(SetUI);
    const auto& fights = Player().mTowerRecords;
    mNoHistoryDesc->SetActive(fights.empty());
    // Runs over the rows, not the fights. With two fights, rows 0 and 1 are filled and row 2 is
    // hidden; a fourth fight would not be shown.
    for (std::size_t i = 0; i < mItems.size(); ++i) {
        mItems[i]->SetActive(i < fights.size());
        // Must come before the access below, which has no bounds check of its own.
        if (i >= fights.size()) continue;
        const TowerBattleRecordData& fight = *fights[i];
        // Remembered by row, because the watch buttons know only their row number.
        m_battleIds[i] = fight.fightId;
        ShowPlayerHead(*this, fight.headTabId, {mHeadIcons[i], mHeadFrames[i], mHeadCamp[i]});
        mLevels[i]->text = std::to_string(fight.level);
        mNames[i]->text = fight.playerName;
    }
}

void UI_ClimbRecordWin::ClickBattleForVideo(int row) {
    HOTFIX(ClickBattleForVideo, row);
    NetGameManager::sendmsg(GAME_MSG_ID::TOWERFIGHTVIDEO,
                            {{"battleId", m_battleIds.at(static_cast<std::size_t>(row))}, {"floor", Player().mCurSelectedFloor}});
}
