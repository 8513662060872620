#pragma once
#include "ui/UIBaseForm.h"

struct EquipData;
struct ItemData;
struct S_Role;
class UI_ItemCell;

// Describes an artifact, with two buttons and, if a third callback is given, one for its next level. The first argument tells
// whether the captions are passed as text ids or as texts:
//
//     0, item row, equipment row, left text id, right text id, wearer, left callback, right callback, level callback
//     1, item row, equipment row, left text, right text, wearer, left callback, right callback, level callback
//
// The buttons do not close the tip. Their callbacks may do so.
class ArtifactLevelUpTip : public UIBaseForm {
    FIELDS(ArtifactLevelUpTip, UIBaseForm, mItemName, m_ItemType, m_ItemAttr, m_LeftBtn, m_RightBtn, m_LevelUpBtn, m_CloseBtn,
           m_OneBtnTex, m_TwoBtnTex, m_CellItem)
public:
    static inline Ref<ArtifactLevelUpTip> mInstance;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    void ShowDetailsTips(Ptr<const ItemData> item, Ptr<const EquipData> equip, Shared<S_Role> wearer);
    void Press1();
    void Press2();
    void Press3();
    void CloseTip();

    Ref<Text> mItemName, m_ItemType, m_ItemAttr;
    Ref<Button> m_LeftBtn, m_RightBtn, m_LevelUpBtn, m_CloseBtn;
    Ref<Text> m_OneBtnTex, m_TwoBtnTex;  // the captions of the left and the right button
    Ref<UI_ItemCell> m_CellItem;
    Slot<> m_1press, m_2press, m_3press;  // the callbacks of the left, the right and the level button
};
