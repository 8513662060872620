#include "features/login/LogoResizer.h"

#include "core/Global.h"
#include "features/login/PackageSetting.h"
#include "hotpatch/Hotfix.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"

struct LogoPlace {
    FIELDS(LogoPlace, void, x, y, w, h)
    float x = 0, y = 0, w = 0, h = 0;
};

void LogoResizer::Awake() {
    HOTFIX(Awake);
    auto place = PackageSetting<LogoPlace>("Logo");
    if (Ref<Layout> own = node().Get<Layout>(); own && place) {
        own->size = {place->w, place->h};
        own->at = {place->x, place->y};
    }
    m_LogoImage->SetSprite(getLogo());
}
Ref<Sprite> LogoResizer::getLogo() const {
    HOTFIX(getLogo);
    if (Global::CurrLanguage == Global::ChineseSimplified) return m_logo_img;
    return Global::CurrLanguage == Global::ChineseTraditional ? m_logo_zh_img : m_logo_en_img;
}
