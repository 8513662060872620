/*
 * Groups the rows of the stage table by difficulty and map, and turns the player's two stage ids
 * into rows and positions. InitData fills the grouping first, because the fallback to the first
 * stage and CurLevelNodes both read from it. GetFrontState compares against the position that
 * InitData leaves in the player's record, so InitData has to run before it.
 */
#include "data/records/CampaignRecords.h"

#include <numeric>
#include <set>

#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/StageTables.h"
#include "hotpatch/Hotfix.h"

// ---- Stages from the tables
void PlayerData::GetAllMapStageInfoFromTable() {
    HOTFIX(GetAllMapStageInfoFromTable);
    if (m_allMapStageDatas.contains(1)) return;
    // Creates all four entries even if the table has no row for them. Key 1 then marks the
    // grouping as done; without the check above, a second call would append the stages again.
    for (int difficulty = 1; difficulty <= 4; ++difficulty) m_allMapStageDatas[difficulty];
    auto& table = *TableWrapper<MapStageData>::Instance;
    std::set<int> ids;
    for (const MapStageData& row : table.GetDictionary()) ids.insert(row._id);
    // Ascending ids fix the order of the stages within a map, whatever order the dictionary has.
    for (int id : ids) {
        auto row = table.GetData(id);
        if (row->Facility >= 1 && row->Facility <= 4) m_allMapStageDatas[row->Facility][row->MapId].push_back(row);
    }
}

std::optional<std::vector<int>> PlayerData::GetAllDropInfoFromTableByStageId(int dropTabId) const {
    HOTFIX(GetAllDropInfoFromTableByStageId, dropTabId);
    auto row = TableWrapper<MapDropData>::Instance->GetData(dropTabId);
    // No row gives an empty optional, while a row without positive items gives an empty list.
    if (!row) return {};
    std::vector<int> items;
    std::ranges::copy_if(row->Item, std::back_inserter(items), [](int item) { return item > 0; });
    return items;
}

// ---- The player's progress
static Ptr<const MapStageData> FindStage(int id) {
    auto row = TableWrapper<MapStageData>::Instance->GetData(id);
    if (!row && id != 0) Log::Error("no row in the table for the stage " + std::to_string(id));
    return row;
}

static Ptr<const MapStageData> FirstStage(const PlayerData& player) {
    for (const auto& [difficulty, maps] : player.m_allMapStageDatas)
        for (const auto& [map, stages] : maps)
            if (!stages.empty()) return stages.front();
    return {};
}

static void ReadPosition(const MapStageData& stage, int& difficulty, int& map, int& number) {
    difficulty = stage.Facility;
    map = stage.MapId;
    number = stage.StageId;
}

// Without a chosen stage for idle rewards, uses the furthest one, where the next battle is. For a new player that is the first.
void S_LevelNode::InitData() {
    HOTFIX(InitData);
    PlayerData& player = Player();
    player.GetAllMapStageInfoFromTable();
    LastStageData = FindStage(mLastLevelId);
    if (!LastStageData) LastStageData = FirstStage(player);
    HookStageData = FindStage(mHookLevelId);
    // Needs LastStageData from above, so the order of the two lookups matters.
    if (!HookStageData) HookStageData = LastStageData;
    if (!HookStageData) return;
    ReadPosition(*LastStageData, LastDiff, LastMapId, LastStageId);
    ReadPosition(*HookStageData, HookDiff, HookMapId, HookStageId);
    CurLevelNodes = player.m_allMapStageDatas[HookDiff][HookMapId];
}

void S_LevelNode::RefreshRedPoint() {
    HOTFIX(RefreshRedPoint);
    mSpeedUpRedPoint =
        Player().m_level >= GameConfigData::InstanceSpeedUpLv && mDaySpeedUpNum < GameConfigData::InstanceSpeedUpFreeNum;
}

int S_LevelNode::GetFrontId(int nodeId) {
    HOTFIX_STATIC(S_LevelNode, GetFrontId, nodeId);
    return nodeId < 2 ? 0 : nodeId - 1;
}

bool S_LevelNode::GetFrontState(int nodeId) {
    HOTFIX_STATIC(S_LevelNode, GetFrontState, nodeId);
    const S_LevelNode& reached = Player().m_LevelNodeData;
    // Map 3, stage 7 is node 307: 306 counts as cleared, 307 only with a status above 0, 308 not.
    const int last = reached.SelfLastLevelNodeId();
    return nodeId < last || (nodeId == last && reached.mLastLevelStatus > 0);
}

static int ChaptersBefore(int difficulties) {
    const auto& counts = GameConfigData::ChapterNodeNumArry;
    // The clamp keeps the end iterator in range: -1 sums nothing, and too large a number sums all
    // counts.
    return std::accumulate(counts.begin(), counts.begin() + std::clamp(difficulties, 0, static_cast<int>(counts.size())), 0);
}

int S_LevelNode::GetChapter(int diff, int chapterIndex) {
    HOTFIX_STATIC(S_LevelNode, GetChapter, diff, chapterIndex);
    // With 10 and 8 chapters in the first two difficulties, chapter 2 of difficulty 3 is 2 + 18 =
    // 20.
    return chapterIndex + ChaptersBefore(diff - 1);
}

int S_LevelNode::GetMapIndexWithDiff(int diff, int mapIndex) {
    HOTFIX_STATIC(S_LevelNode, GetMapIndexWithDiff, diff, mapIndex);
    // Here diff is the number of difficulties to skip, one less than for GetChapter: with 10
    // chapters in the first, diff 1 and index 12 give 2.
    return mapIndex - ChaptersBefore(diff);
}
