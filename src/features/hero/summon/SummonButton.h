#pragma once
#include "ui/UIBaseItem.h"

// The kinds of summons. Templates use their numbers.
enum class SummonKind { Normal, Diamond, Friendship };

// How a summon is paid for.
enum class BtnNeedState { None, Prop, Diamond, Friend, Free };

// A button that summons one or ten heroes and shows the price. On the first page, a summon of the Diamond kind takes diamonds if
// the player has too few tickets, and a single Normal or Diamond summon may be free. Below a result, two buttons offer the same
// kind again: one or ten heroes, but for Diamond as many as last time, either for tickets or for diamonds.
class UI_CallBtn : public UIBaseItem {
    FIELDS(UI_CallBtn, UIBaseItem, mNeedIcon, mNeedNum, mBtnDesc, mCallBtn)
    OPTIONAL_FIELDS(UI_CallBtn, mIsFront, mBtnIdx)
public:
    SummonKind mCurType{};  // below a result: the kind last chosen on the first page
    BtnNeedState mCurBtnState{};
    int mNeedItemTabId = 0, mNeedItemNum = 0;  // the price

    void SetUIFirstPage();
    void SetUISencondPage(SummonKind tableType, int btnIndex);  // arguments: the kind and button last pressed on the first page

    void Awake() override;

private:
    void ShowPrice(int row, BtnNeedState pay);
    void ShowFree();
    void Show(BtnNeedState pay, int item, int amount, int caption);
    int CallType() const;  // the server's number for this summon; -1: none
    void Call();

    Ref<Image> mNeedIcon;
    Ref<Text> mNeedNum, mBtnDesc;
    Ref<Button> mCallBtn;
    bool mIsFront = true;  // on the first page
    int mBtnIdx = 0;  // 0: one hero, 1: ten; below a result of the Diamond kind 0: tickets, 1: diamonds
};
