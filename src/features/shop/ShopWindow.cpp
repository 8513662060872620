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
    m_Position.clear();  // a template may contain entries, but without positions
    for (const Ref<Node>& slot : m_Toptransform) m_Position.push_back({slot->LocalPos()});
    Utility::StartCoroutine(MakeCells());  // continues while the window is hidden
}

Routine ShopWindow::MakeCells() {
    HOTFIX_ROUTINE(MakeCells);
    auto load = LoadManager::LoadUIPrefab(CellTemplate());
    m_templateRequested = true;
    co_await load;
    if (!load.Result()) co_return;
    for (const Ref<Node>& slot : m_Toptransform) {
        Ref<UI_MarketItem> cell = load.Result()->Make(slot)->GetOrAdd<UI_MarketItem>();
        cell->OnSelectedItem = {this, &ShopWindow::ConfirmBuy};
        cell->SetActive(false);
        m_cells.push_back(cell);
    }
}

void ShopWindow::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    b_firstEnterUI = true;
    b_CanReduceTime = false;
    m_slide.Kill();
    ResetSlots();
    RequestGoods();
}

void ShopWindow::OnDisplay() {  // another shop's items may have replaced this one's
    HOTFIX(OnDisplay);
    RequestGoods();
}

void ShopWindow::OnReconnect() {  // the items, or the response to a purchase, may have been lost
    HOTFIX(OnReconnect);
    RequestGoods();
}

void ShopWindow::RequestGoods() {
    HOTFIX(RequestGoods);
    m_request.Stop();
    m_request = StartRoutine(SendGoodsRequest());
}

Routine ShopWindow::SendGoodsRequest() {
    HOTFIX_ROUTINE(SendGoodsRequest);
    co_await While([this] { return m_cells.empty() || GameManager::GameNet()->iswaiting(); });
    NetGameManager::sendmsg(GAME_MSG_ID::SHOPINFO, {{"shopType", ShopType()}});
    m_goodsRequested = true;
}

void ShopWindow::OnLateDestroy() {
    HOTFIX(OnLateDestroy);
    if (m_templateRequested) LoadManager::UnLoadUIPrefab(CellTemplate());
}

// ---- The slots
void ShopWindow::ResetSlots() {
    HOTFIX(ResetSlots);
    for (std::size_t i = 0; i < m_Toptransform.size(); ++i) m_Toptransform[i]->SetLocalPos(m_Position.at(i).TopPosition);
}

TweenRef ShopWindow::Slide(const std::vector<Ref<Node>>& positions, double seconds) {  // moves the slots one after the other
    HOTFIX(Slide, positions, seconds);
    m_slide.Kill();
    Sequence all(this);
    for (std::size_t i = 0; i < std::min(m_Toptransform.size(), positions.size()); ++i)
        all.Then(Tween::LocalMove(m_Toptransform[i], positions[i]->LocalPos(), seconds).Ease(Ease::OutCubic));
    m_slide = all;
    return m_slide;
}

void ShopWindow::SlideIn() {
    HOTFIX(SlideIn);
    b_firstEnterUI = false;
    Slide(m_MiddleTransform, 0.1);
}

void ShopWindow::SlideOut() {
    HOTFIX(SlideOut);
    m_WaitTime = SlideOutSeconds();
    b_CanReduceTime = true;
    Slide(m_BottomTransform, SlideOutSeconds() / 10).OnEnd([this] { FillSlots(); });
}

void ShopWindow::ShowGoods() {
    HOTFIX(ShowGoods);
    if (!b_firstEnterUI) return SlideOut();
    SlideIn();
    FillSlots();
}

void ShopWindow::OnUpdate() {
    HOTFIX(OnUpdate);
    if (!b_CanReduceTime) return;
    m_WaitTime -= Clock::delta;
    if (m_WaitTime > 0 || m_slide.Playing()) return;  // waits until all slots have dropped out
    b_CanReduceTime = false;
    ResetSlots();
    SlideIn();
}

bool ShopWindow::HasOwnGoods() const {
    HOTFIX(HasOwnGoods);
    return Player().m_ShopListInfo.m_shopType == ShopType();
}

bool ShopWindow::EnsureOwnGoods() {
    HOTFIX(EnsureOwnGoods);
    if (HasOwnGoods()) m_goodsRequested = false;
    else if (!m_goodsRequested) RequestGoods();
    return HasOwnGoods();
}

void ShopWindow::ShowTimeLeft(const Ref<Text>& text) {
    HOTFIX(ShowTimeLeft, text);
    ShowCountdown(GameConfigData::MarketplaceRefreshTimer, text, {this, &ShopWindow::OnCountdownEnded});
}

void ShopWindow::OnCountdownEnded() {
    HOTFIX(OnCountdownEnded);
    if (IsActive()) RequestGoods();
}

// ---- Requests
void ShopWindow::ClickRefresh() {  // the price of a refresh is only known with the items
    HOTFIX(ClickRefresh);
    if (HasOwnGoods()) ConfirmRefresh();
    else RequestGoods();
}

void ShopWindow::SendRefresh(bool countdownRuns) {
    HOTFIX(SendRefresh, countdownRuns);
    // Despite its name, "isFree" is 1 while the next refresh is not free yet.
    NetGameManager::sendmsg(GAME_MSG_ID::SHOPREFRESH, {{"shopType", ShopType()}, {"isFree", countdownRuns ? 1 : 0}});
}

void ShopWindow::SendBuy(int index, int tabId, std::optional<int> count) {
    HOTFIX(SendBuy, index, tabId, count);
    const auto& goods = Player().m_ShopListInfo.m_SellList;
    const auto position = static_cast<std::size_t>(index);
    if (position < goods.size()) goods[position]->pendingAmount = count.value_or(1);
    JsonDoc request{{"shopType", ShopType()}, {"index", index}, {"tabId", tabId}};
    if (count) request->Set("num", *count);
    NetGameManager::sendmsg(GAME_MSG_ID::SHOPBUY, std::move(request));
}
