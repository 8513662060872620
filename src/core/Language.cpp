#include "core/Global.h"

#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "hotpatch/Hotfix.h"

std::string Global::GetLangTableExt() {
    HOTFIX_STATIC(Global, GetLangTableExt);
    if (CurrLanguage == ChineseSimplified) return "_zh_Hans";
    if (CurrLanguage == ChineseTraditional) return "_zh_Hant";
    return CurrLanguage == Vietnamese ? "_vi" : "_en";
}
std::string Global::GetRandomNameTableExt() {
    HOTFIX_STATIC(Global, GetRandomNameTableExt);
    if (CurrLanguage == ChineseSimplified) return "";
    return CurrLanguage == ChineseTraditional ? "Traditional" : "English";
}
std::string Global::GetString(int id) {
    HOTFIX_STATIC(Global, GetString, id);
    const auto& texts = TableWrapper<LanguageData>::Instance;
    auto row = texts ? texts->GetData(id) : nullptr;
    return row ? row->txt : std::to_string(id);
}
