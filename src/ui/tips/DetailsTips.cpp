/*
 * Shows a tip for an item, a piece of equipment or a crystal, with up to two buttons. The first
 * argument decides in OnInitedData which buttons are set and which method builds the content.
 * These methods look up table rows, put together the type and description texts, and end up in
 * Fill, which sets the common parts and the box height. The order matters: buttons come before the
 * content, because the box height depends on them, and stars come after Fill, which resets their
 * nodes.
 */
#include "ui/tips/DetailsTips.h"

#include "core/Global.h"
#include "data/TableWrapper.h"
#include "data/records/HeroRecords.h"
#include "features/hero/HeroWindow.h"  // up: a crystal's tip asks for the hero shown there
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/cells/HeroAttributes.h"
#include "ui/cells/ItemStars.h"
#include "ui/cells/UI_HeroHeadGridItem.h"

void ShowItemTip(int itemId) { UIManager::ShowUIForms(UIFormConst::DetailsTips, {DetailsTips::AnyItem, itemId}); }

void ShowEquipmentTip(int itemId) {
    constexpr std::int64_t kNoHero = 0;
    constexpr int kWear = 5001;  // the text of the button, which is hidden without a callback
    UIManager::ShowUIForms(UIFormConst::DetailsTips, {DetailsTips::ItemForHero, itemId, kNoHero, kWear});
}

void DetailsTips::OnAwake() {
    HOTFIX(OnAwake);
    if (!mInstance) mInstance = this;
    UIType = {UIFormType::PopUp, UIFormShowMode::Auto, UIFormLucenyType::Lucency};
    m_needFixed = UIFixedType::Keep;
    m_needAnimation = false;
    m_OneBtn->onClick.Subscribe(this, &DetailsTips::OneBtnClick);
    m_LeftBtn->onClick.Subscribe(this, &DetailsTips::LeftBtnClick);
    m_RightBtn->onClick.Subscribe(this, &DetailsTips::RightBtnClick);
}

void DetailsTips::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // Replaces the callbacks of an earlier showing as well, which matters for AnyItem, as it sets
    // no buttons.
    ShowButton({}, {}, {});  // none by default
    if (data.empty()) return;
    // A missing number counts as 0, a missing hero as none, and a missing callback as an empty
    // one.
    auto number = [&](std::size_t i) { return static_cast<int>(data.GetInteger(i).value_or(0)); };
    auto role = [&](std::size_t i) { return data.Get<Shared<S_Role>>(i).value_or(nullptr); };
    auto button = [&](std::size_t text, std::size_t press) {
        return ButtonInfo{number(text), data.Get<Slot<>>(press).value_or(Slot<>())};
    };
    switch (number(0)) {
        case AnyItem: return ShowDetailsTips3(number(1));
        case WornCrystal: {
            ButtonInfo left = button(3, 5);
            ButtonInfo right = button(4, 6);
            // Side buttons appear only as a pair, so a single callback moves to the middle button.
            // With only the right one given, its text and callback go there; with neither, the
            // middle button stays hidden too.
            if (left.press && right.press) ShowButton({}, left, right);
            else ShowButton(left.press ? left : right, {}, {});
            return SetCrystal(number(1), role(2), true);
        }
        case WornEquipment:
            // Both callbacks are needed here, since one alone shows no button.
            ShowButton({}, button(4, 6), button(5, 7));
            // The item row, the equipment row and the wearer are required: they are dereferenced
            // here and in ShowDetailsTips2.
            return ShowDetailsTips2(*data.at(1).As<Ptr<const ItemData>>(), data.at(2).As<Ptr<const EquipData>>(), role(3));
        case ItemForHero: {
            // Read directly, because number() would cut the 64-bit guid down to an int.
            const std::int64_t hero = data.GetInteger(2).value_or(0);
            ShowButton(button(3, 4), {}, {});
            return ShowDetailsTips1(number(1), hero);
        }
    }
}

// ---- Items
void DetailsTips::ShowDetailsTips3(int ItemID) {
    HOTFIX(ShowDetailsTips3, ItemID);
    // An id without an item row is looked up as a crystal. The hero selected in the hero window
    // then contributes an attribute, but the head is not shown.
    if (auto item = TableWrapper<ItemData>::Instance->GetData(ItemID)) ShowDetailsTipsInfo(*item);
    else SetCrystal(ItemID, UI_RolePanel::SelectedRole(), false);
}

