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

static constexpr int kDiamond = 2, kFriendPoint = 14;  // items

void UI_CallBtn::Awake() {
    HOTFIX(Awake);
    mCallBtn->onClick.Subscribe(this, &UI_CallBtn::Call);
}

// ---- The price. The first three rows of the table are for one hero, the next three for ten.
static int RowOf(SummonKind kind, int button) { return static_cast<int>(kind) + 1 + 3 * button; }

static bool HasTickets(int row) {
    auto price = TableWrapper<ExtractCardData>::Instance->GetData(row);
    return price && Player().GetItemCount(price->ItemId) >= price->ItemCost;
}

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
    if (mBtnIdx == 0 && IsFree(mCurType)) return ShowFree();
    const int row = RowOf(mCurType, mBtnIdx);
    ShowPrice(row, PaymentFor(mCurType, HasTickets(row)));
}

void UI_CallBtn::SetUISencondPage(SummonKind tableType, int btnIndex) {
    HOTFIX(SetUISencondPage, tableType, btnIndex);
    mCurType = tableType;
    ShowPrice(RowOf(tableType, tableType == SummonKind::Diamond ? btnIndex : mBtnIdx), PaymentFor(tableType, mBtnIdx == 0));
}

void UI_CallBtn::ShowPrice(int row, BtnNeedState pay) {
    HOTFIX(ShowPrice, row, pay);
    auto price = TableWrapper<ExtractCardData>::Instance->GetData(row);
    if (!price) return;
    const int caption = row <= 3 ? 5146 : 5145;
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
    mCurBtnState = pay;
    mNeedItemTabId = item;
    mNeedItemNum = amount;
    mNeedIcon->SetActive(!free);
    mNeedNum->SetActive(!free);
    if (!free) SetItemIcon(mNeedIcon, item);
    mNeedNum->text = std::to_string(amount);
    mBtnDesc->text = Global::TextOf(caption);
    mBtnDesc->node().SetLocalPos({free ? 0.0F : 30.0F, 2, 0});
}

// ---- Summoning
int UI_CallBtn::CallType() const {
    HOTFIX(CallType);
    static constexpr int kTypes[3][3] = {{3, 1, 2}, {6, 4, 5}, {-1, 9, 10}};  // free, one hero, ten
    const int* types = kTypes[static_cast<int>(mCurType)];
    if (mCurBtnState == BtnNeedState::None) return -1;
    if (mCurBtnState == BtnNeedState::Free) return types[0];
    const bool isDiamond = mCurType == SummonKind::Diamond;
    const int button = isDiamond && !mIsFront ? UI_CallHeroPanel::mInstance->mClickBtnIndex : mBtnIdx;
    const bool withTickets = isDiamond && mCurBtnState == BtnNeedState::Prop;
    return types[button + 1] + (withTickets ? 3 : 0);  // 7 and 8 instead of 4 and 5, which cost diamonds
}

void UI_CallBtn::Call() {
    HOTFIX(Call);
    if (NetGameManager::HasPendingRequest(GAME_MSG_ID::CALLHERO)) return;  // the previous result has to be shown first
    UI_CallResultWin::callType = static_cast<int>(mCurType) + 1;
    const int type = CallType();
    if (mIsFront) {
        UI_CallHeroPanel::mInstance->mClickTableType = mCurType;
        UI_CallHeroPanel::mInstance->mClickBtnIndex = mBtnIdx;
    }
    NetGameManager::sendmsg(GAME_MSG_ID::CALLHERO, {{"callType", type}});
}
