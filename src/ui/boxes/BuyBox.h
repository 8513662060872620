#pragma once
#include "ui/UIBaseForm.h"

// Asks how many of an item to buy, from 1 to 20.
class BuyBox : public UIBaseForm {
    FIELDS(BuyBox, UIBaseForm, m_Title, m_BuyNum, m_TotalPrice, m_Itembg, m_ItemFrame, m_ItemIcon, m_BuyBtn, m_AddBtn,
           m_ReduceBtn, m_CloseBtn)
public:
    using BuyBoxCallBack = Slot<int, int>;  // item, count
    static inline Ref<BuyBox> Instance;
    // Fills the window, but does not open it. No-op unless the window has been loaded.
    static void ShowBuyBox(int TitleID, int ItemID, BuyBoxCallBack pressOK);

    void OnAwake() override;

private:
    void SetBuyBoxInfo(int TitleID);
    void SetCount(int count);
    void AddBtnOnClick();
    void ReduceBtnOnClick();
    void BuyBtnOnClick();
    void CloseBuyBox();

    Ref<Text> m_Title, m_BuyNum, m_TotalPrice;
    Ref<Image> m_Itembg, m_ItemFrame, m_ItemIcon;
    Ref<Button> m_BuyBtn, m_AddBtn, m_ReduceBtn, m_CloseBtn;
    BuyBoxCallBack pressok;
    int itemid = 0;
    int m_Buynum = 1;
};
