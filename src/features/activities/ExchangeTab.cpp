/*
 * Lists exchanges as cells and runs the dialog in which the player pays for one with items or
 * chosen heroes. A click on a cell stores the task id in the page, and TaskId stays nonzero as
 * long as the dialog is open. Each update of the player's state fills the dialog again, which also
 * removes chosen heroes that no longer qualify. Heroes are picked in a second window on top, whose
 * result goes back to the cost that opened it. Sending repeats the same refresh before it checks
 * the costs.
 */
#include "features/activities/ExchangeTab.h"

#include "core/Global.h"
#include "data/PlayerData.h"
#include "data/ProtectedHeroes.h"
#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "data/tables/ItemTables.h"
#include "features/activities/ActivityHub.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/cells/HeroMaterialList.h"
#include "ui/cells/ItemCells.h"
#include "ui/cells/UI_HeroHeadWithMat.h"
#include "ui/cells/UI_WonderfulActivityItemCell.h"
#include "ui/tips/DetailsTips.h"
#include "ui/tips/TopTips.h"

template struct Registered<UI_WonderfulActivityExchangeTaskWin>;  // registers the class, which only its template uses

// ---- The list
void UI_WonderfulActivityExchangeTaskWin::Awake() {
    HOTFIX(Awake);
    UI_ActivityTab::Awake();
    SetCaptions({{mQuestTitle, 5432}, {mSendBtnDesc, 5432}, {mChooseDesc, 5225}, {mChooseBtnDesc, 5226}});
    ShowTipsOnClick(mAwardItems);
    for (const Ref<UI_ActivityMatItem>& cost : mMatItems) {
        cost->mHero->OnSelectedHero = {this, &UI_WonderfulActivityExchangeTaskWin::ClickOpenMat};
        cost->mItem->OnSelectedItem = ShowItemTip;
    }
    mCloseQuestBtn->onClick.Subscribe(this, &UI_WonderfulActivityExchangeTaskWin::CloseQuestWin);
    mSendBtn->onClick.Subscribe(this, &UI_WonderfulActivityExchangeTaskWin::QuestSend);
    mCloseMatBtn->onClick.Subscribe(this, &UI_WonderfulActivityExchangeTaskWin::CloseMatWin);
    mChooseMatBtn->onClick.Subscribe(this, &UI_WonderfulActivityExchangeTaskWin::ClickChooseBtn);
    mPanel->OnExchanged.Subscribe(this, &UI_WonderfulActivityExchangeTaskWin::OnExchanged);
}

void UI_WonderfulActivityExchangeTaskWin::UpdateWin(ActivityWinType page) {
    HOTFIX(UpdateWin, page);
    UI_ActivityTab::UpdateWin(page);
    // Keeps an open dialog in step with the new state. The heroes chosen so far remain if they
    // still qualify.
    if (TaskId != 0) ShowQuestWin();
}

void UI_WonderfulActivityExchangeTaskWin::ResetPage() {
    HOTFIX(ResetPage);
    CloseQuestWin();
}

// Replaces the base's one row per task with cells, two to a row, so this page needs no GetTaskRow.
void UI_WonderfulActivityExchangeTaskWin::UpdateScrollData() {
    HOTFIX(UpdateScrollData);
    constexpr int kPerRow = 2;
    mLoopListView->InitCells<UI_WonderfulActivityExchangeTaskItem>(
        static_cast<int>(m_tasks.size()), kPerRow, "WonderActivityExchangeTaskItem",
        {this, [this](UI_WonderfulActivityExchangeTaskItem& cell, int index) {
             // The index counts cells, not rows, and so matches the position in m_tasks.
             cell.SetUI(*m_tasks.at(static_cast<std::size_t>(index)));
         }});
}

// ---- The dialog of an exchange
void UI_WonderfulActivityExchangeTaskWin::OpenTaskWin(int taskId) {
    HOTFIX(OpenTaskWin, taskId);
    TaskId = taskId;
    // Belongs to opening, not to ShowQuestWin, which also runs on updates while the dialog is open
    // and must keep the player's choice.
    for (const Ref<UI_ActivityMatItem>& cost : mMatItems) cost->mHero->InitHeroMat();
    ShowQuestWin();
}

void UI_WonderfulActivityExchangeTaskWin::ShowQuestWin() {  // closes the dialog if the exchange is completed or gone
    HOTFIX(ShowQuestWin);
    const auto task = FindTask(ActivityId(), TaskId);
    if (!task || task->mTaskStatus > 0) return CloseQuestWin();
    mQuestWin->SetActive(true);
    ShowAwards(mAwardItems, {task->mItemIds, task->mItemNums});
    SetMatItems(task->mCostList);
}

