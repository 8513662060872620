#pragma once
#include "sdk/ChannelTypes.h"
#include "ui/UIBaseForm.h"

// Lets the player choose if the channel offers several payment methods. The arguments are the product code and the methods. The
// window stays open after the choice, so that the player can try another method.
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
    void Pay(std::size_t index);

    std::vector<Ref<Sprite>> m_sp_arr;  // icons by IconIndex; the last one is for all other methods
    Ref<Button> m_b1, m_b2, m_b3;
    std::vector<ZF_Type> m_type;
    std::string m_product;
};
