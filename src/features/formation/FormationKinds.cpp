#include "features/formation/FormationKinds.h"

#include "battle/BattleController.h"
#include "core/PlayerPrefsKeys.h"
#include "core/Utility.h"
#include "data/GameConfigData.h"
#include "data/Pets.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/GuildTables.h"
#include "data/tables/RewardTables.h"
#include "data/tables/StageTables.h"
#include "features/arena/tower/TowerWindow.h"
#include "hotpatch/Hotfix.h"
#include "net/NetGameManager.h"
#include "platform/prefs/Prefs.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshArenas.h"
#include "ui/tips/TopTips.h"

// ---- Members of the requests

static JsonDoc Heroes(const ChosenTeam& team) { return team.heroes; }
static JsonDoc Pet(const ChosenTeam& team) { return team.pet; }

// Returns one of the window's arguments. Those of a kind begin at index 3, after the three that all kinds have.
template <std::size_t index>
static std::int64_t Argument(const ChosenTeam& team) {
    return team.args.GetInteger(index).value_or(0);
}

template <std::size_t index>
static JsonDoc Id(const ChosenTeam& team) {  // as a 64-bit number
    return Argument<index>(team);
}

template <std::size_t index>
static JsonDoc Number(const ChosenTeam& team) {  // as a 32-bit number
    return static_cast<int>(Argument<index>(team));
}

// Returns the id of the current stage of the campaign.
static int Stage() {
    auto stage = Player().m_LevelNodeData.LastStageData;
    return stage ? stage->ID : 0;
}

// Returns the map in the row with this id, or the default map if there is no such row.
template <class Row, class Map>
static int MapOf(std::int64_t id, Map Row::* map) {
    auto row = TableWrapper<Row>::Instance->GetData(static_cast<int>(id));
    if (!row) return GameConfigData::ArenaMapid;
    if constexpr (std::is_same_v<Map, std::string>) return std::atoi(((*row).*map).c_str());
    else return (*row).*map;
}

static int ExpeditionMap(const ChosenTeam&) {
    const ExpeditionDataInfo& expedition = Player().mExpeditionInfo;
    const auto node = static_cast<std::size_t>(expedition.mCurPos - 1);
    return MapOf(node < expedition.mTabIds.size() ? expedition.mTabIds[node] : 0, &CrusadeData::Map);
}

// ---- Additional steps of some kinds
void RefreshArenaWindows() {
    if (!std::exchange(Player().mCrystalArenaWinRefresh, false)) return;
    UIManager::RefreshUIForms(UIFormConst::CrystalArenaEnemies, {RefreshOpponents::Power});
    UIManager::RefreshUIForms(UIFormConst::CrystalArena, {0, RefreshCrystalValue::Power});
}

static bool CanDefend(const PlayerData& player, const ChosenTeam& team) {
    if (player.mArenaTeamBaseData.mCurState <= 0) {  // the arena is closed
        TopTips::ShowTopTips(363);
        UIManager::CloseUIForms(UIFormConst::Formation);
        return false;
    }
    const bool hasHero = std::ranges::any_of(team.heroes, [](std::int64_t guid) { return guid > 0; });
    if (!hasHero) TopTips::ShowTopTips(98);
    return hasHero;
}

static std::vector<std::int64_t>& FieldTeam(PlayerData& player) { return player.m_FightResult.FieldFormationList; }

