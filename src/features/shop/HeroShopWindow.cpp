#include "features/shop/HeroShopWindow.h"

#include "core/Global.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ActivityTables.h"
#include "data/tables/ItemTables.h"
#include "features/shop/MarketItem.h"
#include "features/shop/MarketplaceWindow.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/UIFormConst.h"
#include "ui/boxes/ItemDealNoItem.h"
#include "ui/boxes/MsgBox.h"
#include "ui/input/Tabs.h"
#include "ui/tips/TopTips.h"

constexpr int kPerPage = 8;
constexpr int kSecondTab = 700500;  // items of the monthly shop from this id on are on its second tab
constexpr int kChampionCoin = 35;  // item id
constexpr std::array<std::size_t, kPerPage> PositionIndex{1, 3, 5, 7, 0, 2, 4, 6};  // the slot for each item of a page

static const ShopListInfo& Shop() { return Player().m_ShopListInfo; }
static enumShopType Kind() { return static_cast<enumShopType>(Player().m_CurrentShopType); }

static bool HasRefresh() {
    return Kind() != enumShopType::valiant && Kind() != enumShopType::champion && Kind() != enumShopType::monthly;
}

static std::string NameOf(int item) {
    auto row = TableWrapper<ItemData>::Instance->GetData(item);
    return row ? Global::GetString(row->Name) : std::string();
}

// Returns how many of an item can still be bought: none if the list has changed since the slot was filled.
static int RemainingCount(int index, int tabId) {
    const auto& all = Shop().m_SellList;
    const auto position = static_cast<std::size_t>(index);
    auto row = TableWrapper<RandomShop>::Instance->GetData(tabId);
    return row && position < all.size() && all[position]->m_tabId == tabId ? row->BuyNumber - all[position]->m_sellOut : 0;
}

// ---- Opening
UIFormConst UI_HeroShopPanel::CellTemplate() const {
    HOTFIX(CellTemplate);
    return UIFormConst::HeroShopItem;
}

int UI_HeroShopPanel::ShopType() const {
    HOTFIX(ShopType);
    return Player().m_CurrentShopType;
}

void UI_HeroShopPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    UIType.UIFormLucencyType = UIFormLucenyType::Lucency;
    m_needAnimation = false;
    ShopWindow::OnAwake();
    m_PrevPagButton->onClick.Subscribe(this, &UI_HeroShopPanel::PrevPage);
    m_NextPagButton->onClick.Subscribe(this, &UI_HeroShopPanel::NextPage);
    BindTabs(std::array{m_Tog1, m_Tog2}, {this, &UI_HeroShopPanel::ShowTab});
    SetCaptions({{m_Title, 1033}, {m_RefreshText, 5118}});
}

void UI_HeroShopPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    const bool monthly = Kind() == enumShopType::monthly;
    m_MonthlyType = 0;
    m_Tog1->SetOn(true);
    selectImg1->SetActive(true);
    selectImg2->SetActive(false);
    for (const Ref<Component>& part :
         std::initializer_list<Ref<Component>>{m_Tog2, m_Time, m_CostIcon, m_RefreshCostIcon, m_PrevPagButton, m_NextPagButton})
        part->SetActive(false);  // hidden until the items have arrived
    for (const Ref<Text>& text : {m_CurrentHaveCount, m_Paging}) text->text.clear();
    m_RefreshBtn->SetActive(HasRefresh());
    m_MonthlyTog->SetActive(monthly);
    dengLou->SetActive(!monthly);
    m_CurrentShopPag = 1;
    ShopWindow::OnInitedData(data);
}

// ---- Refreshing
void UI_HeroShopPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    const auto part = data.Get<RefreshMarketplace>(0);
    if (!part || !EnsureOwnGoods()) return;
    m_Tog2->SetActive(std::ranges::any_of(Shop().m_SellList, [](const auto& goods) { return goods->m_tabId >= kSecondTab; }));
    ShowMoney();
    if (part == RefreshMarketplace::BuyRefresh) FillSlots();
    if (part != RefreshMarketplace::RefreshUI) return;
    m_CurrentShopPag = 1;
    m_RefreshCostNum->text = Global::SetCurrencyShow(Shop().m_refCostNum);
    ShowRefreshState();
    ShowGoods();
}

void UI_HeroShopPanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    if (HasOwnGoods()) ShowMoney();
}

void UI_HeroShopPanel::ShowMoney() {
    HOTFIX(ShowMoney);
    const int money = Shop().m_refCostId;
    m_CurrentHaveCount->text = Global::SetCurrencyShow(OwnedAmount(money));
    for (const Ref<Image>& icon : {m_CostIcon, m_RefreshCostIcon}) SetItemIcon(icon, money);
    m_CostIcon->SetActive(true);
}

