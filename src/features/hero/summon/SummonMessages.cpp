// Messages about summons: the time until the next free one, and the summoned heroes, whose records arrive in OneRole.
#include "core/GameManager.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/hero/summon/SummonReceiveWindow.h"
#include "features/hero/summon/SummonWindow.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/TopTips.h"

// Starts the timer and derives the state from the same number: 90 seconds left gives Prop, 0 or
// less gives Free.
static enumCallHeroState StartCountdown(std::int64_t timer, std::int64_t seconds) {
    Player().m_TimerManager.SetTimer(timer, seconds);
    return seconds > 0 ? enumCallHeroState::Prop : enumCallHeroState::Free;
}

ON_MESSAGE(CallRoleData) {
    const std::int64_t normal = msg["tokenTime"];
    const std::int64_t diamond = msg["diamondTime"];
    auto player = GameManager::PlayerData();
    player->mNormalCallState = StartCountdown(GameConfigData::CallHeroNormalTimer, normal);
    player->mDiamondCallState = StartCountdown(GameConfigData::CallHeroDiamondTimer, diamond);
    // The states have to be stored before this, because the buttons read them while the page is
    // redrawn.
    UIManager::RefreshUIForms(UIFormConst::Call, {UI_CallHeroPanel::Types});
    RefreshMainWindow(RefreshMain::CallHeroRedPoint);
}

ON_MESSAGE(CallRoleEvent) {
    if (ShowError(msg)) return;
    const auto heroes = ReadList<int>(msg["heroTabId"]);
    // An open summon window reveals the heroes itself. Otherwise they are listed in a pop-up with
    // an amount of 1 each, so an id that occurs twice takes two cells.
    if (UIManager::isUIActive(UIFormConst::Call))
        UIManager::RefreshUIForms(UIFormConst::Call, {UI_CallHeroPanel::Result, heroes});
    else CallReceiveWin::SetUI(heroes, std::vector(heroes.size(), 1), true);
    RefreshMainWindow(RefreshMain::CallHeroRedPoint);
}

// Nothing but a possible error is taken from this answer.
ON_MESSAGE(CallRoleFree) { ShowError(msg); }
