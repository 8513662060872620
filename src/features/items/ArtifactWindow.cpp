#include "features/items/ArtifactWindow.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "core/Utility.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/records/HeroRecords.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/cells/UI_ItemCell.h"
#include "ui/tips/DetailsTips.h"

static Ptr<const ItemData> ItemRow(int id) { return TableWrapper<ItemData>::Instance->GetData(id); }
static Ptr<const EquipData> EquipRow(int id) { return TableWrapper<EquipData>::Instance->GetData(id); }

static void ShowCell(UI_ItemCellUnserval& cell, const ItemData& item, std::int64_t count, bool showCount) {
    cell.SetItemUI(false, showCount, false, item.ID, item.StarNum, count, item.Quality, item.Icon, 0, false, 0);
}

// ---- A slot for material
void UI_ArtifactLevelUpMatCell::Awake() {
    HOTFIX(Awake);
    m_itemCell->OnSelectedItemFunc = {this, [this] {
                                          if (mItemTabId > 0) OnClick.Call(mItemTabId);
                                      }};
}

void UI_ArtifactLevelUpMatCell::Set(int tabId, std::int64_t num) {
    HOTFIX(Set, tabId, num);
    mItemTabId = tabId;
    mMatNum = num;
    m_ShowObj->SetActive(true);
    ShowCell(*m_itemCell, *ItemRow(tabId), num, true);
}

void UI_ArtifactLevelUpMatCell::SetEmpty() {
    HOTFIX(SetEmpty);
    mItemTabId = 0;
    mMatNum = 0;
    mSentNum = 0;
    m_ShowObj->SetActive(false);
}

void UI_ArtifactLevelUpMatCell::RemoveUsed() {
    HOTFIX(RemoveUsed);
    const std::int64_t left = mMatNum - std::exchange(mSentNum, 0);
    if (left <= 0) SetEmpty();
    else Set(mItemTabId, left);
}

// ---- Opening
void UI_HeroArtifactPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mCloseBtn->onClick.Subscribe(this, &UI_HeroArtifactPanel::CloseUIForm);
    mUpBtn->onClick.Subscribe(this, &UI_HeroArtifactPanel::ClickUpBtn);
    for (const auto& cell : mMaterialCells) cell->OnClick = {this, &UI_HeroArtifactPanel::SetMatCellEmpty};
    for (const auto& cell : {mCurAritfact, mNewArtifact})
        cell->OnSelectedItemFunc = {this, [](int id) {
                                        if (id > 0) ShowItemTip(id);
                                    }};
    SetCaptions({{mTitleDesc, 5136}, {mBtnDesc, 5121}});
}

void UI_HeroArtifactPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    if (data.Get<int>(0) != 0) return;
    mRoleGuid = data.GetInteger(1).value_or(0);
    mSelectedItemTabId = data.Get<int>(2).value_or(0);
    OpenWin();
}

// With arguments, an artifact has been raised, possibly that of a hero shown earlier. So only the current hero's record counts.
void UI_HeroArtifactPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    const int before = mSelectedItemTabId;
    if (!data.empty())
        for (const auto& cell : mMaterialCells) cell->RemoveUsed();
    OnDisplay();
    const bool hasReachedTopLevel = mSelectedItemTabId != before && !mLevelObj->Active();
    const bool isTakenOff = GetWornArtifact() == 0;
    if (hasReachedTopLevel || isTakenOff) CloseWhenOnTop();
}

void UI_HeroArtifactPanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    RefreshCounts();
}

void UI_HeroArtifactPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    if (GetWornArtifact() == 0) return CloseWhenOnTop();  // the artifact has been taken off
    mSelectedItemTabId = GetWornArtifact();
    OpenWin();
}

void UI_HeroArtifactPanel::OnDisplay() {
    HOTFIX(OnDisplay);
    const int worn = GetWornArtifact();
    if (worn == 0 || worn == mSelectedItemTabId) RefreshCounts();
    else OnReconnect();
}

int UI_HeroArtifactPanel::GetWornArtifact() const {
    HOTFIX(GetWornArtifact);
    auto hero = Player().GetRole(mRoleGuid);
    if (!hero) return mSelectedItemTabId;
    auto worn = hero->m_equipDic.find(enumWearEquipPosType::Artifact);
    return worn == hero->m_equipDic.end() ? 0 : worn->second;
}

void UI_HeroArtifactPanel::OpenWin() {
    HOTFIX(OpenWin);
    for (const auto& cell : mMaterialCells) cell->SetEmpty();
    FindItems();
    mLoopListView->MoveTo(0);
    auto equip = EquipRow(mSelectedItemTabId);
    auto next = equip ? ItemRow(equip->ArtNextId) : nullptr;
    mLevelObj->SetActive(bool(next));
    ShowLevel(mCurAritfact, ItemRow(mSelectedItemTabId));
    ShowLevel(mNewArtifact, next);
    ShowExp();
}

void UI_HeroArtifactPanel::ShowLevel(Ref<UI_ItemCellUnserval> cell, Ptr<const ItemData> item) {
    HOTFIX(ShowLevel, cell, item);
    cell->mSelectedItemTabId = 0;
    if (item) ShowCell(*cell, *item, 0, false);
    else cell->IsEmpty();
}

