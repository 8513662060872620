// Messages about the rewards for payments.
#include "core/ObjectPool.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/pay/UnlimitChargeWindow.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/GetTips.h"
#include "ui/tips/TopTips.h"

// ---- Payments of the day. After a reward was collected, the server sends the new state in a separate message.
ON_MESSAGE(DailyRechargeInfoHandler) {
    if (ShowError(msg)) return;
    PlayerData& player = Player();
    DailyRechargeInfo& info = player.mDailyRechargeInfo;
    // The result is optional. Without it the stored info is kept, but it is still refreshed and
    // shown again below.
    if (const JsonData* result = msg.TryGetValue("result")) info.Init(*result);
    info.RefreshData();
    // A remaining time of 0 or less starts no timer and leaves an existing one as it is.
    if (info.mRemainTime > 0) player.m_TimerManager.SetTimer(GameConfigData::DailyRechargeTime, info.mRemainTime);
    UIManager::RefreshUIForms(UIFormConst::DailyRecharge);
    RefreshMainWindow(RefreshMain::DailyRechargeRedPoint);
}

ON_MESSAGE(DailyRechargeReceiveHandler) {
    if (!ShowError(msg)) ShowReceivedItems(msg);
}

ON_MESSAGE(DailyRechargeReceiveBigHandler) {
    if (!ShowError(msg)) ShowReceivedItems(msg);
}

// ---- All payments until the goals are reset
static Shared<UnlimitChargeData> ReadGoal(const JsonData& from) {
    auto goal = NewRecord<UnlimitChargeData>();
    goal->ChargeTabId = from["chargetabid"];
    goal->DescribeId = from["describeid"];
    goal->NeedChargeNum = from["needchargenum"];
    goal->CurChargeNum = from["curchargenum"];
    goal->AwardItemId = from["awarditemid"];
    goal->AwardItemNum = from["awarditemnum"];
    goal->Status = from["status"];
    return goal;
}

ON_MESSAGE(UnlimitChargeInfo) {
    // An error and a message without goals both end as a null pointer, so the goals that are
    // already stored stay untouched in either case.
    const JsonData* info = ShowError(msg) ? nullptr : msg.TryGetValue("unlimitchargeinfo");
    if (!info) return;
    PlayerData& player = Player();
    // Replaces the refresh time and the whole list at once; goals of the previous list are not
    // merged in. This has to come before the refresh below, because the window reads its rows from
    // PlayerData.
    player.mUnlimitChargeDatas = {(*info)["refreshtime"], ReadList((*info)["infos"], ReadGoal)};
    // The window's countdown runs on this timer, so it is set before the window is told to
    // refresh.
    player.m_TimerManager.SetTimer(GameConfigData::UnlimitChargeRefreshTime, player.mUnlimitChargeDatas.RefreshTime);
    UIManager::RefreshUIForms(UIFormConst::UnlimitChargePanel, {RefreshUnlimitCharge::RefreshAll});
    RefreshMainWindow(RefreshMain::UnlimitChargeRedPoint);
}

ON_MESSAGE(UnlimitChargeAward) {
    if (ShowError(msg)) return;
    // Only the status of the one goal with this tab id comes with the message. The stored goal is
    // updated first, so that the window and the red point are refreshed with the new status.
    auto goal = Player().mUnlimitChargeDatas.UpdateData(msg["chargetabid"], msg["status"]);
    UIManager::RefreshUIForms(UIFormConst::UnlimitChargePanel, {RefreshUnlimitCharge::RefreshOne, goal});
    RefreshMainWindow(RefreshMain::UnlimitChargeRedPoint);
    ShowReceivedItems(msg);
}
