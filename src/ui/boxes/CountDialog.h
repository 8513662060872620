#pragma once
#include "ui/UIBaseForm.h"

struct ItemData;

// What all windows share that ask how many: a number with a button for one more and one for one less, what that costs, and a
// button that hands the number to whoever asked. It closes before it does so.
class CountDialog : public UIBaseForm {
    FIELDS(CountDialog, UIBaseForm, m_DealBtn, m_AddBtn, m_ReduceBtn, m_CloseBtn, m_TotalPriceObj, m_Title, m_TotalPrice,
           mBtnDesc, mMoneyIcon, mInputItemNum)
    OPTIONAL_FIELDS(CountDialog, m_count)
public:
    CountDialog();
    void OnAwake() override;

protected:
    virtual std::int64_t Allowed(std::int64_t count) const = 0;  // the nearest number that can be chosen
    virtual void ShowCount(std::int64_t count) = 0;  // and what it costs
    virtual void Deal(std::int64_t count) = 0;
    virtual void Add();
    virtual void Reduce();
    void ShowTexts(const std::string& title, const std::string& button, int moneyTabId);
    void SetCount(std::int64_t count);  // or the nearest one allowed
    void StartWith(std::int64_t count);  // as it is: also what the player cannot pay shows its price
    std::int64_t Count() const;

    Ref<Node> m_TotalPriceObj;
    Ref<Text> m_TotalPrice;

private:
    void Typed(std::string text);
    void ClickDeal();

    Ref<Button> m_DealBtn, m_AddBtn, m_ReduceBtn, m_CloseBtn;
    Ref<Text> m_Title, mBtnDesc;
    Ref<Image> mMoneyIcon;
    Ref<InputField> mInputItemNum;
    std::int64_t m_count = 0;
};

// How much of what pays for things the player has: 1 gold, 2 diamonds, else that item.
std::int64_t MoneyOf(int itemId);
std::string PriceText(bool enough, const std::string& price);  // red when the player has too little
std::int64_t ReadCount(const std::string& text);  // 0 for what is no number
// How many times `each` is in `have`: none where the tables miss it.
inline std::int64_t HowOften(std::int64_t have, std::int64_t each) { return each < 1 ? 0 : have / each; }
