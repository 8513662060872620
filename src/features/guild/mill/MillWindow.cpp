/*
 * Runs the mill window with its tabs for orders, the mill and the donors. Opening hides the lists
 * and requests the player's mill data; OnRefreshData then redraws the part that a response names,
 * reading the data from Player. Order rows report their timers back through OnOrderTimer, so a
 * finished order leads to one more request, whose response brings the rewards and the new orders.
 * Donations and new orders are sent to the server, and the window shows their effect after the
 * refresh.
 */
#include "features/guild/mill/MillWindow.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/GuildTables.h"
#include "features/guild/GuildTabs.h"
#include "features/guild/RefreshGuild.h"
#include "features/guild/mill/MillRows.h"
#include "net/NetGameManager.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Slider.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/cells/RewardCells.h"
#include "ui/tips/TopTips.h"

// ---- Opening
void UI_GuildTaskPanel::OnAwake() {
    HOTFIX(OnAwake);
    // Connected before any data arrives, because the first full refresh selects the orders tab
    // through this controller.
    mTagController->OnSelect = {this, &UI_GuildTaskPanel::ClickToggle};
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    // These numbers are the type that goes to the server. The gold amount stays on the client,
    // where it serves the check in Donate and the labels.
    enum { SmallDonation = 1, LargeDonation };
    const std::int64_t once = GameConfigData::GuildMillDonateOnceGold;
    mGiveOne->onClick.Subscribe(this, [this, once] { Donate(SmallDonation, once); });
    mGiveTen->onClick.Subscribe(this, [this, once] { Donate(LargeDonation, once * 10); });
    mGetNewTaskBtn->onClick.Subscribe(this, &UI_GuildTaskPanel::ClickGetNewTask);
    mAwardCloseBtn->onClick.Subscribe(this, [this] { mAwardObj->SetActive(false); });
    mCloseBtn->onClick.Subscribe(this, &UI_GuildTaskPanel::ClosePanel);
    mCloseBtn2->onClick.Subscribe(this, &UI_GuildTaskPanel::ClosePanel);
    mOnceNum->text = Global::SetCurrencyShow(once);
    mTenNum->text = Global::SetCurrencyShow(once * 10);
    SetCaptions({{mDesc1, 5360}, {mDesc2, 5373}, {mDesc3, 5374}, {mAwardTitleDesc, 1137}, {mCloseAwardDesc, 1138}});
}

void UI_GuildTaskPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    for (const Ref<Node>& part : {mAwardObj, mTaskItemsRoot, mRankItemsRoot}) part->SetActive(false);
    // Forgets the earlier requests, so that an order which is still finished after reopening or
    // reconnecting is asked for again.
    m_requestedOrders.clear();
    RequestOrders();
}

void UI_GuildTaskPanel::OnReconnect() {  // the response may have been lost
    HOTFIX(OnReconnect);
    OnInitedData(Params);
}

void UI_GuildTaskPanel::RequestOrders() {
    HOTFIX(RequestOrders);
    constexpr int kForMill = 3;
    StartRoutine(SendWhenIdle(GAME_MSG_ID::GUILDPLAYERINFO, {{"msgType", kForMill}}));
}

void UI_GuildTaskPanel::OnOrderTimer(std::int64_t task, bool done) {
    HOTFIX(OnOrderTimer, task, done);
    // Row timers can report the same finished order repeatedly. Inserting its id succeeds just the
    // first time, so one request is sent; a report that the order isn't done removes the id again.
    // While the window is inactive nothing is inserted, which leaves the request open for later.
    if (!done) m_requestedOrders.erase(task);
    else if (IsActive() && m_requestedOrders.insert(task).second) RequestOrders();  // the response contains its rewards
}

void UI_GuildTaskPanel::ClickToggle(int tab) {
    HOTFIX(ClickToggle, tab);
    // The positions follow the Tab enum: Orders is 0 and gets 5372, Mill gets 5371 and Ranking
    // 5370. A new tab needs an entry here, as at() throws for an index outside the array.
    constexpr std::array kTitles{5372, 5371, 5370};  // by tab
    mTaskObj->SetActive(tab == Orders);
    mLevelUpObj->SetActive(tab == Mill);
    mRankObj->SetActive(tab == Ranking);
    mTitleDesc->text = Show(kTitles.at(static_cast<std::size_t>(tab)));
    if (tab == Mill) SetMillUpInfo();
    // The ranking is requested on each visit to its tab. Its rows appear or change when the
    // response triggers ShowRanks.
    if (tab == Ranking) NetGameManager::sendmsg(GAME_MSG_ID::GUILDMILLRANK, {{"type", 1}});
}