void UI_WonderfulActivityExchangeTaskWin::SetMatItems(const std::vector<ActivityExchangeData>& costs) {
    HOTFIX(SetMatItems, costs);
    // An exchange may have fewer costs than there are places. The spare ones are hidden and then
    // count as paid in mMatMore.
    for (std::size_t i = 0; i < mMatItems.size(); ++i)
        if (i < costs.size()) mMatItems[i]->ShowCost(costs[i]);
        else mMatItems[i]->Hide();
}

void UI_WonderfulActivityExchangeTaskWin::OnExchanged(int activityId, int taskId) {
    HOTFIX(OnExchanged, activityId, taskId);
    // A response for another exchange must not close the dialog that the player has opened in the
    // meantime.
    if (activityId == ActivityId() && taskId == TaskId) CloseQuestWin();
}

void UI_WonderfulActivityExchangeTaskWin::CloseQuestWin() {
    HOTFIX(CloseQuestWin);
    // UpdateWin and QuestSend take 0 as a closed dialog. The window for choosing heroes closes
    // too, since its cost belongs to this exchange.
    TaskId = 0;
    mQuestWin->SetActive(false);
    CloseMatWin();
}

bool UI_WonderfulActivityExchangeTaskWin::isMatFit() const {
    HOTFIX(isMatFit);
    return std::ranges::all_of(mMatItems, [](const auto& cost) { return cost->mMatMore(); });
}

std::string UI_WonderfulActivityExchangeTaskWin::GetMatFitName() const {
    HOTFIX(GetMatFitName);
    std::string names;
    for (const Ref<UI_ActivityMatItem>& cost : mMatItems) {
        // Costs that are paid or have no single name give an empty string and no separator. If A
        // and B are missing, the result is "A_B"; if only B is missing, it is "B".
        const std::string name = cost->mMatMore() ? "" : cost->GetMatStrName();
        if (!names.empty() && !name.empty()) names += "_";
        names += name;
    }
    return names;
}

void UI_WonderfulActivityExchangeTaskWin::QuestSend() {
    HOTFIX(QuestSend);
    ShowQuestWin();  // drops chosen heroes that the player no longer has
    // The refresh above closes the dialog and clears TaskId if the exchange is completed or gone,
    // and then there is nothing to send.
    if (TaskId == 0) return;
    if (!isMatFit()) {
        const std::string names = GetMatFitName();  // empty if all missing costs accept several kinds of heroes
        if (names.empty()) return TopTips::ShowTopTips(54);  // "Not enough materials"
        return TopTips::ShowTopTips(520, names);  // "Not enough: {0}"
    }
    // The two lists follow the order of the costs. A cost paid with items, or a hidden one, sends
    // an empty list.
    NetGameManager::sendmsg(GAME_MSG_ID::ACTIVITYREC, {{"tabId", ActivityId()},
                                                       {"taskId", TaskId},
                                                       {"heroIdList1", mMatItems[0]->SelectedHeroes()},
                                                       {"heroIdList2", mMatItems[1]->SelectedHeroes()}});
}

// ---- Choosing heroes
void UI_WonderfulActivityExchangeTaskWin::ClickOpenMat(Ref<UI_HeroHeadWithMat> cost) {
    HOTFIX(ClickOpenMat, cost);
    // Remembered for ClickChooseBtn, which writes the chosen heroes back to this cost.
    mCurHeroMat = cost;
    // Hero costs are in the first two places, so 1 - index is always the other one: 0 gives 1, and
    // 1 gives 0.
    const std::size_t index = cost == mMatItems[0]->mHero ? 0 : 1;
    const auto given = mMatItems[1 - index]->SelectedHeroes();  // a hero can't pay for both costs
    HeroMaterialList::Offer offer{{}, cost->mNeedNum};
    for (const auto& hero : Player().m_Roles)
        if (mMatItems[index]->Fits(*hero) && std::ranges::count(given, hero->m_guid) == 0) offer.heroes.push_back(hero);
    mFliterMatObj->SetActive(true);
    mMaterials->Open(std::move(offer), cost->mSelectedHeroes);
}

void UI_WonderfulActivityExchangeTaskWin::ClickChooseBtn() {
    HOTFIX(ClickChooseBtn);
    // The new choice replaces the old one as a whole. It is written only here, so closing the
    // window with the other button leaves the earlier choice as it was.
    mCurHeroMat->mSelectedHeroes = mMaterials->Chosen();
    mCurHeroMat->SetSelctedNum();
    CloseMatWin();
}

void UI_WonderfulActivityExchangeTaskWin::CloseMatWin() {
    HOTFIX(CloseMatWin);
    mFliterMatObj->SetActive(false);
}

// ---- A row
void UI_WonderfulActivityExchangeTaskItem::Awake() {
    HOTFIX(Awake);
    ShowTipsOnClick(mItems);
    SetCaptions({{mBtnDesc1, 5432}, {mBtnDesc2, 5433}});
    mBeginBtn->onClick.Subscribe(this, &UI_WonderfulActivityExchangeTaskItem::ClickBeginBtn);
}

