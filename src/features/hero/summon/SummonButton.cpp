/*
 * Works out what a summon button costs, shows it and asks the server for the summon.
 * SetUIFirstPage and SetUISencondPage pick a table row and a payment, and ShowPrice or ShowFree
 * hands the result to Show, which stores the payment in mCurBtnState. A click runs Call, where
 * CallType turns the kind, the stored payment and the button's index into the server's number, so
 * a button has to be set up before it is pressed. The first page's buttons also leave their kind
 * and index in UI_CallHeroPanel, from which the buttons below a result are set up.
 */
#include "features/hero/summon/SummonButton.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "features/hero/summon/SummonResult.h"
#include "features/hero/summon/SummonWindow.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

static constexpr int kDiamond = 2, kFriendPoint = 14;  // item ids

void UI_CallBtn::Awake() {
    HOTFIX(Awake);
    mCallBtn->onClick.Subscribe(this, &UI_CallBtn::Call);
}

// ---- The price. The table's rows 1 to 3 are for one hero of each kind, rows 4 to 6 for ten.
static constexpr int kKinds = 3;
// Kinds count from 0 and rows from 1, so the order of SummonKind has to match the table: Diamond
// (1) with button 1 gives 1 + 1 + 3 = 5.
static int RowOf(SummonKind kind, int button) { return 1 + static_cast<int>(kind) + kKinds * button; }

// A row that is not in the table counts as too few tickets.
static bool HasTickets(int row) {
    auto price = TableWrapper<ExtractCardData>::Instance->GetData(row);
    return price && Player().GetItemCount(price->ItemId) >= price->ItemCost;
}

// Only the Diamond kind depends on the tickets. Normal asks for them even if the player has too
// few, and Friendship takes points in any case.
static BtnNeedState PaymentFor(SummonKind kind, bool tickets) {
    if (kind == SummonKind::Friendship) return BtnNeedState::Friend;
    return kind == SummonKind::Normal || tickets ? BtnNeedState::Prop : BtnNeedState::Diamond;
}

static bool IsFree(SummonKind kind) {
    const PlayerData& player = Player();
    return (kind == SummonKind::Normal && player.mNormalCallState == enumCallHeroState::Free) ||
           (kind == SummonKind::Diamond && player.mDiamondCallState == enumCallHeroState::Free);
}

void UI_CallBtn::SetUIFirstPage() {
    HOTFIX(SetUIFirstPage);
    // Only the button for one hero can be free, and this is checked before the price, so a free
    // summon wins over tickets.
    if (mBtnIdx == 0 && IsFree(mCurType)) return ShowFree();
    const int row = RowOf(mCurType, mBtnIdx);
    ShowPrice(row, PaymentFor(mCurType, HasTickets(row)));
}

void UI_CallBtn::SetUISencondPage(SummonKind tableType, int btnIndex) {
    HOTFIX(SetUISencondPage, tableType, btnIndex);
    mCurType = tableType;
    // For Diamond, both buttons use the row of the last press and their own index selects the
    // payment: after ten heroes (btnIndex 1) both read row 5, button 0 with tickets and button 1
    // with diamonds. For the other kinds, the index selects the row as on the first page.
    ShowPrice(RowOf(tableType, tableType == SummonKind::Diamond ? btnIndex : mBtnIdx), PaymentFor(tableType, mBtnIdx == 0));
}

void UI_CallBtn::ShowPrice(int row, BtnNeedState pay) {
    HOTFIX(ShowPrice, row, pay);
    auto price = TableWrapper<ExtractCardData>::Instance->GetData(row);
    // Without a row the button keeps its former price and payment.
    if (!price) return;
    const bool isForOneHero = row <= kKinds;
    const int caption = isForOneHero ? 5146 : 5145;
    if (pay == BtnNeedState::Prop) Show(pay, price->ItemId, price->ItemCost, caption);
    if (pay == BtnNeedState::Diamond) Show(pay, kDiamond, price->DiamondCost, caption);
    if (pay == BtnNeedState::Friend) Show(pay, kFriendPoint, price->FriendshipCost, caption);
}

void UI_CallBtn::ShowFree() {
    HOTFIX(ShowFree);
    Show(BtnNeedState::Free, 0, 0, 5118);
}

void UI_CallBtn::Show(BtnNeedState pay, int item, int amount, int caption) {
    HOTFIX(Show, pay, item, amount, caption);
    const bool free = pay == BtnNeedState::Free;
    // CallType reads this state on a click, so what is shown and what is requested stay in step.
    mCurBtnState = pay;
    mNeedItemTabId = item;
    mNeedItemNum = amount;
    mNeedIcon->SetActive(!free);
    mNeedNum->SetActive(!free);
    if (!free) SetItemIcon(mNeedIcon, item);
    mNeedNum->text = std::to_string(amount);
    mBtnDesc->text = Global::TextOf(caption);
    // The caption stands 30 further to the right when the icon and the amount are shown beside it.
    mBtnDesc->node().SetLocalPos({free ? 0.0F : 30.0F, 2, 0});
}

// ---- Summoning
namespace {
// The server's numbers for one kind of summons. -1: not available.
struct CallTypes {
    int free, oneHero, tenHeroes;
};
}  // namespace

// The payment changes the numbers of the Diamond kind only. A free Diamond summon is not paid with
// Prop, so it gets to the last line and its 6.
static CallTypes TypesOf(SummonKind kind, BtnNeedState pay) {
    if (kind == SummonKind::Normal) return {.free = 3, .oneHero = 1, .tenHeroes = 2};
    if (kind == SummonKind::Friendship) return {.free = -1, .oneHero = 9, .tenHeroes = 10};
    if (pay == BtnNeedState::Prop) return {.free = -1, .oneHero = 7, .tenHeroes = 8};
    return {.free = 6, .oneHero = 4, .tenHeroes = 5};
}

int UI_CallBtn::CallType() const {
    HOTFIX(CallType);
    if (mCurBtnState == BtnNeedState::None) return -1;
    const CallTypes types = TypesOf(mCurType, mCurBtnState);
    if (mCurBtnState == BtnNeedState::Free) return types.free;
    // Below a result of the Diamond kind, both buttons repeat the last summon. They differ in the payment only.
    const bool repeatsLast = mCurType == SummonKind::Diamond && !mIsFront;
    // After ten Diamond heroes mClickBtnIndex is 1, so the button for tickets yields 8 and the one
    // for diamonds 5.
    const int button = repeatsLast ? UI_CallHeroPanel::mInstance->mClickBtnIndex : mBtnIdx;
    return button == 0 ? types.oneHero : types.tenHeroes;
}

void UI_CallBtn::Call() {
    HOTFIX(Call);
    if (NetGameManager::HasPendingRequest(GAME_MSG_ID::CALLHERO)) return;  // the previous result has to be shown first
    // Kinds count from 0 and the window's animations from 1, so Normal plays "CallHero1".
    UI_CallResultWin::callType = static_cast<int>(mCurType) + 1;
    const int type = CallType();
    // Buttons below a result must not write here: for Diamond their index means the payment, and
    // pressing the one for diamonds (1) after a single summon would turn the next repeat into ten
    // heroes.
    if (mIsFront) {
        UI_CallHeroPanel::mInstance->mClickTableType = mCurType;
        UI_CallHeroPanel::mInstance->mClickBtnIndex = mBtnIdx;
    }
    NetGameManager::sendmsg(GAME_MSG_ID::CALLHERO, {{"callType", type}});
}
