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

// Shows a medal for the first three ranks. Other ranks show their number, or `text` if there is one.
void ShowRank(int rank, const Ref<Text>& number, const std::array<Ref<Image>, 3>& medals, const std::string& text = "");

std::string FormatPointChange(int points);  // "+15", "0", "-12"
