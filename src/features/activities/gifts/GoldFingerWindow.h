#pragma once
#include <set>

#include "ui/UIBaseForm.h"

// Offers gold three times a day: once for free and twice for diamonds. The amounts depend on the player's level and VIP level.
class GoldFingerPanel : public UIBaseForm {
    FIELDS(GoldFingerPanel, UIBaseForm, m_GoldItemList, bg, m_CloseBtn, m_goldFingerTime, m_Title, m_Text1, m_Text2, m_Text3)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnClose() override;

private:
    // One of the three offers.
    struct GoldItem {
        FIELDS(GoldItem, void, m_GoldNum, m_GetCost, m_Button, m_CostIcon)
        Ref<Text> m_GoldNum, m_GetCost;
        Ref<Button> m_Button;
        Ref<Image> m_CostIcon;
    };

    void ShowOptions();
    void ShowGold();
    void ShowTime(std::int64_t seconds, std::int64_t id);
    void ClickCollect(int option);

    std::array<GoldItem, 3> m_GoldItemList;
    std::array<Ref<Node>, 3> bg;  // shown behind the available options
    Ref<Button> m_CloseBtn;
    Ref<Text> m_goldFingerTime, m_Title, m_Text1, m_Text2, m_Text3;

    std::set<int> m_requestedOptions;  // options requested since the last response
};