void DetailsTips::ShowDetailsTipsInfo(const ItemData& itemdata) {
    HOTFIX(ShowDetailsTipsInfo, itemdata);
    auto equip = TableWrapper<EquipData>::Instance->GetData(itemdata.ID);
    const bool isProp = itemdata.Type == static_cast<int>(BagItemType::Props);
    // Props take their type text from their own row, other items from their type number.
    std::string type = isProp ? Global::TextOf(itemdata.Explain2) : Global::GetItemTypeDesc(itemdata.Type);
    std::string text;
    if (!equip) text = Global::TextOf(itemdata.Explain1);
    else if (itemdata.Type == static_cast<int>(BagItemType::Artifact)) text = Global::GetArtifactAttrInfo(equip, nullptr);
    else if (itemdata.Type == static_cast<int>(BagItemType::Equip)) text = Global::GetEquipAttrInfo(equip, 0);
    ShowHead(nullptr);
    ShowItemDetails(itemdata, type, text, equip ? equip->Job : 0);
}

void DetailsTips::ShowDetailsTips1(int _itemTabId, std::int64_t _roleGuid) {
    HOTFIX(ShowDetailsTips1, _itemTabId, _roleGuid);
    // The guid only affects the attribute text; the head stays hidden even when a hero is given.
    ShowHead(nullptr);
    auto item = TableWrapper<ItemData>::Instance->GetData(_itemTabId);
    if (!item) return ShowUnknown(_itemTabId);
    const bool isArtifact = item->Type == static_cast<int>(BagItemType::Artifact);
    const bool isEquipment = item->Type == static_cast<int>(BagItemType::Equip);
    Ptr<const EquipData> equip;
    // Other kinds of items leave equip empty and get their plain description, without type or job.
    if (isArtifact || isEquipment) equip = TableWrapper<EquipData>::Instance->GetData(_itemTabId);
    if (!equip) return ShowItemDetails(*item, "", Global::TextOf(item->Explain1), 0);
    std::string text = isArtifact ? Global::GetArtifactAttrInfo(equip, nullptr) : Global::GetEquipAttrInfo(equip, _roleGuid);
    ShowItemDetails(*item, Global::GetEquipTypeDesc(equip->Pos), text, equip->Job);
}

void DetailsTips::ShowDetailsTips2(const ItemData& _data, Ptr<const EquipData> _equipData, Shared<S_Role> _role) {
    HOTFIX(ShowDetailsTips2, _data, _equipData, _role);
    ShowHead(_role);
    ShowItemDetails(_data, Global::GetEquipTypeDesc(_equipData->Pos), Global::GetEquipAttrInfo(_equipData, _role->m_guid),
                    _equipData->Job);
}

void DetailsTips::ShowItemDetails(const ItemData& item, const std::string& type, const std::string& description, int job) {
    HOTFIX(ShowItemDetails, item, type, description, job);
    // Has to precede stars.Show, because it resets the star and chip nodes and would undo what
    // Show changes on them.
    Fill({Global::TextOf(item.Name), item.Quality, type, description, item.Icon, job});
    ItemStars stars{mItemStarObj, mChipStarObj, mChipObj, mChipIcon, m_ItemStars, m_ChipStars};
    stars.Show(*this, ItemStars::StarInfo::Of(item));
}

// ---- Crystals
// Returns an empty text for an attribute that the crystal does not have.
static std::string Attribute(int type, float value) {
    if (value <= 0 || Global::GetVttrDescByTypeOnlyForUI(type).empty()) return "";
    return AttrLine(type, value);
}

void DetailsTips::SetCrystal(int _crystalTabId, Shared<S_Role> _role, bool _showHero) {
    HOTFIX(SetCrystal, _crystalTabId, _role, _showHero);
    ShowHead(_showHero ? _role : nullptr);
    auto crystal = TableWrapper<GemStoneData>::Instance->GetData(_crystalTabId);
    if (!crystal) return ShowUnknown(_crystalTabId);
    // An attribute with value 0 adds an empty text, so a crystal with values 30 and 0 describes at
    // most the first.
    std::string text = Attribute(crystal->AttePool1, crystal->Attr1) + Attribute(crystal->AttePool2, crystal->Attr2);
    // Added even when the head is hidden, as _showHero decides only about the head.
    if (_role && _role->m_crystalAttrType > 0) text += Attribute(_role->m_crystalAttrType, _role->m_crystalAttrVal);
    Fill({Global::TextOf(crystal->Name), crystal->Quality, Global::TextOf(5252), text, crystal->Icon, 0});
    ItemStars::ShowFirst(m_ItemStars, crystal->Star);
}