// ---- Refreshing
void UI_GuildTaskPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    using Part = RefreshGuildMill;
    const auto part = data.Get<Part>(0);
    // A full refresh goes through the rewards, the tab and the timer before the orders are listed
    // below.
    if (part == Part::All) {
        ShowRewards();
        mTagController->Select(Orders);
        // Starts with the button enabled and the time hidden. The timer's calls then lock the
        // button if there is still time to wait.
        ShowTime(0);
        SetUITimer(GameConfigData::GuildMillRereshTime, {this, &UI_GuildTaskPanel::ShowTime});
    }
    if (part == Part::All || part == Part::Orders) ShowOrders();
    // The number of orders is the same after a start or an upgrade, so the rows are redrawn
    // without setting up the list again.
    if (part == Part::Order) mTaskLoopListView->Refresh();
    if (part == Part::Gold) SetMillUpInfo();
    if (part == Part::Ranks) ShowRanks();
}

void UI_GuildTaskPanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    // The player's own gold is shown on the mill tab and may be part of the change.
    SetMillUpInfo();
}

void UI_GuildTaskPanel::ShowOrders() {
    HOTFIX(ShowOrders);
    // The count comes from the same list that GetOrder indexes, so a changed number of orders has
    // to come through here and not through a plain refresh of the rows.
    const int count = static_cast<int>(Player().mPlayerGuildMillInfo.mTasks.size());
    mTaskNumDesc->text = Global::TextOf(5361) + std::to_string(count);
    mTaskItemsRoot->SetActive(true);
    mTaskLoopListView->Init(count, {this, &UI_GuildTaskPanel::GetOrder});
}

Ref<Component> UI_GuildTaskPanel::GetOrder(LoopList& list, int index) {
    HOTFIX(GetOrder, list, index);
    auto row = list.NewRow<UI_GuildTaskItem>("GuildTaskItem");
    row->SetItem(*Player().mPlayerGuildMillInfo.mTasks.at(static_cast<std::size_t>(index)));
    return row;
}

void UI_GuildTaskPanel::ShowTime(std::int64_t seconds) {
    HOTFIX(ShowTime, seconds);
    // At 0 or below, the time disappears and the button becomes usable; above 0, the button is
    // grey and doesn't react.
    const bool waiting = seconds > 0;
    mTaskRefrshTime->SetActive(waiting);
    if (waiting) Utility::ShowTimeBySecond(seconds, mTaskRefrshTime);
    SetGrey(mRefreshBtnIcon, waiting);
    mGetNewTaskBtn->interactable = !waiting;
}

void UI_GuildTaskPanel::ShowRewards() {
    HOTFIX(ShowRewards);
    // Takes the rewards out of the player's data and leaves both lists empty, so a later full
    // refresh doesn't show them a second time. Without ids the reward box is not opened.
    const auto ids = std::exchange(Player().mPlayerGuildMillInfo.mAwardIds, {});
    const auto amounts = std::exchange(Player().mPlayerGuildMillInfo.mAwardNums, {});
    if (ids.empty()) return;
    mAwardObj->SetActive(true);
    ::ShowRewards(m_ItemCellList, ids, amounts);
}

// ---- The mill
// Returns what the mill offers at a level, for example "+10% rewards" and "3 orders at a time" in a second line.
static std::string DescribeLevel(const GuildMillUpData& level) {
    const std::string orders = std::to_string(level.TaskNumber) + Global::TextOf(5355);
    // Without a bonus, the line with the percentage is left out and the text consists of the
    // orders alone.
    if (level.Effec <= 0) return orders;
    return "+" + std::to_string(level.Effec) + "%" + Global::TextOf(5354) + "\r\n" + orders;
}

