/*
 * Lets the player choose a building for an island slot and asks the server to build it. Opening
 * resets the selection and fills the list from one of two fixed sets of ids; while the rows are
 * filled, the first one below its limit selects itself. SetSelectedTabId then updates prices and
 * the create button and raises OnSelectedItem, by which each row sets its highlight. The request
 * changes nothing locally: the panel closes in OnRefreshData.
 */
#include "features/pve/island/BuildingChoice.h"

#include "core/GameManager.h"
#include "core/Utility.h"
#include "data/PlayerData.h"
#include "features/pve/island/BuildingTip.h"
#include "features/pve/island/Island.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/boxes/CountDialog.h"
#include "ui/tips/TopTips.h"

// ---- Opening
void UI_IslandChoosePanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mCloseBtn->onClick.Subscribe(this, &UI_IslandChoosePanel::CloseUIForm);
    mCreateBtn->onClick.Subscribe(this, &UI_IslandChoosePanel::ClickCreateBuild);
    SetCaptions({{mBtnDesc, 5522}});
}

void UI_IslandChoosePanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    mItemsRoot->SetActive(false);
    // The selection must be reset before the list is initialized below, as the rows read
    // mSelectInited to decide whether to select themselves.
    mSelectInited = false;
    mSelectedTabId = 0;
    mType = 0;
    // If every building is at its limit, nothing gets selected and no price is written, so old
    // prices would remain without this.
    mNeedGoldNum->text.clear();
    mNeedCostNum->text.clear();
    if (data.empty()) return;
    const bool mine = data.Get<CreateHomelandPosType>(0) == CreateHomelandPosType::Mine;
    mPos = static_cast<int>(data.GetInteger(1).value_or(0));
    mTabIds = mine ? mMineTabIds : mHolyTabIds;
    mTitle->text = Global::GetString(mine ? 5509 : 5506);
    mItemsRoot->SetActive(true);
    mLoopListView->Init(static_cast<int>(mTabIds.size()), {this, &UI_IslandChoosePanel::GetBuilding});
}

void UI_IslandChoosePanel::OnRefreshData(const Args& data) {  // argument: the slot of a new building; none after a reload
    HOTFIX(OnRefreshData, data);
    auto slot = Island::Building(mPos);
    // Closes if the refresh names this slot, or if the slot is gone or already has a building.
    // Without an argument the first test fails, and the slot alone decides.
    if (data.GetInteger(0) == mPos || !slot || slot->mTabId > 0) CloseWhenOnTop();  // a building's description may be open above
}

void UI_IslandChoosePanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    // The amounts owned decide whether the player can pay, so the labels and both flags are worked
    // out again.
    SetCostNum();
}

Ref<Component> UI_IslandChoosePanel::GetBuilding(LoopList& list, int index) {
    HOTFIX(GetBuilding, list, index);
    auto row = list.NewRow<UI_IslandChooseBuildItem>("IslandBuildingItem");
    row->SetItem(mTabIds.at(static_cast<std::size_t>(index)));
    return row;
}

// ---- Choosing
void UI_IslandChoosePanel::SetSelectedTabId(int id, int type) {
    HOTFIX(SetSelectedTabId, id, type);
    mSelectedTabId = id;
    mType = type;
    SetCostNum();
    const bool harvest = type == static_cast<int>(IslandLevelupType::Harvest);  // cannot be built by the player
    SetGrey(mCreateBtnIcon, harvest);
    mCreateBtn->interactable = !harvest;
    // Raised after mSelectedTabId is set; each subscribed row compares the id with its own, which
    // also turns off the previous highlight.
    OnSelectedItem.Raise(id);
}

