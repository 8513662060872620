// Responses to the player's actions in the hero window. The hero's new values arrive in a message of their own (OneRole), before
// or after the response.
#include "core/GameManager.h"
#include "data/PlayerData.h"
#include "features/hero/AttributesPage.h"
#include "features/hero/HeroView.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshRole.h"
#include "ui/tips/TopTips.h"

ON_MESSAGE(RoleLock) {
    if (ShowError(msg)) return;
    const std::int64_t hero = msg["heroId"];
    const int lock = msg["lock"];
    UIManager::RefreshUIForms(UIFormConst::Role, {RefreshRole::Lock, hero, lock});
}

ON_MESSAGE(RoleLevelUp) {
    if (ShowError(msg)) return UIManager::RefreshUIForms(UIFormConst::Role, {RefreshRole::Refused});
    enum { Level = 1, Grade };
    const std::int64_t hero = msg["heroId"];
    const int type = msg["type"];
    if (type == Grade) UIManager::RefreshUIForms(UIFormConst::Role, {RefreshRole::GradeUp, HeroView::Attributes, hero});
    if (type != Level) return;
    UI_HeroAttrWin::isLevelUp = hero;
    Player().mHeroWinRefresh = true;
    UIManager::RefreshUIForms(UIFormConst::Role, {RefreshRole::LevelUp});
}

ON_MESSAGE(RoleAwake) {
    if (ShowErrorWithParam(msg)) return;
    const std::int64_t hero = msg["heroId"];
    const auto value = [&](std::string_view key, int index) {  // 0 if the response does not contain it
        const JsonData* values = msg.TryGetValue(key);
        return values && values->IsArray() && index < values->Count() ? (*values)[index].As<int>() : 0;
    };
    auto player = GameManager::PlayerData();
    // Old health and attack, new health and attack.
    player->mPlayerTempData = {value("attrold", 0), value("attrold", 1), value("attrnew", 0), value("attrnew", 1)};
    player->mHeroWinRefresh = true;
    UIManager::RefreshUIForms(UIFormConst::Role, {RefreshRole::StarUp, hero, HeroView::Star});
}
