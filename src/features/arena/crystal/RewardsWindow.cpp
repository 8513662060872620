/*
 * Fills the crystal arena's reward window and switches between its daily and its seasonal list.
 * Opening loads both reward tables and selects the daily tab; a click on a tab also ends in
 * Select, which updates both tags and sets up the list of the chosen tab. The lists get their rows
 * through callbacks: row 0 combines the first place with the player's own reward, and each later
 * row shows the table entry of the same index. The player's rank is read while row 0 is built, so
 * selecting the current tab again is enough to show a new rank.
 */
#include "features/arena/crystal/RewardsWindow.h"

#include "core/Global.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/cells/PlayerRow.h"
#include "ui/cells/UI_Team3v3Item.h"

// The explicit instantiation defines the template's members for this type, even those that no
// other code here uses.
template struct Registered<UI_CrystalArenaSeasonRankAwardItem>;

// ---- The window
void UI_CrystalArenaAwardPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    SetCaptions({{mTitleDesc, 5238}, {mBtnDesc1, 5195}, {mBtnDesc2, 5194}});
}

// Loads the tables and goes to the daily tab only if the first argument is 0. With another value
// the page keeps its tables and its tab.
void UI_CrystalArenaAwardPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    if (data.Get<int>(0) == 0) mMainWin->OpenWin();
}

void UI_CrystalArenaAwardPanel::OnRefreshData(const Args& data) {  // the player's rank may have just arrived
    HOTFIX(OnRefreshData, data);
    // Passes the stored index, so the player stays on the open tab while its list is set up anew.
    mMainWin->Select(mMainWin->mSelectedIndex);
}

// ---- The tabs
void UI_CrystalArenaAwardWin::Awake() {
    HOTFIX(Awake);
    CloseBtn->onClick.Subscribe(mPanel, &UI_CrystalArenaAwardPanel::CloseUIForm);
}

void UI_CrystalArenaAwardWin::OpenWin() {
    HOTFIX(OpenWin);
    // Must come before Select, which takes the number of rows from the table at once.
    InitTableData();
    Select(Daily);
}

// Both tags get the same index and compare it with their own. A value other than Daily shows the
// seasonal list.
void UI_CrystalArenaAwardWin::Select(int tab) {
    HOTFIX(Select, tab);
    mSelectedIndex = tab;
    mDailyTag->SetShow(tab);
    mSeasonTag->SetShow(tab);
    if (tab == Daily) UpdateDailyScrollData();
    else UpdateSeasonScrollData();
}

void UI_CrystalArenaAwardWin::UpdateDailyScrollData() {
    HOTFIX(UpdateDailyScrollData);
    mDailyObj->SetActive(true);
    mSeasonObj->SetActive(false);
    // There is no extra row for the player: with 5 entries the list has 5 rows, and row 0 presents
    // entry 0 in the larger form.
    mLoopListViewDaily->Init(static_cast<int>(m_daily.size()), {this, &UI_CrystalArenaAwardWin::GetDailyRow});
}

void UI_CrystalArenaAwardWin::UpdateSeasonScrollData() {
    HOTFIX(UpdateSeasonScrollData);
    mDailyObj->SetActive(false);
    mSeasonObj->SetActive(true);
    mLoopListViewSeasonEnd->Init(static_cast<int>(m_season.size()), {this, &UI_CrystalArenaAwardWin::GetSeasonRow});
}

void UI_CrystalArenaAwardTag::Awake() {
    HOTFIX(Awake);
    mClickBtn->onClick.Subscribe(this, &UI_CrystalArenaAwardTag::ClickBtn);
}

void UI_CrystalArenaAwardTag::ClickBtn() {
    HOTFIX(ClickBtn);
    mAwardWin->Select(mIndex);
}

void UI_CrystalArenaAwardTag::SetShow(int selected) {
    HOTFIX(SetShow, selected);
    mSelectedObj->SetEnabled(selected == mIndex);
    mDefaultObj->SetEnabled(selected != mIndex);
}

// ---- Rewards by rank
void UI_CrystalArenaAwardWin::InitTableData() {
    HOTFIX(InitTableData);
    constexpr int kCrystalArena = 1;
    m_daily = DailyRankRewards();
    m_season = SeasonRankRewards(kCrystalArena);
}

// Returns the last match, as the ranks of the rewards may overlap. Without a match, returns the reward for the first place.
static const RankReward& FindRankReward(int rank, const std::vector<RankReward>& rewards) {
    // Searches from the back: with the ranges 1-10 and 10-20, rank 10 gets the reward for 10-20.
    auto found = std::find_if(rewards.rbegin(), rewards.rend(),
                              [&](const RankReward& reward) { return reward.first <= rank && rank <= reward.last; });
    // at(0) throws for an empty table. The callers run only for a row of the list, and an empty
    // table gives a list without rows.
    return found == rewards.rend() ? rewards.at(0) : *found;
}

