#pragma once
#include "ui/UIBaseForm.h"

// The window to create a team, where the player enters its name and the power that its members need.
class UI_Team3v3CreateTeamPanel : public UIBaseForm {
    FIELDS(UI_Team3v3CreateTeamPanel, UIBaseForm, mBuildTeamName, mNeedPowerLimit, mCloseBtn, mBuildBtn, mTitile, mBtnDesc,
           mDesc1, mDesc2)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnUpdate() override;

private:
    void ClickBuildTeam();

    Ref<InputField> mBuildTeamName, mNeedPowerLimit;
    Ref<Button> mCloseBtn, mBuildBtn;
    Ref<Text> mTitile, mBtnDesc, mDesc1, mDesc2;
};
