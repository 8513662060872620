/*
 * Shows the prize wheel of one of six camps, selected by m_Currenttype, and gives CoinWheelWindow
 * what is specific to these wheels. ShowWheel redraws everything for the selected camp: the slots
 * from the CampTurntableData table, the spins and opening times from the player's
 * mCampTurntableInfo. When a countdown ends, RequestWheel asks the server for new data. The result
 * of a spin is kept apart, in mCampTurnTableAwakeInfo, from which Prizes, WonSlot and
 * IsSpunWheelShown answer.
 */
#include "features/activities/wheel/CampWheelWindow.h"

#include "core/TextOrDefault.h"
#include "core/Utility.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/activities/wheel/WheelPointer.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/input/Tabs.h"

// ---- Opening
void UI_CampTurntablePanel::OnAwake() {
    HOTFIX(OnAwake);
    CoinWheelWindow::OnAwake();
    // Must follow the base's OnAwake, which gives m_RefreshTimeText another caption that is
    // replaced here.
    SetCaptions({{m_TurnCountDesc, 1100047}, {m_RefreshTimeText, 1100049}});  // counts down to new spins, not to new prizes
    BindTabs(m_ToggleBtnList, {this, &UI_CampTurntablePanel::SelectCamp});
}

void UI_CampTurntablePanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    CoinWheelWindow::OnInitedData(data);
    // Draws the wheel from the data already held by the client, so the window has content before
    // the server answers.
    ShowWheel();
    RequestWheel();
}

void UI_CampTurntablePanel::RequestWheel() {
    HOTFIX(RequestWheel);
    NetGameManager::sendmsg(GAME_MSG_ID::CAMPTURNTABLEINFO);
}

// ---- The selected camp
void UI_CampTurntablePanel::SelectCamp(int index) {
    HOTFIX(SelectCamp, index);
    // Tabs count from 0 and camps from 1: the third tab selects camp 3. It must be set before
    // ShowWheel, whose steps all read it.
    m_Currenttype = index + 1;
    ResetPointer();
    ShowWheel();
}

void UI_CampTurntablePanel::ShowWheel() {
    HOTFIX(ShowWheel);
    // Needed when the window is opened again, as CoinWheelWindow::OnClose hides the slots.
    m_TurnItemObj->SetActive(true);
    ShowCamp();
    ShowSlots();
    ShowUsedSpins();
    ShowOpeningTimes();
    ShowCost();
    ShowCountdown(GameConfigData::CampTurnRefreshTime, m_RefreshTime, {this, &UI_CampTurntablePanel::RequestWheel});
}

void UI_CampTurntablePanel::ShowCamp() {
    HOTFIX(ShowCamp);

    struct Images {
        const char *back, *front;
    };

    static constexpr std::array<Images, 6> kImages{{{"Turntable/bluebg", "Turntable/bluefg"},
                                                    {"Turntable/redbg", "Turntable/redfg"},
                                                    {"Turntable/greenbg", "Turntable/greenfg"},
                                                    {"Turntable/yellowbg", "Turntable/yellowfg"},
                                                    {"Turntable/qingbg", "Turntable/qingfg"},
                                                    {"Turntable/purplebg", "Turntable/purplefg"}}};

    const auto index = static_cast<std::size_t>(m_Currenttype - 1);
    // The images are in the order of the camps, so camp 3 uses entry 2, the green one. For a camp
    // outside 1 to 6, at() throws.
    const Images& images = kImages.at(index);
    m_TypeTitle->text = Show(Utility::GetCampNameId(CampTypeEnum{m_Currenttype}));
    SetImageSprite(m_TurnBg, images.back, false);
    SetImageSprite(m_TurnFg, images.front, false);
    for (std::size_t i = 0; i < m_BgArr.size(); ++i) m_BgArr[i]->SetActive(i == index);
}

