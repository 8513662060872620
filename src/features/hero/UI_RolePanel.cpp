#include "features/hero/UI_RolePanel.h"

#include "data/records/HeroRecords.h"
#include "hotpatch/Hotfix.h"

Shared<S_Role> UI_RolePanel::SelectedRole() {
    HOTFIX_STATIC(UI_RolePanel, SelectedRole);
    return {};
}
