#pragma once
#include "ui/cells/ItemCellBase.h"

class UI_BagSelectedEffect;

// What a day of signing in gives, and whether the player has it.
class UI_EveryDayLoginAwardItem : public ItemCellBase {
    FIELDS(UI_EveryDayLoginAwardItem, ItemCellBase, mLight, mFrameBk, mIconbK, m_ItemNum, m_Time, mMaskObj, m_CurDay)
public:
    enum State : int { Waiting, Ready, Taken, ToCome };  // Waiting: the next one, once its countdown is over

    void SetItemUI(int itemTabId, int num, State state);
    void SelectedItem() override;

private:
    Ref<UI_BagSelectedEffect> mLight;
    Ref<Image> mFrameBk, mIconbK;
    Ref<Text> m_ItemNum, m_Time;
    Ref<Node> mMaskObj, m_CurDay;
};

// The thirty days of this round, and the button that takes today's reward. It reads the state when its owner says so.
class SignInCalendar : public UIBaseItem {
    FIELDS(SignInCalendar, UIBaseItem, mLoopListView, mSignInNumDesc, mSignInNum, mSignInBtn, mSignInBtnDesc)
public:
    void UpdateScrollData();

    void Awake() override;

private:
    void FillDay(UI_EveryDayLoginAwardItem& cell, int position);
    void ClickSignBtn();

    Ref<LoopList> mLoopListView;
    Ref<Text> mSignInNumDesc, mSignInNum, mSignInBtnDesc;
    Ref<Button> mSignInBtn;
};
