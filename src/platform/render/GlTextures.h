#pragma once
#include "platform/render/GlSheet.h"
#include "platform/render/RenderTexture.h"

// What is drawn into: a texture, or only its samples. Depths behind it come when they are needed.
struct GlTarget {
    GlTexture color;
    GlStore samples, depth;
    GlFrame frame, deepFrame;  // the second one with depths
    int width = 0, height = 0, sampleCount = 0;
    int space = 0;  // whose depths it has now, see GlStep

    GlTarget(int width, int height, int sampleCount = 0);  // 0: it can be read as a texture
    void Begin(bool deep);  // from now on it is drawn into
};

// The pictures that the painter has shown: they come when they are first drawn and go soon after the asset. All have their alpha
// multiplied in, so that their edges stay clean when they are stretched.
class GlTextures {
public:
    struct Picture {
        GLuint texture = 0;  // 0: it has no pixels
        Vec2 low{0}, size{1};  // its part of the texture
        bool solid = false;  // nowhere can one see through it; small ones never say so
    };
    Picture Find(const Ref<Texture>& texture);  // small ones share a sheet
    Picture FindAlone(const Ref<Texture>& texture);  // for programs that count in shares of it
    Picture White() { return {m_sheet.Texture(), m_sheet.White(), Vec2(0)}; }
    GLuint WhiteAlone();
    GlTarget* Target(const Ref<RenderTexture>& texture);  // null without a size

    struct Glyph {
        GlSheet::Place place;
        int left = 0, top = 0;  // as in GlyphPicture
    };
    const Glyph& GetGlyph(char32_t code, int pixels);
    GLuint SheetTexture() { return m_sheet.Texture(); }
    int SheetSize() const { return m_sheet.Size(); }

    void DropDead();
    bool Full() const { return m_full; }  // something had no room; the next frame starts a new sheet

private:
    struct Known {
        std::optional<Picture> shared;
        GlTexture alone;
        bool solid = false;
        std::unique_ptr<GlTarget> target;
    };
    Picture Share(const Texture& texture);
    Glyph Draw(char32_t code, int pixels);

    std::unordered_map<Ref<Texture>, Known> m_known;
    GlTexture m_white;
    GlSheet m_sheet;
    std::unordered_map<std::uint64_t, Glyph> m_glyphs;
    bool m_full = false;
};
