/*
 * Shows three offers of gold and requests the one that is clicked. Each opening and refresh
 * redraws the offers from the player's data: the list of used options decides which are open, and
 * the player's level and VIP level decide the amounts. A click changes nothing on the screen by
 * itself; the buttons follow when the server's new state has been stored and the window is
 * refreshed. Until then the window remembers what it has requested.
 */
#include "features/activities/gifts/GoldFingerWindow.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ActivityTables.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/refresh/RefreshTasks.h"

void GoldFingerPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needFixed = UIFixedType::Show;
    SetCaptions({{m_Title, 1039}, {m_Text1, 1022}, {m_Text2, 1022}, {m_Text3, 1022}});
    for (int option = 0; option < static_cast<int>(m_GoldItemList.size()); ++option) {
        const Ref<Button>& button = m_GoldItemList[static_cast<std::size_t>(option)].m_Button;
        // Copies the index, as the loop's variable is gone by the time of a click.
        button->onClick.Subscribe(this, [this, option] { ClickCollect(option); });
    }
    m_CloseBtn->onClick.Subscribe(this, &GoldFingerPanel::CloseUIForm);
}

void GoldFingerPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    ShowOptions();
}

void GoldFingerPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    ShowOptions();
}

void GoldFingerPanel::OnClose() {  // collecting gold is one of the daily tasks
    HOTFIX(OnClose);
    UIManager::RefreshUIForms(UIFormConst::DailyTaskPanel, {RefreshDailyTask::RefreshAll});
    RefreshMainWindow(RefreshMain::DailyTaskRedPoint);
}

void GoldFingerPanel::ClickCollect(int option) {
    HOTFIX(ClickCollect, option);
    // With no request under way the record is out of date, and clearing it lets a refused option
    // be tried again. While a request is pending, clicks on options 1 and 2 send one message each,
    // but a second click on 1 stops at the failed insert.
    if (!NetGameManager::HasPendingRequest(GAME_MSG_ID::GOLDFINGER)) m_requestedOptions.clear();
    if (!m_requestedOptions.insert(option).second) return;  // the server would refuse the same option
    NetGameManager::sendmsg(GAME_MSG_ID::GOLDFINGER, {{"type", option}});
}

// ---- The three options
void GoldFingerPanel::ShowOptions() {
    HOTFIX(ShowOptions);
    const std::vector<int>& taken = Player().m_GoldFingerInfo;
    const std::string prices[] = {Show(1040), std::to_string(GameConfigData::buycost1), std::to_string(GameConfigData::buycost2)};
    for (std::size_t i = 0; i < m_GoldItemList.size(); ++i) {
        // Only an explicit 0 opens an option, and a missing entry counts as taken. The list {1, 0}
        // opens just the second option, and an empty list opens none.
        const bool open = i < taken.size() && taken[i] == 0;
        const GoldItem& option = m_GoldItemList[i];
        bg[i]->SetActive(open);
        option.m_Button->interactable = open;
        SetGrey(option.m_Button->image, !open);
        SetGrey(option.m_CostIcon, !open);
        option.m_GetCost->text = prices[i];
    }
    ShowGold();
    m_goldFingerTime->SetActive(false);  // until the server has sent the countdown
    SetUITimer(GameConfigData::GoldFingerTimer, {this, &GoldFingerPanel::ShowTime});
}

void GoldFingerPanel::ShowGold() {
    HOTFIX(ShowGold);
    auto row = TableWrapper<GoldFingerData>::Instance->GetData(Player().m_level);
    // Without a row for this level the amounts keep their previous texts.
    if (!row) return;
    auto vip = TableWrapper<VipData>::Instance->GetData(Player().m_vip);
    const float bonus = vip ? vip->GoldValue : 0;
    const int amounts[] = {row->Num1, row->Num2, row->Num3};
    for (std::size_t i = 0; i < m_GoldItemList.size(); ++i) {
        // The VIP value is a fraction added to the base amount, and the cast cuts off decimals:
        // 1005 with a bonus of 0.5 gives 1507.5, shown as 1507. Without a VIP row the bonus is 0.
        const float gold = (1 + bonus) * static_cast<float>(amounts[i]);
        m_GoldItemList[i].m_GoldNum->text = Global::SetCurrencyShow(static_cast<std::int64_t>(gold));
    }
}

void GoldFingerPanel::ShowTime(std::int64_t seconds, std::int64_t id) {
    HOTFIX(ShowTime, seconds, id);
    // At 0 the countdown disappears.
    m_goldFingerTime->SetActive(seconds > 0);
    Utility::ShowTimeBySecond(seconds, m_goldFingerTime);
}