void UI_IslandChoosePanel::SetCostNum() {
    HOTFIX(SetCostNum);
    auto row = Island::Row(mSelectedTabId);
    // Without a table row, the labels and flags stay as they are.
    if (!row) return;
    auto showCost = [&](std::size_t index, const Ref<Text>& text) {  // returns whether the player can pay it
        // A building with fewer than two prices gets a default cost for the rest, which avoids
        // reading past the end.
        const HomelandData::NeedCostData cost =
            index < row->NeedItem.size() ? row->NeedItem[index] : HomelandData::NeedCostData{};
        text->text = Island::PriceLabel(cost.NeedNum, cost.NeedItem);
        return OwnedAmount(cost.NeedItem) >= cost.NeedNum;
    };
    mIsMoreGold = showCost(0, mNeedGoldNum);
    mIsMoreCost = showCost(1, mNeedCostNum);
}

void UI_IslandChoosePanel::ClickCreateBuild() {
    HOTFIX(ClickCreateBuild);
    // This check also keeps the payment flags of an earlier opening from being used, as
    // OnInitedData resets the selection but not the flags.
    if (mSelectedTabId == 0 || mType == static_cast<int>(IslandLevelupType::Harvest)) return;
    // If both are short, only the tip for the first price appears.
    if (!mIsMoreGold) return TopTips::ShowTopTips(51);
    if (!mIsMoreCost) return TopTips::ShowTopTips(54);
    // The building is named by its type, not by its table id.
    NetGameManager::sendmsg(GAME_MSG_ID::FIELDCREATEBUILD, {{"pos", mPos}, {"type", mType}});
}

// ---- A building
void UI_IslandChooseBuildItem::Awake() {
    HOTFIX(Awake);
    mSelectedBtn->onClick.Subscribe(this, &UI_IslandChooseBuildItem::ClickSelect);
    mDetailBtn->onClick.Subscribe(this, &UI_IslandChooseBuildItem::ClickDetail);
    mPanel->OnSelectedItem.Subscribe(this, &UI_IslandChooseBuildItem::ShowSelected);
}

void UI_IslandChooseBuildItem::ShowSelected(int id) {
    HOTFIX(ShowSelected, id);
    mLight->SetActive(id == mTabId);
}

void UI_IslandChooseBuildItem::SetItem(int id) {
    HOTFIX(SetItem, id);
    mTabId = id;
    auto row = Island::Row(id);
    if (!row) return;
    // Has to be set before UpdateCurItemCount, which counts by this type and sets mMax for the
    // check below.
    mTypte = row->Type;
    SetImageSprite(mIcon, row->Icon, false);
    mName->text = Utility::GetBuildingName(mTypte);
    UpdateCurItemCount(row->Most);
    // With 2/2 in the first row and 1/3 in the second, the second one is selected. The type is not
    // checked, so a Harvest building can be chosen here too; its create button is then disabled.
    if (!mMax && !mPanel->mSelectInited) {  // the first building that is available
        mPanel->mSelectInited = true;
        mPanel->SetSelectedTabId(mTabId, mTypte);
    }
    // Needed for rows filled after the selection was made, which did not have this id when the
    // event was raised.
    ShowSelected(mPanel->mSelectedTabId);
}

void UI_IslandChooseBuildItem::UpdateCurItemCount(int maxCount) {
    HOTFIX(UpdateCurItemCount, maxCount);
    const auto& built = Player().mIslandBaseInfo.mBuildList;
    // Compares types instead of table ids, so buildings of the same type count together even if
    // their rows differ.
    const auto count = std::ranges::count(built, mTypte, [](const auto& building) { return Island::TypeOf(building->mTabId); });
    mRemainNum->text = std::to_string(count) + "/" + std::to_string(maxCount);
    // With a limit of 3, two buildings show "2/3" and leave the row available; three or more block
    // it.
    mMax = count >= maxCount;
    mMaxSign->SetActive(mMax);
}

void UI_IslandChooseBuildItem::ClickSelect() {
    HOTFIX(ClickSelect);
    // The earlier selection stays in place.
    if (mMax) return TopTips::ShowTopTips(5523);
    mPanel->SetSelectedTabId(mTabId, mTypte);
}

void UI_IslandChooseBuildItem::ClickDetail() {
    HOTFIX(ClickDetail);
    HomeLandBuildDescTip::ShowTip(mTabId);
}
