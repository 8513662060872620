#pragma once
#include "ui/UIBaseForm.h"

struct ItemData;
struct S_Role;
class UI_HeroHeadGridItem;

// Compares worn equipment with a new piece, for one hero. Arguments: 0, worn id, new id, hero, text id of the button, callback.
class CompareItemsTips : public UIBaseForm {
    FIELDS(CompareItemsTips, UIBaseForm, mItemNameOld, m_ItemNameNew, m_ItemTypeOld, m_ItemTypeNew, m_ItemAttrOld, m_ItemAttrNew,
           m_OneBtn, m_OneBtnTex, m_CloseBtn, m_RoleHead, m_CellOld, m_CellNew)
public:
    static inline Ref<CompareItemsTips> mInstance;

    void SetItem(int oldDataTabId, int newDataTabId, Shared<S_Role> role);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    struct Side {
        Ref<UI_ItemCell> cell;
        Ref<Text> name, type, attributes;
    };

    void Fill(const Side& side, int item, const Shared<S_Role>& role);
    void OneBtnClick();
    void CloseBtnClick();

    Ref<Text> mItemNameOld, m_ItemNameNew, m_ItemTypeOld, m_ItemTypeNew, m_ItemAttrOld, m_ItemAttrNew;
    Ref<Button> m_OneBtn;
    Ref<Text> m_OneBtnTex;
    Ref<Button> m_CloseBtn;
    Ref<UI_HeroHeadGridItem> m_RoleHead;
    Ref<UI_ItemCell> m_CellOld, m_CellNew;
    Slot<> m_Onepress;
};
