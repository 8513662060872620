/*
 * Draws a window for one building slot and turns its buttons into requests to the server.
 * OnInitedData gets the building's table id and slot, and SetWin redraws everything from these
 * two. The upgrade, removal and collect buttons change nothing locally: new data comes in through
 * OnRefreshData, where ReadBuilding fetches the id again if the building may have changed, and
 * through OnInventoryChanged.
 */
#include "features/pve/island/BuildingLevelUp.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "features/pve/island/BuildingTip.h"
#include "features/pve/island/Island.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Slider.h"
#include "ui/Captions.h"
#include "ui/boxes/CountDialog.h"
#include "ui/boxes/MsgBox.h"
#include "ui/tips/TopTips.h"

static constexpr int kTower = static_cast<int>(IslandLevelupType::MainTower);
static constexpr int kHarvest = static_cast<int>(IslandLevelupType::Harvest);

// Gives 0 until the main tower's record and table row are known, so a next level with a Limit
// above 0 counts as locked until then.
static int TowerLevel() {
    auto tower = Island::Building(0);
    auto row = tower ? Island::Row(tower->mTabId) : nullptr;
    return row ? row->Level : 0;
}

// ---- Opening
void UI_IslandLevelUpPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mRedBtn->onClick.Subscribe(this, &UI_IslandLevelUpPanel::ClickUpgrade);
    mGreenBtn->onClick.Subscribe(this, &UI_IslandLevelUpPanel::ClickRemove);
    mGetCostBtn->onClick.Subscribe(this, &UI_IslandLevelUpPanel::ClickCollect);
    mCurDetailBtn->onClick.Subscribe(this, &UI_IslandLevelUpPanel::ClickDetail);
    mNextDetailBtn->onClick.Subscribe(this, &UI_IslandLevelUpPanel::ClickNextDetail);
    mGrayBtn1->onClick.Subscribe(this, &UI_IslandLevelUpPanel::ClickGrayRemove);
    mGrayBtn2->onClick.Subscribe(this, &UI_IslandLevelUpPanel::ClickGrayUpgrade);
    mCloseBtn->onClick.Subscribe(this, &UI_IslandLevelUpPanel::CloseUIForm);
    SetCaptions({{mMaxLevelDesc, 5537},
                 {mBtnDescRed, 5505},
                 {mGrayRedDesc, 5505},
                 {mBtnDescGreen, 5507},
                 {mGrayGreenDesc, 5507},
                 {mBtnDescGet, 5508},
                 {mProduceDesc, 5510}});
}

void UI_IslandLevelUpPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    mCurTabId = static_cast<int>(data.GetInteger(0).value_or(0));
    mPosIndex = static_cast<int>(data.GetInteger(1).value_or(0));
    SetWin();
}

void UI_IslandLevelUpPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    const auto part = static_cast<RefreshBuilding>(data.GetInteger(0).value_or(0));
    // All comes without a position, so it has to be handled before the position is compared.
    if (part == RefreshBuilding::All) return ReadBuilding();
    if (data.GetInteger(1) != mPosIndex) return;  // the window shows another building
    // The id is still valid if just the stored amount changed, so a redraw is enough. An upgrade
    // gives the building a new id, which ReadBuilding must fetch first.
    if (part == RefreshBuilding::Produce) SetWin();
    if (part == RefreshBuilding::Upgraded) ReadBuilding();
    if (part == RefreshBuilding::Removed) CloseWhenOnTop();
}

void UI_IslandLevelUpPanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    SetWin();
}

void UI_IslandLevelUpPanel::ReadBuilding() {
    HOTFIX(ReadBuilding);
    auto building = Island::Building(mPosIndex);
    if (!building || building->mTabId < 1) return CloseWhenOnTop();  // removed meanwhile
    mCurTabId = building->mTabId;
    SetWin();
}

// ---- The building
static int TitleOf(int type) {  // returns a language id
    constexpr int kTowerTitle = 5504;
    constexpr int kMineTitle = 5509;
    constexpr int kAltarTitle = 5506;
    // The tower is tested first because the next line goes by numeric order alone: types below
    // Harvest get the mine title, Harvest and those above it the altar title. New enum values must
    // respect that order.
    if (type == kTower) return kTowerTitle;
    return type < kHarvest ? kMineTitle : kAltarTitle;
}

