#pragma once
#include "ui/UIBaseForm.h"

class UI_WonderfulActivityItemCell;

// Shows the gift that new players receive in the city. The guide begins once this window has closed.
class UI_NewPlayerGiftPanel : public UIBaseForm {
    FIELDS(UI_NewPlayerGiftPanel, UIBaseForm, m_ReceiveGiftBtn, m_AwardItemArr, m_Title, m_ReceiveGiftText)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnClose() override;

private:
    void ClickReceive();

    Ref<Button> m_ReceiveGiftBtn;
    Ref<Text> m_Title, m_ReceiveGiftText;
    std::array<Ref<UI_WonderfulActivityItemCell>, 5> m_AwardItemArr;
    Slot<> m_CloseAction;
};
