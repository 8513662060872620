/*
 * Demonstrates the calls of UIManager with small windows. OnAwake binds buttons, by name, to
 * actions that open, jump to or close a window, often with a list of arguments. A window reads
 * such arguments by position in OnInitedData, so sender and receiver must agree on their order and
 * types. PropDetailUIForm also refreshes itself on a timer and can jump to another window when it
 * closes.
 */
#include "ui/demo/DemoWindows.h"

#include "core/TextOrDefault.h"
#include "platform/base/Format.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"

void HeroInfoUIForm::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    UIType.UIFormShowMode = UIFormShowMode::Auto;
    m_needAnimation = false;
    // The lambdas capture nothing, so they can be called after OnAwake has returned.
    auto jumpToTwo = [] {
        // Each entry carries its own arguments. The vector of numbers counts as one argument,
        // which a window reads as a whole, as SelectHeroUIForm does.
        UIManager::JumpUIForms({UIJumpParams::create(UIFormConst::ChatPanel, {"jump tvq"}),
                                UIJumpParams::create(UIFormConst::DrunkeryPanel, {std::vector<int>{101, 102, 103}})});
    };
    auto jumpWithoutHiding = [] { UIManager::JumpUIFormsNotHide({UIJumpParams::create(UIFormConst::HeroCompoundPanel, {})}); };
    auto jumpToOne = [] { UIManager::JumpUIForms(UIFormConst::HelpSettingPanel); };
    RigisterButtonObjectEvent("BtnItem", {this, jumpToTwo});
    RigisterButtonObjectEvent("BtnItem2", {this, jumpWithoutHiding});
    RigisterButtonObjectEvent("BtnItem3", {this, jumpToOne});
}

void LogonUIForm::OnAwake() {
    HOTFIX(OnAwake);
    auto open = [] { UIManager::ShowUIForms(UIFormConst::DrunkeryPanel, {std::vector<int>{1, 2, 3}}); };
    auto close = [] { UIManager::CloseUIForms(UIFormConst::ChatPanel); };
    RigisterButtonObjectEvent("Btn_OK", {this, open});
    RigisterButtonObjectEvent("Button", {this, close});
}

void LogonUIForm::Start() {
    HOTFIX(Start);
    // The template can omit either text, so a missing one is skipped.
    for (const Ref<Text>& text : {TxtLogonName, TxtLogonNameByBtn})
        if (text) text->text = TextOrDefault(2099061, "登陆系统");
}

void LogonUIForm::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    if (!data.empty()) Log::Info("2 : " + data.Get<std::string>(0).value_or(""));
}

void MainCityUIForm::OnAwake() {
    HOTFIX(OnAwake);
    RigisterButtonObjectEvent("BtnMarket", {this, [] { UIManager::ShowUIForms(UIFormConst::ChatPanel, {"tvq"}); }});
    RigisterButtonObjectEvent("BtnPackage", {this, [] { UIManager::ShowUIForms(UIFormConst::GoldFingerPanel); }});
    RigisterButtonObjectEvent("BtnEmall", {this, [] { UIManager::ShowUIForms(UIFormConst::HelpSettingPanel); }});
    RigisterButtonObjectEvent("BtnTask", {this, [] { UIManager::ShowUIForms(UIFormConst::HeroCompoundPanel); }});
}

void MainCityUIForm::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    Log::Info("open maincity");
}

void PackageUIFrom::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    auto openTicket = [] { UIManager::JumpUIForms(UIFormConst::ChatPanel, {TextOrDefault(2099062, "神杖详细介绍。。。")}); };
    auto openShoe = [] {
        // The name comes first and the description second, the order in which PropDetailUIForm
        // reads them.
        UIManager::ShowUIForms(UIFormConst::HeroCompoundPanel,
                               {TextOrDefault(2099063, "战靴详情"), TextOrDefault(2099064, "战靴详细介绍。。。")});
    };
    RigisterButtonObjectEvent("Btn_Close", {this, &UIBaseForm::CloseUIForm});
    RigisterButtonObjectEvent("BtnTicket", {this, openTicket});
    RigisterButtonObjectEvent("BtnShoe", {this, openShoe});
    RigisterButtonObjectEvent("BtnCloth", {this, &PackageUIFrom::OpenCloth});
}

void PackageUIFrom::OpenCloth() {
    HOTFIX(OpenCloth);
    // The third argument counts by its presence: PropDetailUIForm checks how many arguments there
    // are and does not read the 1.
    UIManager::ShowUIForms(UIFormConst::HeroCompoundPanel,
                           {TextOrDefault(2099065, "盔甲详情"), TextOrDefault(2099066, "盔甲详细介绍。。。"), 1});
}

void PropDetailUIForm::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    RigisterButtonObjectEvent("BtnClose", {this, &PropDetailUIForm::close});
}

void PropDetailUIForm::Start() {
    HOTFIX(Start);
    TxtName->text = Show(410167);
}

void PropDetailUIForm::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    if (data.empty()) return;
    // The first arguments and later refreshes have the same layout, so both are shown by the same
    // method.
    OnRefreshData(data);
    // Name, description and one more value make three arguments and request a jump on closing; two
    // do not. The flag is set here and not in OnRefreshData, so the timer's refresh with two
    // arguments does not cancel the jump.
    jump = data.size() > 2;
}

void PropDetailUIForm::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (data.empty()) return;
    TxtName->text = data.Get<std::string>(0).value_or("");
    // A missing description clears the text instead of keeping the old one.
    TxtDetail->text = data.Get<std::string>(1).value_or("");
}

void PropDetailUIForm::OnUpdate() {
    HOTFIX(OnUpdate);
    t += Clock::realDelta;
    // Exactly 2 seconds are not enough: with frames of 0.5 seconds, the fifth one triggers the
    // refresh at 2.5.
    if (t <= 2) return;
    UIManager::RefreshUIForms(Id, {TextOrDefault(2099067, "刷新"), General(t)});
    // Reset after the call, which still passes the elapsed time. The excess over 2 seconds is
    // dropped, not carried into the next interval.
    t = 0;
}

void PropDetailUIForm::close() {
    HOTFIX(close);
    // Reads the flag and clears it in one step, so a second call closes the window normally unless
    // OnInitedData has requested a jump again.
    if (std::exchange(jump, false)) UIManager::JumpUIForms(UIFormConst::ChatPanel, {"PropDetailUIForm。。。"});
    else CloseUIForm();
}

void SelectHeroUIForm::OnAwake() {
    HOTFIX(OnAwake);
    RigisterButtonObjectEvent("BtnConfirm", {});
    RigisterButtonObjectEvent("BtnClose", {this, &UIBaseForm::CloseUIForm});
}

void SelectHeroUIForm::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    auto numbers = data.Get<std::vector<int>>(0);
    // Without a list in the first position nothing is logged, not even the heading.
    if (!numbers) return;
    Log::Info("3 OnInitedData : ");
    for (int number : *numbers) Log::Info(std::to_string(number));
}
