#pragma once
#include "ui/UIBaseItem.h"

class UI_SevenActivityPanel;
struct ActivityData;

// Base of pages that show the server's activities in the seven-day window. The client's own template contains none; templates and
// patches may add them. They also have to open them, through the window's OnClickTag or UpdateTag: the window only tells
// them when it closes.
class SevenDayPage : public UIBaseItem {
    FIELDS(SevenDayPage, UIBaseItem, mPanel, mLoopListView)
    OPTIONAL_FIELDS(SevenDayPage, mItemCount)
public:
    void ClickTagWin(int page);
    virtual void UpdateWin(int page) = 0;
    virtual void InitWin() {}  // called when the window closes

    void Awake() override;

protected:
    Ref<UI_SevenActivityPanel> mPanel;
    Ref<LoopList> mLoopListView;
    int mItemCount = 0;
};

// A list of activities as buttons. Each Click method selects the entry it is named after, and ignores the ids of others.
class UI_SevenActivityBtnWin : public SevenDayPage {
    FIELDS(UI_SevenActivityBtnWin, SevenDayPage, mbkobj1, mbkobj2, mNoActivityObj, mWinObj)
public:
    void OpenWin();
    void UpdateWin(int page) override;
    void InitWin() override;
    void UpdateScrollData();

    void ClickActivityBtn(Shared<ActivityData> activity);
    void ClickSignInBtn(int id);
    void ClickBigCardBtn(int id);
    void ClickSmallCardBtn(int id);
    void ClickNewCardBtn(int id);
    void ClickFirstPay(int id);

private:
    void Select(int id);
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    Ref<Node> mbkobj1, mbkobj2, mNoActivityObj, mWinObj;
};

// The packs that the selected activity sells.
class UI_SevenActivitySaleWin : public SevenDayPage {
    FIELDS(UI_SevenActivitySaleWin, SevenDayPage, mImage)
    OPTIONAL_FIELDS(UI_SevenActivitySaleWin, mWithDiamond)
public:
    void UpdateWin(int page) override;
    void UpdateScrollData();
    void SetScrollRectPos();

private:
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    Ref<Image> mImage;
    bool mWithDiamond = false;
};
