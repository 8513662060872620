#pragma once
#include "ui/UIBaseItem.h"

class UI_RolePanel;
struct ItemData;
enum class enumWearEquipPosType;

// An equipment slot of the hero. Shows the item worn there, and whether the bag contains a suitable or a better one.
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
    void ShowBling(bool visible);
    void ShowArtifactTip();

    void SendTakeOff();
    void LookotherEquip();
    void OpenArtifactLevelUpWin();

    enumWearEquipPosType mCellType{};
    Ref<Image> mblingbling;  // blinks if the slot is empty and the bag has a suitable item
    Ref<Image> mCellIcon, mCellBk, mCellBkRim;
    Ref<Image> mRedPoint;  // the bag has a better item
    Ref<Image> mEquipCarrerType, mEquipCarrerBk;  // the job for which the item is made
    Ref<Button> mCellBtn;
    std::array<Ref<Image>, 6> m_ItemStars;
    std::vector<Ref<Sprite>> mDefaultIcons;  // for empty slots: the background, then an icon for each slot
    Ref<UI_RolePanel> mPanel;
    int mCurEquipTabId = 0;  // the item worn; 0: none
};
