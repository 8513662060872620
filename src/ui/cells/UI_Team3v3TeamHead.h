#pragma once
#include "ui/UIBaseItem.h"

// A player's head as fights between players show it: a hero with the player's level. Looks: Prefabs/UI/Common/PlayerHead.
class UI_Team3v3TeamHead : public UIBaseItem {
    FIELDS(UI_Team3v3TeamHead, UIBaseItem, m_HeroIcon, m_HeroCampIcon, m_FrameBK, mChildRoot, mLevel)
public:
    void SetItemUI(int _heroTabId, int _level);  // an unknown hero: an empty place

private:
    Ref<Image> m_HeroIcon, m_HeroCampIcon, m_FrameBK;
    Ref<Node> mChildRoot;
    Ref<Text> mLevel;
};