void UI_WonderfulActivityExchangeTaskItem::SetUI(const ActivityTaskData& task) {
    HOTFIX(SetUI, task);
    mTaskId = task.mTaskId;
    ShowAwards(mItems, {task.mItemIds, task.mItemNums});
    // Status 0 is the only one that shows the exchange as available; any other value shows it as
    // completed.
    mObjRed->SetActive(task.mTaskStatus == 0);
    mObjGray->SetActive(task.mTaskStatus != 0);
}

void UI_WonderfulActivityExchangeTaskItem::ClickBeginBtn() {
    HOTFIX(ClickBeginBtn);
    mRootWin->OpenTaskWin(mTaskId);
}

// ---- A cost
void UI_ActivityMatItem::ShowCost(const ActivityExchangeData& cost) {
    HOTFIX(ShowCost, cost);
    constexpr int kHeroes = 2;
    mIsHero = cost.mCostType == kHeroes;
    SetActive(true);
    mHero->HideWin();  // unknown heroes and items stay hidden and count as missing
    mItem->HideItem();
    // Clears what an earlier cost left in this cell. Otherwise an item that can't be shown could
    // count as paid, or be named as missing, on the strength of the previous one.
    mItem->m_itemTabId = 0;
    mItem->mIsMore = false;
    if (mIsHero) ShowHeroHead(cost.mCostId, cost.mCostNum, cost.mCamp, cost.mCarrer, cost.mStar);
    else ShowItem(cost.mCostId, cost.mCostNum);
}

void UI_ActivityMatItem::ShowItem(int itemTabId, int needNum) {
    HOTFIX(ShowItem, itemTabId, needNum);
    mItem->SetItemUI(itemTabId, needNum, true);
}

void UI_ActivityMatItem::ShowHeroHead(int heroTabId, int needNum, int camp, int carrer, int star) {
    HOTFIX(ShowHeroHead, heroTabId, needNum, camp, carrer, star);
    // Must come before the filter below, because Fits compares heroes with the requirements held
    // by mHero.
    mHero->SetItemData(heroTabId, needNum, camp, carrer, star);
    // Removes heroes that the player no longer has, that don't fit this cost or that are protected
    // by now. The number is updated afterwards, so it counts only those that remain.
    std::erase_if(mHero->mSelectedHeroes, [this](std::int64_t guid) {
        const auto hero = Player().GetRole(guid);
        return !hero || !Fits(*hero) || ProtectionReason(*hero);
    });
    mHero->SetSelctedNum();
}

void UI_ActivityMatItem::Hide() {
    HOTFIX(Hide);
    // Makes SelectedHeroes return an empty list, so heroes left from an earlier exchange are
    // neither sent nor withheld from the other cost.
    mIsHero = false;
    SetActive(false);
}

bool UI_ActivityMatItem::Fits(const S_Role& hero) const {
    HOTFIX(Fits, hero);
    // A cost with a hero id accepts only that hero and ignores star, camp and career.
    if (mHero->mHeroTabId >= 1) return hero.m_tabId == mHero->mHeroTabId;
    const HeroData& kind = *hero.m_heroData;
    // A wanted value below 1 accepts anything, while the star must match exactly. Star 5, camp 0
    // and career 3 accept heroes of any camp whose MaxStar is 5 and whose job is 3.
    const auto fits = [](int wanted, int has) { return wanted < 1 || wanted == has; };
    return kind.MaxStar == mHero->mStarNum && fits(mHero->mCampType, kind.Group) && fits(mHero->mCarrerType, kind.Job);
}

bool UI_ActivityMatItem::mMatMore() const {
    HOTFIX(mMatMore);
    // A hidden cost asks for nothing. Without this, an exchange with a single cost could fail in
    // isMatFit.
    if (!node().Active()) return true;
    // Heroes are counted by the player's choice, not by how many are owned: 2 chosen of 3 needed
    // is not enough. For items, the cell keeps the result.
    return mIsHero ? std::ssize(mHero->mSelectedHeroes) >= mHero->mNeedNum : mItem->mIsMore;
}

std::string UI_ActivityMatItem::GetMatStrName() const {
    HOTFIX(GetMatStrName);
    if (mIsHero) {
        const auto hero = TableWrapper<HeroData>::Instance->GetData(mHero->mHeroTabId);
        // A cost that accepts several kinds of heroes has no hero id and so no name, which makes
        // QuestSend fall back to the general tip.
        return hero ? Global::TextOf(hero->Name) : "";
    }
    const auto item = TableWrapper<ItemData>::Instance->GetData(mItem->m_itemTabId);
    return item ? Global::TextOf(item->Name) : "";
}

std::vector<std::int64_t> UI_ActivityMatItem::SelectedHeroes() const {
    HOTFIX(SelectedHeroes);
    return mIsHero ? mHero->mSelectedHeroes : std::vector<std::int64_t>();
}
