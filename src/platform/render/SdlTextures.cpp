#include "platform/render/SdlTextures.h"

#include <cstring>

#include "platform/base/Log.h"

SDL_Texture* SdlTextures::Picture(const Ref<Texture>& texture, bool grey) {
    if (!texture) return nullptr;
    auto& made = m_pictures[texture];
    if (texture.As<RenderTexture>()) return made[0].get();
    if (!made[grey]) made[grey] = Upload(*texture, grey);
    return made[grey].get();
}
SDL_Texture* SdlTextures::Target(const Ref<RenderTexture>& texture) {
    SdlOwned<SDL_Texture>& made = m_pictures[texture][0];
    if (!made && texture->width > 0 && texture->height > 0) {
        made.reset(
            SDL_CreateTexture(m_renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, texture->width, texture->height));
        SDL_SetTextureBlendMode(made.get(), SDL_BLENDMODE_BLEND);
        if (texture->filter != RenderTexture::Point) SDL_SetTextureScaleMode(made.get(), SDL_ScaleModeLinear);
    }
    return made.get();
}
void SdlTextures::DropDead() {
    std::erase_if(m_pictures, [](const auto& entry) { return !entry.first; });
    if (!m_full) return;
    m_full = false;
    m_glyphs.clear();
    m_x = m_y = m_rowHeight = 0;
}

static void MakeGrey(std::vector<std::uint32_t>& pixels) {
    for (std::uint32_t& pixel : pixels) {
        auto* parts = reinterpret_cast<unsigned char*>(&pixel);
        parts[0] = parts[1] = parts[2] = static_cast<unsigned char>((parts[0] * 77 + parts[1] * 150 + parts[2] * 29) >> 8);
    }
}
SdlOwned<SDL_Texture> SdlTextures::Upload(const Texture& texture, bool grey) {
    auto width = static_cast<std::size_t>(std::max(0, texture.width)),
         height = static_cast<std::size_t>(std::max(0, texture.height));
    if (texture.pixels.empty() || texture.pixels.size() < width * height) return nullptr;
    SdlOwned<SDL_Texture> made(
        SDL_CreateTexture(m_renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, texture.width, texture.height));
    if (!made) {
        Log::Error("the picture " + texture.name + " cannot be drawn: " + SDL_GetError());
        return nullptr;
    }
    std::vector<std::uint32_t> changed;
    if (grey) MakeGrey(changed = texture.pixels);
    SDL_UpdateTexture(made.get(), nullptr, grey ? changed.data() : texture.pixels.data(), texture.width * 4);
    SDL_SetTextureBlendMode(made.get(), SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(made.get(), SDL_ScaleModeLinear);
    return made;
}

const SdlTextures::Glyph& SdlTextures::GetGlyph(char32_t code, int pixels) {
    auto [known, fresh] = m_glyphs.try_emplace(static_cast<std::uint64_t>(pixels) << 32 | code);
    if (fresh) known->second = Draw(code, pixels);
    return known->second;
}
SdlTextures::Glyph SdlTextures::Draw(char32_t code, int pixels) {
    if (!m_sheet) {
        m_sheet.reset(SDL_CreateTexture(m_renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, kSheetSize, kSheetSize));
        SDL_SetTextureBlendMode(m_sheet.get(), SDL_BLENDMODE_BLEND);
    }
    GlyphPicture picture = DrawGlyph(code, pixels);
    if (picture.width == 0) return {};
    if (m_x + picture.width >= kSheetSize) m_x = 0, m_y += std::exchange(m_rowHeight, 0) + 1;
    if (m_y + picture.height >= kSheetSize || picture.width >= kSheetSize) {
        m_full = true;
        return {};
    }
    std::vector<std::uint32_t> colored(picture.coverage.size());
    for (std::size_t i = 0; i < colored.size(); ++i) {
        unsigned char parts[] = {255, 255, 255, picture.coverage[i]};
        std::memcpy(&colored[i], parts, 4);
    }
    Glyph glyph{{m_x, m_y, picture.width, picture.height}, picture.left, picture.top};
    SDL_UpdateTexture(m_sheet.get(), &glyph.place, colored.data(), picture.width * 4);
    m_x += picture.width + 1;
    m_rowHeight = std::max(m_rowHeight, picture.height);
    return glyph;
}
