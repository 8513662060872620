#pragma once
#include "platform/base/Fields.h"

// A letter to the player.
struct MailInfo {
    enum Type { FromSystem, FromPlayer };
    enum State { Unread, Read, Received };  // Received: the letter contains no items, or the player has collected them

    FIELDS(MailInfo, void, mailId, tabId, createTime, time, state, mailType, itemId, itemNum, mailFrom, mailTitle, mailContex,
           param)
    std::int64_t mailId = 0;
    int tabId = 0;
    std::string createTime;  // the date as text
    std::int64_t time = 0;  // for sorting
    int state = Unread;
    int mailType = FromSystem;
    std::vector<int> itemId, itemNum;  // the items in the letter, and the amount of each
    std::string mailFrom, mailTitle;
    std::string mailContex;  // may contain the placeholder "[heroid]"
    int param = 0;  // the hero whose name replaces the placeholder
};
