#include "ui/tips/Role1LevelInfoTip.h"

#include "data/records/HeroRecords.h"
#include "hotpatch/Hotfix.h"

void Role1LevelInfoTip::SetTip(int _roleTabId, std::int64_t _roleGuid, bool _isOwner, Shared<HeroInfo> m_heroinfo) {
    HOTFIX_STATIC(Role1LevelInfoTip, SetTip, _roleTabId, _roleGuid, _isOwner, m_heroinfo);
}
