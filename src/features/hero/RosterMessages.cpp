// The player's heroes: all of them on entering, then one at a time. Every step that changes a hero sends it anew, before or after
// the answer to that step.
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

// To the windows that may show that hero, or any: what they show must not hang on the order of record and answer. 0: all are new.
static void ShowRecord(std::int64_t guid) {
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
    auto heroes = ReadList(msg["heroList"], ReadHero);  // a damaged list leaves the present one as it is
    auto player = GameManager::PlayerData();
    player->InitAllRoles();
    for (const auto& hero : heroes) player->AddRole(hero);
    player->SortRoles(enumRoleListSortType::Default);
    player->GetAllRolesBaseInfoFromTable();
    ShowRecord(0);
}

// Windows hold the record of a hero, so the one that is there takes the new values.
static void Keep(PlayerData& player, const Shared<S_Role>& hero) {
    auto held = player.GetRole(hero->m_guid);
    if (!held) return player.AddRole(hero);
    if (!hero->m_heroData) return player.UpdateRole(hero);  // of a kind that no table knows: it leaves the list
    hero->m_IsSelect = held->m_IsSelect;
    *held = *hero;
    player.UpdateRole(held);
}
ON_MESSAGE(OneRole) {
    auto hero = ReadHero(msg["hero"]);
    Keep(Player(), hero);
    ShowRecord(hero->m_guid);
}

ON_MESSAGE(DelRole) {
    const std::int64_t hero = msg["heroId"];
    Player().DelRole(hero);
    ShowRecord(hero);  // the player may have gone on before the answer
    UIManager::RefreshUIForms(UIFormConst::HeroDecomposePanel, {hero});
}

// Which kinds of heroes the player has ever had, and one that is new among them: its head can be worn now.
ON_MESSAGE(HistoryRoles) {
    auto player = GameManager::PlayerData();
    if (const JsonData* all = msg.TryGetValue("heroIdList")) {
        auto ids = ReadList<int>(*all);
        player->InitAllHistoryRoleTabs();
        for (int id : ids) player->AddHistroyRoles(id);
    }
    int fresh = 0;
    if (!ReadIfThere(msg, "newHeroId", fresh) || std::ranges::count(player->m_HistroyRoleTabIds, fresh)) return;
    player->AddHistroyRoles(fresh);
    player->mNewHeroTempData.push_back(fresh);
    RefreshMainWindow(RefreshMain::HeadRedPoint);
}

// More places for heroes were bought.
ON_MESSAGE(RoleBagBuyCell) {
    if (!ShowError(msg)) UIManager::RefreshUIForms(UIFormConst::Hero);
}
