#pragma once
#include "ui/cells/UI_RoleAwakeAsStarUpMat.h"

// Lets the player choose heroes as material, up to the needed number. Pressing a protected hero shows why it cannot be chosen.
//
//     mMaterials->Open({heroes, needed, true}, chosenBefore);
//     … mMaterials->Chosen()
class HeroMaterialList : public UIBaseItem {
    FIELDS(HeroMaterialList, UIBaseItem, mLoopListView, mNoItemsSprite)
public:
    struct Offer {
        std::vector<Shared<S_Role>> heroes;
        std::int64_t needed = 0;
        bool sameHeroOnly = false;  // all chosen heroes must be of the same kind as the first
    };

    void Open(Offer offer, std::vector<std::int64_t> chosen);
    const std::vector<std::int64_t>& Chosen() const { return mSelectedRoleMatlist; }
    int SelectedHeroTabId() const;  // 0 if no hero is chosen

private:
    void FillCell(UI_RoleAwakeAsStarUpMat& cell, int index);
    CellSelectedState GetCellType(const S_Role& hero) const;
    void ClickItem(std::int64_t guid);

    Ref<LoopList> mLoopListView;
    Ref<Node> mNoItemsSprite;
    Offer m_offer;
    std::vector<std::int64_t> mSelectedRoleMatlist;
};
