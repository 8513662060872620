#include "ui/tips/TopTips.h"

#include "core/Global.h"
#include "core/json/JsonData.h"
#include "core/json/NumberText.h"
#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "platform/base/Format.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/GlobalUI.h"

static Ptr<const LanguageData> RowOf(int id) { return TableWrapper<LanguageData>::Instance->GetData(id); }

bool ShowError(const JsonData& msg) {
    const int code = msg["code"];
    if (code) TopTips::ShowTopTips(code);
    return code;
}

bool ShowErrorWithParam(const JsonData& msg) {
    const int code = msg["code"];
    const JsonData* name = code ? msg.TryGetValue("codeParam") : nullptr;
    const auto id = name ? ReadNumber(name->As<std::string>()) : std::nullopt;
    const bool isTextId = id && *id == std::trunc(*id) && std::abs(*id) <= 1e9;
    if (!isTextId) return ShowError(msg);
    TopTips::ShowTopTips(code, static_cast<int>(*id));
    return true;
}

void TopTips::ShowTopTips(std::string str) {
    HOTFIX_STATIC(TopTips, ShowTopTips, str);
    if (GlobalUI::Active) GlobalUI::Active->ShowTopTips(str);
}

void TopTips::ShowTopTips(int err) {
    HOTFIX_STATIC(TopTips, ShowTopTips, err);
    ShowTopTips(Global::GetString(err));
}

void TopTips::ShowTopTipsWithParam(int err, Args paramArr) {
    HOTFIX_STATIC(TopTips, ShowTopTipsWithParam, err, paramArr);
    ShowTopTips(Format(Global::GetString(err), paramArr));
}

void TopTips::ShowTopTips(int mainLanguageId, int paramLanguageId) {
    HOTFIX_STATIC(TopTips, ShowTopTips, mainLanguageId, paramLanguageId);
    auto row = RowOf(mainLanguageId);
    auto param = RowOf(paramLanguageId);
    ShowTopTips(row && param ? Format(row->txt, param->txt) : Format("{0}_{1}", mainLanguageId, paramLanguageId));
}

void TopTips::ShowTopTips(int mainLanguageId, std::string paramLanguageTxt) {
    HOTFIX_STATIC(TopTips, ShowTopTips, mainLanguageId, paramLanguageTxt);
    auto row = RowOf(mainLanguageId);
    ShowTopTips(row ? Format(row->txt, paramLanguageTxt) : Format("{0}_{1}", mainLanguageId, paramLanguageTxt));
}

void TopTips::Awake() {
    HOTFIX(Awake);
    BuildAnimation(0.3, 0.3, 0.7);
}

void TopTips::StartAnimation(std::string str) {
    HOTFIX(StartAnimation, str);
    Restart();
    m_TextLabel->text = str;
}

void TopTips::AnimationCompleted() {
    HOTFIX(AnimationCompleted);
    GlobalUI::Active->DestroyTopTips(node());
}

// ---- With an up or down mark
void TopTowerTips::ShowTopTips(std::string str, bool up) {
    HOTFIX_STATIC(TopTowerTips, ShowTopTips, str, up);
    if (GlobalUI::Active) GlobalUI::Active->ShowTopTowerTips(str, up);
}

void TopTowerTips::Awake() {
    HOTFIX(Awake);
    BuildAnimation(0.8, 0.5, 1);
}

void TopTowerTips::StartAnimation(std::string str, bool up) {
    HOTFIX(StartAnimation, str, up);
    Restart();
    m_TextLabel->text = str;
    Tower1->SetEnabled(up);
    Tower2->SetEnabled(!up);
}

void TopTowerTips::AnimationCompleted() {
    HOTFIX(AnimationCompleted);
    GlobalUI::Active->DestroyTopTowerTips(node());
}
