/*
 * Runs the two panels of the speed-up: one offers it, the other shows what it gave. UpdateWin
 * works out the price and the daily limit and keeps them in members, which OnClickStart checks
 * before it asks the player. Yes only sends a request. The rewards come in separately through
 * SetUI, which plays an animation and opens the second panel after a delay. Both panels use the
 * campaign window's instance, so it must exist before they wake.
 */
#include "features/pve/campaign/SpeedUp.h"

#include "core/GameManager.h"
#include "core/TextOrDefault.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ActivityTables.h"
#include "features/pve/DropRow.h"
#include "features/pve/campaign/CampaignWindow.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/motion/Clip.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/UISound.h"
#include "ui/boxes/MsgBox.h"
#include "ui/tips/TopTips.h"

using Config = GameConfigData;

static std::string TextOf(int id) { return UI_BattlePanel::mInstance->Show(id); }

// ---- The speed-up
void UI_SpeedUpWin::Awake() {
    HOTFIX(Awake);
    InitWin();
    UI_BattlePanel::mInstance->OnInitChildWin.Subscribe(this, &UI_SpeedUpWin::InitWin);
    mCloseBtn->onClick.Subscribe(this, &UI_SpeedUpWin::OnClickClose);
    mStartBtn->onClick.Subscribe(this, &UI_SpeedUpWin::OnClickStart);
    SetCaptions({{mTitleLabel, 1225002}, {mStartBtnLabel, 1225003}});
}

void UI_SpeedUpWin::InitWin() {
    HOTFIX(InitWin);
    mWinObj->SetActive(false);
}

void UI_SpeedUpWin::OpenWin() {
    HOTFIX(OpenWin);
    mWinObj->SetActive(true);
    UpdateWin();
}

void UI_SpeedUpWin::OnClickClose() {
    HOTFIX(OnClickClose);
    InitWin();
    UI_BattlePanel::mInstance->OnPanelClosed();
}

int UI_SpeedUpWin::CurrentPrice() const {  // the last price of the list applies to all further uses
    HOTFIX(CurrentPrice);
    const int paid = Player().m_LevelNodeData.mDaySpeedUpNum - Config::InstanceSpeedUpFreeNum;
    const std::vector<int>& prices = Config::InstanceSpeedCostDiamond;
    // A negative number means that free uses are left, so the price is 0. With 2 free uses and
    // prices {50, 100}, the third use has paid = 0 and costs 50, the fourth costs 100, and the
    // sixth has paid = 3, which is limited to index 1 and costs 100 too.
    if (paid < 0 || prices.empty()) return 0;
    return prices[std::min(static_cast<std::size_t>(paid), prices.size() - 1)];
}

void UI_SpeedUpWin::UpdateWin() {
    HOTFIX(UpdateWin);
    const PlayerData& player = Player();
    const int usedToday = player.m_LevelNodeData.mDaySpeedUpNum;
    const std::int64_t usedEver = player.m_LevelNodeData.mTotalSpeedUpNum;
    auto vip = TableWrapper<VipData>::Instance->GetData(player.m_vip);
    // Without a table row for the player's VIP level, only the free uses are allowed.
    finalMaxNum = Config::InstanceSpeedUpFreeNum + (vip ? vip->InstanceSpeedNum : 0);
    mPlayerDiamond = player.m_diamond;
    mCostDiamond = CurrentPrice();

    // Each use adds some time to all later ones. The texts show minutes.
    const std::int64_t extraTime =
        std::min<std::int64_t>(usedEver * Config::InstanceSpeedUpAddTime, Config::InstanceSpeedUpMaxTime);
    // The settings are in seconds. With 600 added per use and a maximum of 7200, 5 earlier uses
    // give 3000, shown as 50 minutes, while 20 would give 12000 and are cut to 7200, shown as 120.
    mTimeLabel->text = Format(TextOf(1225011), Config::InstanceSpeedUpBaseTime / 60, extraTime / 60);
    mDescLabel->text = Format(TextOf(1225012), Config::InstanceSpeedUpAddTime / 60, Config::InstanceSpeedUpMaxTime / 60);
    mRemainTimesLabel->text = Format(TextOf(1225013), finalMaxNum - usedToday);
    mDiamondCostLabel->text = Format(TextOf(1225014), mCostDiamond, mPlayerDiamond);

    mStartBtnRedPoint->SetActive(usedToday < Config::InstanceSpeedUpFreeNum);
    constexpr int kHighestVip = 13;  // below this level the button stays enabled, and advises to reach a higher one
    // Lower levels leave the button as it is, so OnClickStart has to catch a used-up limit itself.
    if (player.m_vip >= kHighestVip) mStartBtn->interactable = usedToday < finalMaxNum;
}

