#pragma once
#include "ui/UIBaseForm.h"

class UI_WonderfulActivityItemCell;

// The window with the rewards for the first payment. The server sends them to the player after the payment.
class UI_FirstChargePanel : public UIBaseForm {
    FIELDS(UI_FirstChargePanel, UIBaseForm, mItems, m_PayBtn, m_CloseBtn, m_GetEffectRoot)
public:
    static inline Ref<UI_FirstChargePanel> mInstance;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    void ClickPay();
    void ClickClose();

    std::array<Ref<UI_WonderfulActivityItemCell>, 4> mItems;
    Ref<Button> m_PayBtn, m_CloseBtn;
    Ref<Node> m_GetEffectRoot;
};
