/*
 * Lets the player pick a number of one item at a fixed price per piece and passes the choice to a
 * callback. ShowBuyBox stores the item and the callback in the single Instance and fills the
 * window. The plus and minus buttons go through SetCount, which keeps the number, its text and the
 * total price in step. Buying closes the window first and then calls the callback.
 */
#include "ui/boxes/BuyBox.h"

#include "core/Global.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

static constexpr int kMaxCount = 20;
static constexpr int kPrice = 10;  // of one item

void BuyBox::ShowBuyBox(int TitleID, int ItemID, BuyBoxCallBack pressOK) {
    HOTFIX_STATIC(BuyBox, ShowBuyBox, TitleID, ItemID, pressOK);
    if (!Instance) return;
    Instance->itemid = ItemID;
    Instance->pressok = pressOK;
    // Must come after itemid is set, because SetBuyBoxInfo looks up the item through that field.
    Instance->SetBuyBoxInfo(TitleID);
}

void BuyBox::OnAwake() {
    HOTFIX(OnAwake);
    if (!Instance) Instance = this;
    UIType.UIFormType = UIFormType::PopUp;
    m_BuyBtn->onClick.Subscribe(this, &BuyBox::BuyBtnOnClick);
    m_AddBtn->onClick.Subscribe(this, &BuyBox::AddBtnOnClick);
    m_ReduceBtn->onClick.Subscribe(this, &BuyBox::ReduceBtnOnClick);
    m_CloseBtn->onClick.Subscribe(this, &BuyBox::CloseBuyBox);
}

void BuyBox::SetBuyBoxInfo(int TitleID) {
    HOTFIX(SetBuyBoxInfo, TitleID);
    m_Title->text = Global::GetString(TitleID);
    auto row = TableWrapper<ItemData>::Instance->GetData(itemid);
    // An id without a table row hides all three images, so that those of the previous item do not
    // stay visible.
    for (const Ref<Image>& image : {m_Itembg, m_ItemFrame, m_ItemIcon}) image->SetEnabled(row != nullptr);
    if (row) {
        SetItemQuality(m_Itembg, m_ItemFrame, row->Quality);
        SetImageSprite(m_ItemIcon, row->Icon, false);
    }
    SetCount(1);
}

void BuyBox::SetCount(int count) {
    HOTFIX(SetCount, count);
    // The clamp makes the buttons harmless at the limits: minus at 1 stays at 1, and plus at 20
    // stays at 20, with a total of 200.
    m_Buynum = std::clamp(count, 1, kMaxCount);
    m_BuyNum->text = std::to_string(m_Buynum);
    m_TotalPrice->text = std::to_string(m_Buynum * kPrice);
}

void BuyBox::AddBtnOnClick() {
    HOTFIX(AddBtnOnClick);
    SetCount(m_Buynum + 1);
}

void BuyBox::ReduceBtnOnClick() {
    HOTFIX(ReduceBtnOnClick);
    SetCount(m_Buynum - 1);
}

void BuyBox::BuyBtnOnClick() {
    HOTFIX(BuyBtnOnClick);
    // The local copy stays valid even if the callback calls ShowBuyBox, which replaces pressok.
    BuyBoxCallBack buy = pressok;
    CloseBuyBox();
    buy.Call(itemid, m_Buynum);
}

void BuyBox::CloseBuyBox() {
    HOTFIX(CloseBuyBox);
    CloseUIForm();
}
