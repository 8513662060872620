#pragma once
#include "platform/scene/Component.h"

struct Image;
struct Sprite;

// Shows the game's logo in the player's language, at the place and size given by the package settings.
class LogoResizer : public Component {
    FIELDS(LogoResizer, Component, m_LogoImage)
    OPTIONAL_FIELDS(LogoResizer, m_logo_img, m_logo_en_img, m_logo_zh_img)
public:
    Ref<Sprite> getLogo() const;
    void Awake() override;

private:
    Ref<Image> m_LogoImage;
    Ref<Sprite> m_logo_img;  // simplified Chinese
    Ref<Sprite> m_logo_en_img;  // English
    Ref<Sprite> m_logo_zh_img;  // traditional Chinese
};
