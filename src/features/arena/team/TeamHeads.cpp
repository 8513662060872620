/*
 * Fills groups of head cells from parallel lists of hero ids and levels. The ShowHeads overloads
 * share ForEachHero, which evens out lists of different lengths, and differ in what they pass to a
 * cell besides hero and level.
 */
#include "features/arena/team/TeamHeads.h"

#include "platform/ui/Image.h"
#include "ui/cells/UI_Team3v3MemberHead.h"

void UI_Team3V3CamptainHead::SetItemUI(int _heroTabId, int _roleLevel, bool _isCaptain) {
    HOTFIX(SetItemUI, _heroTabId, _roleLevel, _isCaptain);
    // The class name is needed, as this method hides the base version with two arguments.
    UI_Team3v3TeamHead::SetItemUI(_heroTabId, _roleLevel);
    mCaptainIcon->SetActive(_isCaptain);
}

// Calls show(index, hero, level) for each index below `count`.
template <class Show>
static void ForEachHero(std::size_t count, const std::vector<int>& heroes, const std::vector<int>& levels, Show show) {
    for (std::size_t i = 0; i < count; ++i) {
        const int hero = i < heroes.size() ? heroes[i] : 0;
        // A level counts only with a hero: for count 3, heroes {7, 0} and levels {30, 40} the
        // calls are (0, 7, 30), (1, 0, 0) and (2, 0, 0).
        const int level = hero && i < levels.size() ? levels[i] : 0;
        show(i, hero, level);
    }
}

void ShowHeads(std::span<const Ref<UI_Team3v3TeamHead>> heads, const std::vector<int>& heroes, const std::vector<int>& levels) {
    ForEachHero(heads.size(), heroes, levels, [&](std::size_t i, int hero, int level) { heads[i]->SetItemUI(hero, level); });
}

void ShowHeads(std::span<const Ref<UI_Team3V3CamptainHead>> heads, const std::vector<int>& heroes,
               const std::vector<int>& levels) {
    ForEachHero(heads.size(), heroes, levels, [&](std::size_t i, int hero, int level) {
        const bool isCaptain = i == 0;
        heads[i]->SetItemUI(hero, level, isCaptain);
    });
}

void ShowHeads(std::span<const Ref<UI_Team3v3MemberHead>> heads, const std::vector<int>& heroes, const std::vector<int>& levels) {
    ForEachHero(heads.size(), heroes, levels,
                [&](std::size_t i, int hero, int level) { heads[i]->SetItemUI(hero, level, false); });
}

void ConcealHeads(std::span<const Ref<UI_Team3v3MemberHead>> heads) {
    // For this type of head the third argument conceals the hero; it does not mark a captain.
    for (const auto& head : heads) head->SetItemUI(0, 0, true);
}
