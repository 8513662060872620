#pragma once
#include "data/records/BattleRecords.h"
#include "ui/UIBaseItem.h"

// What one kind of fight adds to the result window. Its feature puts the component on that kind's page in the window's
// template; it reads PlayerData's m_FightResult, and which fight it was from BattleController::FightType.
class UI_FightResultPart : public UIBaseItem {
    FIELDS(UI_FightResultPart, UIBaseItem)
public:
    virtual void SetHeadInfo();
};

// The choice between cards after a fight. The feature that deals them derives from this, and switches on the result window's
// m_CloseAwardObj once one has been picked.
class UI_FightAward : public UIBaseItem {
    FIELDS(UI_FightAward, UIBaseItem)
public:
    virtual bool Init();  // whether there are cards
};

struct FightSide {  // after a series of fights
    std::string name;
    int point = 0, pointAdd = 0;
    std::vector<int> heads, levels;  // of the team, or one
};

// The page of fights that come in series: who fought whom after each, and how it stands at the end. Arenas derive from it to
// show whole teams.
class UI_FightSeriesResult : public UIBaseItem {
    FIELDS(UI_FightSeriesResult, UIBaseItem, mOnceObj, mFinishObj, mAtkHead, mDefHead, mAtkNameOnce, mDefNameOnce, mAtkName,
           mDefName, mAllPointAtk, mAllPointDef, mPointAddAtk, mPointAddDef, mScore, mFinishBtn, mBtnDesc)
public:
    // `end`: the button leaves; otherwise it goes on to the next fight.
    virtual void SetOnceBattleUI(const FightInfo& fight, bool end, Slot<> next);
    virtual void SetUI(std::string score, const FightSide& atk, const FightSide& def, bool end, Slot<> next);

    void Awake() override;

protected:
    void SetEnd(bool end, Slot<> next);
    void CloseResult();

    Ref<Node> mOnceObj, mFinishObj;  // one of the two is shown
    Ref<Image> mAtkHead, mDefHead;
    Ref<Text> mAtkNameOnce, mDefNameOnce, mAtkName, mDefName, mAllPointAtk, mAllPointDef, mPointAddAtk, mPointAddDef, mScore,
        mBtnDesc;
    Ref<Button> mFinishBtn;
    Slot<> OnFinishEvent;
};
