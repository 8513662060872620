/*
 * Drives a window that lists the player's items by type and quality and offers one action for the
 * selected item. A change of tab or filter stores the type and quality, clears the selection and
 * rebuilds the list, whose cells then fetch their items by index under the same two values.
 * Selecting an item works out the button's caption and callback, and the callback is kept until
 * the button is pressed. The actions only send requests; the view changes later, when a refresh or
 * an inventory change reaches UpdateSelection.
 */
#include "features/items/BagWindow.h"

#include "core/Global.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "features/items/ItemAttributes.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/boxes/CountDialog.h"
#include "ui/boxes/ItemDealTips.h"
#include "ui/boxes/MsgBox.h"
#include "ui/cells/UI_BagCellItem.h"
#include "ui/input/Tabs.h"
#include "ui/refresh/RefreshBag.h"

namespace {
struct BagTab {
    BagItemType type;
    bool byQuality;  // can be filtered by quality
    int emptyText;  // id of the text for an empty list
};
}  // namespace

// The order must match mTagBtns, because ClickToggle uses the number of the tab as the index here.
// Tab 2, for example, shows chips without a quality filter and uses text 5057 when there are none.
static constexpr std::array kTabs = {BagTab{BagItemType::Equip, true, 5055}, BagTab{BagItemType::Props, false, 5056},
                                     BagTab{BagItemType::Chip, false, 5057}, BagTab{BagItemType::Artifact, true, 5058}};
static constexpr int kPerLine = 5;
static constexpr int kUse = 5483, kSell = 5130, kCompose = 5114;  // captions of the button

// ---- Opening
void UI_BagPanel::OnAwake() {
    HOTFIX(OnAwake);
    // The first panel to wake up stays the shared instance; a later one does not replace it.
    if (!Instance) Instance = this;
    m_needFixed = UIFixedType::Show;
    m_ChildObj->SetActive(true);
    mCloseBtn->onClick.Subscribe(this, &UI_BagPanel::CloseUIForm);
    mItemBtn->onClick.Subscribe(this, &UI_BagPanel::ClickBtnCb);
    BindTabs(mTagBtns, {this, &UI_BagPanel::ClickToggle});
    // The toggles share one handler that reads their state anew, so switching a filter off is
    // handled as well and leads back to the unfiltered list.
    for (const Ref<Toggle>& quality : mToggleBtns)
        quality->onChange.Subscribe(this, [this] {
            EventSystem::IgnoreSecondTap();  // a second tap would show all of them again
            ChooseQuality();
        });
    SetCaptions({{m_TitleDesc, 5051}});
}

void UI_BagPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    OpenPanel();
}

void UI_BagPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    OpenPanel();
}

void UI_BagPanel::OpenPanel() {
    HOTFIX(OpenPanel);
    mTagBtns[0]->SetOn(true);
    // Called directly so that the list is rebuilt even if the first tab was already on, as it can
    // be after a reconnect.
    ClickToggle(0);
    SetChipRedPoint();
}

// ---- The list
void UI_BagPanel::ClickToggle(int tab) {
    HOTFIX(ClickToggle, tab);
    // at() throws for an index outside the table instead of reading past it.
    const BagTab& shown = kTabs.at(static_cast<std::size_t>(tab));
    m_SelectedBagItemType = shown.type;
    m_ItemFilterObj->SetActive(shown.byQuality);
    m_NoItemTipDesc->text = Show(shown.emptyText);
    // Must come before ChooseQuality, which reads these toggles. Otherwise a filter chosen on one
    // tab would still apply on the next, even where the filter buttons are hidden.
    for (const Ref<Toggle>& quality : mToggleBtns) quality->SetOn(false);
    ChooseQuality();
}

void UI_BagPanel::ChooseQuality() {
    HOTFIX(ChooseQuality);
    const auto selected = std::ranges::find_if(mToggleBtns, [](const Ref<Toggle>& quality) { return quality->On(); });
    const bool isFiltered = selected != mToggleBtns.end();
    // The quality follows from the toggle's position: the first gives 1, the third gives 3. With
    // no toggle on, the result is 7, which the next line discards in favour of None.
    const auto quality = static_cast<ItemQualityEnum>(selected - mToggleBtns.begin() + 1);
    m_SelectedBagQuality = isFiltered ? quality : ItemQualityEnum::None;
    // Cleared before the list is filled, because FillCell passes the selection on to each cell.
    mCurItemTabId = 0;
    UpdateScrollData();
}

void UI_BagPanel::UpdateScrollData() {
    HOTFIX(UpdateScrollData);
    RefreshList();
    mLoopListView->MoveTo(0);
}

// Refreshes the list without scrolling.
void UI_BagPanel::RefreshList() {
    HOTFIX(RefreshList);
    // The count has to use the same type and quality as FillCell, since an index only has a
    // meaning within that filtered set.
    const int count = Player().GetItemsCountByBagType(m_SelectedBagItemType, m_SelectedBagQuality);
    m_NoItemTipObj->SetActive(count < 1);
    mItemSelectedObj->SetActive(count > 0);
    const bool chips = m_SelectedBagItemType == BagItemType::Chip;
    mLoopListView->InitCells<UI_BagCellItem>(count, kPerLine, chips ? "BagChipCellItemPrefab" : "BagCellItemPrefab",
                                             {this, &UI_BagPanel::FillCell});
}