void DetailsTips::ShowUnknown(int id) {
    HOTFIX(ShowUnknown, id);
    // The bare id serves as the name, and the empty icon name turns the icon off.
    Fill({std::to_string(id), 0, "", "", "", 0});
    ItemStars::ShowFirst(m_ItemStars, 0);
}

// ---- Common parts
void DetailsTips::Fill(const Details& details) {
    HOTFIX(Fill, details);
    m_ItemName->text = Format(Global::GetItemColorWithQuality(details.quality), details.name);
    m_ItemType->text = details.type;
    m_ItemDes->text = details.description;
    // Without an icon name the image is disabled, or the icon of the previous item would remain.
    m_ItemIcon->SetEnabled(!details.icon.empty());
    if (!details.icon.empty()) SetImageSprite(m_ItemIcon, details.icon, false);
    SetItemQuality(m_ItemBg, m_ItemFram, details.quality);
    SetCarrerIcon(details.job);
    mItemStarObj->SetActive(true);
    mChipStarObj->SetActive(false);
    mChipObj->SetActive(false);
    // Comes last, as the height is measured from the new description.
    ResizeBox();
}

// Fits the height of the box to its text, and to the buttons if there are any.
void DetailsTips::ResizeBox() {
    HOTFIX(ResizeBox);
    constexpr float kMinTextHeight = 60;
    constexpr float kBottomMargin = 40;
    // A hidden button row counts as 0, so ShowButton must already have set its state.
    const float buttons = m_ButtonObj->Active() ? m_ButtonObj->GetOrAdd<Layout>()->Height() : 0;
    const float text = std::max(m_ItemDes->FitHeight(), kMinTextHeight);
    // A text 48 high counts as 60; with at.y at -100 and buttons 80 high, the box becomes 60 + 100
    // + 80 + 40 = 280 high. Subtracting a negative at.y adds the space above the text.
    m_ItemDes->node().Parent()->GetOrAdd<Layout>()->SetHeight(text - m_ItemDes->layout().at.y + buttons + kBottomMargin);
}

void DetailsTips::ShowHead(Shared<S_Role> role) {
    HOTFIX(ShowHead, role);
    m_RoleHead->SetActive(bool(role));
    if (role) m_RoleHead->SetItemUI(role);
}

void DetailsTips::SetCarrerIcon(int _carrerType) {
    HOTFIX(SetCarrerIcon, _carrerType);
    // Job 0 stands for an item without a job, so background and icon are both hidden.
    mCarrerBk->SetActive(_carrerType >= 1);
    mCarrerType->SetActive(_carrerType >= 1);
    if (_carrerType >= 1) SetJobIcon(mCarrerType, _carrerType);
}

// ---- Buttons
void DetailsTips::ShowButton(const ButtonInfo& middle, const ButtonInfo& left, const ButtonInfo& right) {
    HOTFIX(ShowButton, middle, left, right);
    m_Onepress = middle.press;
    m_Leftpress = left.press;
    m_Rightpress = right.press;
    bool single = bool(middle.press);
    // A middle callback takes precedence over the side ones, and those need each other: with only
    // a left callback, single and two are both false and the whole button row is hidden.
    bool two = !single && left.press && right.press;
    m_ButtonObj->SetActive(single || two);
    m_OneBtn->SetActive(single);
    m_LeftBtn->SetActive(two);
    m_RightBtn->SetActive(two);
    m_OneBtnText->text = Global::TextOf(middle.text);
    m_LeftBtnText->text = Global::TextOf(left.text);
    m_RightBtnText->text = Global::TextOf(right.text);
}

void DetailsTips::OneBtnClick() {
    HOTFIX(OneBtnClick);
    m_Onepress.Call();
}

void DetailsTips::LeftBtnClick() {
    HOTFIX(LeftBtnClick);
    m_Leftpress.Call();
}

void DetailsTips::RightBtnClick() {
    HOTFIX(RightBtnClick);
    m_Rightpress.Call();
}
