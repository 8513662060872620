#pragma once
#include "ui/UIBaseItem.h"

class UI_ClimbEnemyHead;

// The boss that FightResult::FriendBossGid owns, the player's or a friend's: to be fought once, or as often as there is stamina.
class UI_ChallengeWin : public UIBaseItem {
    FIELDS(UI_ChallengeWin, UIBaseItem, mEnemies, mCloseBtn, m_BossFightBtn, m_MopupBtn, mTili, Slider1, mSecondsValue1, m_Title,
           m_Text1, m_Text2, m_TimeText, m_Time)
public:
    void ShowEnemyData(int boss, int percent);  // its FriendData, and what is left of a friend's
    void CatchUp();  // with what has changed while it is shown

    void Awake() override;

private:
    void ShowStamina();
    bool HasStamina() const;
    void ClickFight();
    void ClickSweep();
    void ChooseTeam(bool sweep, int count);

    std::array<Ref<UI_ClimbEnemyHead>, 6> mEnemies;
    Ref<Button> mCloseBtn, m_BossFightBtn, m_MopupBtn;
    Ref<Slider> Slider1;
    Ref<Text> mTili, mSecondsValue1, m_Title, m_Text1, m_Text2, m_TimeText, m_Time;
};
