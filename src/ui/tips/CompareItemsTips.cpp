/*
 * Shows a worn and a new piece of equipment next to each other, with the hero they are compared
 * for. OnInitedData unpacks the window's arguments into the button and its callback, then hands
 * both ids and the hero to SetItem, which fills the two sides through the same Fill. SetItem can
 * also be called alone to change the pieces; it leaves button and callback as they are.
 */
#include "ui/tips/CompareItemsTips.h"

#include "core/Global.h"
#include "data/TableWrapper.h"
#include "data/records/HeroRecords.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/cells/UI_HeroHeadGridItem.h"
#include "ui/cells/UI_ItemCell.h"

void CompareItemsTips::OnAwake() {
    HOTFIX(OnAwake);
    if (!mInstance) mInstance = this;
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    m_OneBtn->onClick.Subscribe(this, &CompareItemsTips::OneBtnClick);
    m_CloseBtn->onClick.Subscribe(this, &CompareItemsTips::CloseBtnClick);
}

void CompareItemsTips::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    if (data.GetInteger(0) != 0) return;
    auto number = [&](std::size_t i) { return static_cast<int>(data.GetInteger(i).value_or(0)); };
    m_Onepress = data.Get<Slot<>>(5).value_or(Slot<>());
    m_OneBtnTex->text = Global::TextOf(number(4));
    SetItem(number(1), number(2), data.Get<Shared<S_Role>>(3).value_or(nullptr));
}

void CompareItemsTips::SetItem(int oldDataTabId, int newDataTabId, Shared<S_Role> role) {
    HOTFIX(SetItem, oldDataTabId, newDataTabId, role);
    m_RoleHead->SetActive(bool(role));
    if (role) m_RoleHead->SetItemUI(role);
    // The braces follow the member order of Side: cell, name, type, attributes.
    Fill({m_CellOld, mItemNameOld, m_ItemTypeOld, m_ItemAttrOld}, oldDataTabId, role);
    Fill({m_CellNew, m_ItemNameNew, m_ItemTypeNew, m_ItemAttrNew}, newDataTabId, role);
}

void CompareItemsTips::Fill(const Side& side, int item, const Shared<S_Role>& role) {
    HOTFIX(Fill, side, item, role);
    // Both tables are looked up with the same id. An id without an item row hides the cell and
    // empties the name.
    auto row = TableWrapper<ItemData>::Instance->GetData(item);
    auto equip = TableWrapper<EquipData>::Instance->GetData(item);
    side.cell->SetActive(bool(row));
    if (row) side.cell->SetItemUI(row, 0, false);
    side.name->text = row ? Format(Global::GetItemColorWithQuality(row->Quality), Global::TextOf(row->Name)) : "";
    side.type->text = equip ? Global::GetEquipTypeDesc(equip->Pos) : "";
    const bool isArtifact = row && row->Type == static_cast<int>(BagItemType::Artifact);
    const std::int64_t guid = role ? role->m_guid : 0;
    // An artifact's text is made from the hero itself, that of other equipment from the guid,
    // which is 0 without a hero.
    side.attributes->text = isArtifact ? Global::GetArtifactAttrInfo(equip, role) : Global::GetEquipAttrInfo(equip, guid);
}

void CompareItemsTips::OneBtnClick() {
    HOTFIX(OneBtnClick);
    // The window stays open unless the callback closes it.
    m_Onepress.Call();
}

void CompareItemsTips::CloseBtnClick() {
    HOTFIX(CloseBtnClick);
    m_Onepress.Clear();
    CloseUIForm();
}
