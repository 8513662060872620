/*
 * Runs the free wheel, whose spins are limited by the available count and by a daily maximum.
 * Opening draws the stored counts at once and requests fresh ones, which come back through
 * OnRefreshData to ShowWheel. A click passes the limits and TryBeginSpin before the request goes
 * out; WheelWindow then handles the result.
 */
#include "features/activities/wheel/TimedWheelWindow.h"

#include "core/TextOrDefault.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/activities/wheel/WheelPointer.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/tips/TopTips.h"

static constexpr int kMaxSpins = 10;  // per day

static const NewTurnTableInfo& Info() { return Player().mNewTurntableinfo; }
static std::string OfMaximum(int spins) { return std::to_string(spins) + "/" + std::to_string(kMaxSpins); }

void UI_NewTurntablePanel::OnAwake() {
    HOTFIX(OnAwake);
    WheelWindow::OnAwake();
    // Must follow WheelWindow::OnAwake, which gives m_ten a different caption.
    SetCaptions({{m_ten, 1139}, {m_AddCountDesc, 1100046}, {m_UseCountDesc, 1100047}, {m_RefreshTimeText, 1100048}});
    m_TenBtn->onClick.Subscribe(this, &UI_NewTurntablePanel::ClickSpin);
}

void UI_NewTurntablePanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    WheelWindow::OnInitedData(data);
    ShowWheel();
    RequestWheel();
}

void UI_NewTurntablePanel::RequestWheel() {
    HOTFIX(RequestWheel);
    NetGameManager::sendmsg(GAME_MSG_ID::NEWTURNTABLEINFO);
}

void UI_NewTurntablePanel::ShowWheel() {
    HOTFIX(ShowWheel);
    // The two names are easily confused: mUseCount shows the spins used, useCount those still
    // available.
    mUseCount->text = OfMaximum(Info().useCount);
    useCount->text = OfMaximum(Info().addCount);
    HideSlots();
    // The prizes come from the table, not from the server. Row 3 with Position 3 fills slot index
    // 2. Requiring at least 1 keeps a Position of 0 from wrapping to a huge index.
    for (const TimeTurntableData& row : TableWrapper<TimeTurntableData>::Instance->GetDictionary())
        if (row.Position == row._id && row.Position >= 1)
            ShowSlot(static_cast<std::size_t>(row.Position - 1), {row.ItemId, row.Num}, false);
    ShowCountdown(GameConfigData::NewTurnRefreshTime, m_RefreshTime, {this, &UI_NewTurntablePanel::RequestWheel});
}

void UI_NewTurntablePanel::ClickSpin() {
    HOTFIX(ClickSpin);
    if (Pointer()->IsTurning()) return;
    // Tested before the available spins: with 10 used and 2 available, the player is told that the
    // daily limit is reached.
    if (Info().useCount >= kMaxSpins)
        return TopTips::ShowTopTips(TextOrDefault(2099006, "使用次数已用完"));  // "No spins left today"
    if (Info().addCount < 1) return TopTips::ShowTopTips(TextOrDefault(2099007, "没有可用次数"));  // "You have no spins yet"
    // TryBeginSpin returns false while an earlier request is pending, so a double click sends one
    // request.
    if (TryBeginSpin(m_TenBtn)) NetGameManager::sendmsg(GAME_MSG_ID::NEWTURNTABLE);
}

Ref<WheelPointer> UI_NewTurntablePanel::Pointer() const {
    HOTFIX(Pointer);
    return m_zhizhenObj;
}

std::vector<WheelPrize> UI_NewTurntablePanel::Prizes() const {
    HOTFIX(Prizes);
    return PrizesOf<TimeTurntableData>(Player().mNewTurnTableAwakeInfo.itemId);
}