void UI_IslandLevelUpPanel::SetWin() {
    HOTFIX(SetWin);
    auto row = Island::Row(mCurTabId);
    if (!row) return;
    const bool stores = row->storage >= 1;
    mSliderObj->SetActive(stores);
    if (stores) {
        SetProduceIcon(row->Type);
        UpdateSliderNum();
    }
    mCompareObj->SetLocalPos(Vec3(0, stores ? 36 : 60, 0));
    SetBuildInfo(mCurBuildIcon, mCurName, mCurTabId);
    mTitle->text = Global::GetString(TitleOf(row->Type));
    // A NextID whose row is missing from the table counts as the maximum too. ShowNext relies on
    // this, since it uses the next row without a check.
    mIsMaxLevel = row->NextID == 0 || !Island::Row(row->NextID);
    mMaxLevelObj->SetActive(mIsMaxLevel);
    mNextBuildingObj->SetActive(!mIsMaxLevel);
    mNeedCostObj->SetActive(!mIsMaxLevel);
    mCurBuildingObj->SetLocalPos(Vec3(mIsMaxLevel ? 0 : -373, 0, 0));
    // Both removal buttons disappear at the maximum level. The gray upgrade button stays, and a
    // click on it shows the reason.
    if (mIsMaxLevel) ShowButtons(false, false);
    else ShowNext();
}

void UI_IslandLevelUpPanel::ShowNext() {
    HOTFIX(ShowNext);
    auto row = Island::Row(mCurTabId);
    auto next = Island::Row(row->NextID);
    // The main tower is not bound by its own level. For other types Limit is the tower level
    // needed: with a Limit of 5, tower level 4 blocks the upgrade and 5 allows it.
    const bool towerReached = row->Type == kTower || TowerLevel() >= next->Limit;
    // Has to run before ShowButtons, because it sets m_affordable.
    ShowCosts(row->NextID);
    mHasNextObj->SetActive(towerReached);
    mNoNextObj->SetActive(!towerReached);
    mNoNextDesc->text = Format(Global::GetString(5520), next->Limit);
    if (towerReached) SetBuildInfo(mNextBuildIcon, mNextName, row->NextID);
    ShowButtons(row->Type != kTower, towerReached && m_affordable);
}

// Fills the two cost places in table order and works out m_affordable on the way. With one cost
// the second place is hidden; with none both are, and m_affordable stays true.
void UI_IslandLevelUpPanel::ShowCosts(int nextId) {
    HOTFIX(ShowCosts, nextId);
    const std::vector<HomelandData::NeedCostData>& costs = Island::Row(nextId)->NeedItem;
    const std::array shown{std::pair(mItemIcon1, mNeedGoldNum), std::pair(mItemIcon2, mNeedStoneNum)};
    m_affordable = true;
    for (std::size_t i = 0; i < shown.size(); ++i) {
        const auto& [icon, text] = shown[i];
        icon->SetActive(i < costs.size());
        text->SetActive(i < costs.size());
        if (i >= costs.size()) continue;
        SetItemIcon(icon, costs[i].NeedItem);
        text->text = Island::PriceLabel(costs[i].NeedNum, costs[i].NeedItem);
        m_affordable = m_affordable && OwnedAmount(costs[i].NeedItem) >= costs[i].NeedNum;
    }
}

// Each action has a coloured button and a gray one. Harvest buildings get the gray removal button.
// If canRemove is false, neither removal button shows and the upgrade button moves to the centre.
void UI_IslandLevelUpPanel::ShowButtons(bool canRemove, bool canUpgrade) {
    HOTFIX(ShowButtons, canRemove, canUpgrade);
    const bool harvest = Island::TypeOf(mCurTabId) == kHarvest;
    mGreenBtnObj->SetActive(canRemove && !harvest);
    mGrayGreenObj->SetActive(canRemove && harvest);
    mRedBtnObj->SetActive(canUpgrade);
    mGrayRedObj->SetActive(!canUpgrade);
    mGreenPos->SetLocalPos(Vec3(-230, 0, 0));
    mRedPos->SetLocalPos(Vec3(canRemove ? 230 : 0, 0, 0));
}

