#pragma once
#include <span>

#include "platform/ui/Toggle.h"

// Binds toggles of which only one can be on, such as a window's tabs. `chosen` is called with the index of a toggle when it is
// switched on. The initial state is not reported: the window has to show it, or to call Toggle::SetOn.
//
//     BindTabs(mTogs, {this, &UI_MailPanel::ShowTab});
void BindTabs(std::span<const Ref<Toggle>> tabs, Slot<int> chosen);
