#pragma once
#include <array>

#include "ui/UIBaseElement.h"

// Helpers for the rows of rankings.

// The elements that show another player's avatar: a hero with a frame for its stars, and its camp.
struct PlayerHead {
    const Ref<Image>& icon;
    const Ref<Image>& frame;
    const Ref<Image>& camp;
};

void ShowPlayerHead(UIBaseElement& row, int headTabId, const PlayerHead& head);
void ShowPlayerHeadWithMaxStars(UIBaseElement& row, int headTabId, const PlayerHead& head);

// Shows a medal for the first three ranks, and the number for those below, or `text` if there is one. Shows nothing for rank 0.
void ShowRank(int rank, const Ref<Text>& number, const std::array<Ref<Image>, 3>& medals, const std::string& text = "");

std::string FormatPointChange(int points);  // "+15", "0", "-12"