void UI_CampTurntablePanel::ShowSlots() {
    HOTFIX(ShowSlots);
    // Clears the slots of the previous camp, as the loop fills only those that have a matching
    // row.
    HideSlots();
    std::size_t index = 0;  // among the rows of this camp
    for (const CampTurntableData& row : TableWrapper<CampTurntableData>::Instance->GetDictionary()) {
        if (row.Type != m_Currenttype) continue;
        // A row is shown only if its Position equals its place among the camp's rows. With the
        // positions 1, 2 and 4, the third row is left out, as it would have to be 3. The index
        // advances for such rows too.
        if (row.Position == static_cast<int>(index) + 1) ShowSlot(index, {row.ItemId, row.Num}, false);
        ++index;
    }
}

void UI_CampTurntablePanel::ShowUsedSpins() {
    HOTFIX(ShowUsedSpins);
    constexpr int kSpinsPerDay = 20;
    for (const auto& [camp, wheel] : Player().mCampTurntableInfo.TurnInfoDic) {
        if (camp != m_Currenttype) continue;
        // With 5 spins remaining this shows 15/20. The text stays as it was if the camp has no
        // entry.
        const int usedSpins = kSpinsPerDay - wheel.UseCount;  // despite its name, UseCount contains the remaining spins
        m_TurnCount->text = Format("{0}/{1}", std::min(kSpinsPerDay, usedSpins), kSpinsPerDay);
    }
}

// Enables the buttons of the open wheels, and shows on the others when they open.
void UI_CampTurntablePanel::ShowOpeningTimes() {
    HOTFIX(ShowOpeningTimes);
    std::size_t index = 0;
    for (const auto& [camp, wheel] : Player().mCampTurntableInfo.TurnInfoDic) {
        // Timers are assigned by the order of the entries, not by the camp's number: the first
        // entry uses the first timer. Entries beyond the last timer are ignored.
        if (index >= GameConfigData::CampTurnOpenTime.size()) return;
        const auto timer = GameConfigData::CampTurnOpenTime[index];
        // Advances before the check of the camp, so that a skipped entry still uses up its timer
        // and the later ones keep theirs.
        ++index;
        if (camp < 1 || camp > static_cast<int>(m_ToggleBtnList.size())) continue;
        const auto button = static_cast<std::size_t>(camp - 1);
        const Ref<Text>& timeLeft = m_ToggleTimeList[button];
        m_ToggleBtnList[button]->interactable = wheel.IsOpen;
        timeLeft->SetActive(!wheel.IsOpen);
        const std::string text = TextOrDefault(2099005, "开启剩余:{0}");  // "Opens in {0}"
        // An open wheel needs no countdown, so its timer is detached. For a closed one, the end of
        // the countdown requests new data, which can then report it as open.
        if (wheel.IsOpen) SetUITimer(timer, {});
        else ShowCountdown(timer, timeLeft, {this, &UI_CampTurntablePanel::RequestWheel}, text);
    }
}

// ---- A spin
Ref<WheelPointer> UI_CampTurntablePanel::Pointer() const {
    HOTFIX(Pointer);
    return m_ptzhizhenObj;
}

std::vector<WheelPrize> UI_CampTurntablePanel::Prizes() const {
    HOTFIX(Prizes);
    return PrizesOf<CampTurntableData>(Player().mCampTurnTableAwakeInfo.itemId);
}

int UI_CampTurntablePanel::WonSlot() const {
    HOTFIX(WonSlot);
    // CoinWheelWindow::ShowPrizes takes a value above 0 as the result of a single spin.
    return Player().mCampTurnTableAwakeInfo.Position;
}

bool UI_CampTurntablePanel::IsSpunWheelShown() const {
    HOTFIX(IsSpunWheelShown);
    // The player may have selected another camp since the request, so the camp of the result is
    // compared with the one on screen.
    return Player().mCampTurnTableAwakeInfo.type == m_Currenttype;
}

GAME_MSG_ID UI_CampTurntablePanel::SpinRequest() const {
    HOTFIX(SpinRequest);
    return GAME_MSG_ID::CAMPTURNTABLE;
}
