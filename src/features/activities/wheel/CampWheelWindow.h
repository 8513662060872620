#pragma once
#include "features/activities/wheel/CoinWheelWindow.h"

class UI_CampTurnControl;
struct Toggle;

// The window with a prize wheel for each camp of heroes. The wheels open one after another and have a limited number of spins.
class UI_CampTurntablePanel : public CoinWheelWindow {
    FIELDS(UI_CampTurntablePanel, CoinWheelWindow, m_ptzhizhenObj, m_ToggleBtnList, m_ToggleTimeList, m_TurnCount, m_TypeTitle,
           m_TurnBg, m_TurnFg, m_BgArr, m_TurnCountDesc)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;

protected:
    Ref<WheelPointer> Pointer() const override;
    void RequestWheel() override;
    void ShowWheel() override;
    std::vector<WheelPrize> Prizes() const override;
    int WonSlot() const override;
    bool IsSpunWheelShown() const override;
    int HelpText() const override { return 2003046; }
    int CostItem() const override { return 303009; }
    GAME_MSG_ID SpinRequest() const override;

private:
    void SelectCamp(int index);
    void ShowCamp();
    void ShowSlots();
    void ShowUsedSpins();
    void ShowOpeningTimes();

    Ref<UI_CampTurnControl> m_ptzhizhenObj;
    std::array<Ref<Toggle>, 6> m_ToggleBtnList;  // one for each camp
    std::array<Ref<Text>, 6> m_ToggleTimeList;  // the time until each camp's wheel opens
    Ref<Text> m_TurnCount, m_TurnCountDesc, m_TypeTitle;
    Ref<Image> m_TurnBg, m_TurnFg;
    std::array<Ref<Image>, 6> m_BgArr;
};
