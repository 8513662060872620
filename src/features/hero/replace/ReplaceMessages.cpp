// Responses to replacing a hero, in UI_ReplaceHeroPanel or at the prophet tree. The hero's new record arrives before them.
#include "data/PlayerData.h"
#include "features/hero/tree/ProphetTreeWindow.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"
#include "ui/refresh/RefreshRole.h"
#include "ui/tips/GetTips.h"
#include "ui/tips/TopTips.h"

static void NoOp() {}

// Shows the new hero in a message box, which has an OK button only if there is a callback.
static void ShowHero(std::int64_t guid) {
    constexpr int kNoText = 0, kNoTitle = 0, kNoAmount = 0;
    constexpr bool kIsItem = false;
    auto hero = Player().GetRole(guid);
    if (!hero) return;
    UIManager::ShowUIForms(UIFormConst::MsgBox,
                           {MsgBox::Message, kNoText, Slot<>(&NoOp), kNoTitle, hero->m_tabId, kNoAmount, kIsItem, hero});
}

ON_MESSAGE(TenHeroReplace) {
    if (ShowError(msg)) return;
    const std::int64_t hero = msg["heroId"];
    Player().mHeroWinRefresh = true;
    UIManager::CloseWhenOnTop(UIFormConst::HeroMatFliterPanel);
    UIManager::CloseWhenOnTop(UIFormConst::HeroReplace);
    UIManager::RefreshUIForms(UIFormConst::Role, {RefreshRole::Replaced, hero});
    ShowHero(hero);
    ShowReceivedItems(msg);
}

// The hero that the prophet tree offers. The player may accept the offer, see ReplaceSave.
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
