#pragma once
#include "ui/UIBaseItem.h"

// The head of a hero that the player has or had, with a red point while the hero is new.
class UI_HeroTeamHeadItem : public UIBaseItem {
    FIELDS(UI_HeroTeamHeadItem, UIBaseItem, m_HeroHead, m_HeadFrame, m_CampType, m_Select, m_RedPoint)
    OPTIONAL_FIELDS(UI_HeroTeamHeadItem, OnSelectedHeroObj)
public:
    Slot<int, Ref<Node>> OnSelectedHeroObj;  // table id of the hero, node of this cell
    int m_CurretnHeadid = 0;
    Ref<Image> m_Select;  // selection mark, controlled by the owner

    void Init(int headId);

    void Awake() override;

private:
    void Click();

    Ref<Image> m_HeroHead, m_HeadFrame, m_CampType, m_RedPoint;
};
