#include "features/items/ArtifactTip.h"

#include "core/Global.h"
#include "data/records/HeroRecords.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/cells/UI_ItemCell.h"

void ArtifactLevelUpTip::OnAwake() {
    HOTFIX(OnAwake);
    if (!mInstance) mInstance = this;
    UIType.UIFormType = UIFormType::PopUp;
    UIType.UIFormLucencyType = UIFormLucenyType::Lucency;
    m_needAnimation = false;
    m_LeftBtn->onClick.Subscribe(this, &ArtifactLevelUpTip::Press1);
    m_RightBtn->onClick.Subscribe(this, &ArtifactLevelUpTip::Press2);
    m_LevelUpBtn->onClick.Subscribe(this, &ArtifactLevelUpTip::Press3);
    m_CloseBtn->onClick.Subscribe(this, &ArtifactLevelUpTip::CloseTip);
}

namespace {
enum CaptionKind { ById, ByText };  // the window's first argument
}  // namespace

// Sets the caption of a button from the argument with this index. An id without a text leaves the caption unchanged.
static void SetCaption(const Ref<Text>& button, const Args& data, std::size_t index) {
    if (data.Get<int>(0) == ByText) {
        button->text = data.Get<std::string>(index).value_or("");
        return;
    }
    const std::string text = Global::TextOf(data.Get<int>(index).value_or(0));
    if (!text.empty()) button->text = text;
}

void ArtifactLevelUpTip::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    const auto captions = data.Get<int>(0);
    auto item = data.Get<Ptr<const ItemData>>(1).value_or(nullptr);
    if (!item || (captions != ById && captions != ByText)) return;
    auto callback = [&](std::size_t index) { return data.Get<Slot<>>(index).value_or(Slot<>()); };
    m_1press = callback(6);
    m_2press = callback(7);
    m_3press = callback(8);
    m_LevelUpBtn->SetActive(bool(m_3press));
    SetCaption(m_OneBtnTex, data, 3);
    SetCaption(m_TwoBtnTex, data, 4);
    ShowDetailsTips(item, data.Get<Ptr<const EquipData>>(2).value_or(nullptr), data.Get<Shared<S_Role>>(5).value_or(nullptr));
}

void ArtifactLevelUpTip::ShowDetailsTips(Ptr<const ItemData> item, Ptr<const EquipData> equip, Shared<S_Role> wearer) {
    HOTFIX(ShowDetailsTips, item, equip, wearer);
    m_CellItem->SetItemUI(item, 0, false);
    mItemName->text = Format(Global::GetItemColorWithQuality(item->Quality), Global::TextOf(item->Name));
    m_ItemType->text = equip ? Global::GetEquipTypeDesc(equip->Pos) : "";
    m_ItemAttr->text = Global::GetArtifactAttrInfo(equip, wearer);
}

void ArtifactLevelUpTip::Press1() {
    HOTFIX(Press1);
    m_1press.Call();
}

void ArtifactLevelUpTip::Press2() {
    HOTFIX(Press2);
    m_2press.Call();
}

void ArtifactLevelUpTip::Press3() {
    HOTFIX(Press3);
    m_3press.Call();
}

void ArtifactLevelUpTip::CloseTip() {
    HOTFIX(CloseTip);
    m_1press = {};
    m_2press = {};
    m_3press = {};
    CloseUIForm();
}
