// Messages of the prize wheels: their contents and the results of spins. The server adds the prizes to the bag in other messages.
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/activities/wheel/WheelWindow.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/TopTips.h"

// Returns whether the server has refused a spin. If so, shows its error, and the window allows the next spin.
static bool Refused(const JsonData& msg, UIFormConst window) {
    // ShowError returns true if the message contains an error. In WheelWindow, the Refused refresh
    // leads to AbortSpin, which clears the pending request without waiting for the timeout.
    if (!ShowError(msg)) return false;
    UIManager::RefreshUIForms(window, {RefreshTurntable::Refused});
    return true;
}

// Returns the slot where the pointer stops after a single spin, or 0 after several.
template <class Row>
static int PositionOf(int count, const std::vector<int>& won, int fallback) {
    // Several prizes have no common slot, and WheelPointer::Turn takes 0 as upright.
    if (count != 1) return 0;
    auto row = won.empty() ? nullptr : TableWrapper<Row>::Instance->GetData(won.front());
    // If the list is empty or the row unknown, the caller's fallback is used, which is the
    // position of the previous spin.
    return row ? row->Position : fallback;
}

// ---- The lucky wheels
ON_MESSAGE(TurntableInfo) {
    // After an error the wheel stored earlier stays in place.
    if (ShowError(msg)) return;
    const JsonData& from = msg["turntableinfo"];
    auto wheel = std::make_shared<TurnInfo>();
    wheel->seconds = from["seconds"];
    wheel->tableIdList = ReadList<int>(from["tableIdList"]);
    wheel->countList = ReadList<int>(from["countList"]);
    wheel->refresh = from["refresh"];
    // Type and contents are replaced together, because the window checks the type before it uses
    // the contents.
    Player().mTurntableinfo = {msg["type"], wheel};
    // Set before the window is refreshed, since ShowWheel starts its countdown on this timer.
    Player().m_TimerManager.SetTimer(GameConfigData::TurnRefreshTime, wheel->seconds);
    UIManager::RefreshUIForms(UIFormConst::TurntablePanel, {RefreshTurntable::ShowTurntableInfo});
}

ON_MESSAGE(TurnTable) {
    if (Refused(msg, UIFormConst::TurntablePanel)) return;
    TurnTableAwakeInfo& spin = Player().mTurnTableAwakeInfo;
    TurnTableAwakeInfo result{msg["type"], msg["count"], ReadList<int>(msg["itemId"])};
    // The new result is kept apart from the stored one until here, because the fallback still
    // needs the old position.
    result.Position = PositionOf<TurntableData>(result.count, result.itemId, spin.Position);
    // Must be stored before HandleSpinResult: the window reads prizes, slot and type from the
    // player data, not from arguments.
    spin = result;
    HandleSpinResult(UIFormConst::TurntablePanel, PrizesOf<TurntableData>(spin.itemId));
    RefreshMainWindow(RefreshMain::ArtifactNumMore);
}

static RecordInfo ReadWin(const JsonData& from) { return {from["name"], from["itemId"], from["itemNum"]}; }

ON_MESSAGE(TurnTableRecordAll) {
    Player().mTurnTableRecordAllInfo = {msg["type"], ReadList(msg["recordlist"], ReadWin)};
    UIManager::RefreshUIForms(UIFormConst::TurntablePanel, {RefreshTurntable::TurntableRecord});
}

ON_MESSAGE(TurnTableRecordOne) {}  // ignored: the window requests the complete list when it is needed

ON_MESSAGE(TurnTableRefresh) {
    // This answer carries no prizes to the window; it just starts the animation. The contents
    // change when ShowWheel draws new info.
    if (!ShowError(msg)) UIManager::RefreshUIForms(UIFormConst::TurntablePanel, {RefreshTurntable::RefreshTurn});
}

ON_MESSAGE(TurnTableBuyCoin) {
    if (!ShowError(msg)) UIManager::RefreshUIForms(UIFormConst::TurntablePanel, {RefreshTurntable::CostIconNum});
}

// ---- The camps' wheels
ON_MESSAGE(CampTurntableInfo) {
    if (ShowError(msg)) return;
    const JsonData* from = msg.TryGetValue("turntableinfo");
    // Without contents, the stored wheels and their timers stay as they are.
    if (!from) return;
    CampTurnTableInfo info;
    info.RefreshTime = (*from)["refreshtime"];
    for (const JsonData& wheel : (*from)["infos"]) {
        const int camp = wheel["type"];
        info.TurnInfoDic.emplace(camp, CampTurnInfo{wheel["opentime"], wheel["usercount"], wheel["isopen"] == 1});
    }
    Player().mCampTurntableInfo = std::move(info);
    TimerManager& timers = Player().m_TimerManager;
    // Reads the stored copy, as info has been moved from.
    timers.SetTimer(GameConfigData::CampTurnRefreshTime, Player().mCampTurntableInfo.RefreshTime);
    std::size_t index = 0;
    for (const auto& [camp, wheel] : Player().mCampTurntableInfo.TurnInfoDic) {
        // Pairs the wheels with the timers by their place in TurnInfoDic, not by camp id. If the
        // first wheel is open and the second closed, the second still gets CampTurnOpenTime[1],
        // because the index also counts open wheels. Wheels beyond the last timer get none.
        if (index < GameConfigData::CampTurnOpenTime.size() && !wheel.IsOpen)
            timers.SetTimer(GameConfigData::CampTurnOpenTime[index], wheel.OpenTime);
        ++index;
    }
    // Without an argument, WheelWindow::OnRefreshData assumes ShowTurntableInfo and redraws the
    // wheel.
    UIManager::RefreshUIForms(UIFormConst::CampTurntablePanel);
    RefreshMainWindow(RefreshMain::CampTurnRedPoint);
}

ON_MESSAGE(CampTurnTable) {
    if (Refused(msg, UIFormConst::CampTurntablePanel)) return;
    CampTurnTableAwakeInfo& spin = Player().mCampTurnTableAwakeInfo;
    // This message names its list "itemIds", while those of the other wheels use "itemId".
    CampTurnTableAwakeInfo result{msg["type"], msg["count"], ReadList<int>(msg["itemIds"])};
    result.Position = PositionOf<CampTurntableData>(result.count, result.itemId, spin.Position);
    spin = result;
    HandleSpinResult(UIFormConst::CampTurntablePanel, PrizesOf<CampTurntableData>(spin.itemId));
}

// ---- The free wheel
ON_MESSAGE(NewTurntableInfo) {
    if (ShowError(msg)) return;
    const JsonData& from = msg["turntableinfo"];
    // The order matters: available spins, used spins, then the seconds that the next line reads as
    // addTime.
    Player().mNewTurntableinfo = {from["addCount"], from["useCount"], from["seconds"]};
    Player().m_TimerManager.SetTimer(GameConfigData::NewTurnRefreshTime, Player().mNewTurntableinfo.addTime);
    UIManager::RefreshUIForms(UIFormConst::NewTurntablePanel, {RefreshTurntable::ShowTurntableInfo});
    RefreshMainWindow(RefreshMain::NewTurnRedPoint);
}

ON_MESSAGE(NewTurnTable) {
    if (Refused(msg, UIFormConst::NewTurntablePanel)) return;
    // Position 0 stands for a result without a single winning slot, as in PositionOf.
    Player().mNewTurnTableAwakeInfo = {ReadList<int>(msg["itemId"]), 0};
    HandleSpinResult(UIFormConst::NewTurntablePanel, PrizesOf<TimeTurntableData>(Player().mNewTurnTableAwakeInfo.itemId));
}
