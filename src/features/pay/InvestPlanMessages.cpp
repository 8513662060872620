// Messages about investment plans, which are bought once and have a reward for each of their tasks.
#include "core/Global.h"
#include "core/ObjectPool.h"
#include "data/PlayerData.h"
#include "net/MessageHandler.h"
#include "net/NetGameManager.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/GetTips.h"
#include "ui/tips/TopTips.h"

static void Refresh(InvestPlanInfo& info) {
    // Must come before the two refreshes, so that they can show the new state of the red point.
    info.RefreshRedPoint();
    UIManager::RefreshUIForms(UIFormConst::InvestPlan);
    RefreshMainWindow(RefreshMain::InvestPlanRedPoint);
}

static Records<InvestPlanData> ReadPlans(const JsonData& plans) {
    Records<InvestPlanData> list;
    for (const JsonData& from : plans) {
        auto plan = NewRecord<InvestPlanData>();
        // A plan whose data Init rejects is left out; the others are still read.
        if (plan->Init(from)) list.push_back(plan);
    }
    return list;
}

ON_MESSAGE(AllInvestPlanHandler) {
    if (ShowError(msg)) return;
    InvestPlanInfo& info = Player().mInvestPlanInfo;
    // Without a result the known plans stay as they are. A result without a plan list means that
    // there are none, and empties the list.
    if (const JsonData* result = msg.TryGetValue("result")) {
        const JsonData* plans = result->TryGetValue("planList");
        info.mPlanList = plans ? ReadPlans(*plans) : Records<InvestPlanData>();
    }
    Refresh(info);
}

ON_MESSAGE(InvestPlanListHandler) {  // the plans' progress
    InvestPlanInfo& info = Player().mInvestPlanInfo;
    bool changed = false;
    for (const JsonData& from : msg["planList"]) {
        const bool whole = std::ranges::all_of(std::array{"tabId", "state", "actualNum", "loopCount", "getStateList"},
                                               [&](const char* key) { return from.Contains(key); });
        // An entry that lacks one of the five keys is skipped as a whole, so that a plan is never
        // updated in part.
        if (!whole) continue;
        auto plan = info.Find(from["tabId"]);
        // Progress for an unknown plan is ignored. Plans are added by AllInvestPlanHandler.
        if (!plan) continue;
        plan->Update(from);
        changed = true;
    }
    if (changed) Refresh(info);
}

ON_MESSAGE(BuyInvestPlanHandler) {  // the server has accepted the purchase; now the payment starts
    if (!NetGameManager::IsExpectedResponse()) return;  // a duplicate response would start a second payment
    // Comes before the error check, so that the buy button is enabled again after a refusal too.
    // The argument is what tells the window that this refresh answers a purchase.
    UIManager::RefreshUIForms(UIFormConst::InvestPlan, {GAME_MSG_ID::BUYINVESTPLAN});
    if (ShowError(msg)) return;
    auto plan = Player().mInvestPlanInfo.Find(msg["planId"]);
    // The product code comes from the plan's table row, so without one no payment can start.
    if (plan && plan->mTab) Global::DoPay(plan->mTab->PayId);
}

ON_MESSAGE(InvestPlanReceive) {
    if (!ShowError(msg)) ShowReceivedItems(msg);
}