void UI_IslandLevelUpPanel::SetBuildInfo(Ref<Image> icon, Ref<Text> name, int tabId) {
    HOTFIX(SetBuildInfo, icon, name, tabId);
    auto row = Island::Row(tabId);
    if (!row) return;
    const Vec3 scale(row->Type == kTower ? 0.7F : 1);  // the tower's picture is larger than the others
    // The size is set in the callback because the native size depends on the loaded sprite. The
    // callback keeps its own copy of icon and scale, since one redraw can run this method for two
    // buildings.
    SetImageSprite(icon, row->Icon,
                   {this,
                    [icon, scale] {
                        icon->NativeSize();
                        icon->node().SetLocalScale(scale);
                    }},
                   false);
    name->text = "Lv." + std::to_string(row->Level) + " " + Utility::GetBuildingName(row->Type);
}

// ---- The stored products
void UI_IslandLevelUpPanel::UpdateSliderNum() {
    HOTFIX(UpdateSliderNum);
    auto building = Island::Building(mPosIndex);
    auto row = Island::Row(mCurTabId);
    if (!building || !row || row->storage < 1) return;
    mSliderNum->text = Global::SetCurrencyShow(building->mProduce) + "/" + Global::SetCurrencyShow(row->storage);
    // Without the casts the integer division would drop the fraction: 30 of 120 gives 0.25, not 0.
    mSlider->SetValue(static_cast<float>(building->mProduce) / static_cast<float>(row->storage));
}

void UI_IslandLevelUpPanel::SetProduceIcon(int type) {
    HOTFIX(SetProduceIcon, type);
    const int product = Island::ProductOf(type);
    mSliderIcon->SetActive(product != 0);
    if (product != 0) SetItemIcon(mSliderIcon, product);
}

// ---- The buttons
static void SendPosition(GAME_MSG_ID id, int pos) { NetGameManager::sendmsg(id, {{"pos", pos}}); }

void UI_IslandLevelUpPanel::ClickUpgrade() {
    HOTFIX(ClickUpgrade);
    SendPosition(GAME_MSG_ID::FIELDBUILDUPLEVEL, mPosIndex);
}

void UI_IslandLevelUpPanel::ClickRemove() {
    HOTFIX(ClickRemove);
    // The slot is copied when the question is asked, so the answer applies to that slot even if
    // mPosIndex changes in between.
    Ask(5539, {this, [pos = mPosIndex] { SendPosition(GAME_MSG_ID::FIELDREMOVEBUILD, pos); }});
}

void UI_IslandLevelUpPanel::ClickCollect() {
    HOTFIX(ClickCollect);
    SendPosition(GAME_MSG_ID::FIELDRECEIVE, mPosIndex);
}

void UI_IslandLevelUpPanel::ClickDetail() {
    HOTFIX(ClickDetail);
    HomeLandBuildDescTip::ShowTip(mCurTabId);
}

void UI_IslandLevelUpPanel::ClickNextDetail() {
    HOTFIX(ClickNextDetail);
    if (auto row = Island::Row(mCurTabId)) HomeLandBuildDescTip::ShowTip(row->NextID);
}

void UI_IslandLevelUpPanel::ClickGrayRemove() {
    HOTFIX(ClickGrayRemove);
    TopTips::ShowTopTips(5540);
}

// Gives the first cause that applies, in the order maximum level, tower level, costs. The tests
// mirror those in SetWin and ShowNext and must change together with them, or the message would
// contradict the gray button.
std::string UI_IslandLevelUpPanel::UpgradeBlockedReason() const {
    HOTFIX(UpgradeBlockedReason);
    auto row = Island::Row(mCurTabId);
    auto next = row ? Island::Row(row->NextID) : nullptr;
    if (mIsMaxLevel || !next) return Global::GetString(5537);
    if (row->Type != kTower && next->Limit > TowerLevel()) return Format(Global::GetString(5520), next->Limit);
    return Global::GetString(54);
}

void UI_IslandLevelUpPanel::ClickGrayUpgrade() {
    HOTFIX(ClickGrayUpgrade);
    TopTips::ShowTopTips(UpgradeBlockedReason());
}
