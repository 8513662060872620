#pragma once
#include "features/shop/ShopWindow.h"

// What a shop's window has to update: the first argument of UIManager::RefreshUIForms.
enum class RefreshMarketplace {
    RefreshUI,  // new items have arrived
    RefreshTime,  // the time until the next free refresh has changed
    BuyRefresh  // an item was bought
};

// The window of the ordinary shop.
class UI_MarketplacePanel : public ShopWindow {
    FIELDS(UI_MarketplacePanel, ShopWindow, m_SkipBtn, m_Select, m_RefreshTime, m_Refresh, m_HaveGoldCount, m_HaveDiamondCount)
    OPTIONAL_FIELDS(UI_MarketplacePanel, m_Skip)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
    void OnDisplay() override;
    void OnReconnect() override;

protected:
    UIFormConst CellTemplate() const override;
    int ShopType() const override;
    void FillSlots() override;
    void ConfirmRefresh() override;
    void ConfirmBuy(int index, int tabId, int price) override;

private:
    void ShowMoney();
    void ShowRefreshState();
    void ShowSkip();
    void ClickSkip();

    Ref<Button> m_SkipBtn;
    Ref<Image> m_Select;
    Ref<Text> m_RefreshTime, m_Refresh, m_HaveGoldCount, m_HaveDiamondCount;
    int m_Skip = 0;  // 1: buys and refreshes without confirmation
};
