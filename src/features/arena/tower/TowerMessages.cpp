// Messages of the tower. The floor that the player has reached is not among them: it arrives with the player's other values.
#include "core/Global.h"
#include "core/ObjectPool.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/arena/tower/TowerWindow.h"
#include "net/MessageHandler.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/tips/TopTips.h"

// Arrives in the tower window's OnRefreshData, which raises OnClickTag with this page. A page thus
// opens only after its data has come.
static void Refresh(TowerPage page) { UIManager::RefreshUIForms(UIFormConst::Tower, {page}); }

ON_MESSAGE(TowerFight) {
    // On an error nothing is stored and no battle starts, so the earlier values stay in place. The
    // other handlers here do the same.
    if (ShowError(msg)) return;
    // Stored before the battle is started, so that it is available from its beginning. A replay
    // uses a field of its own.
    Player().m_FightResult.TowerFightfloor = msg["fightRecord"]["floor"];
    Global::GotoBattle(msg["fightRecord"], FightType::TOWER, -1);  // the map was set when the fight was requested
}

ON_MESSAGE(TowerVideo) {
    if (ShowError(msg)) return;
    Player().m_FightResult.TowerRePlayFloor = msg["fightInfo"]["floor"];
    // A replay isn't preceded by a choice of formation, so the map is given here instead of -1.
    Global::GotoBattle(msg["fightInfo"], FightType::TOWER_REPLAY, GameConfigData::ArenaMapid);
}

static Shared<TowerBattleRecordData> ReadFight(const JsonData& from) {
    // The time stands beside the nested record, while all other values are inside it.
    const JsonData& fight = from["fightRecord"];
    auto record = NewRecord<TowerBattleRecordData>();
    record->fightTime = from["fightTime"];
    record->floor = fight["floor"];
    record->guid = fight["gid"];
    record->playerName = Text::Plain(fight["name"]);
    record->level = fight["level"];
    record->headTabId = fight["headId"];
    record->fightId = fight["battleId"];
    return record;
}

ON_MESSAGE(TowerBattleRecord) {
    if (ShowError(msg)) return;
    // Replaced before the refresh, because the page reads this list as soon as its tag is raised.
    Player().mTowerRecords = ReadList(msg["recordList"], ReadFight);
    Refresh(TowerPage::Records);
}

static Shared<TowerRankData> ReadClimber(const JsonData& from) {
    auto climber = NewRecord<TowerRankData>();
    climber->PlayerGuid = from["gid"];
    climber->PlayerName = Text::Plain(from["name"]);
    climber->PlayerLevel = from["level"];
    climber->PlayerHeadTabId = from["headId"];
    climber->PlayerFloor = from["floor"];
    return climber;
}

ON_MESSAGE(TowerRankList) {
    if (ShowError(msg)) return;
    // Nothing here sorts the entries, and the page numbers them by position, so the server's order
    // decides the ranks.
    Player().mTowerRanklist = ReadList(msg["rankList"], ReadClimber);
    Refresh(TowerPage::Ranks);
}