void UI_GuildTaskPanel::SetMillUpInfo() {
    HOTFIX(SetMillUpInfo);
    constexpr float kLeftX = -410;  // beside the next level; without one, the current level is centred
    const GuildMillInfoData& mill = Player().mGuildMillData;
    // Set before the level is looked up, so the player's gold is current even if the table has no
    // row for the mill's level.
    mOwnerGold->text = Global::SetCurrencyShow(Player().m_gold);
    auto level = TableWrapper<GuildMillUpData>::Instance->GetData(mill.mMillLevel);
    if (!level) return;
    // A cost of 0 marks the highest level. The slash with the target, the next level, the arrow
    // and both donation buttons then disappear.
    const bool hasNextLevel = level->LvUpCost > 0;
    mCurLevel->text = "Lv." + std::to_string(mill.mMillLevel);
    mCurAttr->text = DescribeLevel(*level);
    // The native size depends on the sprite, so it is applied in the callback. The callback holds
    // its own reference to the icon.
    SetImageSprite(mCurIcon, level->Icon, {this, [icon = mCurIcon] { icon->NativeSize(); }}, false);
    mGiveGoldNumDesc->text = Global::SetCurrencyShow(mill.mMillCurGold);
    if (hasNextLevel) mGiveGoldNumDesc->text += "/" + Global::SetCurrencyShow(level->LvUpCost);
    // With 2500 of 10000 gold the bar is filled to 0.25. At the highest level it is simply full,
    // which also avoids dividing by a cost of 0.
    mGiveGoldSlider->SetValue(hasNextLevel ? static_cast<float>(mill.mMillCurGold) / static_cast<float>(level->LvUpCost) : 1);
    mMillCur->SetLocalPos(Vec3(hasNextLevel ? kLeftX : 0, 0, 0));
    for (const Ref<Node>& part : {mMillNext, mArrowRT, Ref<Node>(mGiveOne->node()), Ref<Node>(mGiveTen->node())})
        part->SetActive(hasNextLevel);
    // The next level has its own row, which supplies its icon and description; the cost of
    // reaching it is in the current level's row.
    auto next = TableWrapper<GuildMillUpData>::Instance->GetData(mill.mMillLevel + 1);
    if (hasNextLevel && next) ShowNextLevel(*next, mill.mMillLevel + 1);
}

void UI_GuildTaskPanel::ShowNextLevel(const GuildMillUpData& level, int number) {
    HOTFIX(ShowNextLevel, level, number);
    mNextLevel->text = "Lv." + std::to_string(number);
    mNextAttr->text = DescribeLevel(level);
    SetImageSprite(mNextIcon, level.Icon, {this, [icon = mNextIcon] { icon->NativeSize(); }}, false);
}

// ---- The ranking of the donors
void UI_GuildTaskPanel::ShowRanks() {
    HOTFIX(ShowRanks);
    mRankItemsRoot->SetActive(true);
    // Sets up the list with the new count, since each response replaces the whole ranking and may
    // change its length.
    mRankLoopListView->Init(static_cast<int>(Player().mGuildGiveGoldRank.size()), {this, &UI_GuildTaskPanel::GetRank});
}

Ref<Component> UI_GuildTaskPanel::GetRank(LoopList& list, int index) {
    HOTFIX(GetRank, list, index);
    auto row = list.NewRow<UI_TaskGiveGoldRankItem>("GuildGiveGoldRankItem");
    // The list is taken as already sorted: index 0 becomes rank 1.
    row->SetItemData(index + 1, *Player().mGuildGiveGoldRank.at(static_cast<std::size_t>(index)));
    return row;
}

// ---- The player's actions
void UI_GuildTaskPanel::ClickGetNewTask() {
    HOTFIX(ClickGetNewTask);
    // Doesn't touch the list or the button; the orders change with the response and the button
    // with the timer.
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDGETMILLTASK);
}

void UI_GuildTaskPanel::Donate(int type, std::int64_t gold) {
    HOTFIX(Donate, type, gold);
    // Stops a donation that the player can't afford before anything is sent. Having exactly the
    // needed amount is enough. The gold isn't deducted here, so the display changes once the new
    // data arrives.
    if (Player().m_gold < gold) return TopTips::ShowTopTips(51);  // "Not enough gold"
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDDONATEMILL, {{"type", type}});
}

void UI_GuildTaskPanel::ClosePanel() {
    HOTFIX(ClosePanel);
    // Refreshes the guild map before this window closes, so both close buttons have to come
    // through here instead of calling CloseUIForm directly.
    UIManager::RefreshUIForms(UIFormConst::GuildMap);
    CloseUIForm();
}