void UI_SpeedUpWin::OnClickStart() {
    HOTFIX(OnClickStart);
    // Price, diamonds and limit are those of the last UpdateWin, while the number of uses is read
    // anew. A free use costs 0 and passes this check, but the player is still asked to confirm.
    if (mPlayerDiamond < mCostDiamond) return TopTips::ShowTopTips(52);
    if (Player().m_LevelNodeData.mDaySpeedUpNum >= finalMaxNum)
        return TopTips::ShowTopTips(TextOrDefault(2099015, "次数不足，提升至尊等级可增加次数。"));
    Ask(Format(TextOf(1225004), mCostDiamond), {this, &UI_SpeedUpWin::Yes}, {this, &UI_SpeedUpWin::No});
}

void UI_SpeedUpWin::Yes() {
    HOTFIX(Yes);
    NetGameManager::sendmsg(GAME_MSG_ID::INSTANCESPEEDUPGET);
}

void UI_SpeedUpWin::No() { HOTFIX(No); }  // the dialog closes itself

// ---- The rewards
void UI_SpeedUpAwardItemsWin::Awake() {
    HOTFIX(Awake);
    InitWin();
    UI_BattlePanel::mInstance->OnInitChildWin.Subscribe(this, &UI_SpeedUpAwardItemsWin::InitWin);
    mReceivedBtn->onClick.Subscribe(this, &UI_SpeedUpAwardItemsWin::InitWin);  // the rewards have been delivered
    SetCaptions({{mTitleDesc, 1225031}, {mReceiveBtnLabel, 1225032}});
}

void UI_SpeedUpAwardItemsWin::InitWin() {
    HOTFIX(InitWin);
    // Drops an opening that SetUI has scheduled. Otherwise the panel would appear by itself after
    // it was closed, or too early during the animation of a newer speed-up.
    CancelCall(&UI_SpeedUpAwardItemsWin::OpenWin);
    mPreAnimation->SetActive(false);
    mWinObj->SetActive(false);
}

void UI_SpeedUpAwardItemsWin::SetUI(std::int64_t addExpNum, std::int64_t addGoldNum, std::int64_t addHeroExp,
                                    std::vector<int> itemIdList, std::vector<int> itemNumList) {
    HOTFIX(SetUI, addExpNum, addGoldNum, addHeroExp, itemIdList, itemNumList);
    mGoldLabel->text = Global::SetCurrencyShow(addGoldNum);
    mHeroExpLabel->text = Global::SetCurrencyShow(addHeroExp);
    mExpLabel->text = Global::SetCurrencyShow(addExpNum);
    // The list gets its rows through OnGetItemByIndex, which reads these members, so they must be
    // set before OpenWin.
    mItemIdList = itemIdList;
    mItemNumList = itemNumList;
    InitWin();
    if (mAnimDelay <= 0) return OpenWin();
    OpenAnim();
    Call(&UI_SpeedUpAwardItemsWin::OpenWin, mAnimDelay);
}

void UI_SpeedUpAwardItemsWin::OpenAnim() {
    HOTFIX(OpenAnim);
    mPreAnimation->SetActive(true);
    mPreAnimation->SetTime(mAnimName, 0);
    mPreAnimation->Play();
    if (Ref<UISound> sound = mPreAnimation->node().Get<UISound>()) sound->PlaySound();
}

void UI_SpeedUpAwardItemsWin::OpenWin() {
    HOTFIX(OpenWin);
    constexpr int kPerRow = 6;
    mPreAnimation->SetActive(false);
    mWinObj->SetActive(true);
    mLoopListView->Init(UI_LevelNodeDropItemBase::RowCount(mItemIdList, kPerRow),
                        {this, &UI_SpeedUpAwardItemsWin::OnGetItemByIndex});
    // Starts again from half size, since the previous opening leaves the panel at full size and it
    // would not grow otherwise.
    mWinObj->SetLocalScale(Vec3(0.5F));
    Tween::Scale(mWinObj, 1, 0.3).Ease(Ease::OutBack);
}

Ref<Component> UI_SpeedUpAwardItemsWin::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    auto row = list.NewRow<UI_LevelNodeDropItemBase>("NodeAwardItemPrefab");
    row->SetItems(index, mItemIdList, mItemNumList);
    return row;
}
