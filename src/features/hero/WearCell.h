#pragma once
#include "ui/UIBaseItem.h"

class UI_RolePanel;
struct ItemData;
enum class enumWearEquipPosType;

// One place of the hero's equipment: what is worn there, and whether the bag has something for it.
class UI_RoleWearCell : public UIBaseItem {
    FIELDS(UI_RoleWearCell, UIBaseItem, mCellType, mblingbling, mCellIcon, mCellBk, mCellBkRim, mRedPoint, mCellBtn, m_ItemStars,
           mPanel)
    OPTIONAL_FIELDS(UI_RoleWearCell, mEquipCarrerType, mEquipCarrerBk, mDefaultIcons)
public:
    void SetCellState();
    void ClickCell();

    void Awake() override;

private:
    void ShowEmpty();
    void ShowWorn(const ItemData& item);
    void ShowBling(bool there);
    void OfferArtifact();

    void SendTakeOff();
    void LookotherEquip();
    void OpenArtifactLevelUpWin();

    enumWearEquipPosType mCellType{};
    Ref<Image> mblingbling;  // something fits here
    Ref<Image> mCellIcon, mCellBk, mCellBkRim;
    Ref<Image> mRedPoint;  // something better is in the bag
    Ref<Image> mEquipCarrerType, mEquipCarrerBk;  // the job that it is made for
    Ref<Button> mCellBtn;
    std::array<Ref<Image>, 6> m_ItemStars;
    std::vector<Ref<Sprite>> mDefaultIcons;  // of an empty place: its background, then the icons by place
    Ref<UI_RolePanel> mPanel;
    int mCurEquipTabId = 0;  // worn; 0: nothing
};