void UI_BagPanel::FillCell(UI_BagCellItem& cell, int index) {
    HOTFIX(FillCell, cell, index);
    auto item = Player().GetItemByBagTypeWithIndex(m_SelectedBagItemType, index, m_SelectedBagQuality);
    // Set in both directions, so that a cell hidden by an earlier fill appears again once it gets
    // an item.
    cell.SetActive(bool(item));
    if (!item) return;
    cell.OnSelectedItem = {this, &UI_BagPanel::ClickItem};
    cell.mSetSelectedItem = {this, &UI_BagPanel::GetSelectedItem};
    cell.SetItemUI(item->m_data, item->m_num, true, mCurItemTabId, index);
}

void UI_BagPanel::GetSelectedItem(UI_BagCellItem& cell) {
    HOTFIX(GetSelectedItem, cell);
    // The old light goes out before the new one comes on. In the opposite order, selecting the
    // same cell twice would leave it dark.
    if (mSelectedCell) mSelectedCell->HideLight();
    mSelectedCell = &cell;
    cell.ShowLight();
}

void UI_BagPanel::SetChipRedPoint() {
    HOTFIX(SetChipRedPoint);
    m_ChipRedPoint->SetEnabled(Player().IsChipShowRedPoint());
}

// ---- Refreshing
void UI_BagPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    const auto part = data.Get<RefreshBag>(0);
    const int item = data.Get<int>(1).value_or(0);
    const auto row = TableWrapper<ItemData>::Instance->GetData(item);
    // Without a table row, as when no item was passed, the change counts as belonging to the shown
    // tab.
    const bool isOnOtherTab = row && BagItemType{row->Type} != m_SelectedBagItemType;
    const bool hasChanged = data.empty() || part == RefreshBag::ItemsRemoved || part == RefreshBag::Used;
    // Selects the reported item if it is listed and scrolls to the top. If an equipment item is
    // used while the props tab is shown, the list stays as it is and only the red point is
    // updated.
    if (hasChanged && !isOnOtherTab) UpdateSelection(item, true);
    SetChipRedPoint();
}

void UI_BagPanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    // Keeps the selection and the scroll position as long as the selected item is still listed.
    UpdateSelection(mCurItemTabId, false);
    SetChipRedPoint();
}

void UI_BagPanel::OnDisplay() {  // shows changes that were made while the window was hidden
    HOTFIX(OnDisplay);
    OnInventoryChanged();
}

void UI_BagPanel::UpdateSelection(int selected, bool fromStart) {
    HOTFIX(UpdateSelection, selected, fromStart);
    auto item = Player().GetItemInBag(m_SelectedBagItemType, selected);
    const bool filtered = m_SelectedBagQuality != ItemQualityEnum::None;
    // The item must be in the bag under this tab and also pass the filter. With the filter at
    // quality 3, a selected item of quality 4 is not listed, so the selection becomes 0 and the
    // list returns to the top.
    const bool listed = item && (!filtered || ItemQualityEnum{item->m_data->Quality} == m_SelectedBagQuality);
    mCurItemTabId = listed ? selected : 0;
    if (fromStart || !listed) UpdateScrollData();
    else RefreshList();
    ClickItem(mCurItemTabId);  // updates the details even if the item's cell is out of view
}

// ---- The selected item
void UI_BagPanel::ClickItem(int tabId) {
    HOTFIX(ClickItem, tabId);
    // 0 stands for no selection; the details are then left untouched.
    if (tabId < 1) return;
    mCurItemTabId = tabId;
    if (auto item = Player().GetItem(tabId)) ShowDetails(item->m_data, ActionFor(*item));
}

UI_BagPanel::Action UI_BagPanel::ActionFor(const S_Item& item) {
    HOTFIX(ActionFor, item);
    const int id = item.m_tableId;
    if (item.m_data->Type == static_cast<int>(BagItemType::Chip)) {
        // How many whole results the chips allow. If one result needs 20 chips, 19 chips give no
        // callback, 20 to 39 compose one without asking for a number, and 45 open the dialog
        // because two are possible.
        const std::int64_t composable = DivideOrZero(item.m_num, item.m_data->Number);
        if (composable == 0) return {kCompose, {}};
        // The callbacks capture the id and not the item, because they run later, when the
        // reference passed to this method may no longer be valid.
        if (composable == 1) return {kCompose, {this, [this, id] { Compose(id, 1); }}};
        return {kCompose, {this, [this, id] { OpenMixChooseNumWin(id); }}};
    }
    const int itemClass = item.m_data->ClassID;
    const bool containsItems = itemClass == 33 || itemClass == 34;
    // Checked before the price, so an item of these classes is offered for use even if it could be
    // sold.
    if (containsItems) return {kUse, {this, [this, id] { ClickUseFuc(id); }}};
    if (item.m_data->Price < 1) return {kSell, {}};
    return {kSell, {this, [this, id] { OpenSellWin(id); }}};
}

