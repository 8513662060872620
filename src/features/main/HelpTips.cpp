/*
 * Fills a help window with a title and a text and closes it again. OnInitedData tells the three
 * forms of arguments apart by their number, and each form it accepts ends in SetContent.
 */
#include "features/main/HelpTips.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Text.h"

static constexpr int kTitle = 5065;

void HelpTips::OnAwake() {
    HOTFIX(OnAwake);
    mInstance = this;
    UIType.UIFormType = UIFormType::PopUp;
    UIType.UIFormLucencyType = UIFormLucenyType::Lucency;
    m_needAnimation = false;
}

void HelpTips::Start() {
    HOTFIX(Start);
    m_CloseBtn->onClick.Subscribe(this, &HelpTips::CloseBtnClick);
}

void HelpTips::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    if (data.size() == 1) ShowHelpTips(data.at(0).As<int>(), kTitle);
    // With two arguments the first one has to be 1; otherwise the title and the text stay as they
    // were.
    if (data.size() == 2 && data.at(0).As<int>() == 1) SetContent(data.at(1).As<std::string>(), Global::TextOf(kTitle));
    if (data.size() >= 3) SetContent(data.at(2).As<std::string>(), Global::TextOf(data.at(1).As<int>()));
    // CloseBtnClick disables this canvas, so it has to be enabled again each time the window
    // opens. The field is optional, hence the check.
    if (showCan) showCan->SetEnabled(true);
}

void HelpTips::ShowHelpTips(int err, int title) {
    HOTFIX(ShowHelpTips, err, title);
    SetContent(Global::GetString(err), Global::TextOf(title));
}

void HelpTips::SetContent(std::string str, std::string titleDesc) {
    HOTFIX(SetContent, str, titleDesc);
    Utility::SetContent(str, m_TextDes);
    m_titleDesc->text = titleDesc;
}

void HelpTips::CloseBtnClick() {
    HOTFIX(CloseBtnClick);
    if (showCan) showCan->SetEnabled(false);
    CloseUIForm();
}