// ---- The table of kinds. The comment beside a type lists the window's arguments that follow the team.
static const std::vector<FormationKind>& Kinds() {
    using enum GAME_MSG_ID;
    using Type = FormationType;
    using Team = std::vector<std::int64_t>;
    namespace Keys = PlayerPrefsKeys;
    static const std::vector<FormationKind> kinds = {
        {.type = Type::Instance,
         .request = INSTANCEFIGHT,
         .body = {{"formation", Heroes}, {"instanceId", [](const ChosenTeam&) { return JsonDoc(Stage()); }}, {"petTabId", Pet}},
         .pet = [](PlayerData& player) -> int& { return player.m_BattlePetTabId; },
         .map = [](const ChosenTeam&) { return MapOf(Stage(), &MapStageData::FightMap); },
         .lastTeam = [](PlayerData& player) -> Team& { return player.m_FightResult.InstanceFormationList; },
         .beforeSend =
             [](PlayerData& player, const ChosenTeam& team) {
                 player.mFormationHeroGuids = team.heroes;  // the server sends it after a victory only
                 player.m_FightResult.InstanceId = Stage();
             }},
        {.type = Type::Tower,
         .request = TOWERFIGHT,
         .body = {{"formation", Heroes},
                  {"floor", [](const ChosenTeam&) { return JsonDoc(Player().mTowerFloor); }},
                  {"petTabId", Pet}},
         .savedTeam = Keys::climbTowerTeam,
         .savedPet = Keys::climbTowerPetId,
         .map = [](const ChosenTeam&) { return MapOf(Player().mTowerFloor, &TowerData::MapId); },
         .lastTeam = [](PlayerData& player) -> Team& { return player.m_FightResult.TowerFormationList; },
         .beforeSend = [](PlayerData&,
                          const ChosenTeam&) { UIManager::RefreshUIForms(UIFormConst::Tower, {TowerPage::CloseFloor}); }},
        {.type = Type::ArenaAttack,  // the opponent's id
         .request = ARENAFIGHT,
         .body = {{"gid", Id<3>}, {"formation", Heroes}, {"petTabId", Pet}},
         .savedTeam = Keys::crystalArenaDefTeam,
         .savedPet = Keys::crystalArenaPetId,
         .beforeSend = [](PlayerData&, const ChosenTeam&) { RefreshArenaWindows(); }},
        {.type = Type::ArenaDefence,
         .request = DEFFORMATION,
         .body = {{"heroIdList", Heroes}, {"petTabId", Pet}},
         .savesOnly = true,
         .pet = [](PlayerData& player) -> int& { return player.m_defPetTabId; }},
        {.type = Type::Friend,  // the friend's id
         .request = FRIENDFIGHT,
         .body = {{"gid", Id<3>}, {"heroIdList", Heroes}, {"petTabId", Pet}},
         .pet = [](PlayerData& player) -> int& { return player.m_FriendPetId; },
         .lastTeam = [](PlayerData& player) -> Team& { return player.m_FriendListInfo.m_FriendFormation; },
         .beforeSend = [](PlayerData& player, const ChosenTeam& team) { player.m_FightResult.FriendGid = Argument<3>(team); }},
        {.type = Type::Challenge,  // id in ChallengeData
         .request = CHALLENGEFIGHT,
         .body = {{"mapId", Number<3>}, {"formation", Heroes}, {"petTabId", Pet}},
         .savedTeam = Keys::challengFightDefTeam,
         .savedPet = Keys::challengePetId,
         .map = [](const ChosenTeam& team) { return MapOf(Argument<3>(team), &ChallengeData::MapId); },
         .beforeSend =
             [](PlayerData& player, const ChosenTeam& team) {
                 player.m_FightResult.ChallengeInstanceId = static_cast<int>(Argument<3>(team));
             }},
        {.type = Type::FriendBoss,  // the boss's owner; 1 to sweep the boss; number of sweeps; id in FriendData
         .request = FRIENDBOSSFIGHT,
         .body = {{"gid", Id<3>}, {"heroIdList", Heroes}, {"clear", Number<4>}, {"count", Number<5>}, {"petTabId", Pet}},
         .savedTeam = Keys::friendBossDefTeam,
         .savedPet = Keys::friendBossPetId,
         .map = [](const ChosenTeam& team) { return MapOf(Argument<6>(team), &FriendData::MapId); },
         .lastTeam = [](PlayerData& player) -> Team& { return player.m_FightResult.FriendBossFormationList; },
         .beforeSend = [](PlayerData& player,
                          const ChosenTeam& team) { player.m_FightResult.FriendBossGid = Argument<3>(team); }},
        {.type = Type::GuildBoss,
         .request = GUILDBOSSFIGHT,
         .body = {{"formation", Heroes}, {"petTabId", Pet}},
         .savedTeam = Keys::guildboss,
         .savedPet = Keys::guildbossPetId,
         .map = [](const ChosenTeam&) { return MapOf(Player().mGuildBossData.mCurBossId, &GuildBossData::MapId); },
         .beforeSend =
             [](PlayerData& player, const ChosenTeam&) {
                 player.mGuildBossBattleRefreshMainList = true;
                 player.mGuildBossBattle = true;
             }},
        {.type = Type::Expedition,
         .request = EXPEDITIONFIGHT,
         .body = {{"heroIdList", Heroes},
                  {"pos", [](const ChosenTeam&) { return JsonDoc(Player().mExpeditionInfo.mCurPos); }},
                  {"petTabId", Pet}},
         .pet = [](PlayerData& player) -> int& { return player.mExpeditionInfo.mExpeditionPetId; },
         .map = ExpeditionMap,
         .lastTeam = [](PlayerData& player) -> Team& { return player.mExpeditionInfo.mFormationHeroGuids4Expedition; }},
        {.type = Type::Team3v3Defence,  // true if opened from a link in the chat
         .request = ARENATEAMFORMATION,
         .body = {{"heroidlist", Heroes}, {"petTabId", Pet}},
         .savesOnly = true,
         .pet = [](PlayerData& player) -> int& { return player.mArenaTeamBaseData.mPetTabId; },
         .lastTeam = [](PlayerData& player) -> Team& { return player.mArenaTeamBaseData.mPendingFormationGids; },
         .allowed = CanDefend},
        {.type = Type::GuildWar,
         .request = GUILDWARSIGNUP,
         .body = {{"heroIdList", Heroes}, {"petTabId", Pet}},
         .savesOnly = true,
         .pet = [](PlayerData& player) -> int& { return player.mThehallbaseinfo.m_petTabId; }},
        {.type = Type::Field,  // the isle; id in HomeBossData
         .request = FIELDFIGHT,
         .body = {{"pos", Number<3>}, {"heroIdList", Heroes}, {"petTableId", Pet}},
         .savedTeam = Keys::IslandChallengeTeam,
         .savedPet = Keys::IslandPetId,
         .map = [](const ChosenTeam& team) { return MapOf(Argument<4>(team), &HomeBossData::Map); },
         .lastTeam = FieldTeam},
        {.type = Type::FieldBoss,  // the isle's owner, 0 for the player; id in HomeBossData
         .request = FIELDFIGHTBOSS,
         .body = {{"friendgid", Id<3>}, {"heroIdList", Heroes}, {"petTableId", Pet}},
         .savedTeam = Keys::IslandChallengeTeam,
         .savedPet = Keys::IslandPetId,
         .map = [](const ChosenTeam& team) { return MapOf(Argument<4>(team), &HomeBossData::Map); },
         .lastTeam = FieldTeam},
        {.type = Type::FieldClear,  // 0 for one isle, 1 for all; number of sweeps; the isle
         .request = FIELDCLEAR,
         .body = {{"type", Number<3>}, {"count", Number<4>}, {"pos", Number<5>}, {"heroIdList", Heroes}, {"petTableId", Pet}},
         .savedTeam = Keys::IslandChallengeTeam,
         .savedPet = Keys::IslandPetId,
         .lastTeam = FieldTeam},
        {.type = Type::FieldBossClear,  // number of sweeps
         .request = FIELDCLEARBOSS,
         .body = {{"count", Number<3>}, {"heroIdList", Heroes}, {"petTableId", Pet}},
         .savedTeam = Keys::IslandChallengeTeam,
         .savedPet = Keys::IslandPetId,
         .lastTeam = FieldTeam},
        {.type = Type::WorldBoss,  // the boss's type; id in WorldBossData
         .request = SENIORMAPFIGHT,
         .body = {{"type", Number<3>}, {"heroIdList", Heroes}, {"petTableId", Pet}},
         .savedTeam = Keys::worldBossTeam,
         .savedPet = Keys::worldBossPetId,
         .petMinArgs = 4,
         .map = [](const ChosenTeam& team) { return MapOf(Argument<4>(team), &WorldBossData::Map); }},
        {.type = Type::WorldBossClear,  // the boss's type; number of sweeps
         .request = SENIORMAPCLEAR,
         .body = {{"type", Number<3>}, {"count", Number<4>}, {"heroIdList", Heroes}, {"petTableId", Pet}},
         .savedTeam = Keys::worldBossTeam,
         .savedPet = Keys::worldBossPetId,
         .petMinArgs = 5},
    };
    return kinds;
}

