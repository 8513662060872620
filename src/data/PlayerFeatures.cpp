// Small look-ups and rules that several windows of one feature share.
#include <set>

#include "core/Global.h"
#include "core/IdList.h"
#include "core/PlayerPrefsKeys.h"
#include "core/Utility.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/GuildTables.h"
#include "hotpatch/Hotfix.h"
#include "platform/prefs/Prefs.h"

// ---- Whose chat is hidden: the ids, with "!" between them
void PlayerData::initShieldGid() {
    HOTFIX(initShieldGid);
    // An empty list also counts as loaded, so the preference is read once per object.
    if (mShieldFriendGuids) return;
    // The key contains the player's id, so m_gid must be set before the first call; otherwise the
    // list stored for id 0 is loaded and kept.
    mShiledGuidsString = Prefs::Text(Utility::PlayerKey(PlayerPrefsKeys::shieldFriendChat));
    mShieldFriendGuids = ReadIds(mShiledGuidsString);
}
void PlayerData::addShieldGid(std::int64_t gid) {
    HOTFIX(addShieldGid, gid);
    // Besides rejecting duplicates, isShieldGid loads the list, which the dereference below relies
    // on.
    if (gid == m_gid || isShieldGid(gid)) return;
    mShieldFriendGuids->push_back(gid);
    // The text is kept in step with the list: hiding 7 and then 9 stores "7!9".
    mShiledGuidsString += (mShiledGuidsString.empty() ? "" : "!") + std::to_string(gid);
    Prefs::SetText(Utility::PlayerKey(PlayerPrefsKeys::shieldFriendChat), mShiledGuidsString);
}
bool PlayerData::isShieldGid(std::int64_t gid) {
    HOTFIX(isShieldGid, gid);
    initShieldGid();
    return std::ranges::find(*mShieldFriendGuids, gid) != mShieldFriendGuids->end();
}

// ---- Campaign, expedition
void PlayerData::GetAllMapStageInfoFromTable() {
    HOTFIX(GetAllMapStageInfoFromTable);
    if (m_allMapStageDatas.contains(1)) return;
    // Creates an entry for each difficulty even if it has no stages. The check above relies on key
    // 1 to see that the table has been read.
    for (int difficulty = 1; difficulty <= 4; ++difficulty) m_allMapStageDatas[difficulty];
    auto& table = *TableWrapper<MapStageData>::Instance;
    // The set sorts the ids, so the stages of each map are listed by ascending id whatever the
    // order of the table.
    std::set<int> ids;
    for (const MapStageData& row : table.GetDictionary()) ids.insert(row._id);
    for (int id : ids) {
        auto row = table.GetData(id);
        if (row->Facility >= 1 && row->Facility <= 4) m_allMapStageDatas[row->Facility][row->MapId].push_back(row);
    }
}
std::optional<std::vector<int>> PlayerData::GetAllDropInfoFromTableByStageId(int dropTabId) const {
    HOTFIX(GetAllDropInfoFromTableByStageId, dropTabId);
    auto row = TableWrapper<MapDropData>::Instance->GetData(dropTabId);
    // No value means that the row does not exist; an empty list means that the row names no items.
    if (!row) return {};
    std::vector<int> items;
    std::ranges::copy_if(row->Item, std::back_inserter(items), [](int item) { return item > 0; });
    return items;
}
void PlayerData::GetExpeditionTableInfo() {
    HOTFIX(GetExpeditionTableInfo);
    m_allExpeditionInfos.clear();
    std::map<int, int> levels;  // by id
    for (const CrusadeData& row : TableWrapper<CrusadeData>::Instance->GetDictionary()) levels[row._id] = row.LvMin;
    for (int place = 0; const auto& [id, level] : levels) {
        ++place;
        // Files the row's position by ascending id, counted from 1, not the id itself. The first
        // 15 rows all go under the level of the very first row; row 16 with LvMin 40 goes under
        // 40.
        m_allExpeditionInfos[place <= 15 ? levels.begin()->second : level].push_back(place);
    }
}
int PlayerData::GetExpeditionTabId(int pos) const {
    HOTFIX(GetExpeditionTabId, pos);
    // The group before the first one above the player's level is the highest that the player has
    // reached. With groups 1, 40 and 60, level 45 selects 40; if that holds 16 and 17, pos 2
    // returns 17.
    auto above = m_allExpeditionInfos.upper_bound(m_level);
    if (above == m_allExpeditionInfos.begin()) return -1;
    const auto& [level, places] = *std::prev(above);
    return level < 1 || pos < 1 || pos > static_cast<int>(places.size()) ? -1 : places.at(static_cast<std::size_t>(pos) - 1);
}

// ---- Tasks, guild, payments, pub, friends
Ptr<const AchievementData> PlayerData::GetAchievementDataByVip(int vipLevel) const {
    HOTFIX(GetAchievementDataByVip, vipLevel);
    auto& table = *TableWrapper<AchievementData>::Instance;
    for (const AchievementData& row : table.GetDictionary())
        if (row.Type == 2 && row.Number == vipLevel) return table.GetData(row._id);
    return {};
}
int PlayerData::GetGuildSkillTabId(int index, int carrer) {
    HOTFIX(GetGuildSkillTabId, index, carrer);
    if (index > 8) return 0;
    const auto& rows = TableWrapper<GuildSkillData>::Instance->GetDictionary();
    // Filled as a side effect of the first lookup, with the rows of all careers; the search below
    // does not use it.
    if (mGuildSkillTabIds.empty()) std::ranges::transform(rows, std::back_inserter(mGuildSkillTabIds), &GuildSkillData::_id);
    for (const GuildSkillData& row : rows)
        if (row.Type == carrer && row.Index == index) return row.ID;
    return 0;
}
bool PlayerData::ShowCardTypeItem(const PayGoodItemData& item) const {
    HOTFIX(ShowCardTypeItem, item);
    switch (PayType{item.mPayType}) {  // a card can be bought again when it has run out
        case PayType::SmallCard: return mSmallCardDays < 1;
        case PayType::BigCard: return mBigCardDays < 1;
        case PayType::SupreCard: return mSuperCardDays < 1;
        case PayType::NewCard: return mNewCardDays < 1;
        default: return true;
    }
}
void PlayerData::FindPubTaskAllFormationHero() {
    HOTFIX(FindPubTaskAllFormationHero);
    // The list is a snapshot, so this must run again after m_PubAllInfo has changed.
    m_PubTaskAllFormationHero.clear();
    for (const auto& task : m_PubAllInfo) {
        if (!task) continue;
        for (const auto& hero : task->m_HeroList)
            if (hero->m_heroId > 0) m_PubTaskAllFormationHero.push_back(hero->m_heroId);
    }
}
Shared<S_FriendListData> PlayerData::GetFriendData(std::int64_t guid) const {
    HOTFIX(GetFriendData, guid);
    for (const auto& one : m_FriendListInfo.m_FriendListData)
        if (one->m_guid == guid) return one;
    return {};
}
bool Global::FriendListRedPoint() {
    HOTFIX_STATIC(Global, FriendListRedPoint);
    return std::ranges::any_of(Player().m_FriendListInfo.m_FriendListData, [](const auto& one) { return one->m_chatpoint == 1; });
}
