#pragma once
#include "ui/UIBaseItem.h"

// A player's head in fights between players: a hero with the player's level. Template: Prefabs/UI/Common/PlayerHead.
class UI_Team3v3TeamHead : public UIBaseItem {
    FIELDS(UI_Team3v3TeamHead, UIBaseItem, m_HeroIcon, m_HeroCampIcon, m_FrameBK, mChildRoot, mLevel)
public:
    void SetItemUI(int _heroTabId, int _level);  // an unknown hero leaves the cell empty

private:
    Ref<Image> m_HeroIcon, m_HeroCampIcon, m_FrameBK;
    Ref<Node> mChildRoot;
    Ref<Text> mLevel;
};
