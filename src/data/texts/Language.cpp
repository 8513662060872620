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

static Ptr<const LanguageData> FindText(int id) {  // also empty while no texts are loaded
    const auto& texts = TableWrapper<LanguageData>::Instance;
    return texts ? texts->GetData(id) : nullptr;
}

std::string Global::GetString(int id) {
    HOTFIX_STATIC(Global, GetString, id);
    auto row = FindText(id);
    return row ? row->txt : std::to_string(id);
}

std::string Global::TextOf(int id) {
    HOTFIX_STATIC(Global, TextOf, id);
    auto row = id ? FindText(id) : nullptr;  // in tables 0 means "no text", although text 0 exists: it reports success
    return row ? row->txt : "";
}
