#pragma once
#include "ui/UIBaseItem.h"

struct PetBaseData;

// A pet as a card. In the pet window a tap opens the pet or offers to activate it. In the selection for a fight one pet can be
// deployed. A card's template leaves out the elements that its list does not need.
class UI_PetItem : public UIBaseItem {
    FIELDS(UI_PetItem, UIBaseItem, m_Icon, m_Bg, m_NameBg, m_Lvl)
    OPTIONAL_FIELDS(UI_PetItem, m_Bg1, m_Lock, m_PetName, BattleDes, BattleImg, m_PetPreviewBtn, m_IconBtn, m_BattleBtn,
                    m_CancelBtn, isChoosePanel)
public:
    bool isChoosePanel = false;  // true in the selection for a fight
    Slot<int> OnPreview;  // id of the pet
    Slot<> OnChosen;  // called when a pet has been deployed or withdrawn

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
