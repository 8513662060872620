#pragma once
#include "platform/base/Object.h"

struct HeroInfo;

// A hero's card over the window that shows his head. Still to come: nothing opens yet.
class Role1LevelInfoTip {
public:
    static void SetTip(int _roleTabId, std::int64_t _roleGuid, bool _isOwner, Shared<HeroInfo> m_heroinfo);
};
