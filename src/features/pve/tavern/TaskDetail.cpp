// The details of a task in the tavern's window, with its conditions and heroes.
#include "core/Global.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "data/tables/StageTables.h"
#include "features/pve/tavern/TaskLine.h"
#include "features/pve/tavern/TavernWindow.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/cells/UI_ItemCell.h"
#include "ui/cells/UI_RoleHeadItem.h"

// Shows a task with its time, reward, conditions and heroes, and sends the request to start it.
// OpenTaskInfo sets the current task, which the other methods then read. In state 0 the task is
// new and heroes can be chosen for it; in other states the buttons are off and the heroes already
// sent are shown. The condition marks follow the chosen heroes, so SetConditonState has to run
// after each change of the choice. Closing clears the choice but keeps the current task set.
enum { kJob = 1, kCamp, kStars };  // Condition::m_Class

static bool MeetsCondition(const HeroData& hero, const Condition& condition) {
    switch (condition.m_Class) {
        case kJob: return hero.Job == condition.m_Type;
        case kCamp: return hero.Group == condition.m_Type;
        // The stars are a minimum, while job and camp have to be equal. A condition of 4 stars
        // accepts heroes with 4 or 5 stars, but not with 3.
        case kStars: return hero.Star >= condition.m_Type;
        // A condition of an unknown class counts as not met, so the automatic choice doesn't fill
        // the remaining places of such a task.
        default: return false;
    }
}

void UI_DrunkeryPanel::OpenTaskInfo(Shared<PubOneInfo> task) {
    HOTFIX(OpenTaskInfo, task);
    // The old choice is cleared before the task changes, so its heroes can't count towards the
    // conditions of the new one.
    ClearSelectHero();
    m_CurrentSelectPubOneInfo = task;
    m_CurrentSelectPubId = task->m_pubId;
    auto row = TableWrapper<PubData>::Instance->GetData(task->m_tabId);
    // A new task shows how long it takes. A started one leaves this empty and shows the time left
    // in m_Seconds.
    m_Hour->text = row && task->m_state == 0 ? HoursOf(*row) : "";
    m_Seconds->text.clear();
    m_Seconds->SetActive(task->m_state != 0);
    if (task->m_state != 0) {
        std::int64_t remaining = Player().m_TimerManager.GetTime(task->m_pubId);
        Utility::ShowTimeBySecond(remaining, m_Seconds);  // from now on updated by the task's row
        // This comes after ShowTimeBySecond, which is given the same text and would otherwise
        // replace the message for a finished task.
        if (remaining == 0) m_Seconds->text = Global::GetString(1050);
    }
    SetTaskInfo();
    UpdateHeroScrollData();
    m_TaskInfo->SetActive(true);
}

void UI_DrunkeryPanel::ShowRemainingTime(std::int64_t pubId, std::string time) {
    HOTFIX(ShowRemainingTime, pubId, time);
    // Times of tasks other than the current one are ignored, so they can't overwrite the text on
    // display.
    if (pubId == m_CurrentSelectPubId) m_Seconds->text = time;
}

void UI_DrunkeryPanel::SetTaskInfo() {
    HOTFIX(SetTaskInfo);
    // The task is read without a check, so it has to be set before the call, as OpenTaskInfo does.
    const PubOneInfo& task = *m_CurrentSelectPubOneInfo;
    const bool isNew = task.m_state == 0;
    m_TaskStartBtnObj->SetActive(isNew);
    m_FastFormationBtn->SetActive(isNew);
    m_ConditionObj->SetActive(false);
    if (auto item = TableWrapper<ItemData>::Instance->GetData(task.m_itemId)) m_AwardItem->SetItemUI(item, task.m_itemNum, true);
    for (std::size_t i = 0; i < m_ConditionList.size(); ++i) {
        // Condition i and slot i belong together. A task with 2 conditions shows the first two
        // icons and slots and hides the rest.
        const bool needed = i < task.m_condition.size();
        m_ConditionList[i]->SetActive(needed);
        m_NeedHeroList[i]->node().Parent()->SetActive(needed);
        // The head is hidden while its parent, the slot, stays visible, so an empty slot can still
        // be clicked.
        m_NeedHeroList[i]->SetActive(false);
        // The head and the slot behind it have separate buttons. Both are switched off for a
        // started task, or its heroes could still be changed by a click.
        m_NeedHeroList[i]->m_SelectedBtn->interactable = isNew;
        m_NeedHeroList[i]->node().Parent()->Get<Button>()->interactable = isNew;
    }
    SetConditonState();
    // This has to follow the loop, which hides all the heads.
    ShowSentHeroes();
}

void UI_DrunkeryPanel::ShowSentHeroes() {
    HOTFIX(ShowSentHeroes);
    const auto& sent = m_CurrentSelectPubOneInfo->m_HeroList;
    for (std::size_t i = 0; i < std::min(sent.size(), m_NeedHeroList.size()); ++i) {
        auto row = TableWrapper<HeroData>::Instance->GetData(sent[i]->m_tabId);
        // The head is drawn with the hero's table row, so it is hidden if there is no row for
        // m_tabId. The level comes from the record of the sent hero, not from the player's role.
        m_NeedHeroList[i]->SetActive(row != nullptr);
        if (row) m_NeedHeroList[i]->SetHeadUI(Player().GetRole(sent[i]->m_heroId), row, sent[i]->m_level);
    }
}

