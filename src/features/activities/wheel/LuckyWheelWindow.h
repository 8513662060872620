#pragma once
#include "features/activities/wheel/CoinWheelWindow.h"

class UI_TurnControl;

// The window where the player chooses between the common and the great lucky wheel.
class TurntChoosePanel : public UIBaseForm {
    FIELDS(TurntChoosePanel, UIBaseForm, m_CloseBtn, m_CommonBtn, m_AdvancedBtn, m_CommonText, m_AdvancedText)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    void OpenWheel(int type);
    void ClickClose();

    Ref<Button> m_CloseBtn, m_CommonBtn, m_AdvancedBtn;
    Ref<Text> m_CommonText, m_AdvancedText;
};

// The window of the two lucky wheels. Their prizes are replaced at regular intervals, or earlier if the player pays for it. Some
// prizes can be won only a limited number of times.
class UI_TurntablePanel : public CoinWheelWindow {
    FIELDS(UI_TurntablePanel, CoinWheelWindow, m_RecordBtn, m_RecordCloseBtn, m_commonBtn, m_advancedBtn, m_AddBtn, m_RefreshBtn,
           m_ShopBtn, m_Record, m_RecordTitle, m_RecordObj, m_commonBgObj, m_advancedBgObj, m_ptzhizhenObj, m_gjzhizhenObj,
           m_RefreshCostIcon, m_commonBg, m_advancedBg, m_gem1, m_gem2, m_gem3, m_RefreshCostNum, m_commonBtnText,
           m_advancedBtnText, m_RefreshBtnText, m_TurnShopText)
public:
    void OnAwake() override;
    void Start() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;

protected:
    Ref<WheelPointer> Pointer() const override;
    void RequestWheel() override;
    void ShowWheel() override;
    std::vector<WheelPrize> Prizes() const override;
    int WonSlot() const override;
    bool IsSpunWheelShown() const override;
    int HelpText() const override { return 9515; }
    int CostItem() const override;
    int TenCost() const override;
    bool AllowsTen() const override;
    GAME_MSG_ID SpinRequest() const override;

private:
    void BindButtons();
    void SelectWheel(int type);
    void ShowPage();
    void ShowSlots(const TurnInfo& wheel);
    void ShowRefreshCost(const TurnInfo& wheel);

    void ClickRefresh();
    void AnimateNewPrizes();
    void ClickRecords();
    void ShowRecords();
    void ClickAdd();
    void ClickShop();

    Ref<Button> m_RecordBtn, m_RecordCloseBtn, m_commonBtn, m_advancedBtn, m_AddBtn, m_RefreshBtn, m_ShopBtn;
    Ref<Text> m_Record, m_RecordTitle, m_RefreshCostNum, m_commonBtnText, m_advancedBtnText, m_RefreshBtnText, m_TurnShopText;
    Ref<Node> m_RecordObj, m_commonBgObj, m_advancedBgObj;
    Ref<UI_TurnControl> m_ptzhizhenObj, m_gjzhizhenObj;  // for the common and the great wheel
    Ref<Image> m_RefreshCostIcon, m_commonBg, m_advancedBg, m_gem1, m_gem2, m_gem3;
};
