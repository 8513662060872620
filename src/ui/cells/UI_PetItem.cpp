#include "ui/cells/UI_PetItem.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "core/TextOrDefault.h"
#include "data/Pets.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/SkillTables.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"
#include "ui/refresh/RefreshPet.h"
#include "ui/tips/TopTips.h"

void UI_PetItem::Awake() {
    HOTFIX(Awake);
    if (m_PetPreviewBtn) m_PetPreviewBtn->onClick.Subscribe(this, &UI_PetItem::PreviewBtn);
    if (m_IconBtn) m_IconBtn->onClick.Subscribe(this, &UI_PetItem::PetActBtn);
    if (m_BattleBtn) m_BattleBtn->onClick.Subscribe(this, &UI_PetItem::BattleBtn);
    if (m_CancelBtn) m_CancelBtn->onClick.Subscribe(this, &UI_PetItem::CancelBtn);
}

void UI_PetItem::SetPetItem(Ptr<const PetBaseData> pet) {
    HOTFIX(SetPetItem, pet);
    m_petbasedata = pet;
    Shared<Petinfo> own = FindPet(pet->ID);
    m_owned = bool(own);
    SetImageSprite(m_Icon, pet->PetCard1, false);
    if (isChoosePanel) {
        SetImageSprite(m_Bg, pet->PetFrame, false);
        SetImageSprite(m_Bg1, pet->PetFrame, false);
        SetGrey(m_Bg1, !own);
    }
    if (m_PetName) m_PetName->text = Global::TextOf(pet->Name);
    auto level = own ? TableWrapper<PetData>::Instance->GetData(PetLevelId(*own)) : nullptr;
    m_Lvl->SetActive(level && level->Lv > 0);
    if (level) m_Lvl->text = "Lv:" + std::to_string(level->Lv);
    if (m_Lock) m_Lock->SetActive(!own);
    for (const Ref<Image>& image : {m_Icon, m_NameBg, m_Bg}) SetGrey(image, !own);
    if (isChoosePanel) SetState(pet->ID == Player().m_CurrentPetTabId);
}

// ---- In the pet window
void UI_PetItem::PreviewBtn() {
    HOTFIX(PreviewBtn);
    OnPreview.Call(m_petbasedata->ID);
}

void UI_PetItem::PetActBtn() {
    HOTFIX(PetActBtn);
    const int pet = m_petbasedata->ID;
    if (m_owned) return UIManager::RefreshUIForms(UIFormConst::PetPanel, {RefreshPet::ShowPetAttr, pet});
    Ask(Format(Global::GetString(1197), m_petbasedata->ItemNumber),
        {this, [pet] { NetGameManager::sendmsg(GAME_MSG_ID::PETACTIVATION, {{"tabId", pet}}); }});
}

// ---- In the selection for a fight
void UI_PetItem::SetState(bool deployed) {
    HOTFIX(SetState, deployed);
    m_CancelBtn->SetActive(deployed);
    SetGrey(BattleImg, deployed);
    BattleDes->text = deployed ? TextOrDefault(2099022, "已出战") : TextOrDefault(2099023, "出战");
}

void UI_PetItem::BattleBtn() {
    HOTFIX(BattleBtn);
    if (!m_owned) return TopTips::ShowTopTips(5098);  // "not yours yet"
    EventSystem::IgnoreSecondTap();  // a second tap would undo the selection
    const int pet = m_petbasedata->ID;
    if (pet == Player().m_CurrentPetTabId) return Deploy(0);
    TopTips::ShowTopTips(Global::TextOf(m_petbasedata->Name) + TextOrDefault(2099024, "已出战"));
    Deploy(pet);
}

void UI_PetItem::CancelBtn() {
    HOTFIX(CancelBtn);
    Deploy(0);
}

void UI_PetItem::Deploy(int pet) {
    HOTFIX(Deploy, pet);
    Player().m_CurrentPetTabId = pet;
    OnChosen.Call();
}
