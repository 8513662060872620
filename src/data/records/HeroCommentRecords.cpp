/*
 * Holds the loaded comments on a hero in a map ordered by comment id, plus a separate id list for
 * access by position. AddPlayerCommentData changes only the map, so SortCommentDataByFloor has to
 * run after adding before GetPlayerCommentDataByIndex can see the new comments.
 */
#include "data/records/HeroCommentRecords.h"

#include "hotpatch/Hotfix.h"

void HeroPlayerCommentData::CleanUp() {
    // Also puts m_MinCommentId back to kNoComment, so the next page request does not continue from
    // the old comments.
    HOTFIX(CleanUp);
    *this = {};
}

void HeroPlayerCommentData::AddPlayerCommentData(Shared<PlayerCommentData> record) {
    HOTFIX(AddPlayerCommentData, record);
    if (!record) return;
    m_HeroCommentDataDic[record->m_CommentId] = record;
    // The map is sorted by id, so its first key is the lowest: after adding 7, 12 and 9 this is 7.
    m_MinCommentId = m_HeroCommentDataDic.begin()->first;
}

void HeroPlayerCommentData::SortCommentDataByFloor() {
    HOTFIX(SortCommentDataByFloor);
    m_HeroCommentIds.clear();
    for (const auto& [id, record] : m_HeroCommentDataDic) m_HeroCommentIds.push_back(id);
    // The order comes from the ids, not from m_Floor: 7, 9, 12 becomes 12, 9, 7, and index 0 is
    // comment 12.
    std::ranges::reverse(m_HeroCommentIds);
}

void HeroPlayerCommentData::UpdatePlayerCommentData(int commentId, int likeNum, bool isOwnLiked) {
    HOTFIX(UpdatePlayerCommentData, commentId, likeNum, isOwnLiked);
    auto record = GetPlayerCommentDataById(commentId);
    if (!record) return;
    record->m_LikeNum = likeNum;
    record->m_IsOwnLiked = isOwnLiked;
}

void HeroPlayerCommentData::UpdatePlayerCommentState() {
    HOTFIX(UpdatePlayerCommentState);
    m_IsTodayCommented = false;
}

Shared<PlayerCommentData> HeroPlayerCommentData::GetPlayerCommentDataByIndex(int index) const {
    HOTFIX(GetPlayerCommentDataByIndex, index);
    const bool exists = index >= 0 && index < static_cast<int>(m_HeroCommentIds.size());
    return exists ? GetPlayerCommentDataById(m_HeroCommentIds[static_cast<std::size_t>(index)]) : nullptr;
}

Shared<PlayerCommentData> HeroPlayerCommentData::GetPlayerCommentDataById(int commentId) const {
    HOTFIX(GetPlayerCommentDataById, commentId);
    auto found = m_HeroCommentDataDic.find(commentId);
    return found == m_HeroCommentDataDic.end() ? nullptr : found->second;
}

int HeroPlayerCommentData::GetMinCommentId() const {
    HOTFIX(GetMinCommentId);
    return m_MinCommentId;
}

bool HeroPlayerCommentData::IsDataFull() const {
    HOTFIX(IsDataFull);
    return m_IsTitleDataFull || m_IsPageDataFull;
}
