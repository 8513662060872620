#pragma once
#include <SDL.h>

#include "platform/render/Fonts.h"
#include "platform/render/RenderTexture.h"

struct SdlFree {
    void operator()(SDL_Texture* texture) const { SDL_DestroyTexture(texture); }
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
    void operator()(SDL_Renderer* renderer) const { SDL_DestroyRenderer(renderer); }
    void operator()(SDL_Window* window) const { SDL_DestroyWindow(window); }
};
template <class T>
using SdlOwned = std::unique_ptr<T, SdlFree>;

// The textures of one SDL renderer: made when they are first drawn, gone soon after the asset.
class SdlTextures {
public:
    explicit SdlTextures(SDL_Renderer* renderer) : m_renderer(renderer) {}

    SDL_Texture* Picture(const Ref<Texture>& texture, bool grey);  // null when it has no pixels
    SDL_Texture* Target(const Ref<RenderTexture>& texture);  // to draw into
    void DropDead();

    struct Glyph {
        SDL_Rect place{0, 0, 0, 0};  // in the sheet
        int left = 0, top = 0;  // as in GlyphPicture
    };
    const Glyph& GetGlyph(char32_t code, int pixels);
    SDL_Texture* Sheet() const { return m_sheet.get(); }
    bool Full() const { return m_full; }  // some characters had no room and are missing
    static constexpr int kSheetSize = 2048;

private:
    SdlOwned<SDL_Texture> Upload(const Texture& texture, bool grey);
    Glyph Draw(char32_t code, int pixels);

    SDL_Renderer* m_renderer;
    std::unordered_map<Ref<Texture>, std::array<SdlOwned<SDL_Texture>, 2>> m_pictures;  // in colour and grey
    SdlOwned<SDL_Texture> m_sheet;
    std::unordered_map<std::uint64_t, Glyph> m_glyphs;
    int m_x = 0, m_y = 0, m_rowHeight = 0;  // where the next glyph goes
    bool m_full = false;  // the next frame starts a new sheet
};
