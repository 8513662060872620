#pragma once
#include "platform/base/Object.h"

struct S_Role;

// The window of one hero. Still to come: no hero is shown yet.
class UI_RolePanel {
public:
    static Shared<S_Role> SelectedRole();  // the hero that it shows; none while it is closed
};
