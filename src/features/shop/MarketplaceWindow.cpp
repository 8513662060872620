#include "features/shop/MarketplaceWindow.h"

#include "core/Global.h"
#include "core/PlayerPrefsKeys.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/shop/MarketItem.h"
#include "platform/base/Format.h"
#include "platform/prefs/Prefs.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/Captions.h"
#include "ui/UIFormConst.h"
#include "ui/boxes/MsgBox.h"

static const ShopListInfo& Shop() { return Player().m_ShopListInfo; }
static int RefreshPrice() { return GameConfigData::shoprefcostnumList.empty() ? 0 : GameConfigData::shoprefcostnumList.front(); }

// ---- Opening
UIFormConst UI_MarketplacePanel::CellTemplate() const {
    HOTFIX(CellTemplate);
    return UIFormConst::ShopItem;
}

int UI_MarketplacePanel::ShopType() const {
    HOTFIX(ShopType);
    return static_cast<int>(enumShopType::ordinary);
}

void UI_MarketplacePanel::OnAwake() {
    HOTFIX(OnAwake);
    ShopWindow::OnAwake();
    m_SkipBtn->onClick.Subscribe(this, &UI_MarketplacePanel::ClickSkip);
    SetCaptions({{m_Title, 5268}, {m_Refresh, 5118}});
}

void UI_MarketplacePanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    m_Skip = Prefs::Int(PlayerPrefsKeys::MarKetShopSkip);
    ShowSkip();
    ShowMoney();
    ShopWindow::OnInitedData(data);
}

// ---- Refreshing
void UI_MarketplacePanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    const auto part = data.Get<RefreshMarketplace>(0);
    ShowMoney();
    if (!part || !EnsureOwnGoods()) return;
    if (part == RefreshMarketplace::RefreshUI) ShowGoods();
    if (part == RefreshMarketplace::RefreshTime) ShowRefreshState();
    if (part == RefreshMarketplace::BuyRefresh) FillSlots();
}

void UI_MarketplacePanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    ShowMoney();
}

void UI_MarketplacePanel::OnDisplay() {
    HOTFIX(OnDisplay);
    ShowMoney();
    ShopWindow::OnDisplay();
}

void UI_MarketplacePanel::OnReconnect() {
    HOTFIX(OnReconnect);
    ShowMoney();
    ShopWindow::OnReconnect();
}

void UI_MarketplacePanel::FillSlots() {
    HOTFIX(FillSlots);
    ShowRefreshState();
    ShowMoney();
    m_RefreshCostNum->text = std::to_string(RefreshPrice());
    const auto& goods = Shop().m_SellList;
    for (std::size_t i = 0; i < Cells().size(); ++i) {
        const bool exists = HasOwnGoods() && i < goods.size();
        Cells()[i]->SetActive(exists);
        if (exists) Cells()[i]->Init(*goods[i], static_cast<int>(i));
    }
}

void UI_MarketplacePanel::ShowMoney() {
    HOTFIX(ShowMoney);
    m_HaveGoldCount->text = Global::SetCurrencyShow(Player().m_gold);
    m_HaveDiamondCount->text = std::to_string(Player().m_diamond);
}

void UI_MarketplacePanel::ShowRefreshState() {
    HOTFIX(ShowRefreshState);
    const bool countdownRuns = Shop().m_refTime > 0;
    ShowTimeLeft(m_RefreshTime);
    m_RefreshTime->SetActive(countdownRuns);
    m_RefreshCostIcon->SetActive(countdownRuns);
    m_Refresh->SetActive(!countdownRuns);
}

// ---- Player actions
void UI_MarketplacePanel::ShowSkip() {
    HOTFIX(ShowSkip);
    m_Select->SetActive(m_Skip != 0);
}

void UI_MarketplacePanel::ClickSkip() {
    HOTFIX(ClickSkip);
    m_Skip = m_Skip ? 0 : 1;
    Prefs::SetInt(PlayerPrefsKeys::MarKetShopSkip, m_Skip);
    Prefs::Save();
    ShowSkip();
}

void UI_MarketplacePanel::ConfirmRefresh() {
    HOTFIX(ConfirmRefresh);
    const bool countdownRuns = Shop().m_refTime > 0;
    if (!countdownRuns || m_Skip) return SendRefresh(countdownRuns);
    Ask(Format(Global::GetString(1066), RefreshPrice()), {this, [this] { SendRefresh(true); }});
}

void UI_MarketplacePanel::ConfirmBuy(int index, int tabId, int price) {
    HOTFIX(ConfirmBuy, index, tabId, price);
    if (m_Skip) return SendBuy(index, tabId, {});
    Ask(1052, {this, [this, index, tabId] { SendBuy(index, tabId, {}); }});
}
