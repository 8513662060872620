#pragma once
#include "ui/UIBaseForm.h"

struct EquipData;
struct ItemData;
struct S_Role;
class UI_HeroHeadGridItem;

// Describes an item, a piece of equipment or a crystal. The window's first argument selects the content. Buttons are shown only
// if they have a callback, which has to close the tip itself.
//
//     AnyItem, item id
//     WornCrystal, crystal id, its hero, left text id, right text id, left callback, right callback
//     WornEquipment, item row, equipment row, its wearer, left text id, right text id, left callback, right callback
//     ItemForHero, item id, guid of a hero (int64; 0: none), text id, callback
class DetailsTips : public UIBaseForm {
    FIELDS(DetailsTips, UIBaseForm, m_ItemName, m_ItemType, m_ItemDes, m_ItemIcon, m_ItemBg, m_ItemFram, m_OneBtn, m_LeftBtn,
           m_RightBtn, m_ButtonObj, m_OneBtnText, m_LeftBtnText, m_RightBtnText, m_ItemStars, m_ChipStars, mItemStarObj,
           mChipStarObj, m_RoleHead, mChipObj, mChipIcon, mCarrerBk, mCarrerType)
public:
    enum Content { AnyItem, WornCrystal, WornEquipment, ItemForHero };
    static inline Ref<DetailsTips> mInstance;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    struct Details {
        std::string name;
        int quality = 0;
        std::string type, description, icon;
        int job = 0;  // the job that the item is made for; 0: any
    };

    struct ButtonInfo {
        int text = 0;
        Slot<> press;
    };

    void ShowDetailsTips1(int _itemTabId, std::int64_t _roleGuid);  // ItemForHero
    void ShowDetailsTips2(const ItemData& _data, Ptr<const EquipData> _equipData, Shared<S_Role> _role);  // WornEquipment
    void ShowDetailsTips3(int ItemID);  // AnyItem
    void ShowDetailsTipsInfo(const ItemData& itemdata);
    void SetCrystal(int _crystalTabId, Shared<S_Role> _role, bool _showHero);
    void ShowUnknown(int id);
    void ShowItemDetails(const ItemData& item, const std::string& type, const std::string& description, int job);
    void Fill(const Details& details);
    void ResizeBox();
    void ShowHead(Shared<S_Role> role);
    void SetCarrerIcon(int _carrerType);
    void ShowButton(const ButtonInfo& middle, const ButtonInfo& left, const ButtonInfo& right);
    void OneBtnClick();
    void LeftBtnClick();
    void RightBtnClick();

    Ref<Text> m_ItemName, m_ItemType, m_ItemDes;
    Ref<Image> m_ItemIcon, m_ItemBg, m_ItemFram;
    Ref<Button> m_OneBtn, m_LeftBtn, m_RightBtn;
    Ref<Node> m_ButtonObj;
    Ref<Text> m_OneBtnText, m_LeftBtnText, m_RightBtnText;
    std::array<Ref<Image>, 6> m_ItemStars;
    std::array<Ref<Image>, 5> m_ChipStars;
    Ref<Node> mItemStarObj, mChipStarObj;
    Ref<UI_HeroHeadGridItem> m_RoleHead;
    Ref<Node> mChipObj;
    Ref<Image> mChipIcon, mCarrerBk, mCarrerType;
    Slot<> m_Onepress, m_Leftpress, m_Rightpress;
};

void ShowItemTip(int itemId);
void ShowEquipmentTip(int itemId);  // like ShowItemTip, but shows a type only for equipment: its slot, such as "Armour"
