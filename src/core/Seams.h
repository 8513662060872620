#pragma once
#include "platform/base/Object.h"

struct HeroInfo;
struct S_Role;

// Windows and scenes that are still to come. Whoever builds one of these classes takes it out here and includes its own
// header instead; its methods go before these as soon as they are there.
class Tutorial {
public:
    static void Trigger(int step);
    static void Block(bool show);
};
class GuidSystem {
public:
    static inline int stepId = 0;  // where the guide for a feature begins
};
class Role1LevelInfoTip {
public:
    static void SetTip(int _roleTabId, std::int64_t _roleGuid, bool _isOwner, Shared<HeroInfo> m_heroinfo);
};
class UI_RolePanel {
public:
    static Shared<S_Role> SelectedRole();  // in the hero window, while it is shown
};
