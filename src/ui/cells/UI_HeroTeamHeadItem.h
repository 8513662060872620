#pragma once
#include "ui/UIBaseItem.h"

// The head of a hero that the player has owned, with a red point while it is new.
class UI_HeroTeamHeadItem : public UIBaseItem {
    FIELDS(UI_HeroTeamHeadItem, UIBaseItem, m_HeroHead, m_HeadFrame, m_CampType, m_Select, m_RedPoint)
    OPTIONAL_FIELDS(UI_HeroTeamHeadItem, OnSelectedHeroObj)
public:
    Slot<int, Ref<Node>> OnSelectedHeroObj;  // the hero's table id
    int m_CurretnHeadid = 0;
    Ref<Image> m_Select;  // the owner's mark

    void Init(int headId);

    void Awake() override;

private:
    void Click();

    Ref<Image> m_HeroHead, m_HeadFrame, m_CampType, m_RedPoint;
};
