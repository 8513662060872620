#pragma once
#include "features/activities/wheel/WheelWindow.h"

class UI_NewTurnControl;

// The window of the free wheel. The player gets a spin at regular intervals, and each spin wins ten prizes.
class UI_NewTurntablePanel : public WheelWindow {
    FIELDS(UI_NewTurntablePanel, WheelWindow, m_zhizhenObj, useCount, mUseCount, m_AddCountDesc, m_UseCountDesc,
           m_RefreshTimeText)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;

protected:
    Ref<WheelPointer> Pointer() const override;
    void RequestWheel() override;
    void ShowWheel() override;
    std::vector<WheelPrize> Prizes() const override;
    int HelpText() const override { return 2003038; }

private:
    void ClickSpin();

    Ref<UI_NewTurnControl> m_zhizhenObj;
    Ref<Text> m_AddCountDesc, m_UseCountDesc, m_RefreshTimeText;
    Ref<Text> useCount;  // available spins
    Ref<Text> mUseCount;  // used spins
};
