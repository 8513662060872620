#pragma once
#include "data/records/ShopRecords.h"
#include "features/shop/ShopWindow.h"

struct Toggle;

// The window for all shops except the ordinary one, with eight items per page. Shows the shop PlayerData::m_CurrentShopType.
class UI_HeroShopPanel : public ShopWindow {
    FIELDS(UI_HeroShopPanel, ShopWindow, m_PrevPagButton, m_NextPagButton, m_Paging, m_RefreshText, m_Time, m_CurrentHaveCount,
           m_CostIcon, m_MonthlyTog, m_Tog1, m_Tog2, selectImg1, selectImg2, dengLou)
    OPTIONAL_FIELDS(UI_HeroShopPanel, m_CurrentShopPag, m_MonthlyType)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;

protected:
    UIFormConst CellTemplate() const override;
    int ShopType() const override;
    void FillSlots() override;
    void ConfirmRefresh() override;
    void ConfirmBuy(int index, int tabId, int price) override;
    float SlideOutSeconds() const override { return 0.5F; }

private:
    std::vector<int> TabGoods() const;  // as indices into the shop's list
    void ShowPage(int page);
    void ShowMoney();
    void ShowRefreshState();
    void ShowTab(int tab);
    void PrevPage();
    void NextPage();

    Ref<Button> m_PrevPagButton, m_NextPagButton;
    Ref<Text> m_Paging, m_RefreshText, m_Time, m_CurrentHaveCount;
    Ref<Image> m_CostIcon;
    Ref<Image> selectImg1, selectImg2;  // mark the selected tab
    Ref<Node> m_MonthlyTog;  // the tabs of the monthly shop
    Ref<Node> dengLou;  // decoration of the other shops
    Ref<Toggle> m_Tog1, m_Tog2;
    int m_CurrentShopPag = 1;
    int m_MonthlyType = 0;  // the selected tab
};
