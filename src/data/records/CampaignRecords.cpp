#include "data/records/CampaignRecords.h"

#include <numeric>

#include "core/GameManager.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "hotpatch/Hotfix.h"

// A stage that the tables do not have leaves its part as it was.
static Ptr<const MapStageData> Find(int id, int& difficulty, int& map, int& stage) {
    auto row = TableWrapper<MapStageData>::Instance->GetData(id);
    if (row) difficulty = row->Facility, map = row->MapId, stage = row->StageId;
    else Log::Error("no row in the table for the stage " + std::to_string(id));
    return row;
}
void S_LevelNode::InitData() {
    HOTFIX(InitData);
    LastStageData = Find(mLastLevelId, LastDiff, LastMapId, LastStageId);
    HookStageData = Find(mHookLevelId, HookDiff, HookMapId, HookStageId);
    PlayerData& player = *GameManager::PlayerData();
    player.GetAllMapStageInfoFromTable();
    CurLevelNodes = player.m_allMapStageDatas[HookDiff][HookMapId];
}
void S_LevelNode::RefreshRedPoint() {
    HOTFIX(RefreshRedPoint);
    mSpeedUpRedPoint = GameManager::PlayerData()->m_level >= GameConfigData::InstanceSpeedUpLv &&
                       mDaySpeedUpNum < GameConfigData::InstanceSpeedUpFreeNum;
}

int S_LevelNode::GetFrontId(int nodeId) {
    HOTFIX_STATIC(S_LevelNode, GetFrontId, nodeId);
    return nodeId < 2 ? 0 : nodeId - 1;
}
bool S_LevelNode::GetFrontState(int nodeId) {
    HOTFIX_STATIC(S_LevelNode, GetFrontState, nodeId);
    const S_LevelNode& reached = GameManager::PlayerData()->m_LevelNodeData;
    const int last = reached.SelfLastLevelNodeId();
    return nodeId < last || (nodeId == last && reached.mLastLevelStatus > 0);
}

static int ChaptersBefore(int difficulties) {
    const auto& counts = GameConfigData::ChapterNodeNumArry;
    return std::accumulate(counts.begin(), counts.begin() + std::clamp(difficulties, 0, static_cast<int>(counts.size())), 0);
}
int S_LevelNode::GetChapter(int diff, int chapterIndex) {
    HOTFIX_STATIC(S_LevelNode, GetChapter, diff, chapterIndex);
    return chapterIndex + ChaptersBefore(diff - 1);
}
int S_LevelNode::GetMapIndexWithDiff(int diff, int mapIndex) {
    HOTFIX_STATIC(S_LevelNode, GetMapIndexWithDiff, diff, mapIndex);
    return mapIndex - ChaptersBefore(diff);
}
