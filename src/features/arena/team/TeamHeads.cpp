#include "features/arena/team/TeamHeads.h"

#include "platform/ui/Image.h"
#include "ui/cells/UI_Team3v3MemberHead.h"

void UI_Team3V3CamptainHead::SetItemUI(int _heroTabId, int _roleLevel, bool _isCaptain) {
    HOTFIX(SetItemUI, _heroTabId, _roleLevel, _isCaptain);
    UI_Team3v3TeamHead::SetItemUI(_heroTabId, _roleLevel);
    mCaptainIcon->SetActive(_isCaptain);
}

template <class Head, class... More>
static void Fill(std::span<const Ref<Head>> heads, const std::vector<int>& heroes, const std::vector<int>& levels, More... more) {
    for (std::size_t i = 0; i < heads.size(); ++i) {
        const bool known = i < heroes.size();
        heads[i]->SetItemUI(known ? heroes[i] : 0, known && i < levels.size() ? levels[i] : 0, more(i)...);
    }
}

void ShowHeads(std::span<const Ref<UI_Team3v3TeamHead>> heads, const std::vector<int>& heroes, const std::vector<int>& levels) {
    Fill(heads, heroes, levels);
}

void ShowHeads(std::span<const Ref<UI_Team3V3CamptainHead>> heads, const std::vector<int>& heroes,
               const std::vector<int>& levels) {
    Fill(heads, heroes, levels, [](std::size_t index) { return index == 0; });
}

void ShowHeads(std::span<const Ref<UI_Team3v3MemberHead>> heads, const std::vector<int>& heroes, const std::vector<int>& levels) {
    Fill(heads, heroes, levels, [](std::size_t) { return false; });
}

void ConcealHeads(std::span<const Ref<UI_Team3v3MemberHead>> heads) {
    for (const auto& head : heads) head->SetItemUI(0, 0, true);
}
