/*
 * Lets the player pick one of two lucky wheels, spin it, replace its prizes, read the win records
 * and buy coins. TurntChoosePanel leaves the choice in UI_Main::turnChooseId, and
 * UI_TurntablePanel reads it on opening. From then on m_Currenttype decides which pointer, coin,
 * price and request type apply. Clicks send requests, the message handlers store the answers in
 * the player data, and OnRefreshData then redraws from there. Because an answer may belong to the
 * wheel that was selected before, stored data is compared with m_Currenttype before it is drawn.
 */
#include "features/activities/wheel/LuckyWheelWindow.h"

#include "core/Global.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/records/ShopRecords.h"
#include "data/tables/ItemTables.h"
#include "features/activities/wheel/WheelPointer.h"
#include "features/activities/wheel/WheelWindow.h"
#include "features/main/UI_Main.h"
#include "net/NetGameManager.h"
#include "platform/motion/Clip.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/boxes/EventMask.h"
#include "ui/boxes/ItemDealNoItem.h"
#include "ui/cells/UI_ItemCell.h"
#include "ui/tips/TopTips.h"

namespace {
enum WheelType { Common = 1, Great };
}  // namespace

// Ids of items and currencies
static constexpr int kGold = 1;
static constexpr int kDiamonds = 2;
static constexpr int kLuckyCoin = 4;  // for the common wheel
static constexpr int kGreatCoin = 5;  // for the great wheel

// Returns whether the player has reached this VIP level or the required player level. If not, a tip names both.
static bool CheckUnlocked(int vip) {
    // Either condition is enough. The level is the same for both wheels, while the VIP level
    // depends on the caller.
    const bool open = Player().m_vip >= vip || Player().m_level >= GameConfigData::diallv;
    if (!open) TopTips::ShowTopTipsWithParam(1084, {GameConfigData::diallv, vip});  // "Reach level {0} or VIP {1} first."
    return open;
}

// The price in diamonds for replacing a wheel's prizes.
static int RefreshPrice(int type) { return type == Common ? GameConfigData::dialcost1 : GameConfigData::dialcost2; }

// ---- Choosing a wheel
void TurntChoosePanel::OnAwake() {
    HOTFIX(OnAwake);
    m_CommonBtn->onClick.Subscribe(this, [this] { OpenWheel(Common); });
    m_AdvancedBtn->onClick.Subscribe(this, [this] { OpenWheel(Great); });
    m_CloseBtn->onClick.Subscribe(this, &TurntChoosePanel::ClickClose);
    SetCaptions({{m_CommonText, 1134}, {m_AdvancedText, 1133}});
}

void TurntChoosePanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // ClickClose resets this flag, but OpenWheel leaves it set when it moves on to the wheel
    // window.
    UIManager::isJumpMainUI = true;
}

void TurntChoosePanel::OpenWheel(int type) {
    HOTFIX(OpenWheel, type);
    if (type == Great && !CheckUnlocked(GameConfigData::dialvip2)) return;
    // Must be stored before the window opens, since UI_TurntablePanel::OnInitedData reads it.
    // Without a UI_Main instance the choice is lost and the common wheel opens.
    if (UI_Main::mInstance) UI_Main::mInstance->turnChooseId = type;
    CloseUIForm();
    UIManager::ShowUIForms(UIFormConst::TurntablePanel);
}

void TurntChoosePanel::ClickClose() {
    HOTFIX(ClickClose);
    UIManager::isJumpMainUI = false;
    CloseUIForm();
}

// ---- Opening
void UI_TurntablePanel::OnAwake() {
    HOTFIX(OnAwake);
    CoinWheelWindow::OnAwake();
    BindButtons();
    SetCaptions({{m_TurnShopText, 1135},
                 {m_RefreshBtnText, 1034},
                 {m_commonBtnText, 1134},
                 {m_advancedBtnText, 1133},
                 {m_RecordTitle, 1136}});
}

