#pragma once
#include "data/records/HeroRecords.h"

// A message in one of the public channels.
struct ChatOne {
    FIELDS(ChatOne, void, m_gid, m_type, m_name, m_level, m_vip, m_headId, m_chatText, m_time, m_guildid, m_textType, m_heroinfo)
    std::int64_t m_gid = 0;
    int m_type = 0;  // 0: world, 1: guild, 2: recruitment
    std::string m_name;
    int m_level = 0, m_vip = 0, m_headId = 0;
    std::string m_chatText, m_time;
    std::int64_t m_guildid = 0;
    int m_textType = 0;  // 1: the message shows the hero m_heroinfo
    HeroInfo m_heroinfo;
};

// A message between two friends.
struct FriendChatOne {
    FIELDS(FriendChatOne, void, m_gid, m_fgid, m_name, m_level, m_vip, m_headId, m_chatText, m_time, m_teamgid)
    std::int64_t m_gid = 0, m_fgid = 0;
    std::string m_name;
    int m_level = 0, m_vip = 0, m_headId = 0;
    std::string m_chatText, m_time;
    std::int64_t m_teamgid = 0;  // above 0: an invitation to a team
};