static std::string ColouredName(const ItemData& item) {
    return Format(Global::GetItemColorWithQuality(item.Quality), Global::TextOf(item.Name));
}

void UI_BagPanel::ShowDetails(Ptr<const ItemData> item, const Action& action) {
    HOTFIX(ShowDetails, item, action);
    m_BtnClickEvent = action.press;
    // An empty callback hides the button, so the caption set below matters only for actions that
    // can be carried out.
    mItemBtn->SetActive(bool(action.press));
    mItemBtnDesc->text = Show(action.text);
    m_ItemIcon->SetItemUI(item, 0, false);
    mItemName->text = ColouredName(*item);
    mItemName->effectColor = Global::GetItemOutlineColorWithQuality(item->Quality);
    ShowAttributes(*item);
}

void UI_BagPanel::ShowAttributes(const ItemData& item) {
    HOTFIX(ShowAttributes, item);
    const BagItemType type{item.Type};
    auto equip = TableWrapper<EquipData>::Instance->GetData(item._id);
    // Both conditions are needed: an item of a wearable type that has no EquipData row is shown
    // with its description instead. This also guarantees that equip can be dereferenced wherever
    // worn is true.
    const bool worn = equip && (type == BagItemType::Equip || type == BagItemType::Artifact);
    mItemAttrDesc->SetActive(worn);
    mItemAttr->SetActive(worn);
    mItemDesc->SetActive(!worn);
    mItemType->text = worn ? Global::GetEquipTypeDesc(equip->Pos) : Global::TextOf(item.Explain2);
    mItemDesc->text = Global::TextOf(item.Explain1);
    // The attribute texts may keep their old contents here, because their nodes have just been
    // hidden.
    if (!worn) return;
    const ItemAttributes columns = type == BagItemType::Artifact ? ArtifactAttributes(*equip) : EquipmentAttributes(*equip);
    mItemAttrDesc->text = columns.names;
    mItemAttr->text = columns.values;
}

// ---- The player's actions. Each uses the item named in its dialog, even if the selection has changed since.
void UI_BagPanel::ClickBtnCb() {
    HOTFIX(ClickBtnCb);
    m_BtnClickEvent.Call();
}

void UI_BagPanel::ClickUseFuc(int tabId) {
    HOTFIX(ClickUseFuc, tabId);
    // The request is handed to Ask as a callback and is not sent here. It uses a single item.
    Ask(5482, {this, [this, tabId] { UseItemQuest(tabId, 1); }});
}

void UI_BagPanel::UseItemQuest(int tabId, std::int64_t num) {
    HOTFIX(UseItemQuest, tabId, num);
    NetGameManager::sendmsg(GAME_MSG_ID::USEITEM, {{"itemId", tabId}, {"itemNum", num}});
}

void UI_BagPanel::OpenSellWin(int tabId) {
    HOTFIX(OpenSellWin, tabId);
    // Looked up again, because the callback holds only the id; if the player no longer has the
    // item, no dialog opens.
    if (auto item = Player().GetItem(tabId))
        ItemDealTips::ShowTip(ColouredName(*item->m_data), Show(kSell), tabId, item->m_num, 1, true, false,
                              {this, &UI_BagPanel::SellItem});
}

void UI_BagPanel::SellItem(int tabId, std::int64_t num) {
    HOTFIX(SellItem, tabId, num);
    if (num <= 0) return;
    NetGameManager::sendmsg(GAME_MSG_ID::SELL_ITEM, {{"tabId", tabId}, {"num", num}});
}

void UI_BagPanel::OpenMixChooseNumWin(int tabId) {
    HOTFIX(OpenMixChooseNumWin, tabId);
    if (auto item = Player().GetItem(tabId))
        ItemDealTips::ShowTip(ColouredName(*item->m_data), Show(kCompose), tabId, item->m_num, 1, false, true,
                              {this, &UI_BagPanel::Compose});
}

void UI_BagPanel::Compose(int tabId, std::int64_t num) {
    HOTFIX(Compose, tabId, num);
    auto item = TableWrapper<ItemData>::Instance->GetData(tabId);
    // Hero fragments and other chips use different messages with the same fields. The number is 1
    // when called straight from the button, otherwise the one chosen in the dialog.
    const bool hero = item->ClassID == static_cast<int>(ItemClassType::HeroFragment);
    NetGameManager::sendmsg(hero ? GAME_MSG_ID::FRAGMENTTOHERO : GAME_MSG_ID::COMPOSE_ARTIFACT, {{"tabId", tabId}, {"num", num}});
}

void UI_BagPanel::ClickAddGold() {
    HOTFIX(ClickAddGold);
    UIManager::ShowUIForms(UIFormConst::GoldFingerPanel);
}

void UI_BagPanel::ClickAddDiamond() {
    HOTFIX(ClickAddDiamond);
    UIManager::ShowUIForms(UIFormConst::VIP);
}
