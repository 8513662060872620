#pragma once
#include "ui/UIBaseForm.h"

struct ItemData;

// Base of all windows that ask for a number: an input field with buttons for plus and minus one, the price, and a button that
// confirms. The window closes before it calls OnConfirmed.
class CountDialog : public UIBaseForm {
    FIELDS(CountDialog, UIBaseForm, m_DealBtn, m_AddBtn, m_ReduceBtn, m_CloseBtn, m_TotalPriceObj, m_Title, m_TotalPrice,
           mBtnDesc, mMoneyIcon, mInputItemNum)
    OPTIONAL_FIELDS(CountDialog, m_count)
public:
    CountDialog();
    void OnAwake() override;

protected:
    virtual std::int64_t ClampCount(std::int64_t count) const = 0;  // returns the nearest number that can be chosen
    virtual void ShowCount(std::int64_t count) = 0;  // shows the number and its price
    virtual void OnConfirmed(std::int64_t count) = 0;
    virtual void Add();
    virtual void Reduce();
    void ShowTexts(const std::string& title, const std::string& button, int moneyTabId);
    void SetCount(std::int64_t count);  // sets the number, or the nearest allowed one
    void SetCountUnchecked(std::int64_t count);  // to show the price even if the player cannot afford it
    std::int64_t Count() const;

    Ref<Node> m_TotalPriceObj;
    Ref<Text> m_TotalPrice;

private:
    void OnTextChanged(std::string text);
    void ClickDeal();

    Ref<Button> m_DealBtn, m_AddBtn, m_ReduceBtn, m_CloseBtn;
    Ref<Text> m_Title, mBtnDesc;
    Ref<Image> mMoneyIcon;
    Ref<InputField> mInputItemNum;
    std::int64_t m_count = 0;
};

// Returns how much the player has of a currency: 1 gold, 2 diamonds, otherwise the item with this id.
std::int64_t OwnedAmount(int itemId);
std::string PriceText(bool enough, const std::string& price);  // red unless `enough`
std::int64_t ReadCount(const std::string& text);  // returns 0 if the text is not a number
// Returns how many times `each` fits into `have`. 0 if `each` is missing in the tables.
inline std::int64_t DivideOrZero(std::int64_t have, std::int64_t each) { return each < 1 ? 0 : have / each; }
