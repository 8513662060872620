#include "features/items/ItemSourceWindow.h"

#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "platform/base/Format.h"
#include "platform/motion/Tween.h"
#include "platform/ui/Button.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Text.h"
#include "ui/cells/UI_ItemCell.h"

STATIC_FIELDS(ItemInfoWithGetType, itemtabid, sellBtnDesc, showBtn, m_sellEvent)

void ItemInfoWithGetType::ShowDetailsTips(int _itemTabId, std::string _sellBtnDesc, bool _showBtn, Slot<> _sellEvent) {
    HOTFIX_STATIC(ItemInfoWithGetType, ShowDetailsTips, _itemTabId, _sellBtnDesc, _showBtn, _sellEvent);
    itemtabid = _itemTabId;
    sellBtnDesc = _sellBtnDesc;
    showBtn = _showBtn;
    m_sellEvent = _sellEvent;
}

void ItemInfoWithGetType::OnAwake() {
    HOTFIX(OnAwake);
    if (!mInstance) mInstance = this;
    UIType.UIFormType = UIFormType::PopUp;
    m_SellBtn->onClick.Subscribe(this, [this] { mSellCallback.Call(); });
    m_GetTypeBtn->onClick.Subscribe(this, &ItemInfoWithGetType::ClickGetTypeBtn);
    m_CloseBtn->onClick.Subscribe(this, &ItemInfoWithGetType::CloseBtnClick);
}

void ItemInfoWithGetType::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    if (!data.empty()) ShowDetailsTipsInfo();
}

// ---- The item
void ItemInfoWithGetType::ShowDetailsTipsInfo() {
    HOTFIX(ShowDetailsTipsInfo);
    InitState();
    m_BtnDesc->text = sellBtnDesc;
    mSellCallback = m_sellEvent;
    m_SellBtn->SetActive(showBtn);
    if (auto item = TableWrapper<ItemData>::Instance->GetData(itemtabid)) ShowItem(item);
}

static std::string Describe(const EquipData& equip) {
    std::string text = Format("+{0} {1}\r\n", General(equip.Number), equip.AttrType);
    if (equip.IsSuit <= 0) return text;
    text += "<color=#FFFF00>wear name (4)</color>\r\n";
    for (std::size_t i = 0; i < equip.Trigger.size() && i < 3; ++i)
        text += Format("<color=#838383FF>+{0}% {1}</color>\r\n", General(equip.Trigger[i].SuitAttrNum * 100),
                       equip.Trigger[i].SuitAttr);
    return text;
}

void ItemInfoWithGetType::ShowItem(Ptr<const ItemData> item) {
    HOTFIX(ShowItem, item);
    const bool worn = item->Type == static_cast<int>(BagItemType::Equip) || item->Type == static_cast<int>(BagItemType::Artifact);
    auto equip = worn ? TableWrapper<EquipData>::Instance->GetData(item->_id) : nullptr;
    m_ItemHead->SetItemUI(item, 0, false);
    m_ItemName->text = std::to_string(item->ID);
    std::string type, description;
    if (equip) {
        type = std::to_string(equip->Pos);
        description = Describe(*equip);
    } else if (!worn) {
        type = std::to_string(item->Explain2);
        description = std::to_string(item->Explain1) + "\r\n";
    }
    if (item->Price < 1) description += "\r\n<color=#FF0000>no sell</color>";
    m_ItemType->text = type;
    m_ItemDes->text = description;
    SetTypeBtns(*item);
}

void ItemInfoWithGetType::SetTypeBtns(const ItemData& item) {
    HOTFIX(SetTypeBtns, item);
    const int sources[] = {item.GetType1, item.GetType2, item.GetType3, item.GetType4};
    for (std::size_t i = 0; i < mTypeObj.size(); ++i) {
        mTypeObj[i]->SetActive(true);
        mTypeBtnDesc[i]->text = std::to_string(sources[i]);
    }
}

// ---- The two pages
void ItemInfoWithGetType::InitState() {  // hides the sources
    HOTFIX(InitState);
    mCurWinState = WinState::One;
    m_move.Kill();
    m_ItemInfo->node().SetLocalPos({m_ItemInfo->Width() / 2, 0, 0});
    mGetTypeObj->SetLocalScale(Vec3(0.1F));
    mGetTypeObj->SetActive(false);
}

void ItemInfoWithGetType::ShowGetTypeWin() {  // moves the item aside, then shows the sources
    HOTFIX(ShowGetTypeWin);
    mCurWinState = WinState::Two;
    m_move.Kill();
    m_move = Tween::LocalX(m_ItemInfo->node(), 0, 0.2).OnEnd([this] { ShowGetType(); });
}

void ItemInfoWithGetType::ShowGetType() {
    HOTFIX(ShowGetType);
    mGetTypeObj->SetActive(true);
    Tween::Scale(mGetTypeObj, 1, 0.1);
}

void ItemInfoWithGetType::ClickGetTypeBtn() {
    HOTFIX(ClickGetTypeBtn);
    if (mCurWinState == WinState::One) ShowGetTypeWin();
    else InitState();
}

void ItemInfoWithGetType::CloseBtnClick() {
    HOTFIX(CloseBtnClick);
    mSellCallback = {};
    CloseUIForm();
}
