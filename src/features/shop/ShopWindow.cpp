#include "features/shop/ShopWindow.h"

#include "core/GameManager.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/shop/MarketItem.h"
#include "net/NetGameManager.h"
#include "platform/assets/Template.h"
#include "platform/ui/Button.h"

// ---- Opening
void ShopWindow::OnAwake() {
    HOTFIX(OnAwake);
    m_RefreshBtn->onClick.Subscribe(this, &ShopWindow::ClickRefresh);
    m_CloseBtn->onClick.Subscribe(this, &ShopWindow::CloseUIForm);
    m_Position.clear();  // a template may bring some that nobody has filled in
    for (const Ref<Node>& slot : m_Toptransform) m_Position.push_back({slot->LocalPos()});
    Utility::StartCoroutine(MakeCells());  // continues while the window is hidden
}
Routine ShopWindow::MakeCells() {
    HOTFIX_ROUTINE(MakeCells);
    auto load = LoadManager::LoadUIPrefab(CellTemplate());
    m_loaded = true;
    co_await load;
    if (!load.Result()) co_return;
    for (const Ref<Node>& slot : m_Toptransform) {
        Ref<UI_MarketItem> cell = load.Result()->Make(slot)->GetOrAdd<UI_MarketItem>();
        cell->OnSelectedItem = {this, &ShopWindow::Buy};
        cell->SetActive(false);
        m_cells.push_back(cell);
    }
}
void ShopWindow::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    b_firstEnterUI = true;
    b_CanReduceTime = false;
    m_slide.Kill();
    PutOnTop();
    AskAgain();
}
void ShopWindow::OnDisplay() {  // another shop's items may have replaced this one's
    HOTFIX(OnDisplay);
    AskAgain();
}
void ShopWindow::OnReconnect() {  // the items, or the response to a purchase, may have been lost
    HOTFIX(OnReconnect);
    AskAgain();
}
void ShopWindow::AskAgain() {
    HOTFIX(AskAgain);
    m_asking.Stop();
    m_asking = StartRoutine(AskForGoods());
}
Routine ShopWindow::AskForGoods() {
    HOTFIX_ROUTINE(AskForGoods);
    co_await While([this] { return m_cells.empty() || GameManager::GameNet()->iswaiting(); });
    NetGameManager::sendmsg(GAME_MSG_ID::SHOPINFO, {{"shopType", ShopType()}});
    m_due = true;
}

void ShopWindow::OnLateDestroy() {
    HOTFIX(OnLateDestroy);
    if (m_loaded) LoadManager::UnLoadUIPrefab(CellTemplate());
}

// ---- The slots
void ShopWindow::PutOnTop() {
    HOTFIX(PutOnTop);
    for (std::size_t i = 0; i < m_Toptransform.size(); ++i) m_Toptransform[i]->SetLocalPos(m_Position.at(i).TopPosition);
}
TweenRef ShopWindow::Slide(const std::vector<Ref<Node>>& places, double each) {  // moves the slots one after the other
    HOTFIX(Slide, places, each);
    m_slide.Kill();
    Sequence all(this);
    for (std::size_t i = 0; i < std::min(m_Toptransform.size(), places.size()); ++i)
        all.Then(Tween::LocalMove(m_Toptransform[i], places[i]->LocalPos(), each).Ease(Ease::OutCubic));
    return m_slide = all;
}
void ShopWindow::SlideIn() {
    HOTFIX(SlideIn);
    b_firstEnterUI = false;
    Slide(m_MiddleTransform, 0.1);
}
void ShopWindow::SlideOut() {
    HOTFIX(SlideOut);
    m_WaitTime = DropTime();
    b_CanReduceTime = true;
    Slide(m_BottomTransform, DropTime() / 10).OnEnd([this] { Fill(); });
}
void ShopWindow::ShowGoods() {
    HOTFIX(ShowGoods);
    if (!b_firstEnterUI) return SlideOut();
    SlideIn();
    Fill();
}
void ShopWindow::OnUpdate() {
    HOTFIX(OnUpdate);
    if (!b_CanReduceTime) return;
    m_WaitTime -= Clock::delta;
    if (m_WaitTime > 0 || m_slide.Playing()) return;  // waits until all slots have dropped out
    b_CanReduceTime = false;
    PutOnTop();
    SlideIn();
}

bool ShopWindow::HasGoods() const {
    HOTFIX(HasGoods);
    return Player().m_ShopListInfo.m_shopType == ShopType();
}
bool ShopWindow::StillHasGoods() {
    HOTFIX(StillHasGoods);
    if (HasGoods()) m_due = false;
    else if (!m_due) AskAgain();
    return HasGoods();
}
void ShopWindow::ShowTimeLeft(const Ref<Text>& text) {
    HOTFIX(ShowTimeLeft, text);
    ShowCountdown(GameConfigData::MarketplaceRefreshTimer, text, {this, &ShopWindow::TimeIsUp});
}
void ShopWindow::TimeIsUp() {
    HOTFIX(TimeIsUp);
    if (IsActive()) AskAgain();
}

// ---- Requests
void ShopWindow::ClickRefresh() {  // the price of a refresh is only known with the items
    HOTFIX(ClickRefresh);
    HasGoods() ? Refresh() : AskAgain();
}
void ShopWindow::SendRefresh(bool free) {
    HOTFIX(SendRefresh, free);
    NetGameManager::sendmsg(GAME_MSG_ID::SHOPREFRESH, {{"shopType", ShopType()}, {"isFree", free ? 1 : 0}});
}
void ShopWindow::SendBuy(int index, int tabId, std::optional<int> count) {
    HOTFIX(SendBuy, index, tabId, count);
    const auto& goods = Player().m_ShopListInfo.m_SellList;
    if (const auto place = static_cast<std::size_t>(index); place < goods.size()) goods[place]->asked = count.value_or(1);
    JsonDoc request{{"shopType", ShopType()}, {"index", index}, {"tabId", tabId}};
    if (count) request = {{"shopType", ShopType()}, {"index", index}, {"tabId", tabId}, {"num", *count}};
    NetGameManager::sendmsg(GAME_MSG_ID::SHOPBUY, std::move(request));
}