// ---- The conditions
bool UI_DrunkeryPanel::IsConditionMet(const Condition& condition) const {
    HOTFIX(IsConditionMet, condition);
    // One suitable hero is enough, and the same hero can meet several conditions.
    return std::ranges::any_of(m_CurrentSelectHeroId, [&](std::int64_t guid) {
        auto role = Player().GetRole(guid);
        // A chosen hero may no longer be among the player's roles, and then he counts for nothing.
        return role && MeetsCondition(*role->m_heroData, condition);
    });
}

Shared<S_Role> UI_DrunkeryPanel::FindForCondition(const Condition& condition, const std::vector<Shared<S_Role>>& heroes) const {
    HOTFIX(FindForCondition, condition, heroes);
    std::vector<Shared<S_Role>> candidates;
    std::ranges::copy_if(heroes, std::back_inserter(candidates),
                         [&](const Shared<S_Role>& role) { return MeetsCondition(*role->m_heroData, condition); });
    // The candidates keep the order of the given heroes, so with a list sorted from the weakest up
    // the weakest suitable hero is found.
    return FindAvailable(candidates);
}

void UI_DrunkeryPanel::SetConditonState() {
    HOTFIX(SetConditonState);
    // The first OpenTaskInfo gets here through ClearSelectHero before a task has been set.
    if (!m_CurrentSelectPubOneInfo) return;
    const auto& conditions = m_CurrentSelectPubOneInfo->m_condition;
    for (std::size_t i = 0; i < std::min(conditions.size(), m_ConditionList.size()); ++i) {
        const Condition& condition = *conditions[i];
        const Ref<Image>& icon = m_ConditionList[i];
        if (condition.m_Class == kStars) SetNewImageSprite(icon, "Common1/qt_xingxing", {}, false);
        if (condition.m_Class == kJob) SetJobIcon(icon, condition.m_Type);
        if (condition.m_Class == kCamp) SetProphetTreeGroupIcon(icon, condition.m_Type);
        if (Ref<Node> mark = icon->node().Child("Select")) mark->SetActive(IsConditionMet(condition));
        if (Ref<Node> number = icon->node().Child("Text")) {
            // The number is shown for stars. For a job or a camp the icon itself tells the type,
            // and m_Type would be a bare id.
            number->SetActive(condition.m_Class == kStars);
            number->Get<Text>()->text = std::to_string(condition.m_Type);
        }
    }
}

void UI_DrunkeryPanel::ShowCondition(int index) {
    HOTFIX(ShowCondition, index);
    if (!m_CurrentSelectPubOneInfo || m_CurrentSelectPubOneInfo->m_state != 0) return;
    // An index without a condition makes at() throw. SetTaskInfo hides the icons that have none.
    const Condition& condition = *m_CurrentSelectPubOneInfo->m_condition.at(static_cast<std::size_t>(index));
    m_ConditionObj->SetActive(true);
    if (condition.m_Class == kStars) m_ConditionText->text = Format(Global::GetString(1147), condition.m_Type);
    if (condition.m_Class == kJob)
        m_ConditionText->text = Format(Global::GetString(1148), Global::GetCareerName(condition.m_Type));
    if (condition.m_Class == kCamp)
        m_ConditionText->text = Format(Global::GetString(1149), Global::GetCampName(condition.m_Type));
}

void UI_DrunkeryPanel::HideCondition() {
    HOTFIX(HideCondition);
    m_ConditionObj->SetActive(false);
}

// ---- Starting the task, closing the details
void UI_DrunkeryPanel::ClickStart() {
    HOTFIX(ClickStart);
    // The list without gaps is sent and not m_slots, which has a 0 for each free slot.
    NetGameManager::sendmsg(GAME_MSG_ID::PUBTASKSTART, {{"pubId", m_CurrentSelectPubId}, {"heroIdList", m_CurrentSelectHeroId}});
}

void UI_DrunkeryPanel::CloseTaskOf(std::int64_t pubId) {
    HOTFIX(CloseTaskOf, pubId);
    if (pubId == m_CurrentSelectPubId) CloseTaskInfo();
}

// Closes the details if the task no longer exists or has been started.
void UI_DrunkeryPanel::CloseOutdatedTask() {
    HOTFIX(CloseOutdatedTask);
    // The current task stays set after closing, so the first test is what tells whether the
    // details are open.
    if (!m_TaskInfo->Active() || !m_CurrentSelectPubOneInfo) return;
    const auto& tasks = Player().m_PubAllInfo;
    // The task is looked up by its id, as the list may hold another object for it than the one
    // that was opened.
    auto task = std::ranges::find(tasks, m_CurrentSelectPubId, [](const auto& listed) { return listed->m_pubId; });
    // State 0 in the opened object and another state in the list mean that the task has been
    // started since. A task that was already started when it was opened stays open as long as it
    // is listed.
    if (task == tasks.end() || (m_CurrentSelectPubOneInfo->m_state == 0 && (*task)->m_state != 0)) CloseTaskInfo();
}

void UI_DrunkeryPanel::CloseTaskInfo() {
    HOTFIX(CloseTaskInfo);
    m_TaskInfo->SetActive(false);
    m_ConditionObj->SetActive(false);
    ClearSelectHero();
    // ShowHeroList also resets the camp and rebuilds the list of heroes, so it runs after the
    // choice has been cleared.
    ShowHeroList(false);
}
