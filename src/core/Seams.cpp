#include "core/Seams.h"

#define SEAM [[gnu::weak]] void
SEAM Tutorial::Trigger(int step) { HOTFIX_STATIC(Tutorial, Trigger, step); }
SEAM Tutorial::Block(bool show) { HOTFIX_STATIC(Tutorial, Block, show); }
SEAM Role1LevelInfoTip::SetTip(int _roleTabId, std::int64_t _roleGuid, bool _isOwner, Shared<HeroInfo> m_heroinfo) {
    HOTFIX_STATIC(Role1LevelInfoTip, SetTip, _roleTabId, _roleGuid, _isOwner, m_heroinfo);
}
[[gnu::weak]] Shared<S_Role> UI_RolePanel::SelectedRole() {
    HOTFIX_STATIC(UI_RolePanel, SelectedRole);
    return {};
}
