#pragma once
#include "features/activities/wheel/WheelWindow.h"

enum class GAME_MSG_ID : int;

// Base of the wheel windows where one or ten spins are paid with coins.
class CoinWheelWindow : public WheelWindow {
    FIELDS(CoinWheelWindow, WheelWindow, m_OneBtn, m_AwardCountBtn, m_BtnCount, m_CountCost, m_CountCostIcon, m_CostIcon,
           m_OneCostIcon, m_TenCostIcon, m_CostNum, m_OneCostNum, m_TenCostNum, m_RefreshTimeText, m_once, m_CenterItem,
           mOneLight, m_TurnItemObj)
    OPTIONAL_FIELDS(CoinWheelWindow, m_Currentcount, m_Currenttype)
public:
    int m_Currentcount = 1;  // number of spins in the last request
    int m_Currenttype = 1;  // the selected wheel of this window, from 1

    void OnAwake() override;
    void OnInventoryChanged() override;
    void OnClose() override;

protected:
    virtual int CostItem() const = 0;
    virtual int TenCost() const { return 10; }
    virtual bool AllowsTen() const { return true; }
    virtual GAME_MSG_ID SpinRequest() const = 0;

    void ShowCost();
    void ShowCoins();
    void ResetAwards() override;
    void ShowPrizes(const std::vector<WheelPrize>& prizes) override;

    Ref<Text> m_CostNum, m_RefreshTimeText;
    Ref<Node> m_TurnItemObj;  // the slots

private:
    void RequestSpin(const Ref<Button>& button, int count);
    void ClickOne();
    void ClickTen();
    void ClickAgain();

    Ref<Button> m_OneBtn, m_AwardCountBtn;
    Ref<Text> m_BtnCount, m_CountCost, m_OneCostNum, m_TenCostNum, m_once;
    Ref<Image> m_CountCostIcon, m_CostIcon, m_OneCostIcon, m_TenCostIcon;
    Ref<UI_ItemCell> m_CenterItem;
    Ref<UI_CallResLight> mOneLight;
};
