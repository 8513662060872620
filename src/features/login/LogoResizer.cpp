/*
 * Places the logo by the package's "Logo" setting and picks its sprite by language, both once in
 * Awake. If the setting or the Layout is missing, only the sprite is set.
 */
#include "features/login/LogoResizer.h"

#include "core/Global.h"
#include "features/login/PackageSetting.h"
#include "hotpatch/Hotfix.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"

struct packagelogo {  // package setting: place and size of the logo
    FIELDS(packagelogo, void, x, y, w, h)
    float x = 0, y = 0, w = 0, h = 0;
};

void LogoResizer::Awake() {
    HOTFIX(Awake);
    auto settings = PackageSetting<packagelogo>("Logo");
    if (Ref<Layout> layout = node().Get<Layout>(); layout && settings) {
        layout->size = {settings->w, settings->h};
        layout->at = {settings->x, settings->y};
    }
    m_LogoImage->SetSprite(getLogo());
}

// Any language other than the two Chinese ones gets the English logo.
Ref<Sprite> LogoResizer::getLogo() const {
    HOTFIX(getLogo);
    if (Global::CurrLanguage == Global::ChineseSimplified) return m_logo_img;
    return Global::CurrLanguage == Global::ChineseTraditional ? m_logo_zh_img : m_logo_en_img;
}
