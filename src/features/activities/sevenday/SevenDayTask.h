#pragma once
#include "data/records/SevenDayRecords.h"
#include "ui/UIBaseItem.h"

class UI_WonderfulActivityItemCell;
struct Outline;

// A task of the seven days with what it brings, and one button: it collects, buys for diamonds, or leads to where the task is
// done.
class UI_SevenActivitySaleItem : public UIBaseItem {
    FIELDS(UI_SevenActivitySaleItem, UIBaseItem, mItems, mDesc, mOldPrice, mOldPriceTrans, mBuyBtn, mDiamondIcon, mDiamondPrice,
           mButtonText, mGotoBtn, mGotoText)
    OPTIONAL_FIELDS(UI_SevenActivitySaleItem, mTaskId, mCanJump, mUseGet, mBtnTextNormalColor, mBtnTextSelectColor,
                    mBtnTextDisableColor, mBtnTextNormalOutline, mBtnTextSelectOutline, mBtnTextDisableOutline,
                    mGotoTextNormalColor, mGotoTextSelectColor, mGotoTextNormalOutline, mGotoTextSelectOutline)
public:
    void SetUI(Shared<SevenData> task);
    void OnGetButtonPress(), OnGetButtonUp(), OnGotoButtonPress(), OnGotoButtonUp();

    void Awake() override;

private:
    void SetButtonByData(const SevenData& task);
    void ShowPrice(int price, int before);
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
    Color mBtnTextNormalColor{1}, mBtnTextSelectColor{1}, mBtnTextDisableColor{.6F, .6F, .6F, 1};
    Color mBtnTextNormalOutline{0, 0, 0, 1}, mBtnTextSelectOutline{0, 0, 0, 1}, mBtnTextDisableOutline{0, 0, 0, 1};
    Color mGotoTextNormalColor{1}, mGotoTextSelectColor{1}, mGotoTextNormalOutline{0, 0, 0, 1},
        mGotoTextSelectOutline{0, 0, 0, 1};
    int mTaskId = 0, mFunctionId = 0;
    bool mCanJump = false, mUseGet = true;  // collects; else it buys
};

void ShowItems(std::span<const Ref<UI_WonderfulActivityItemCell>> cells, const std::vector<SevenItem>& items);
