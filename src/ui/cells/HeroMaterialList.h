#pragma once
#include "ui/cells/UI_RoleAwakeAsStarUpMat.h"

// Heroes of which so many may be chosen as material, five to a row. Whoever is protected says why instead.
//
//     mMaterials->Open({heroes, needed, true}, chosenBefore);
//     … mMaterials->Chosen()
class HeroMaterialList : public UIBaseItem {
    FIELDS(HeroMaterialList, UIBaseItem, mLoopListView, mNoItemsSprite)
public:
    struct Offer {
        std::vector<Shared<S_Role>> heroes;
        std::int64_t needed = 0;
        bool ofOneKind = false;  // the first choice tells which
    };
    void Open(Offer offer, std::vector<std::int64_t> chosen);
    const std::vector<std::int64_t>& Chosen() const { return mSelectedRoleMatlist; }
    int ChosenKind() const;  // table id; 0: nobody is chosen

private:
    void FillCell(UI_RoleAwakeAsStarUpMat& cell, int index);
    CellSelectedState GetCellType(const S_Role& hero) const;
    void ClickItem(std::int64_t guid);

    Ref<LoopList> mLoopListView;
    Ref<Node> mNoItemsSprite;
    Offer m_offer;
    std::vector<std::int64_t> mSelectedRoleMatlist;
};
