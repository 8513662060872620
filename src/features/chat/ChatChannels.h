#pragma once

// The channels that everybody can read, by their numbers in messages. The player may shut each of them out on this device.
namespace ChatChannels {
enum Channel { World, Guild, Recruit };

bool IsShielded(int channel);
bool WasLetIn(int channel);  // by hand
void Shield(int channel, bool shut);
}  // namespace ChatChannels
