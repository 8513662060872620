#pragma once
#include "battle/result/FightResultPart.h"
#include "data/records/DungeonRecords.h"

class UI_DungeonPanel;
class UI_ItemCell;
class UI_RoleHeadItem;

// The button for one of the dungeon's three shops.
class UI_DungeonShopType : public UIBaseItem {
    FIELDS(UI_DungeonShopType, UIBaseItem, m_Title, m_BtnText, m_Btn)
public:
    void SetTier(int tier);  // 0 to 2

    void Awake() override;

private:
    void ClickBtn();

    Ref<Text> m_Title, m_BtnText;
    Ref<Button> m_Btn;
    int m_tier = 0;
};

// An item in one of the dungeon's shops.
class UI_DungeonItem : public UIBaseItem {
    FIELDS(UI_DungeonItem, UIBaseItem, m_item, m_GoldIcon, m_DiamondIcon, m_GoldCost, m_DiamondCost, m_BuyText, m_BuyBtn)
public:
    void SetItemUI(int shopId, int shopType, int index);

    void Awake() override;

private:
    void BuyBtn();

    Ref<UI_ItemCell> m_item;
    Ref<Image> m_GoldIcon, m_DiamondIcon;
    Ref<Text> m_GoldCost, m_DiamondCost, m_BuyText;
    Ref<Button> m_BuyBtn;
    int m_shopType = 0;  // 0 to 2
    int m_index = 0;  // the item's position in the shop, from 0
};

// A player in the ranking.
class UI_DungeonRankItem : public UIBaseItem {
    FIELDS(UI_DungeonRankItem, UIBaseItem, mHeadIcon, mFrameBk, mCamp, mLevel, mName, mRank, mTime, m_TypeDes, m_Floor, mRank1,
           mRank2, mRank3)
public:
    void SetItemData(const Dungeonrank& data);

private:
    Ref<Image> mHeadIcon, mFrameBk, mCamp;
    Ref<Text> mLevel, mName, mRank, mTime, m_TypeDes, m_Floor;
    Ref<Image> mRank1, mRank2, mRank3;  // the medals of the first three
};

// The description of a potion, shown during a long press.
class UI_DrugTips : public UIBaseItem {
    FIELDS(UI_DrugTips, UIBaseItem, m_Icon, m_Title, m_Des)
public:
    void SetTipsUI(const Druglist& potion);

private:
    Ref<Image> m_Icon;
    Ref<Text> m_Title, m_Des;
};

// The portraits of both fighters in the result of a fight in the dungeon.
class UI_DungeonHeroHead : public UI_FightResultPart {
    FIELDS(UI_DungeonHeroHead, UI_FightResultPart, m_ok, m_atkHead, m_defHead)
public:
    void SetHeadInfo(const DungeonFightInfo& fight);
    void ShowFight(const FightResult& last) override;

    void Awake() override;

private:
    Ref<Text> m_ok;
    Ref<UI_RoleHeadItem> m_atkHead, m_defHead;
};
