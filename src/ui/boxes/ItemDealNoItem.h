#pragma once
#include "ui/boxes/CountDialog.h"

// Asks how many times to buy or spend something that is not an item.
class ItemDealNoItem : public CountDialog {
    FIELDS(ItemDealNoItem, CountDialog, m_MaxBuyDesc)
public:
    // What the number is for. SpendBossTokens and BuyBossTickets have limits besides `_MaxNum`.
    enum Use { BuyChallenges, BuyTurns, SpendStamina, SpendProduce, SpendBossTokens, BuyBossTickets, BuyInShop };

    // `_MaxNum`: upper limit; `_AllNum`: how much of the currency the player has.
    static void SetDealTip(std::string _title, std::string _dealBtnDesc, int _initNum, int _onePrice, int _moneyTabId,
                           int _MaxNum, int _AllNum, int _ItemType, Slot<int> _dealbc);
    // `_maxBuyTimes`: remaining purchases. They are only shown, for BuyBossTickets, and do not limit the number.
    static void SetMaxBuyTimesDealTip(std::string _title, std::string _dealBtnDesc, int _initNum, int _onePrice, int _moneyTabId,
                                      int _MaxNum, int _AllNum, int _ItemType, std::int64_t _maxBuyTimes, Slot<int> _dealbc);

    void OnInitedData(const Args& data) override;

protected:
    std::int64_t ClampCount(std::int64_t count) const override;
    void ShowCount(std::int64_t count) override;
    void OnConfirmed(std::int64_t count) override;
    void Add() override;

private:
    Ref<Text> m_MaxBuyDesc;
};
