#pragma once
#include "ui/cells/ItemCellBase.h"

class UI_BagSelectedEffect;

// A day of the sign-in calendar, with its reward and state.
class UI_EveryDayLoginAwardItem : public ItemCellBase {
    FIELDS(UI_EveryDayLoginAwardItem, ItemCellBase, mLight, mFrameBk, mIconbK, m_ItemNum, m_Time, mMaskObj, m_CurDay)
public:
    enum State : int { Waiting, Ready, Collected, Upcoming };  // Waiting: the next reward, during its countdown

    void SetItemUI(int itemTabId, int num, State state);
    void SelectedItem() override;

private:
    Ref<UI_BagSelectedEffect> mLight;
    Ref<Image> mFrameBk, mIconbK;
    Ref<Text> m_ItemNum, m_Time;
    Ref<Node> mMaskObj, m_CurDay;
};

// The sign-in calendar with the thirty days of the current round, and a button that collects today's reward. Its owner calls
// UpdateScrollData after each change of the player's sign-in state.
class SignInCalendar : public UIBaseItem {
    FIELDS(SignInCalendar, UIBaseItem, mLoopListView, mSignInNumDesc, mSignInNum, mSignInBtn, mSignInBtnDesc)
public:
    void UpdateScrollData();

    void Awake() override;

private:
    void SetSignNum();
    void FillDay(UI_EveryDayLoginAwardItem& cell, int position);
    void ClickSignBtn();

    Ref<LoopList> mLoopListView;
    Ref<Text> mSignInNumDesc, mSignInNum, mSignInBtnDesc;
    Ref<Button> mSignInBtn;
};
