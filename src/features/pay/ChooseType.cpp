/*
 * Shows up to three buttons, one for each payment method passed in with the product code. A click
 * passes the product and the method at the button's index to Global::DoPay, so the order of m_type
 * decides both the icons and what a click pays with.
 */
#include "features/pay/ChooseType.h"

#include "core/Global.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"

void ChooseType::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    UIType.UIFormShowMode = UIFormShowMode::Auto;
    m_needAnimation = false;
    m_b1->onClick.Subscribe(this, &ChooseType::ClickType1);
    m_b2->onClick.Subscribe(this, &ChooseType::ClickType2);
    m_b3->onClick.Subscribe(this, &ChooseType::ClickType3);
}

static std::size_t IconIndex(ZF_Type type) {
    // The order must match m_sp_arr. A type that is not listed gives 6, one past the last entry
    // here, which is the position of the icon for other methods.
    constexpr std::array known{ZF_Type::ZF_Apple,      ZF_Type::ZF_Google, ZF_Type::ZF_Microsoft,
                               ZF_Type::ZF_Wimbrelweb, ZF_Type::ZF_Pazzet, ZF_Type::ZF_Tl};
    return static_cast<std::size_t>(std::ranges::find(known, type) - known.begin());
}

void ChooseType::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    m_product = data.at(0).As<std::string>();
    m_type = data.at(1).As<std::vector<ZF_Type>>();
    const std::array buttons{m_b1, m_b2, m_b3};
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        buttons[i]->SetActive(i < m_type.size());
        // A button without a method gets an index past the last icon, so the check below leaves
        // its sprite alone.
        const std::size_t icon = i < m_type.size() ? IconIndex(m_type[i]) : m_sp_arr.size();
        if (icon < m_sp_arr.size()) buttons[i]->image->SetSprite(m_sp_arr[icon]);
    }
}

void ChooseType::Pay(std::size_t index) {
    HOTFIX(Pay, index);
    if (index < m_type.size()) Global::DoPay(m_product, m_type[index]);
}

void ChooseType::ClickType1() {
    HOTFIX(ClickType1);
    Pay(0);
}

void ChooseType::ClickType2() {
    HOTFIX(ClickType2);
    Pay(1);
}

void ChooseType::ClickType3() {
    HOTFIX(ClickType3);
    Pay(2);
}
