#pragma once
#include "ui/UIBaseItem.h"

struct PetBaseData;

// A pet as a card: in the pet window, where a tap opens it or asks to wake it, and in the list from which one is taken along
// into a fight. A card's template leaves out what its list does not need.
class UI_PetItem : public UIBaseItem {
    FIELDS(UI_PetItem, UIBaseItem, m_Icon, m_Bg, m_NameBg, m_Lvl)
    OPTIONAL_FIELDS(UI_PetItem, m_Bg1, m_Lock, m_PetName, BattleDes, BattleImg, m_PetPreviewBtn, m_IconBtn, m_BattleBtn,
                    m_CancelBtn, isChoosePanel)
public:
    bool isChoosePanel = false;  // for a fight
    Slot<int> OnPreview;  // the pet's id
    Slot<> OnChosen;  // another pet goes along, or none

    void SetPetItem(Ptr<const PetBaseData> pet);

    void Awake() override;

private:
    void SetState(bool deployed);
    void PreviewBtn();
    void PetActBtn();
    void BattleBtn();
    void CancelBtn();
    void Deploy(int pet);

    Ref<Image> m_Icon, m_Bg, m_Bg1, m_NameBg, m_Lock, BattleImg;
    Ref<Text> m_Lvl, m_PetName, BattleDes;
    Ref<Button> m_PetPreviewBtn, m_IconBtn, m_BattleBtn, m_CancelBtn;
    Ptr<const PetBaseData> m_petbasedata;
    bool m_owned = false;
};
