/*
 * Shows one task of the tavern in a list row and turns the player's taps into requests to the
 * server. SetDurunkeryTaskInfo stores the task and its table row, then ShowRow fills in what the
 * table provides and ShowState picks the controls that fit the task's state. The countdown calls
 * ShowTime, which also passes its text on through OnTimeChanged. The click handlers leave the
 * stored task unchanged; a new state appears when the window calls SetDurunkeryTaskInfo again.
 * That method must have run before ShowRow, ShowState or ClickLock, which dereference the stored
 * task.
 */
#include "features/pve/tavern/TaskLine.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "data/tables/StageTables.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Slider.h"
#include "ui/Captions.h"
#include "ui/boxes/MsgBox.h"
#include "ui/cells/UI_ItemCell.h"
#include "ui/tips/DetailsTips.h"

// kNew is 0, the value TavernWindow.cpp compares m_state with directly, so the two must stay in
// step.
enum { kNew, kRunning, kFinished };  // PubOneInfo::m_state
enum { kCollect = 1, kPay };  // "costType" of a PUBTASKEND request: collects the reward, or pays to finish the task at once

// Time is in minutes and the integer division drops the remainder: 480 gives 8, 90 gives 1.
std::string HoursOf(const PubData& row) { return std::to_string(row.Time / 60) + Global::GetString(1046); }

void UI_DrunkeryItemLine::Awake() {
    HOTFIX(Awake);
    m_StartBtn->onClick.Subscribe(this, &UI_DrunkeryItemLine::ClickTask);
    m_ShowTaskInfoBtn->onClick.Subscribe(this, &UI_DrunkeryItemLine::ClickTask);
    m_LockBtn->onClick.Subscribe(this, &UI_DrunkeryItemLine::ClickLock);
    m_PubTaskDelBtn->onClick.Subscribe(this, &UI_DrunkeryItemLine::ClickDelete);
    m_SpeedUpBtn->onClick.Subscribe(this, &UI_DrunkeryItemLine::ClickSpeedUp);
    m_FinishBtn->onClick.Subscribe(this, &UI_DrunkeryItemLine::ClickFinish);
    m_AwardItem->OnSelectedItem = {this, [](int item) { ShowItemTip(item); }};
    SetCaptions({{m_FreeText, 5118}, {m_StartText, 1044}, {m_SpeedUpText, 1049}, {m_FinishText, 1050}});
    mengbanTx->SetActive(false);
}

void UI_DrunkeryItemLine::Init() { HOTFIX(Init); }

// ---- Refreshing
std::int64_t UI_DrunkeryItemLine::PubId() const {
    HOTFIX(PubId);
    return m_CurrentData ? m_CurrentData->m_pubId : 0;
}

void UI_DrunkeryItemLine::SetDurunkeryTaskInfo(Shared<PubOneInfo> task) {
    HOTFIX(SetDurunkeryTaskInfo, task);
    m_CurrentData = task;
    m_pubdata = TableWrapper<PubData>::Instance->GetData(task->m_tabId);
    // The row may have shown another task, and ShowRow is skipped if the table has no entry for
    // this one. Without this reset the old texts and stars would stay.
    for (const Ref<Text>& text : {m_SecondsValue, m_SecondsValue1, m_DrunkeryTaskName, m_Time}) text->text.clear();
    for (const Ref<Image>& star : m_DrunkeryStars) star->SetActive(false);
    for (const Ref<Image>& back : m_DrunkeryStarBg) back->SetActive(false);
    if (m_pubdata) ShowRow(*m_pubdata);
    if (auto item = TableWrapper<ItemData>::Instance->GetData(task->m_itemId))
        m_AwardItem->SetItemUI(item, task->m_itemNum, true);
    ShowState();
}

void UI_DrunkeryItemLine::ShowRow(const PubData& row) {
    HOTFIX(ShowRow, row);
    for (int i = 0; i < static_cast<int>(m_DrunkeryStars.size()); ++i)
        m_DrunkeryStars[static_cast<std::size_t>(i)]->SetActive(i < row.Star);
    // Stars count from 1 and the list from 0, so 3 stars show the background at index 2. A list
    // without that entry shows no background.
    if (row.Star >= 1 && row.Star <= static_cast<int>(m_DrunkeryStarBg.size()))
        m_DrunkeryStarBg[static_cast<std::size_t>(row.Star) - 1]->SetActive(true);
    m_CostNum->text = std::to_string(row.Cost);
    m_Time->text = HoursOf(row);
    m_SpeedUp->SetActive(row.Cost > 0);
    m_FreeText->SetActive(row.Cost < 1);
    // A negative m_Desc turns into a huge std::size_t, so the single comparison below rejects it
    // as well as an index past the end. The name then stays empty.
    const auto name = static_cast<std::size_t>(m_CurrentData->m_Desc);
    if (name < row.Text.size()) m_DrunkeryTaskName->text = Global::GetString(row.Text[name]);
    SetUITimer(m_CurrentData->m_pubId, {this, &UI_DrunkeryItemLine::ShowTime});
}

