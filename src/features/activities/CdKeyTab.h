#pragma once
#include "features/activities/ActivityTab.h"

struct InputField;

// The page where players redeem gift codes.
class UI_WonderfulActivityCdKeyWin : public UI_ActivityPage {
    FIELDS(UI_WonderfulActivityCdKeyWin, UI_ActivityPage, mBtn, mDesc, mBtnDesc, mCdKeyInput)
    OPTIONAL_FIELDS(UI_WonderfulActivityCdKeyWin, mWaitSecond, mCurWaitSec)
public:
    UI_WonderfulActivityCdKeyWin() : UI_ActivityPage({ActivityWinType::CdKey}) {}

    void Awake() override;

protected:
    void UpdateWin(ActivityWinType) override {}

private:
    void ClickSendBtn();
    void StartBtnWaitCount();
    void UpdateWaitSec();

    Ref<Button> mBtn;
    Ref<Text> mDesc, mBtnDesc;
    Ref<InputField> mCdKeyInput;
    float mWaitSecond = 5;  // seconds between two codes
    float mCurWaitSec = 0;  // remaining seconds before the next code can be sent
};
