// The player's items, as stored in PlayerData, and the messages that change them.
#include "core/GameManager.h"
#include "core/ObjectPool.h"
#include "core/Utility.h"
#include "core/json/JsonLists.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshBag.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/TopTips.h"

// Returns a condition that is true for items with this id.
static auto WithId(int id) {
    return [id](const Shared<S_Item>& item) { return item->m_tableId == id; };
}

static Shared<S_Item> FindItem(const Records<S_Item>& items, int id) {
    auto found = std::ranges::find_if(items, WithId(id));
    return found == items.end() ? Shared<S_Item>() : *found;
}

// Items are also listed by type. Each of these lists is called a bag.
static bool HasBag(const S_Item& item) {
    return item.m_data->Type >= 1 && item.m_data->Type < static_cast<int>(BagItemType::MAX);
}

static Records<S_Item>& BagOf(PlayerData& player, const S_Item& item) {
    return player.m_BagItems[BagItemType{item.m_data->Type}];
}

static const Records<S_Item>& Bag(const PlayerData& player, BagItemType bagType) {
    static const Records<S_Item> kNone;
    auto found = player.m_BagItems.find(bagType);
    return found == player.m_BagItems.end() ? kNone : found->second;
}

static void NotifyFragments(const S_Item& item) {  // the main window's red point depends on the number of fragments
    if (item.m_data->Type == static_cast<int>(BagItemType::Chip)) RefreshMainWindow(RefreshMain::ArtifactNumMore);
}

// ---- Loading the whole list
void PlayerData::InitItems() {
    HOTFIX(InitItems);
    m_AllItems.clear();
    m_BagItems.clear();
    for (int bag = 1; bag < static_cast<int>(BagItemType::MAX); ++bag) m_BagItems[BagItemType{bag}];
}

void PlayerData::AddItem(Shared<S_Item> item) {
    HOTFIX(AddItem, item);
    if (item->m_data) m_AllItems.push_back(item);
    else Log::Error("no row in the table for the item " + std::to_string(item->m_tableId));
}

void PlayerData::AddItems(Records<S_Item> items) {
    HOTFIX(AddItems, items);
    for (const auto& item : items) AddItem(item);
}

void PlayerData::SortBagItems() {
    HOTFIX(SortBagItems);
    for (const auto& item : m_AllItems)
        if (HasBag(*item)) BagOf(*this, *item).push_back(item);
    for (auto& [type, bag] : m_BagItems) Utility::SortItems(bag);
}

// ---- Adding, changing and removing an item
static Shared<S_Item> NewItem(int tabId, std::int64_t num) {
    auto item = ObjectPool<S_Item>::Instance().New();
    item->m_tableId = tabId;
    item->m_num = num;
    item->m_data = TableWrapper<ItemData>::Instance->GetData(tabId);
    const BagItemType type{item->m_data ? item->m_data->Type : 0};
    const bool worn = type == BagItemType::Equip || type == BagItemType::Artifact;
    item->m_equipData = worn ? TableWrapper<EquipData>::Instance->GetData(tabId) : nullptr;
    return item;
}

void PlayerData::AddItem(int tabId, std::int64_t num) {
    HOTFIX(AddItem, tabId, num);
    auto item = NewItem(tabId, num);
    AddItem(item);
    if (!item->m_data || !HasBag(*item)) return;
    auto& bag = BagOf(*this, *item);
    bag.push_back(item);
    Utility::SortItems(bag);
    NotifyFragments(*item);
}

void PlayerData::DelItem(int itemTabId) {
    HOTFIX(DelItem, itemTabId);
    auto item = GetItem(itemTabId);
    if (!item) return;
    std::erase(m_AllItems, item);
    if (HasBag(*item)) std::erase_if(BagOf(*this, *item), WithId(itemTabId));
}

void PlayerData::UpdateItem(Shared<S_Item> item) {
    HOTFIX(UpdateItem, item);
    auto existing = std::ranges::find_if(m_AllItems, WithId(item->m_tableId));
    if (existing == m_AllItems.end()) return;
    *existing = item;
    if (!HasBag(*item)) return;
    auto& bag = BagOf(*this, *item);
    std::ranges::replace_if(bag, WithId(item->m_tableId), item);
    Utility::SortItems(bag);
    NotifyFragments(*item);
}