void UI_TurntablePanel::BindButtons() {
    HOTFIX(BindButtons);
    m_commonBtn->onClick.Subscribe(this, [this] { SelectWheel(Common); });
    m_advancedBtn->onClick.Subscribe(this, [this] { SelectWheel(Great); });
    m_RecordBtn->onClick.Subscribe(this, &UI_TurntablePanel::ClickRecords);
    m_RecordCloseBtn->onClick.Subscribe(this, [this] { m_RecordObj->SetActive(false); });
    m_RefreshBtn->onClick.Subscribe(this, &UI_TurntablePanel::ClickRefresh);
    m_AddBtn->onClick.Subscribe(this, &UI_TurntablePanel::ClickAdd);
    m_ShopBtn->onClick.Subscribe(this, &UI_TurntablePanel::ClickShop);
}

void UI_TurntablePanel::Start() {
    HOTFIX(Start);
    constexpr float kLowestPoint = -127;
    for (const auto& gem : {m_gem1, m_gem2})  // they float up and down
        Tween::LocalY(Ref<Node>(gem->node()), kLowestPoint, 1).Ease(Ease::InOutQuad).Loops(-1, Loop::BackAndForth);
}

void UI_TurntablePanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    CoinWheelWindow::OnInitedData(data);
    m_RecordObj->SetActive(false);
    // The condition groups as (no instance || id == Common) ? Common : Great, so an id other than
    // Common selects the great wheel.
    SelectWheel(!UI_Main::mInstance || UI_Main::mInstance->turnChooseId == Common ? Common : Great);
}

void UI_TurntablePanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    // A refresh without arguments is dropped here, whereas WheelWindow::OnRefreshData would treat
    // it as ShowTurntableInfo.
    if (data.empty()) return;
    switch (data.Get<RefreshTurntable>(0).value_or(RefreshTurntable::ShowTurntableInfo)) {
        case RefreshTurntable::RefreshTurn: return AnimateNewPrizes();
        case RefreshTurntable::TurntableRecord: return ShowRecords();
        case RefreshTurntable::CostIconNum: return ShowCoins();
        // Won and Refused also take this way, so the course of a spin stays in the base classes.
        default: return CoinWheelWindow::OnRefreshData(data);
    }
}

// ---- The selected wheel
void UI_TurntablePanel::SelectWheel(int type) {
    HOTFIX(SelectWheel, type);
    // The pointer is tested first, so that a click during a spin has no effect and shows no tip
    // about the VIP level.
    if (Pointer()->IsTurning() || (type == Great && !CheckUnlocked(GameConfigData::dialvip2))) return;
    // Must precede the calls below: Pointer(), ShowPage and RequestWheel all read the new type.
    // ResetPointer thus puts the newly selected pointer upright, not the previous one.
    m_Currenttype = type;
    ResetPointer();
    ShowPage();
    // TryBeginSpin refuses to spin while a clip is playing, so the player has to wait for this
    // change to end.
    if (auto clips = node().Get<ClipPlayer>()) clips->Play(type == Common ? "TurnAni1" : "TurnAni");
    RequestWheel();
}

void UI_TurntablePanel::ShowPage() {
    HOTFIX(ShowPage);
    const bool common = m_Currenttype == Common;
    // ShowWheel shows them again once the stored info has the selected type.
    m_TurnItemObj->SetActive(false);  // until the prizes have arrived
    m_ptzhizhenObj->SetActive(common);
    m_gjzhizhenObj->SetActive(!common);
    for (const auto& part : {m_AddBtn, m_HelpBtn, m_ShopBtn}) part->SetActive(common);
    m_commonBgObj->SetActive(common);
    m_commonBg->SetActive(common);
    m_advancedBgObj->SetActive(!common);
    m_advancedBg->SetActive(!common);
    m_gem3->SetActive(!common);
    m_CostNum->node().SetLocalPos({common ? -4 : 12, 0, 0});  // centred beside m_AddBtn, if visible
    ShowCost();
}

Ref<WheelPointer> UI_TurntablePanel::Pointer() const {
    HOTFIX(Pointer);
    // Both pointers are UI_TurnControl objects and share its static IsMove, so IsTurning gives the
    // same answer for either.
    return m_Currenttype == Common ? m_ptzhizhenObj : m_gjzhizhenObj;
}

int UI_TurntablePanel::CostItem() const {
    HOTFIX(CostItem);
    return m_Currenttype == Common ? kLuckyCoin : kGreatCoin;
}

