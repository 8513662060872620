#pragma once
#include "data/records/SevenDayRecords.h"
#include "ui/UIBaseItem.h"

class UI_WonderfulActivityItemCell;
struct Outline;

// A task of the seven-day event with its rewards. Shows one of two buttons: mBuyBtn collects the rewards or buys them for
// diamonds, mGotoBtn opens the window where the task can be completed.
class UI_SevenActivitySaleItem : public UIBaseItem {
    FIELDS(UI_SevenActivitySaleItem, UIBaseItem, mItems, mDesc, mOldPrice, mOldPriceTrans, mBuyBtn, mDiamondIcon, mDiamondPrice,
           mButtonText, mGotoBtn, mGotoText)
    OPTIONAL_FIELDS(UI_SevenActivitySaleItem, mTaskId, mCanJump, mUseGet, mBtnTextNormalColor, mBtnTextSelectColor,
                    mBtnTextDisableColor, mBtnTextNormalOutline, mBtnTextSelectOutline, mBtnTextDisableOutline,
                    mGotoTextNormalColor, mGotoTextSelectColor, mGotoTextNormalOutline, mGotoTextSelectOutline)
public:
    void SetUI(Shared<SevenData> task);
    void OnGetButtonPress();
    void OnGetButtonUp();
    void OnGotoButtonPress();
    void OnGotoButtonUp();

    void Awake() override;

private:
    void SetButtonByData(const SevenData& task);
    void ShowPrice(int price, int oldPrice);
    void SetGetButtonColor(bool pressed);
    void SetGotoButtonColor(bool pressed);
    void ClickBuyBtn();
    void ClickGotoBtn();

    std::array<Ref<UI_WonderfulActivityItemCell>, 4> mItems;
    Ref<Text> mDesc, mOldPrice, mDiamondPrice, mButtonText, mGotoText;
    Ref<Node> mOldPriceTrans;
    Ref<Image> mDiamondIcon;
    Ref<Button> mBuyBtn, mGotoBtn;
    Ref<Outline> mButtonGetOutline, mPriceOutline, mGotoOutline;

    // The colours of mBuyBtn's text: normally, while it is pressed ("Select"), and while it is disabled.
    Color mBtnTextNormalColor{1};
    Color mBtnTextSelectColor{1};
    Color mBtnTextDisableColor{.6F, .6F, .6F, 1};
    Color mBtnTextNormalOutline{0, 0, 0, 1};
    Color mBtnTextSelectOutline{0, 0, 0, 1};
    Color mBtnTextDisableOutline{0, 0, 0, 1};

    // The same for mGotoBtn.
    Color mGotoTextNormalColor{1};
    Color mGotoTextSelectColor{1};
    Color mGotoTextNormalOutline{0, 0, 0, 1};
    Color mGotoTextSelectOutline{0, 0, 0, 1};

    int mTaskId = 0;
    int mFunctionId = 0;  // the window where the task can be completed; 0: none
    bool mCanJump = false;  // mGotoBtn is shown, which opens that window
    bool mUseGet = true;  // mBuyBtn collects the reward; otherwise it buys the offer
};

// Shows items in these cells, and hides the remaining cells.
void ShowItems(std::span<const Ref<UI_WonderfulActivityItemCell>> cells, const std::vector<SevenItem>& items);
