#pragma once
#include "data/records/PayRecords.h"
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

// What the window has to update: the first argument of UIManager::RefreshUIForms for UnlimitChargePanel.
enum class RefreshUnlimitCharge {
    RefreshAll,
    RefreshOne  // next argument: the goal that has changed
};

// A goal for the total of the player's payments, and its reward.
class UI_UnlimitChargeItem : public UIBaseItem {
    FIELDS(UI_UnlimitChargeItem, UIBaseItem, m_TitleName, m_Number, m_ReceiveBtnText, Slider, m_ItemCell, m_ReceiveBtn,
           m_ReceiveBg, m_ReceivedBg)
    OPTIONAL_FIELDS(UI_UnlimitChargeItem, m_CurrentTabID)
public:
    void Init();
    void SetItemUI(Shared<UnlimitChargeData> goal);

    void Awake() override;

private:
    void ClickReceive();

    Ref<Text> m_TitleName, m_Number, m_ReceiveBtnText;
    Ref<::Slider> Slider;
    Ref<UI_ItemCell> m_ItemCell;
    Ref<Button> m_ReceiveBtn;
    Ref<Image> m_ReceiveBg, m_ReceivedBg;
    Shared<UnlimitChargeData> m_UnlimitChargeData;
    int m_CurrentTabID = 0;
};

// The window with the goals for the total of the player's payments. The server resets them regularly.
class UI_UnlimitChargePanel : public UIBaseForm {
    FIELDS(UI_UnlimitChargePanel, UIBaseForm, mLoopListView, m_CloseBtn, m_RefreshText)
public:
    static inline Ref<UI_UnlimitChargePanel> mInstance;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnDisplay() override;
    void OnReconnect() override;

private:
    Ref<Component> GetGoal(LoopList& list, int index);
    void RequestGoals();

    Ref<LoopList> mLoopListView;
    Ref<Button> m_CloseBtn;
    Ref<Text> m_RefreshText;
};
