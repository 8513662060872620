#pragma once
#include "platform/motion/Tween.h"
#include "ui/UIBaseItem.h"

class UI_GroupAdd;

// The controls of a fight: its speed, a pause to read which camp beats which, skipping the fight, and the camp bonuses of both
// sides. Also shows the round and the energy of the player's pet.
class UI_BattleUIPanel : public UIBaseItem {
    FIELDS(UI_BattleUIPanel, UIBaseItem, m_LeftBtn, m_RightBtn, m_CampBtn, m_CloseCampBtn, m_SkipBtn, m_SpeedBtn, m_SpeedBtn1,
           m_CampRestraintObj, m_SpeedSkipObj, m_SpeedObj, m_RestraintDes, m_Speed, m_TitleText, m_RoundTitle, m_Speed1,
           m_GroupAddObj, m_LeftGroupAdd, m_RightGroupAdd, m_PetSlider)
    OPTIONAL_FIELDS(UI_BattleUIPanel, baseSpeed1, baseSpeed2)
public:
    void SetLv(int lv);  // speed 1 or 2, saved for this player
    void RefreshPetMp(int mp);
    void PlayRandomBGM();
    bool IsPaused() const;

    void Awake() override;
    void Start() override;
    void OnDisable() override;

private:
    void SetSpeed();
    void BindButtons();
    void ShowUI();
    void ShowGroupAdd(int id, Ref<Image> icon);
    void ShowRound(int round);

    void CampOnClick();
    void CloseCampOnClick();
    void SkipOnClick();
    void Skip();
    void SpeedOnClick();
    void OnClickDown(int groupAddId);
    void OnClickUp();

    Ref<Button> m_LeftBtn, m_RightBtn, m_CampBtn, m_CloseCampBtn, m_SkipBtn, m_SpeedBtn, m_SpeedBtn1;
    Ref<Node> m_CampRestraintObj;
    Ref<Node> m_SpeedSkipObj;  // the buttons for speed and skipping
    Ref<Node> m_SpeedObj;  // the button for speed alone: fights of the campaign and the tower cannot be skipped
    Ref<Text> m_RestraintDes, m_Speed, m_TitleText, m_RoundTitle, m_Speed1;
    Ref<UI_GroupAdd> m_GroupAddObj;
    Ref<Image> m_LeftGroupAdd, m_RightGroupAdd;
    Ref<Slider> m_PetSlider;

    std::string _key;  // of the preference that saves the speed
    int m_lv = 1;  // the selected speed, 1 or 2
    float baseSpeed1 = 1.6F, baseSpeed2 = 3;  // the game speeds for both
    bool _pause = false;
    int agid = -1;  // the attackers' camp bonus in GroupAddData; −1: none
    int dgid = -1;  // the defenders' camp bonus in GroupAddData; −1: none
    TweenRef m_fill;
};