int UI_TurntablePanel::TenCost() const {
    HOTFIX(TenCost);
    return m_Currenttype == Common ? 8 : 10;  // ten spins of the common wheel are cheaper than single ones
}

bool UI_TurntablePanel::AllowsTen() const {
    HOTFIX(AllowsTen);
    // Not a silent query: if the wheel is locked, CheckUnlocked also shows the tip.
    return CheckUnlocked(m_Currenttype == Common ? GameConfigData::dialvip : GameConfigData::dialvip2);
}

// ---- The wheel's prizes
void UI_TurntablePanel::RequestWheel() {
    HOTFIX(RequestWheel);
    NetGameManager::sendmsg(GAME_MSG_ID::TURNTABLEINFO, {{"type", m_Currenttype}});
}

void UI_TurntablePanel::ShowWheel() {
    HOTFIX(ShowWheel);
    const TurnTableInfo& info = Player().mTurntableinfo;
    // After a quick change of wheels, the answer for the previous one can still arrive. It is
    // skipped here, and the request sent by SelectWheel brings the right one.
    if (!info.turnInfoList || info.type != m_Currenttype) return;
    m_TurnItemObj->SetActive(true);
    ShowSlots(*info.turnInfoList);
    ShowRefreshCost(*info.turnInfoList);
    ShowCoins();
    // The TurntableInfo handler has set this timer from the seconds sent by the server.
    ShowCountdown(GameConfigData::TurnRefreshTime, m_RefreshTime, {this, &UI_TurntablePanel::RequestWheel});
}

void UI_TurntablePanel::ShowSlots(const TurnInfo& wheel) {
    HOTFIX(ShowSlots, wheel);
    // Hides all slots first, because the loop skips unknown or misplaced rows and their old prizes
    // would otherwise remain visible.
    HideSlots();
    for (std::size_t i = 0; i < wheel.tableIdList.size(); ++i) {
        auto row = TableWrapper<TurntableData>::Instance->GetData(wheel.tableIdList[i]);
        // Positions count from 1 and the list from 0: the row at index 2 is shown only if its
        // Position is 3.
        if (!row || row->Position != static_cast<int>(i) + 1) continue;
        // A prize with BuyNumber 3 turns grey once its count reaches 3. If countList is shorter
        // than the list of ids, the remaining prizes count as available.
        const bool soldOut = i < wheel.countList.size() && wheel.countList[i] >= row->BuyNumber;
        ShowSlot(i, {row->ItemId, row->Num}, soldOut);
    }
}

void UI_TurntablePanel::ShowRefreshCost(const TurnInfo& wheel) {
    HOTFIX(ShowRefreshCost, wheel);
    const bool free = wheel.refresh != 0;
    m_RefreshCostIcon->SetActive(!free);
    m_RefreshBtnText->node().SetLocalPos({free ? 0 : 28, 0, 0});  // leaves room for the price
    m_RefreshCostNum->text = std::to_string(RefreshPrice(m_Currenttype));
}

std::vector<WheelPrize> UI_TurntablePanel::Prizes() const {
    HOTFIX(Prizes);
    // Despite its name, itemId holds ids of TurntableData rows, not of items.
    return PrizesOf<TurntableData>(Player().mTurnTableAwakeInfo.itemId);
}

int UI_TurntablePanel::WonSlot() const {
    HOTFIX(WonSlot);
    // It is 0 after several spins at once, which makes the pointer stop upright.
    return Player().mTurnTableAwakeInfo.Position;
}

bool UI_TurntablePanel::IsSpunWheelShown() const {
    HOTFIX(IsSpunWheelShown);
    // The player can change wheels while a spin request is pending. The result then has the other
    // type, and TurnPointer shows tips instead of turning the wrong pointer.
    return Player().mTurnTableAwakeInfo.type == m_Currenttype;
}

GAME_MSG_ID UI_TurntablePanel::SpinRequest() const {
    HOTFIX(SpinRequest);
    return GAME_MSG_ID::TURNTABLE;
}

