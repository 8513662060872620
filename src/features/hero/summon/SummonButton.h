#pragma once
#include "ui/UIBaseItem.h"

// The ways to summon, as templates name them.
enum class SummonKind { Normal, Diamond, Friendship };

// What the press of a summon button is paid with.
enum class BtnNeedState { None, Prop, Diamond, Friend, Free };

// Summons one hero or ten, and tells the price. Those of the first page take diamonds when tickets are lacking, and may be free;
// those below a result repeat it: of the great summon one takes tickets, the other diamonds.
class UI_CallBtn : public UIBaseItem {
    FIELDS(UI_CallBtn, UIBaseItem, mNeedIcon, mNeedNum, mBtnDesc, mCallBtn)
    OPTIONAL_FIELDS(UI_CallBtn, mIsFront, mBtnIdx)
public:
    SummonKind mCurType{};  // its table's, or that of the result
    BtnNeedState mCurBtnState{};
    int mNeedItemTabId = 0, mNeedItemNum = 0;

    void SetUIFirstPage();
    void SetUISencondPage(SummonKind kind, int pressed);  // pressed: which button of the first page has brought the result

    void Awake() override;

private:
    void ShowPrice(int row, BtnNeedState pay);
    void ShowFree();
    void Show(BtnNeedState pay, int item, int amount, int caption);
    int CallType() const;  // as the server counts them; -1: none
    void Call();

    Ref<Image> mNeedIcon;
    Ref<Text> mNeedNum, mBtnDesc;
    Ref<Button> mCallBtn;
    bool mIsFront = true;  // on the first page
    int mBtnIdx = 0;  // 0: one hero, 1: ten
};