// ---- The material
void UI_HeroArtifactPanel::FindItems() {
    HOTFIX(FindItems);
    mItems.clear();
    std::ranges::copy_if(Player().m_AllItems, std::back_inserter(mItems), [](const Shared<S_Item>& item) {
        return item->m_equipData && item->m_equipData->Pos == static_cast<int>(enumWearEquipPosType::Artifact);
    });
    Utility::SortItems(mItems);
    mLoopListView->InitCells<UI_ItemCellUnserval>(static_cast<int>(mItems.size()), 4, "ArtifactLevelUpItemPrefab",
                                                  {this, &UI_HeroArtifactPanel::FillCell});
}

// Called when the player's items have changed. Empties the slots whose material is no longer available.
void UI_HeroArtifactPanel::RefreshCounts() {
    HOTFIX(RefreshCounts);
    for (const auto& cell : mMaterialCells)
        if (Remaining(cell->mItemTabId) < 0) cell->SetEmpty();
    FindItems();
    ShowExp();
}

void UI_HeroArtifactPanel::FillCell(UI_ItemCellUnserval& cell, int index) {
    HOTFIX(FillCell, cell, index);
    const S_Item& item = *mItems.at(static_cast<std::size_t>(index));
    cell.OnSelectedItemFunc = {this, &UI_HeroArtifactPanel::ClickItem};
    ShowCell(cell, *item.m_data, Remaining(item.m_tableId), true);
}

std::int64_t UI_HeroArtifactPanel::Remaining(int tabId) const {
    HOTFIX(Remaining, tabId);
    std::int64_t left = Player().GetItemCount(tabId);
    for (const auto& cell : mMaterialCells)
        if (cell->mItemTabId == tabId) left -= cell->mMatNum;
    return left;
}

void UI_HeroArtifactPanel::ShowExp() {
    HOTFIX(ShowExp);
    std::int64_t exp = 0;
    for (const auto& cell : mMaterialCells)
        if (auto row = EquipRow(cell->mItemTabId)) exp += row->Exp * cell->mMatNum;
    auto artifact = EquipRow(mSelectedItemTabId);
    const int needed = artifact ? artifact->LevelUpExp : 0;
    mExpNum->text = std::to_string(exp) + "/" + std::to_string(needed);
    mExpSlider->SetValue(needed > 0 ? static_cast<float>(exp) / static_cast<float>(needed) : 0);
}

// ---- The player's actions
void UI_HeroArtifactPanel::ClickItem(int tabId) {
    HOTFIX(ClickItem, tabId);
    m_clickedItem = tabId;
    const std::string text = Global::TextOf(5134);
    UIManager::ShowUIForms(UIFormConst::ArtifactLevelUpTip,
                           {1, ItemRow(tabId), EquipRow(tabId), Format(text, 1), Format(text, 10), Player().GetRole(mRoleGuid),
                            Slot<>(this, &UI_HeroArtifactPanel::PutIn1), Slot<>(this, &UI_HeroArtifactPanel::PutIn10)});
}

void UI_HeroArtifactPanel::PutIn1() {
    HOTFIX(PutIn1);
    PutIn(1);
}

void UI_HeroArtifactPanel::PutIn10() {
    HOTFIX(PutIn10);
    PutIn(10);
}

Ref<UI_ArtifactLevelUpMatCell> UI_HeroArtifactPanel::FindCell(int tabId) {
    HOTFIX(FindCell, tabId);
    constexpr int kEmpty = 0;
    for (int content : {tabId, kEmpty})
        for (const auto& cell : mMaterialCells)
            if (cell->mItemTabId == content) return cell;
    return {};
}

void UI_HeroArtifactPanel::PutIn(std::int64_t num) {
    HOTFIX(PutIn, num);
    Ref<UI_ArtifactLevelUpMatCell> cell = FindCell(m_clickedItem);
    if (!cell) return;  // no free slot
    const std::int64_t left = Remaining(m_clickedItem);
    const std::int64_t taken = std::min(num, left);
    if (taken > 0) {
        cell->Set(m_clickedItem, cell->mMatNum + taken);
        ShowExp();
        mLoopListView->MoveTo(0);
    }
    if (left <= num) UIManager::CloseUIForms(UIFormConst::ArtifactLevelUpTip);
}

void UI_HeroArtifactPanel::SetMatCellEmpty(int tabId) {
    HOTFIX(SetMatCellEmpty, tabId);
    for (const auto& cell : mMaterialCells)
        if (cell->mItemTabId == tabId) cell->SetEmpty();
    ShowExp();
    mLoopListView->MoveTo(0);
}

void UI_HeroArtifactPanel::ClickUpBtn() {
    HOTFIX(ClickUpBtn);
    const bool isRequested = NetGameManager::HasPendingRequest(GAME_MSG_ID::ARTIFACT_LEVELUP) && m_requestedRole == mRoleGuid;
    if (isRequested) return;  // the server would refuse a second request, as the material is used up
    m_requestedRole = mRoleGuid;
    std::vector<int> ids;
    std::vector<std::int64_t> counts;
    for (const auto& cell : mMaterialCells) {
        ids.push_back(cell->mItemTabId);
        counts.push_back(cell->mMatNum);
        cell->mSentNum = cell->mMatNum;
    }
    NetGameManager::sendmsg(GAME_MSG_ID::ARTIFACT_LEVELUP,
                            {{"heroId", mRoleGuid}, {"tabId", mSelectedItemTabId}, {"itemIdList", ids}, {"itemNumList", counts}});
}