// ---- Replacing the prizes
void UI_TurntablePanel::ClickRefresh() {
    HOTFIX(ClickRefresh);
    const TurnTableInfo& info = Player().mTurntableinfo;
    // The refresh flag below must belong to the selected wheel, so nothing is sent until its info
    // has arrived.
    if (!info.turnInfoList || info.type != m_Currenttype) return;
    const bool free = info.turnInfoList->refresh != 0;
    const bool affordable = Player().m_diamond >= RefreshPrice(m_Currenttype);
    // A free refresh passes whatever the number of diamonds.
    if (!free && !affordable) return TopTips::ShowTopTips(52);  // "Not enough diamonds"
    NetGameManager::sendmsg(GAME_MSG_ID::TURNTABLEREFRESH, {{"type", m_Currenttype}});
}

void UI_TurntablePanel::AnimateNewPrizes() {  // the new prizes arrive while the slots are hidden
    HOTFIX(AnimateNewPrizes);
    constexpr double kDuration = 0.5;
    constexpr float kScale = 0.8F;
    // The animation takes 2 * 0.5 = 1 second and then hides the mask itself. The 2 seconds given
    // here leave a margin.
    EventMask::Show(4 * kDuration);
    Sequence change(this);
    for (const auto& cell : itemList) {
        change.At(0, Tween::Scale(Ref<Node>(cell->node()), 0, kDuration).Ease(Ease::OutCirc));
        // Starts when the shrinking ends. The cells come to rest at 0.8 of full size, not at 1.
        change.At(kDuration, Tween::Scale(Ref<Node>(cell->node()), kScale, kDuration).Ease(Ease::OutCirc));
    }
    change.Call([] { EventMask::Hide(); });
}

// ---- Records of won prizes
void UI_TurntablePanel::ClickRecords() {
    HOTFIX(ClickRecords);
    NetGameManager::sendmsg(GAME_MSG_ID::TURNTABLERECORDALL, {{"type", m_Currenttype}});
}

void UI_TurntablePanel::ShowRecords() {
    HOTFIX(ShowRecords);
    const TurnTableRecordAllInfo& records = Player().mTurnTableRecordAllInfo;
    m_RecordObj->SetActive(true);
    if (records.type != m_Currenttype) return;
    // The loop appends to the text, so without this the records would pile up each time the list
    // is shown.
    m_Record->text.clear();
    for (const RecordInfo& record : records.recordInfoList) {
        auto item = TableWrapper<ItemData>::Instance->GetData(record.itemId);
        if (!item) continue;
        // Three coins with item id 4 are shown as "x3". Gold, with id 1, and single items get no
        // amount.
        const bool showsAmount = record.itemId > kGold && record.itemNum >= 2;
        const std::string amount = showsAmount ? "x" + std::to_string(record.itemNum) : "";
        const std::string prize = Global::TextOf(item->Name) + amount;
        // The line breaks on both sides leave an empty line between two records.
        m_Record->text += "\n" + Text::Plain(record.name) + "   " + Show(1141) + "   " + prize + "\n";
    }
}

// ---- Buying coins, and the shop
void UI_TurntablePanel::ClickAdd() {
    HOTFIX(ClickAdd);
    const std::string title = Show(1145);
    const std::string buttonText = Show(5156);
    const int price = GameConfigData::dialbuy1;
    const int diamonds = Player().m_diamond;
    // With 250 diamonds and a price of 100, the division rounds down to 2 coins. A price below 1
    // would divide by zero or give a negative limit, so the limit is then 1.
    const int maxCoins = price < 1 ? 1 : diamonds / price;
    constexpr int kInitialCoins = 0;
    // The type is fixed, as ShowPage shows m_AddBtn for the common wheel only. A successful answer
    // comes back as CostIconNum and updates the coins.
    auto buy = [](int count) {
        NetGameManager::sendmsg(GAME_MSG_ID::TURNTABLEBUYCOIN, {{"type", static_cast<int>(Common)}, {"count", count}});
    };
    ItemDealNoItem::SetDealTip(title, buttonText, kInitialCoins, price, kDiamonds, maxCoins, diamonds, ItemDealNoItem::BuyTurns,
                               {this, buy});
}

void UI_TurntablePanel::ClickShop() {
    HOTFIX(ClickShop);
    // The form is opened without arguments, so the kind of shop is put into the player data
    // beforehand.
    Player().m_CurrentShopType = static_cast<int>(enumShopType::lucky);
    UIManager::ShowUIForms(UIFormConst::HeroShopPanel);
}
