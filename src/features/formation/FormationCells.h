#pragma once
#include "ui/team/TeamPlace.h"

class UI_BattleFormationWin;

// A place of the team, in the glow of its pet.
class UI_FormationCell : public UI_TeamPlace {
    FIELDS(UI_FormationCell, UI_TeamPlace, mHpSlider, mTxRoot)
public:
    void InitCell() override;
    void SetPetTx(Ref<Node> effect);  // in place of the one before

private:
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
inline bool HasFallen(std::int64_t guid) { return HealthLeft(guid) < 0.01F; }
