#pragma once
#include <span>
#include <vector>

#include "ui/cells/UI_Team3v3TeamHead.h"

class UI_Team3v3MemberHead;

// A player's head with an icon for the captain. Its template is Prefabs/UI/Common/CaptainHead.
class UI_Team3V3CamptainHead : public UI_Team3v3TeamHead {
    FIELDS(UI_Team3V3CamptainHead, UI_Team3v3TeamHead, mCaptainIcon)
public:
    void SetItemUI(int _heroTabId, int _roleLevel, bool _isCaptain);  // an unknown hero shows an empty place

private:
    Ref<Image> mCaptainIcon;
};

// Show heroes from the servers' parallel lists of ids and levels. A missing level is 0, a missing hero shows an empty place.
void ShowHeads(std::span<const Ref<UI_Team3v3TeamHead>> heads, const std::vector<int>& heroes, const std::vector<int>& levels);
void ShowHeads(std::span<const Ref<UI_Team3v3MemberHead>> heads, const std::vector<int>& heroes, const std::vector<int>& levels);

// Also marks the first head as the captain's.
void ShowHeads(std::span<const Ref<UI_Team3V3CamptainHead>> heads, const std::vector<int>& heroes,
               const std::vector<int>& levels);

void ConcealHeads(std::span<const Ref<UI_Team3v3MemberHead>> heads);  // shows marks instead of the heroes
