#pragma once
#include "ui/UIBaseForm.h"

struct ItemData;

// Shows an item with one button, and a second page that lists where the item drops. Like ItemInfoWithGetType it has no window id.
class ItemDropTip : public UIBaseForm {
    FIELDS(ItemDropTip, UIBaseForm, m_ItemName, m_ItemType, m_ItemDes, m_ItemIcon, m_ItemBg, m_ItemFram, m_SecondObj, m_OneBtn,
           m_CloseBtn, m_ButtonObj, m_OneBtnText, m_ItemStars, mLevelBtn)
public:
    static inline Ref<ItemDropTip> mInstance;
    static void ShowDetailsTips1(int ItemID, int OneBtnid, Slot<> pressOneBtn);
    static void OpenDropItemLevel();  // opens the second page

    void OnAwake() override;

private:
    void ShowDetailsTipsInfo(Ptr<const ItemData> item);
    void CloseTip();

    Ref<Text> m_ItemName, m_ItemType, m_ItemDes;
    Ref<Image> m_ItemIcon, m_ItemBg, m_ItemFram;
    Ref<Node> m_SecondObj;  // the second page
    Ref<Button> m_OneBtn, m_CloseBtn;
    Ref<Node> m_ButtonObj;
    Ref<Text> m_OneBtnText;
    std::array<Ref<Image>, 6> m_ItemStars;
    std::array<Ref<Button>, 4> mLevelBtn;  // the places where the item drops
    Slot<> m_Onepress;
};
