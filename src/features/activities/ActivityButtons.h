#pragma once
#include "data/GameConfigData.h"
#include "ui/UIBaseItem.h"

class UI_WonderfulActivityPanel;

// A button of the activity window. A click selects the activity or fixed entry with the id mActivityGuid.
class UI_ActivityBtn : public UIBaseItem {
    FIELDS(UI_ActivityBtn, UIBaseItem, mBtn, mSelectedIcon, mRedPoint, mPanel)
    OPTIONAL_FIELDS(UI_ActivityBtn, mActivityGuid)
public:
    explicit UI_ActivityBtn(int id = 0) : mActivityGuid(id) {}
    virtual void SetUI(int id);

    void Awake() override;

protected:
    virtual void SetBtnState(int selected);

    int mActivityGuid;
    Ref<UI_WonderfulActivityPanel> mPanel;

private:
    void ClickBtn();

    Ref<Button> mBtn;
    Ref<Image> mSelectedIcon, mRedPoint;
};

// The button of an activity sent by the server. Also shows the activity's remaining time.
class UI_WonderfulActivityBtnItem : public UI_ActivityBtn {
    FIELDS(UI_WonderfulActivityBtnItem, UI_ActivityBtn, mBtnIcon, mActivityName, mActivityTime)
public:
    void SetUI(int id) override;

    void Awake() override;

private:
    void SetTime(int id);

    Ref<Image> mBtnIcon;
    Ref<Text> mActivityName, mActivityTime;
};

// The button of a fixed entry. Each entry has a class of its own, so that a template can place its button anywhere in the window.
class UI_FixedActivityBtn : public UI_ActivityBtn {
    FIELDS(UI_FixedActivityBtn, UI_ActivityBtn, mBtnDesc)
public:
    explicit UI_FixedActivityBtn(int id = 0) : UI_ActivityBtn(id) {}
    void SetUI(int id) override;

    void Awake() override;

private:
    Ref<Text> mBtnDesc;
};

class UI_NewMonthCardBtn : public UI_FixedActivityBtn {
    FIELDS(UI_NewMonthCardBtn, UI_FixedActivityBtn)
public:
    UI_NewMonthCardBtn() : UI_FixedActivityBtn(GameConfigData::mNewMonthCard) {}
};

class UI_MonthCardBigBtn : public UI_FixedActivityBtn {
    FIELDS(UI_MonthCardBigBtn, UI_FixedActivityBtn)
public:
    UI_MonthCardBigBtn() : UI_FixedActivityBtn(GameConfigData::mMonthCard) {}
};

class UI_MonthCardBtn : public UI_FixedActivityBtn {
    FIELDS(UI_MonthCardBtn, UI_FixedActivityBtn)
public:
    UI_MonthCardBtn() : UI_FixedActivityBtn(GameConfigData::mSmallMonthCard) {}
};

class UI_CdKeyActivityBtn : public UI_FixedActivityBtn {
    FIELDS(UI_CdKeyActivityBtn, UI_FixedActivityBtn)
public:
    UI_CdKeyActivityBtn() : UI_FixedActivityBtn(GameConfigData::mCdKeyPayGuid) {}
};

class UI_SignInBtn : public UI_FixedActivityBtn {  // marked as new while today's reward can be collected
    FIELDS(UI_SignInBtn, UI_FixedActivityBtn)
public:
    UI_SignInBtn() : UI_FixedActivityBtn(GameConfigData::mSignIn) {}
};

class UI_FirstPayActivityBtn : public UI_FixedActivityBtn {  // hidden after the player's first purchase
    FIELDS(UI_FirstPayActivityBtn, UI_FixedActivityBtn)
public:
    UI_FirstPayActivityBtn() : UI_FixedActivityBtn(GameConfigData::mFirstPayGuid) {}

protected:
    void SetBtnState(int selected) override;
};
