#pragma once
#include "battle/result/FightResultPart.h"

class UI_ItemCell;

// The panel with the rewards for sweeping a boss.
class UI_MopupAwardWin : public UIBaseItem {
    FIELDS(UI_MopupAwardWin, UIBaseItem, mintegral, mdamage, m_Ttitle, m_Text1, m_Text2, mLoopListView, mCloseBtn, mOkBtn)
public:
    void ShowMopupAwardInfo();

    void Awake() override;

private:
    void ShowItem(UI_ItemCell& cell, int index);

    Ref<Text> mintegral, mdamage, m_Ttitle, m_Text1, m_Text2;
    Ref<LoopList> mLoopListView;
    Ref<Button> mCloseBtn, mOkBtn;
};

// The points and the damage in the result of a single boss fight.
class UI_FriendBossUI : public UI_FightResultPart {
    FIELDS(UI_FriendBossUI, UI_FightResultPart, m_IntegralText, m_Integral, m_DamageText, m_Damage)
public:
    void ShowFight(const FightResult& last) override;
    void SetUIInfo(const FriendBossFightInfo& fight);

private:
    Ref<Text> m_IntegralText, m_Integral, m_DamageText, m_Damage;
};