void UI_DrunkeryItemLine::ShowState() {
    HOTFIX(ShowState);
    const int state = m_CurrentData->m_state;
    // A task that has left the new state is shown as locked whatever m_islock says.
    const bool locked = state != kNew || m_CurrentData->m_islock == 1;
    m_SpeedUpObj->SetActive(state == kRunning);
    m_FinishBtn->SetActive(state == kFinished);
    m_StartBtn->SetActive(state == kNew);
    m_TimeObj->SetActive(state == kNew);
    m_SliderObj->SetActive(state != kNew);
    m_PubTaskDelBtn->SetActive(state == kNew);
    m_lock->SetActive(locked);
    m_unlock->SetActive(!locked);
}

void UI_DrunkeryItemLine::ShowTime(std::int64_t seconds, std::int64_t id) {
    HOTFIX(ShowTime, seconds, id);
    if (id != PubId()) return;  // the timer of a task that the row showed before
    Utility::ShowTimeBySecond(seconds, m_SecondsValue);
    if (seconds == 0) m_SecondsValue->text.clear();
    // At 0 seconds this text takes over from m_SecondsValue, with the same caption as the finish
    // button. The call below therefore passes on whichever of the two is in use.
    m_SecondsValue1->text = seconds == 0 ? Global::GetString(1050) : "";
    OnTimeChanged.Call(id, seconds == 0 ? m_SecondsValue1->text : m_SecondsValue->text);
    // The texts above work without a table row, but the slider needs a duration, and a Time of 0
    // would divide by zero.
    if (!m_pubdata || m_pubdata->Time <= 0) return;
    const float duration = static_cast<float>(m_pubdata->Time) * 60;  // in seconds
    // The slider shows the elapsed share: a 60 minute task with 900 seconds left gives (3600 -
    // 900) / 3600 = 0.75.
    Slider->SetValue((duration - static_cast<float>(seconds)) / duration);
}

void UI_DrunkeryItemLine::SetDurunkeryTaskTx() {
    HOTFIX(SetDurunkeryTaskTx);
    mengbanTx->SetActive(false);
    mengbanTx->SetActive(true);
    // A hide still pending from an earlier call would end the new effect too soon.
    CancelCall(&UI_DrunkeryItemLine::HideTx);
    Call(&UI_DrunkeryItemLine::HideTx, 1);
}

void UI_DrunkeryItemLine::HideTx() {
    HOTFIX(HideTx);
    mengbanTx->SetActive(false);
}

// ---- Player actions. Questions remember the task's id: the row may show another task by the time they are answered.
static void SendPubTaskEnd(std::int64_t pubId, int costType) {
    NetGameManager::sendmsg(GAME_MSG_ID::PUBTASKEND, {{"pubId", pubId}, {"costType", costType}});
}

void UI_DrunkeryItemLine::ClickTask() {
    HOTFIX(ClickTask);
    m_OnSelectTask.Call(m_CurrentData);
}

void UI_DrunkeryItemLine::ClickLock() {
    HOTFIX(ClickLock);
    // Only a new, unlocked task asks for a lock. Otherwise 0 is sent, also for a started task,
    // which ShowState displays as locked.
    const bool lock = m_CurrentData->m_state == kNew && m_CurrentData->m_islock == 0;
    NetGameManager::sendmsg(GAME_MSG_ID::PUBTASKLOCK, {{"pubId", PubId()}, {"lock", lock ? 1 : 0}});
}

void UI_DrunkeryItemLine::ClickDelete() {
    HOTFIX(ClickDelete);
    Ask(1054, {this, [id = PubId()] { NetGameManager::sendmsg(GAME_MSG_ID::PUBTASKDEL, {{"pubId", id}}); }});
}

void UI_DrunkeryItemLine::ClickSpeedUp() {
    HOTFIX(ClickSpeedUp);
    Ask(Format(Global::GetString(1053), m_pubdata ? m_pubdata->Cost : 0), {this, [id = PubId()] { SendPubTaskEnd(id, kPay); }});
}

void UI_DrunkeryItemLine::ClickFinish() {
    HOTFIX(ClickFinish);
    const int stars = m_pubdata ? m_pubdata->Star : 0;
    // Collecting the reward of a task with 6 or 7 stars needs a confirmation first; other tasks
    // send the request at once.
    const bool isRare = stars == 6 || stars == 7;
    if (!isRare) return SendPubTaskEnd(PubId(), kCollect);
    Ask(Format(Global::GetString(1169), stars), {this, [id = PubId()] { SendPubTaskEnd(id, kCollect); }});
}
