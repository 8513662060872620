// Responses to a change of the player's avatar ("head") or name. The new values themselves arrive with UpdatePlayerInfo.
#include "core/json/JsonData.h"
#include "features/main/UI_PlayerInfoPanel.h"
#include "net/MessageHandler.h"
#include "sdk/SDK.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/TopTips.h"

static void ReportNameToChannel(const JsonData& msg) {
    const JsonData* name = msg.TryGetValue("name");
    if (!name) return;
    SDK::current()->ChangePlayerName(*name);
    SDK::current()->CollectRoleData(false);
}

ON_MESSAGE(ChangeHead) {
    if (msg["code"] != 0) return;
    UIManager::RefreshUIForms(UIFormConst::PlayerInfoPanel, {RefreshPlayerInfo::Head});
    RefreshMainWindow(RefreshMain::Head);
}

ON_MESSAGE(ChangeName) {
    if (const int code = msg["code"]) return TopTips::ShowTopTips(code);
    UIManager::RefreshUIForms(UIFormConst::PlayerInfoPanel, {RefreshPlayerInfo::UI});
    ReportNameToChannel(msg);
}

ON_MESSAGE(RandomChangeName) {  // the first name of a new player
    if (const int code = msg["code"]) return TopTips::ShowTopTips(code);
    UIManager::RefreshUIForms(UIFormConst::RandomPlayerNamePanel);
    UIManager::RefreshUIForms(UIFormConst::PlayerInfoPanel, {RefreshPlayerInfo::UI});
    ReportNameToChannel(msg);
}
