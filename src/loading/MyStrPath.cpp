/*
 * Fills a static map from bundle names to the bundles that hold their content, which GetResTarPath
 * consults; before Load, names map to themselves.
 */
#include "loading/MyStrPath.h"

#include "hotpatch/Hotfix.h"
#include "platform/assets/Bundle.h"
#include "platform/base/Json.h"

STATIC_FIELDS(MyStrPath, m_SrcToTargetDic)

void MyStrPath::Load() {
    HOTFIX_STATIC(MyStrPath, Load);
    // Cleared first, so that after a failed load lookups return their argument.
    m_SrcToTargetDic.clear();
    Ref<TextAsset> config = BuiltIn::Load<TextAsset>("MyStrPath");
    if (!config) return Log::Error("config is null");
    JsonText(config->text).Root().Members([](std::string_view source, JsonView target) {
        m_SrcToTargetDic[std::string(source)] = target.GetKind() == JsonView::Text ? target.AsText() : target.Print();
    });
}

std::string MyStrPath::GetResTarPath(const std::string& strResSrcPath) {
    HOTFIX_STATIC(MyStrPath, GetResTarPath, strResSrcPath);
    auto target = m_SrcToTargetDic.find(strResSrcPath);
    // An empty target counts as unmapped.
    return target == m_SrcToTargetDic.end() || target->second.empty() ? strResSrcPath : target->second;
}
