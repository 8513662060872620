#pragma once

// The public chat channels, with the numbers that messages use for them. The player can hide each channel on this device.
namespace ChatChannels {
enum Channel { World, Guild, Recruit };

bool IsShielded(int channel);
bool IsExplicitlyShown(int channel);  // the player has shown the channel again after hiding it
void SetShielded(int channel, bool shielded);
}  // namespace ChatChannels
