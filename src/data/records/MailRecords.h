#pragma once
#include "platform/base/Fields.h"

struct MailInfo {
    FIELDS(MailInfo, void, mailId, tabId, createTime, time, state, mailType, itemId, itemNum, mailFrom, mailTitle, mailContex,
           param)
    std::int64_t mailId = 0;
    int tabId = 0;
    std::string createTime;
    std::int64_t time = 0;  // for sorting
    int state = 0;  // 0 unread, 1 read, 2 attachments taken
    int mailType = 0;  // 0 system, 1 player
    std::vector<int> itemId, itemNum;
    std::string mailFrom, mailTitle;
    std::string mailContex;  // may contain the placeholder "[heroid]"
    int param = 0;  // the hero whose name replaces the placeholder
};
