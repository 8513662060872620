#pragma once
#include "platform/ui/Pointer.h"
#include "ui/UIBaseItem.h"

class UI_BattleFormationWin;
class UI_FormationPanel;
class UI_HeroHeadGridItem;

// A place of the team. A tap sends its hero back to the list, a drag changes it with that of another place.
class UI_FormationCell : public UIBaseItem {
    FIELDS(UI_FormationCell, UIBaseItem, mPanel, mHeroHead, mHpSlider, mTxRoot)
public:
    int mCellIndex = 0;
    void InitCell();  // from the window's team
    void SetPetTx(Ref<Node> effect);  // in place of the one before

    void Awake() override;
    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

private:
    void Tap();
    void FollowPointer(const PointerData& data);

    Ref<UI_FormationPanel> mPanel;
    Ref<UI_HeroHeadGridItem> mHeroHead;
    Ref<Slider> mHpSlider;  // only where heroes stay wounded
    Ref<Node> mTxRoot;
};

// The pet beside them.
class UI_FormationPetCell : public UIBaseItem {
    FIELDS(UI_FormationPetCell, UIBaseItem, mSelfObj, mHeadIcon, mBattlePanel)
public:
    void SetPetHead(int petTabId);

private:
    Ref<Node> mSelfObj;
    Ref<Image> mHeadIcon;
    Ref<UI_BattleFormationWin> mBattlePanel;
};

// How much of its health a hero still has, from 0 to 1: wounds of the expedition stay.
float HealthLeft(std::int64_t guid);
