#pragma once
#include "ui/UIBaseItem.h"

class Ellipse2;
class UISound;

// Summons from the camp in front of the carousel, once or ten times, and shows what it has brought.
class TreeSummonPage : public UIBaseItem {
    FIELDS(TreeSummonPage, UIBaseItem, m_Ellipse, m_SummonBtn, m_SummonTenBtn, m_summonball, m_summonTenball, m_SummonText1,
           m_SummonText2, m_Cost1, m_Cost2, m_GetItemObj, m_TwoItemObj, m_CenterItem, m_TenItemObj, m_AwardItemList,
           m_GetItemOKBtn, m_GetItemText)
public:
    void Open();
    void Close();
    void SetCostNum();
    void ShowGetItemUI();
    void PlayDone();

    void Awake() override;

private:
    void SummonBtnClick();
    void SummonTenBtnClick();
    void SendHeroSummon(int count);
    void GetItemOk();

    Ref<Ellipse2> m_Ellipse;
    Ref<Button> m_SummonBtn, m_SummonTenBtn;
    Ref<Text> m_summonball, m_summonTenball, m_SummonText1, m_SummonText2;
    Ref<Text> m_Cost1, m_Cost2;  // what the player has of both tickets
    Ref<Node> m_GetItemObj;  // what came of it
    Ref<Node> m_TwoItemObj;  // of one summon
    std::array<Ref<UI_ItemCell>, 2> m_CenterItem;
    Ref<Node> m_TenItemObj;  // of ten
    std::array<Ref<UI_ItemCell>, 10> m_AwardItemList;
    Ref<Button> m_GetItemOKBtn;
    Ref<Text> m_GetItemText;
    Ref<UISound> usound;
    int m_count = 0;  // of the last summon
};
