#include "features/items/ItemDropTip.h"

#include "core/Global.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/cells/ItemStars.h"

void ItemDropTip::ShowDetailsTips1(int ItemID, int OneBtnid, Slot<> pressOneBtn) {
    HOTFIX_STATIC(ItemDropTip, ShowDetailsTips1, ItemID, OneBtnid, pressOneBtn);
    if (!mInstance) return;
    mInstance->m_Onepress = pressOneBtn;
    mInstance->m_OneBtnText->text = Global::TextOf(OneBtnid);
    mInstance->ShowDetailsTipsInfo(TableWrapper<ItemData>::Instance->GetData(ItemID));
}

void ItemDropTip::OpenDropItemLevel() {
    HOTFIX_STATIC(ItemDropTip, OpenDropItemLevel);
    if (mInstance) mInstance->m_SecondObj->SetActive(true);
}

void ItemDropTip::OnAwake() {
    HOTFIX(OnAwake);
    if (!mInstance) mInstance = this;
    UIType.UIFormType = UIFormType::PopUp;
    m_OneBtn->onClick.Subscribe(this, [this] { m_Onepress.Call(); });
    m_CloseBtn->onClick.Subscribe(this, &ItemDropTip::CloseTip);
    for (const Ref<Button>& level : mLevelBtn) level->onClick.Subscribe(this, &ItemDropTip::CloseTip);
}

void ItemDropTip::ShowDetailsTipsInfo(Ptr<const ItemData> item) {
    HOTFIX(ShowDetailsTipsInfo, item);
    m_SecondObj->SetActive(false);
    if (!item) return;
    m_ItemName->text = Global::TextOf(item->Name);
    m_ItemType->text = std::to_string(item->Type);
    auto equip = TableWrapper<EquipData>::Instance->GetData(item->_id);
    m_ItemDes->SetActive(bool(equip));
    if (equip) m_ItemDes->text = Format("+{0} {1}", General(equip->Number), equip->AttrType);
    SetImageSprite(m_ItemIcon, item->Icon, false);
    SetItemQuality(m_ItemBg, m_ItemFram, item->Quality);
    ItemStars::ShowFirst(m_ItemStars, item->StarNum);
    m_ButtonObj->SetActive(true);
}

void ItemDropTip::CloseTip() {
    HOTFIX(CloseTip);
    m_Onepress = {};
    CloseUIForm();
}
