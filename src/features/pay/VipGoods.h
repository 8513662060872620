#pragma once
#include "data/records/PayRecords.h"
#include "ui/UIBaseItem.h"

// The rewards of a month card, shown on its shop item.
class UI_CardAward : public Component {
    FIELDS(UI_CardAward, Component, mSelfRoot, mVipExpDesc, mAwardVipExpNum, mAwardDiamondNum)
public:
    void SetContent(bool _show, int _vipExp, int _diamond);

    void Awake() override;

private:
    Ref<Node> mSelfRoot;
    Ref<Text> mVipExpDesc, mAwardVipExpNum, mAwardDiamondNum;
};

// The bonus for the first purchase of a shop item.
class UI_FirstCharge : public Component {
    FIELDS(UI_FirstCharge, Component, mSelfRoot, X2Desc, mDesc, mVipExpDesc, vipexp)
public:
    void SetContent(bool _show, int _percent, int _vipExp);  // _percent: additional diamonds

    void Awake() override;

private:
    Ref<Node> mSelfRoot;
    Ref<Text> X2Desc, mDesc, mVipExpDesc, vipexp;
};

// The bonus for later purchases of a shop item, if there is one.
class UI_OtherAward : public Component {
    FIELDS(UI_OtherAward, Component, mSelfRoot, mAwardNum, mDesc, mVipExpDesc, mDesc2)
public:
    void SetContent(bool _show, bool _hasPresent, int _percent, int _vipExp);  // _percent: additional diamonds

    void Awake() override;

private:
    Ref<Node> mSelfRoot;
    Ref<Text> mAwardNum, mDesc, mVipExpDesc, mDesc2;
};

// A shop item that is sold for money.
class UI_VIPShopItem : public UIBaseItem {
    FIELDS(UI_VIPShopItem, UIBaseItem, m_ItemName, m_ItemPrice, m_DiamondNum, m_ItemIcon, m_BarBk, m_AwardDiamondIcon, m_IconBk,
           m_ItemBk, HelpButton, mBuyBtn, mCardItem, mFirstChargeItem, mOtherAwardItem)
public:
    Slot<const PayGoodItemData&> OnSelectedItem;

    void Init();  // called once for each row; does nothing, but patches can replace it
    void SetItemData(const PayGoodItemData& good);

    void Awake() override;

private:
    void ClickBuy();
    void ClickHelp();
    void ShowCard();
    void ShowPack();
    void SetGreyedOut(bool greyedOut);

    Ref<Text> m_ItemName, m_ItemPrice, m_DiamondNum;
    Ref<Image> m_ItemIcon, m_BarBk, m_AwardDiamondIcon, m_IconBk, m_ItemBk;
    Ref<Button> HelpButton, mBuyBtn;
    Ref<UI_CardAward> mCardItem;
    Ref<UI_FirstCharge> mFirstChargeItem;
    Ref<UI_OtherAward> mOtherAwardItem;
    PayGoodItemData mCurGoodItem;  // a copy, which a new list of goods does not change
};
