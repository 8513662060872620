#pragma once
#include "ui/UIBaseItem.h"

class UI_SevenActivityPanel;
struct ActivityData;

// Pages with the server's activities, for templates and patches that want them in the seven-day window. Its own template has
// none, and the window only hides them when it closes: whoever adds one opens it by the window's OnClickTag or UpdateTag.
class SevenDayPage : public UIBaseItem {
    FIELDS(SevenDayPage, UIBaseItem, mPanel, mLoopListView)
    OPTIONAL_FIELDS(SevenDayPage, mItemCount)
public:
    void ClickTagWin(int page);
    virtual void UpdateWin(int page) = 0;
    virtual void InitWin() {}  // the window closes

    void Awake() override;

protected:
    Ref<UI_SevenActivityPanel> mPanel;
    Ref<LoopList> mLoopListView;
    int mItemCount = 0;
};

// The buttons of a list of activities. Each of the Click methods is for one kind of them, and does nothing for another's id.
class UI_SevenActivityBtnWin : public SevenDayPage {
    FIELDS(UI_SevenActivityBtnWin, SevenDayPage, mbkobj1, mbkobj2, mNoActivityObj, mWinObj)
public:
    void OpenWin();
    void UpdateWin(int page) override;
    void InitWin() override;
    void UpdateScrollData();

    void ClickActivityBtn(Shared<ActivityData> activity);
    void ClickSignInBtn(int id), ClickBigCardBtn(int id), ClickSmallCardBtn(int id), ClickNewCardBtn(int id),
        ClickFirstPay(int id);

private:
    void Select(int id);
    Ref<Component> GetButton(LoopList& list, int index);

    Ref<Node> mbkobj1, mbkobj2, mNoActivityObj, mWinObj;
};

// What the selected activity sells.
class UI_SevenActivitySaleWin : public SevenDayPage {
    FIELDS(UI_SevenActivitySaleWin, SevenDayPage, mImage)
    OPTIONAL_FIELDS(UI_SevenActivitySaleWin, mWithDiamond)
public:
    void UpdateWin(int page) override;
    void UpdateScrollData();
    void SetScrollRectPos();

private:
    Ref<Component> GetGoods(LoopList& list, int index);

    Ref<Image> mImage;
    bool mWithDiamond = false;
};
