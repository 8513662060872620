#include "ui/tips/TitleContentTip.h"

#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"

static constexpr UIType kTip = {UIFormType::PopUp, UIFormShowMode::Auto, UIFormLucenyType::Lucency};
static std::string TextAt(const Args& data, std::size_t i) { return data.Get<std::string>(i).value_or(""); }

void TitleContentTip::ShowTip(std::string _title, std::string _content) {
    HOTFIX_STATIC(TitleContentTip, ShowTip, _title, _content);
    UIManager::ShowUIForms(UIFormConst::TitleContentTip, {_title, _content});
}

void TitleContentTip::OnAwake() {
    HOTFIX(OnAwake);
    if (!mInstance) mInstance = this;
    UIType = kTip;
    m_needAnimation = false;
}

void TitleContentTip::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    if (!data.empty()) SetItem(TextAt(data, 0), TextAt(data, 1));
}

void TitleContentTip::SetItem(std::string _title, std::string _content) {
    HOTFIX(SetItem, _title, _content);
    mTitle->text = _title;
    mContent->text = _content;
}

// ---- With a picture
void TitleContentIconTip::ShowTip(std::string _title, std::string _content, std::string _iconPath) {
    HOTFIX_STATIC(TitleContentIconTip, ShowTip, _title, _content, _iconPath);
    if (mInstance) mInstance->SetItem(_title, _content, _iconPath);
}

void TitleContentIconTip::OnAwake() {
    HOTFIX(OnAwake);
    if (!mInstance) mInstance = this;
    UIType = kTip;
    m_needAnimation = false;
}

void TitleContentIconTip::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    if (data.Get<int>(0) == 0) SetItem(TextAt(data, 1), TextAt(data, 2), TextAt(data, 3));
}

void TitleContentIconTip::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (!data.empty() && IsActive()) CloseUIForm();
}

void TitleContentIconTip::SetItem(std::string _title, std::string _content, std::string _iconPath) {
    HOTFIX(SetItem, _title, _content, _iconPath);
    mTitle->text = _title;
    mContent->text = _content;
    mIcon->SetEnabled(!_iconPath.empty());
    if (!_iconPath.empty()) SetImageSprite(mIcon, _iconPath, false);
}
