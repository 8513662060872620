#pragma once
#include "ui/UIBaseItem.h"

class Ellipse2;
class UISound;

// Summons once or ten times from the camp at the front of the carousel, and shows the result.
class TreeSummonPage : public UIBaseItem {
    FIELDS(TreeSummonPage, UIBaseItem, m_Ellipse, m_SummonBtn, m_SummonTenBtn, m_summonball, m_summonTenball, m_SummonText1,
           m_SummonText2, m_Cost1, m_Cost2, m_GetItemObj, m_TwoItemObj, m_CenterItem, m_TenItemObj, m_AwardItemList,
           m_GetItemOKBtn, m_GetItemText)
public:
    void Open();
    void Close();
    void SetCostNum();
    void ShowGetItemUI();
    void PlaySuccessSound();

    void Awake() override;

private:
    void SummonBtnClick();
    void SummonTenBtnClick();
    void SendHeroSummon(int count);
    void GetItemOk();

    Ref<Ellipse2> m_Ellipse;
    Ref<Button> m_SummonBtn, m_SummonTenBtn;
    Ref<Text> m_summonball, m_summonTenball, m_SummonText1, m_SummonText2;
    Ref<Text> m_Cost1;  // the player's orbs, which pay for summons
    Ref<Text> m_Cost2;  // the player's blessings, which pay for replacements
    Ref<Node> m_GetItemObj;  // the result
    Ref<Node> m_TwoItemObj;  // the result of one summon
    std::array<Ref<UI_ItemCell>, 2> m_CenterItem;
    Ref<Node> m_TenItemObj;  // the result of ten summons
    std::array<Ref<UI_ItemCell>, 10> m_AwardItemList;
    Ref<Button> m_GetItemOKBtn;
    Ref<Text> m_GetItemText;
    Ref<UISound> usound;
    int m_count = 0;  // 1 or 10: size of the last summon
};