void UI_HeroShopPanel::ShowRefreshState() {
    HOTFIX(ShowRefreshState);
    const bool canBeFree = Kind() == enumShopType::lucky;
    const bool countdownRuns = canBeFree && Shop().m_refTime > 0;
    const bool hasPrice = canBeFree ? countdownRuns : HasRefresh();
    ShowTimeLeft(m_Time);
    m_Time->SetActive(countdownRuns);
    m_RefreshCostIcon->SetActive(hasPrice);
    m_RefreshText->SetActive(!hasPrice);
}

std::vector<int> UI_HeroShopPanel::TabGoods() const {
    HOTFIX(TabGoods);
    std::vector<int> positions;
    if (!HasOwnGoods()) return positions;
    const bool hasTabs = Kind() == enumShopType::monthly;
    const auto& all = Shop().m_SellList;
    for (std::size_t i = 0; i < all.size(); ++i) {
        const int tab = all[i]->m_tabId >= kSecondTab ? 1 : 0;
        if (!hasTabs || tab == m_MonthlyType) positions.push_back(static_cast<int>(i));
    }
    return positions;
}

void UI_HeroShopPanel::FillSlots() {
    HOTFIX(FillSlots);
    const std::vector<int> goods = TabGoods();
    const int pages = (static_cast<int>(goods.size()) + kPerPage - 1) / kPerPage;  // rounded up
    m_CurrentShopPag = std::clamp(m_CurrentShopPag, std::min(1, pages), pages);
    m_PrevPagButton->SetActive(m_CurrentShopPag > 1);
    m_NextPagButton->SetActive(m_CurrentShopPag < pages);
    m_Paging->text = std::to_string(m_CurrentShopPag) + "/" + std::to_string(pages);
    const auto first = static_cast<std::size_t>(std::max(0, m_CurrentShopPag - 1) * kPerPage);
    for (std::size_t i = 0; i < std::min(PositionIndex.size(), Cells().size()); ++i) {
        const Ref<UI_MarketItem>& cell = Cells()[PositionIndex[i]];
        const bool exists = first + i < goods.size();
        cell->SetActive(exists);
        if (!exists) continue;
        const int position = goods[first + i];
        cell->Init(*Shop().m_SellList.at(static_cast<std::size_t>(position)), position);
    }
}

// ---- Pages and tabs
void UI_HeroShopPanel::ShowPage(int page) {
    HOTFIX(ShowPage, page);
    m_CurrentShopPag = page;
    FillSlots();
}

void UI_HeroShopPanel::PrevPage() {
    HOTFIX(PrevPage);
    ShowPage(m_CurrentShopPag - 1);
}

void UI_HeroShopPanel::NextPage() {
    HOTFIX(NextPage);
    ShowPage(m_CurrentShopPag + 1);
}

void UI_HeroShopPanel::ShowTab(int tab) {
    HOTFIX(ShowTab, tab);
    if (tab == m_MonthlyType) return;
    m_MonthlyType = tab;
    selectImg1->SetActive(tab == 0);
    selectImg2->SetActive(tab == 1);
    m_CurrentShopPag = 1;
    ShowGoods();
}

// ---- Player actions
void UI_HeroShopPanel::ConfirmRefresh() {
    HOTFIX(ConfirmRefresh);
    const bool countdownRuns = Shop().m_refTime > 0;
    const bool canBeFree = Kind() == enumShopType::lucky || Kind() == enumShopType::ordinary;
    if (canBeFree && !countdownRuns) return SendRefresh(false);
    const auto position = static_cast<std::size_t>(std::max(0, ShopType() - 1));
    const auto& items = GameConfigData::shoprefcostidList;
    const auto& amounts = GameConfigData::shoprefcostnumList;
    if (position >= std::min(items.size(), amounts.size())) return;
    Ask(Format(Global::GetString(1071), amounts[position], NameOf(items[position])),
        {this, [this, countdownRuns] { SendRefresh(countdownRuns); }});
}

void UI_HeroShopPanel::ConfirmBuy(int index, int tabId, int price) {
    HOTFIX(ConfirmBuy, index, tabId, price);
    if (Kind() != enumShopType::champion) return Ask(1052, {this, [this, index, tabId] { SendBuy(index, tabId, 1); }});
    const int coins = static_cast<int>(OwnedAmount(kChampionCoin));
    const int remaining = RemainingCount(index, tabId);
    if (coins < std::max(1, price)) return TopTips::ShowTopTips(Format(Global::GetString(520), NameOf(kChampionCoin)));
    if (remaining < 1) return;  // the slot is about to disappear, and the dialog would offer at least one item
    const int maxCount = price > 0 ? std::min(remaining, coins / price) : remaining;
    ItemDealNoItem::SetDealTip(Global::GetString(1105), Global::GetString(5156), 1, price, kChampionCoin, maxCount, coins,
                               ItemDealNoItem::BuyInShop,
                               {this, [this, index, tabId](int count) { SendBuy(index, tabId, count); }});
}
