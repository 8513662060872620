// Heroes that have become others: one of ten stars for heroes of five, or one that the prophet tree has offered another for. The
// hero's new kind comes by itself, before the answer.
#include "data/PlayerData.h"
#include "features/hero/tree/ProphetTreeWindow.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshRole.h"
#include "ui/tips/GetTips.h"
#include "ui/tips/TopTips.h"

static void Nothing() {}
static void ShowHero(std::int64_t guid) {
    auto hero = Player().GetRole(guid);
    if (hero) UIManager::ShowUIForms(UIFormConst::MsgBox, {0, 0, Slot<>(&Nothing), 0, hero->m_tabId, 0, false, hero});
}

ON_MESSAGE(TenHeroReplace) {
    if (ShowError(msg)) return;
    const std::int64_t hero = msg["heroId"];
    Player().mHeroWinRefresh = true;
    for (UIFormConst window : {UIFormConst::HeroMatFliterPanel, UIFormConst::HeroReplace}) UIManager::CloseWhenOnTop(window);
    UIManager::RefreshUIForms(UIFormConst::Role, {RefreshRole::Replaced, hero});
    ShowHero(hero);
    ShowGains(msg);
}

// Whom the prophet tree offers: the player decides.
ON_MESSAGE(HeroReplace) {
    if (ShowError(msg)) return;
    const int offered = msg["tabId"];
    UIManager::RefreshUIForms(UIFormConst::ProphetTreePanel, {RefreshProphetTree::ShowGetHero, offered});
}
ON_MESSAGE(ReplaceSave) {
    if (ShowError(msg)) return;
    UIManager::RefreshUIForms(UIFormConst::ProphetTreePanel, {RefreshProphetTree::SetBtn, true});
    ShowHero(msg["heroId"]);
}
