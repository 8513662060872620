#pragma once
#include "ui/UIBaseItem.h"

class UI_ClimbEnemyHead;

// The panel to fight a boss, which belongs to the player or to a friend (FightResult::FriendBossGid). The player can fight the
// boss once, or sweep it as often as the stamina allows.
class UI_ChallengeWin : public UIBaseItem {
    FIELDS(UI_ChallengeWin, UIBaseItem, mEnemies, mCloseBtn, m_BossFightBtn, m_MopupBtn, mTili, Slider1, mSecondsValue1, m_Title,
           m_Text1, m_Text2, m_TimeText, m_Time)
public:
    void ShowEnemyData(int boss, int percent);  // id in FriendData; health of a friend's boss
    void Refresh();  // updates the panel if it is open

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
