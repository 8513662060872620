// The player's heroes. The server sends all of them at the login, and later each hero that has changed, before or after the
// response to the action that has changed it.
#include "core/GameManager.h"
#include "core/ObjectPool.h"
#include "core/Utility.h"
#include "core/json/JsonLists.h"
#include "data/PlayerData.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshCrystal.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/refresh/RefreshRole.h"
#include "ui/tips/TopTips.h"

static Shared<S_Role> ReadHero(const JsonData& data) {
    auto hero = NewRecord<S_Role>();
    Utility::Json2Role(data, *hero, false);
    return hero;
}

// Refreshes the windows that may show the hero (0: any hero). The record may arrive after the response that has refreshed them.
static void RefreshHeroWindows(std::int64_t guid) {
    UIManager::RefreshUIForms(UIFormConst::Role, {RefreshRole::Record, guid});
    UIManager::RefreshUIForms(UIFormConst::Crystal, {RefreshCrystal::Record});
    UIManager::RefreshUIForms(UIFormConst::Artifact);
    UIManager::RefreshUIForms(UIFormConst::Hero);
    UIManager::RefreshUIForms(UIFormConst::HeroCompoundPanel, {guid});
    UIManager::RefreshUIForms(UIFormConst::MsgBox);
    RefreshMainWindow(RefreshMain::HeroCompoundRedPoint);
}

ON_MESSAGE(AllRoles) {
    if (ShowError(msg)) return;
    auto heroes = ReadList(msg["heroList"], ReadHero);  // read first: an invalid list must not clear the old one
    auto player = GameManager::PlayerData();
    player->InitAllRoles();
    for (const auto& hero : heroes) player->AddRole(hero);
    player->SortRoles(enumRoleListSortType::Default);
    player->GetAllRolesBaseInfoFromTable();
    RefreshHeroWindows(0);
}

// Copies the new values into the existing record, as windows hold references to it.
static void UpdateRecord(PlayerData& player, const Shared<S_Role>& hero) {
    auto existing = player.GetRole(hero->m_guid);
    if (!existing) return player.AddRole(hero);
    if (!hero->m_heroData) return player.UpdateRole(hero);  // removes a hero that is not in the tables
    hero->m_IsSelect = existing->m_IsSelect;
    *existing = *hero;
    player.UpdateRole(existing);
}

ON_MESSAGE(OneRole) {
    auto hero = ReadHero(msg["hero"]);
    UpdateRecord(Player(), hero);
    RefreshHeroWindows(hero->m_guid);
}

ON_MESSAGE(DelRole) {
    const std::int64_t hero = msg["heroId"];
    Player().DelRole(hero);
    RefreshHeroWindows(hero);  // windows opened since the request may still show the hero
    UIManager::RefreshUIForms(UIFormConst::HeroDecomposePanel, {hero});
}

// The kinds of heroes that the player has ever owned, or a new one among them, whose portrait the player can now use.
ON_MESSAGE(HistoryRoles) {
    auto player = GameManager::PlayerData();
    if (const JsonData* all = msg.TryGetValue("heroIdList")) {
        auto ids = ReadList<int>(*all);
        player->InitAllHistoryRoleTabs();
        for (int id : ids) player->AddHistroyRoles(id);
    }
    int newHero = 0;
    if (!ReadOptional(msg, "newHeroId", newHero) || std::ranges::count(player->m_HistroyRoleTabIds, newHero)) return;
    player->AddHistroyRoles(newHero);
    player->mNewHeroTempData.push_back(newHero);
    RefreshMainWindow(RefreshMain::HeadRedPoint);
}

// The response to buying more slots for heroes.
ON_MESSAGE(RoleBagBuyCell) {
    if (!ShowError(msg)) UIManager::RefreshUIForms(UIFormConst::Hero);
}
