/*
 * Subscribes to each toggle with its index and drops the calls for switching off, so that changing
 * tabs reports only the new one.
 */
#include "ui/input/Tabs.h"

void BindTabs(std::span<const Ref<Toggle>> tabs, Slot<int> chosen) {
    for (int i = 0; i < static_cast<int>(tabs.size()); ++i)
        tabs[static_cast<std::size_t>(i)]->onChange.Subscribe(chosen.Owner(), [chosen, i](bool on, Toggle&) {
            if (on) chosen.Call(i);
        });
}
