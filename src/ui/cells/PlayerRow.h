#pragma once
#include <array>

#include "ui/UIBaseElement.h"

// What the rows of most rankings share.

// The head that another player wears: a hero, in the frame of its stars and with its camp.
struct PlayerHead {
    const Ref<Image>&picture, &frame, &camp;
};
void ShowPlayerHead(UIBaseElement& row, int headTabId, const PlayerHead& head);
// In the frame of the most stars that the hero can have.
void ShowGrownHead(UIBaseElement& row, int headTabId, const PlayerHead& head);

// The first three places have a medal, the others their number or what `text` says.
void ShowPlace(int rank, const Ref<Text>& number, const std::array<Ref<Image>, 3>& medals, const std::string& text = "");

std::string PointChange(int points);  // "+15", "0", "-12"
