#include "data/PlayerData.h"
#include "hotpatch/Hotfix.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshArenas.h"

template <class T>
static bool Has(const std::vector<T>& list, T value) {
    return std::ranges::find(list, value) != list.end();
}

template <class T>
static void AddOnce(std::vector<T>& list, T value) {
    if (!Has(list, value)) list.push_back(value);
}

// ---- Windows opened by a click, and windows open before a fight
void PlayerData::ClickChampionAddCommand(CommandType_Champion command) {
    HOTFIX(ClickChampionAddCommand, command);
    AddOnce(mClickChampionCommands, command);
}

void PlayerData::RemoveChampionCommand(CommandType_Champion command) {
    HOTFIX(RemoveChampionCommand, command);
    std::erase(mClickChampionCommands, command);
}

bool PlayerData::IsFromClickOpened(CommandType_Champion command) const {
    HOTFIX(IsFromClickOpened, command);
    return Has(mClickChampionCommands, command);
}

void PlayerData::AddPreFightWin(WinType_Champion window) {
    HOTFIX(AddPreFightWin, window);
    AddOnce(mChampionPreFightWin, window);
    AddOnce(mChampionDealFinishWin, window);
}

void PlayerData::RemovePreFightWin(WinType_Champion window) {
    HOTFIX(RemovePreFightWin, window);
    std::erase(mChampionPreFightWin, window);
}

// ---- After a fight: the windows request their data again one after another, and the main window last. mChampionDealFinishWin
// contains those that have not finished.
static bool IsNext(WinType_Champion window, const std::vector<WinType_Champion>& unfinished) {
    using enum WinType_Champion;
    switch (window) {
        case MainWin: return unfinished.size() <= 1;
        case EnemyWin: return !Has(unfinished, RecordWin);
        case RecordWin: return !Has(unfinished, DetailRecordWin);
        case DetailRecordWin: return Has(unfinished, DetailRecordWin);
        default: return false;
    }
}

void PlayerData::SetFightAfterDealWin() {
    HOTFIX(SetFightAfterDealWin);
    mChampionDealFinishWin = mChampionPreFightWin;
}

void PlayerData::AfterFightDeal(WinType_Champion window) {
    HOTFIX(AfterFightDeal, window);
    using enum WinType_Champion;
    if (!IsNext(window, mChampionDealFinishWin)) return;
    if (window == MainWin) UIManager::RefreshUIForms(UIFormConst::ChampionMain, {RefreshChampion::AfterFight});
    if (window == EnemyWin) UIManager::RefreshUIForms(UIFormConst::ChampionEnemies, {RefreshChampionEnemies::AfterFight});
    if (window == RecordWin) UIManager::RefreshUIForms(UIFormConst::ChampionFightRecord, {RefreshChampionRecords::AfterFight});
    if (window == DetailRecordWin) FinishFightDeal(DetailRecordWin);  // has nothing to request
}

void PlayerData::FinishFightDeal(WinType_Champion window) {
    HOTFIX(FinishFightDeal, window);
    using enum WinType_Champion;
    if (!IsNext(window, mChampionDealFinishWin)) return;
    std::erase(mChampionDealFinishWin, window);
    if (window != MainWin) AfterFightDeal(window == DetailRecordWin ? RecordWin : MainWin);
}

// ---- The teams
bool PlayerData::IsInChampionDefTeam(std::int64_t gid) const {
    HOTFIX(IsInChampionDefTeam, gid);
    return mChampionBaseData.mIsOpened &&
           std::ranges::any_of(mChampionBaseData.mChampionDefTeams,
                               [&](const ChampionOneTeam& team) { return Has(team.mHeroIds, gid); });
}

int PlayerData::CalcChampionArenaAtkAllPower() const {
    HOTFIX(CalcChampionArenaAtkAllPower);
    int power = 0;
    for (const ChampionOneTeam& team : mChampionBaseData.mChampionAtkTeams) {
        for (std::int64_t id : team.mHeroIds) {
            if (id < 1) continue;  // an empty position
            if (auto hero = GetRole(id)) power += hero->m_power;
        }
    }
    return power;
}