const FormationKind* FormationKind::Find(FormationType type) {
    HOTFIX_STATIC(FormationKind, Find, type);
    auto found = std::ranges::find(Kinds(), type, &FormationKind::type);
    return found == Kinds().end() ? nullptr : &*found;
}

int FormationKind::LastPet(const Args& args) const {
    HOTFIX(LastPet, args);
    if (args.size() < petMinArgs) return 0;
    const int last = savedPet ? Player().GetPlayerPrefsValue(savedPet) : pet(Player());
    return FindPet(last) ? last : 0;  // the remembered pet may belong to another server
}

void FormationKind::Send(const ChosenTeam& team) const {
    HOTFIX(Send, team);
    if (allowed && !allowed(Player(), team)) return;
    if (lastTeam) lastTeam(Player()) = team.heroes;
    if (savedTeam) SaveTeam(savedTeam, team.heroes);
    if (savedPet) Prefs::SetText(Utility::PlayerKey(savedPet), std::to_string(team.pet));
    else pet(Player()) = team.pet;
    if (beforeSend) beforeSend(Player(), team);
    if (map) BattleController::InitBattleMapId(map(team));
    JsonDoc message(std::initializer_list<JsonMember>{});
    for (const Member& member : body) message->Set(member.name, member.value(team));
    NetGameManager::sendmsg(request, std::move(message));
}
