#pragma once
#include "ui/team/TeamPosition.h"

class UI_BattleFormationWin;

// A position in the team, surrounded by the effect of the team's pet.
class UI_FormationCell : public UI_TeamPosition {
    FIELDS(UI_FormationCell, UI_TeamPosition, mHpSlider, mTxRoot)
public:
    void InitCell() override;
    void SetPetTx(Ref<Node> effect);  // replaces the previous effect

private:
    Ref<Slider> mHpSlider;  // shown in the expedition only, where heroes stay wounded
    Ref<Node> mTxRoot;
};

// The team's pet.
class UI_FormationPetCell : public UIBaseItem {
    FIELDS(UI_FormationPetCell, UIBaseItem, mSelfObj, mHeadIcon, mBattlePanel)
public:
    void SetPetHead(int petTabId);

private:
    Ref<Node> mSelfObj;
    Ref<Image> mHeadIcon;
    Ref<UI_BattleFormationWin> mBattlePanel;
};

// Returns the health that a hero has left in the expedition, from 0 to 1.
float HealthLeft(std::int64_t guid);
inline bool IsDead(std::int64_t guid) { return HealthLeft(guid) < 0.01F; }
