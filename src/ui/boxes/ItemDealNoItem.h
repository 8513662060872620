#pragma once
#include "ui/boxes/CountDialog.h"

// Asks how many times to buy or to spend something that is no item.
class ItemDealNoItem : public CountDialog {
    FIELDS(ItemDealNoItem, CountDialog, m_MaxBuyDesc)
public:
    // What it is for; the limits differ.
    enum Use { BuyChallenges, BuyTurns, SpendStamina, SpendProduce, SpendBossTokens, BuyBossTickets, BuyInShop };

    // `_MaxNum`: no more than that; `_AllNum`: what the player has to pay with.
    static void SetDealTip(std::string _title, std::string _dealBtnDesc, int _initNum, int _onePrice, int _moneyTabId,
                           int _MaxNum, int _AllNum, int _ItemType, Slot<int> _dealbc);
    static void SetMaxBuyTimesDealTip(std::string _title, std::string _dealBtnDesc, int _initNum, int _onePrice, int _moneyTabId,
                                      int _MaxNum, int _AllNum, int _ItemType, std::int64_t _maxBuyTimes, Slot<int> _dealbc);

    void OnInitedData(const Args& data) override;

protected:
    std::int64_t Allowed(std::int64_t count) const override;
    void ShowCount(std::int64_t count) override;
    void Deal(std::int64_t count) override;
    void Add() override;

private:
    Ref<Text> m_MaxBuyDesc;
};
