#pragma once
#include "platform/base/Fields.h"

// A player's comment on a hero.
struct PlayerCommentData {
    FIELDS(PlayerCommentData, void, m_HeroTabId, m_CommentId, m_PlayerLevel, m_PlayerName, m_PlayerHeadIconId, m_Content, m_Time,
           m_Floor, m_LikeNum, m_IsOwnLiked)
    int m_HeroTabId = 0, m_CommentId = 0;
    std::string m_PlayerLevel, m_PlayerName;
    int m_PlayerHeadIconId = 0;
    std::string m_Content, m_Time;
    int m_Floor = 0, m_LikeNum = 0;
    bool m_IsOwnLiked = false;
};

// Comments on the hero that was viewed last. They are loaded page by page, the newest first.
struct HeroPlayerCommentData {
    FIELDS(HeroPlayerCommentData, void, m_MinCommentId, m_HeroTabId, m_HeroLikeNum, m_IsHeroOwnLiked, m_IsTodayCommented,
           m_IsTitleDataFull, m_IsPageDataFull, m_HeroCommentDataDic, m_HeroCommentIds)
    static constexpr int kNoComment = 99999;
    int m_MinCommentId = kNoComment;  // sent when requesting the next page
    int m_HeroTabId = -1, m_HeroLikeNum = 0;
    bool m_IsHeroOwnLiked = false, m_IsTodayCommented = false;
    bool m_IsTitleDataFull = false;  // all comments have been loaded
    bool m_IsPageDataFull = false;
    std::map<int, Shared<PlayerCommentData>> m_HeroCommentDataDic;
    std::vector<int> m_HeroCommentIds;  // newest first

    void CleanUp();
    void AddPlayerCommentData(Shared<PlayerCommentData> record);  // replaces a comment with the same id
    void SortCommentDataByFloor();
    void UpdatePlayerCommentData(int commentId, int likeNum, bool isOwnLiked);
    void UpdatePlayerCommentState();  // lets the player comment again
    Shared<PlayerCommentData> GetPlayerCommentDataByIndex(int index) const;  // empty if there is none
    Shared<PlayerCommentData> GetPlayerCommentDataById(int commentId) const;
    int GetMinCommentId() const;
    bool IsDataFull() const;
};
