/*
 * Fills rows of rankings with a hero's head, a medal or rank number, and a signed change of
 * points. Both public head functions share ShowHead and differ only in which star column picks the
 * frame.
 */
#include "ui/cells/PlayerRow.h"

#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

// `stars` is a pointer to a member, so the caller picks the column that is read from the row found
// here. Each element of `head` may be null.
static void ShowHead(UIBaseElement& row, int headTabId, const PlayerHead& head, int HeroData::* stars) {
    auto hero = TableWrapper<HeroData>::Instance->GetData(headTabId);
    for (const Ref<Image>& image : {head.icon, head.frame, head.camp})
        if (image) image->SetActive(hero != nullptr);
    if (!hero) return;
    if (head.icon) row.SetHeroHeadIcon(head.icon, headTabId);
    if (head.frame) row.SetHeroHeadFrameByStarLvl(head.frame, (*hero).*stars);
    if (head.camp) row.SetGroupIcon(head.camp, hero->Group);
}

void ShowPlayerHead(UIBaseElement& row, int headTabId, const PlayerHead& head) {
    ShowHead(row, headTabId, head, &HeroData::Star);
}

void ShowPlayerHeadWithMaxStars(UIBaseElement& row, int headTabId, const PlayerHead& head) {
    ShowHead(row, headTabId, head, &HeroData::MaxStar);
}

void ShowRank(int rank, const Ref<Text>& number, const std::array<Ref<Image>, 3>& medals, const std::string& text) {
    // Rank 2 hides the number and shows medals[1]. Rank 0 matches neither test.
    number->SetActive(rank > 3);
    number->text = text.empty() ? std::to_string(rank) : text;
    for (std::size_t i = 0; i < medals.size(); ++i) medals[i]->SetActive(rank == static_cast<int>(i) + 1);
}

std::string FormatPointChange(int points) { return (points > 0 ? "+" : "") + std::to_string(points); }
