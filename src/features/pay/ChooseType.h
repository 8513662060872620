#pragma once
#include "sdk/ChannelTypes.h"
#include "ui/UIBaseForm.h"

// How to pay, where the channel offers several ways: [product code, ways].
class ChooseType : public UIBaseForm {
    FIELDS(ChooseType, UIBaseForm, m_b1, m_b2, m_b3)
    OPTIONAL_FIELDS(ChooseType, m_sp_arr, m_type, m_product)
public:
    void ClickType1();
    void ClickType2();
    void ClickType3();

    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    void Pay(std::size_t place);

    std::vector<Ref<Sprite>> m_sp_arr;  // store, store, store, web, and so on; the last one for any other way
    Ref<Button> m_b1, m_b2, m_b3;
    std::vector<ZF_Type> m_type;
    std::string m_product;
};