// ---- Queries
static bool HasQuality(ItemQualityEnum quality, const S_Item& item) {
    return quality == ItemQualityEnum::None || ItemQualityEnum{item.m_data->Quality} == quality;
}

std::int64_t PlayerData::GetItemCount(int itemTabId) const {
    HOTFIX(GetItemCount, itemTabId);
    auto item = GetItem(itemTabId);
    return item ? item->m_num : 0;
}

Shared<S_Item> PlayerData::GetItem(int itemTabId) const {
    HOTFIX(GetItem, itemTabId);
    return FindItem(m_AllItems, itemTabId);
}

Shared<S_Item> PlayerData::GetItemInBag(BagItemType bagType, int itemTabId) const {
    HOTFIX(GetItemInBag, bagType, itemTabId);
    return FindItem(Bag(*this, bagType), itemTabId);
}

int PlayerData::GetItemsCountByBagType(BagItemType bagType, ItemQualityEnum itemQuality) const {
    HOTFIX(GetItemsCountByBagType, bagType, itemQuality);
    const auto hasQuality = [&](const auto& item) { return HasQuality(itemQuality, *item); };
    return static_cast<int>(std::ranges::count_if(Bag(*this, bagType), hasQuality));
}

Shared<S_Item> PlayerData::GetItemByBagTypeWithIndex(BagItemType bagType, int index, ItemQualityEnum itemQuality) const {
    HOTFIX(GetItemByBagTypeWithIndex, bagType, index, itemQuality);
    for (const auto& item : Bag(*this, bagType)) {
        if (!HasQuality(itemQuality, *item)) continue;
        if (index == 0) return item;
        --index;
    }
    return {};
}

bool PlayerData::IsChipShowRedPoint() const {
    HOTFIX(IsChipShowRedPoint);
    return std::ranges::any_of(Bag(*this, BagItemType::Chip),
                               [](const auto& chip) { return chip->m_num >= chip->m_data->Number; });
}

// ---- Equipment that can be composed
void PlayerData::GetAllEquipMixFromTable() {
    HOTFIX(GetAllEquipMixFromTable);
    m_EquipMixIdsFromTable.clear();
    m_MixEquipTabIdByType.clear();
    for (int pos = 1; pos <= 4; ++pos) m_MixEquipTabIdByType[enumWearEquipPosType{pos}];
    for (const EquipData& row : TableWrapper<EquipData>::Instance->GetDictionary()) {
        m_EquipMixIdsFromTable.push_back(row._id);
        if (row.Pos >= 1 && row.Pos <= 4 && row.NowID != 0)
            m_MixEquipTabIdByType[enumWearEquipPosType{row.Pos}].push_back(row._id);
    }
    std::ranges::sort(m_EquipMixIdsFromTable);
    for (auto& [pos, ids] : m_MixEquipTabIdByType) std::ranges::sort(ids);
}

// ---- Messages. The server sends the whole bag at the login, then the new amount of each item that changes.
ON_MESSAGE(AllItems) {
    if (ShowError(msg)) return;
    auto items = ReadList(msg["itemList"], [](const JsonData& item) { return NewItem(item["tabId"], item["num"]); });
    std::erase_if(items, [](const Shared<S_Item>& item) { return item->m_num < 1; });
    auto player = GameManager::PlayerData();
    player->InitItems();
    player->AddItems(items);
    player->SortBagItems();
    player->GetAllEquipMixFromTable();
    UIManager::NotifyInventoryChanged();
}

static void RemoveItem(int item) {
    Player().DelItem(item);
    UIManager::NotifyInventoryChanged();
    UIManager::RefreshUIForms(UIFormConst::Bag, {RefreshBag::ItemsRemoved, item});
}

ON_MESSAGE(AddItem) {
    const int tabId = msg["tabId"];
    const std::int64_t num = msg["num"];
    if (num < 1) return RemoveItem(tabId);
    auto player = GameManager::PlayerData();
    if (auto existing = player->GetItem(tabId)) {
        existing->m_num = num;
        player->UpdateItem(existing);
    } else {
        player->AddItem(tabId, num);
    }
    UIManager::NotifyInventoryChanged();
}

ON_MESSAGE(DelItem) { RemoveItem(msg["tabId"]); }
