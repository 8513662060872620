#pragma once
#include <span>

#include "platform/ui/Toggle.h"

// Toggles of which one is on, such as a window's tabs: `chosen` gets the place of the one that was turned on, once for each
// real change. What is to be seen at the opening is up to the window, or SetOn tells it.
//
//     BindTabs(mTogs, {this, &UI_MailPanel::ShowTab});
void BindTabs(std::span<const Ref<Toggle>> tabs, Slot<int> chosen);