Ref<Component> UI_CrystalArenaAwardWin::GetDailyRow(LoopList& list, int index) {
    HOTFIX(GetDailyRow, list, index);
    const PlayerData& player = Player();
    if (index == 0) {
        auto top = list.NewRow<UI_CrystalArenaSelfAwardItem>("CrystalDailyAwardItemSelf");
        // The first place comes from entry 0, so the table has to begin with the best ranks.
        top->SetItem(m_daily.at(0), FindRankReward(player.mCrystalRank, m_daily), player.mCrystalHistoryBestRank);
        return top;
    }
    auto row = list.NewRow<UI_CrystalArenaAwardRankItem>("CrystalDailyAwardItem");
    row->SetItem(m_daily.at(static_cast<std::size_t>(index)));
    return row;
}

Ref<Component> UI_CrystalArenaAwardWin::GetSeasonRow(LoopList& list, int index) {
    HOTFIX(GetSeasonRow, list, index);
    if (index == 0) {
        auto top = list.NewRow<UI_CrystalArenaSeasonRank1AwardItem>("CrystalSeasonAwardItem1");
        // The seasonal reward is looked up with the same current rank as the daily one, only in
        // the other table.
        top->SetItem(m_season.at(0), FindRankReward(Player().mCrystalRank, m_season));
        return top;
    }
    auto row = list.NewRow<UI_CrystalArenaSeasonRankAwardItem>("CrystalSeasonAwardItem");
    row->SetItem(m_season.at(static_cast<std::size_t>(index)));
    return row;
}

// ---- Rows
// Hides the line if one of its texts is missing.
static void SetLine(const Ref<Text>& line, bool complete, const std::string& text) {
    // A hidden line keeps its old text, which doesn't matter until a complete text replaces it.
    line->SetActive(complete);
    if (complete) line->text = text;
}

// The space before {0} separates the number from the caption in front of it.
static std::string Emphasize(const std::string& text) { return Format("<color=#E74A12FF><size=50> {0}</size></color>", text); }

void UI_CrystalArenaAwardRankItem::SetItem(const RankReward& reward) {
    HOTFIX(SetItem, reward);
    ShowRank(reward.first, mRank, {mRank1, mRank2, mRank3}, reward.Ranks());
    ShowRewards(mItems, reward.ids, reward.amounts);
}

// Works on a copy, so the table keeps its range: an entry for 1-3 is shown as rank 1 with the same
// rewards.
static RankReward FirstPlace(RankReward reward) {
    reward.first = 1;
    reward.last = 1;
    return reward;
}

void UI_CrystalArenaSeasonRank1AwardItem::SetItem(const RankReward& best, const RankReward& mine) {
    HOTFIX(SetItem, best, mine);
    const std::string rank = Global::TextOf(5189);
    // Shows the range of the reward that was found, not the player's exact rank.
    SetLine(mCurRankDesc, !rank.empty(), rank + mine.Ranks("to"));
    mRuleDesc->text = Global::TextOf(5188);
    // The qualified name is needed because this SetItem hides the one of the base class.
    UI_CrystalArenaAwardRankItem::SetItem(FirstPlace(best));
}

void UI_CrystalArenaSelfAwardItem::SetItem(const RankReward& best, const RankReward& mine, int bestHistoryRank) {
    HOTFIX(SetItem, best, mine, bestHistoryRank);
    SetMyRankItem(mine, bestHistoryRank);
    UI_CrystalArenaAwardRankItem::SetItem(FirstPlace(best));
    ShowCountdown(GameConfigData::CrystalDailyEndTime, mDailyTime);
}

void UI_CrystalArenaSelfAwardItem::SetMyRankItem(const RankReward& mine, int historyBest) {
    HOTFIX(SetMyRankItem, mine, historyBest);
    const std::string rank = Global::TextOf(5189);
    const std::string gets = Global::TextOf(5192);
    const std::string best = Global::TextOf(5193);
    const std::string rule = Global::TextOf(5190);
    // The rank stands between two captions, so the sentence needs both of them.
    SetLine(mCurRankDesc, !rank.empty() && !gets.empty(), rank + Emphasize(mine.Ranks("to")) + gets);
    SetLine(mRuleDesc, !rule.empty(), rule);
    // Unlike the lines above, this one is emptied instead of hidden when its caption is missing.
    mHistroyBestRank->text = best.empty() ? "" : best + Emphasize(std::to_string(historyBest));
    // The player's rewards have their own cells, as mItems shows those for the first place.
    ShowRewards(mSelfRankAwardItems, mine.ids, mine.amounts);
}
