#pragma once
#include "platform/render/GlSheet.h"
#include "platform/render/RenderTexture.h"

// A render target: a texture, or a multisampled buffer. Its depth buffer is created on demand.
struct GlTarget {
    GlTexture color;
    GlStore samples, depth;
    GlFrame frame, deepFrame;  // deepFrame: with the depth buffer
    int width = 0, height = 0, sampleCount = 0;
    int space = 0;  // the GlStep::space whose depths the buffer has

    GlTarget(int width, int height, int sampleCount = 0);  // sampleCount 0: a texture
    void Begin(bool deep);  // binds it for drawing; deep: with the depth buffer
};

// The textures in the GPU's memory. They are uploaded when they are first drawn, and freed soon after their asset. Their colours
// are multiplied by their alpha, so that edges stay clean when they are scaled.
class GlTextures {
public:
    struct Picture {
        GLuint texture = 0;  // 0: there are no pixels yet
        Vec2 low{0}, size{1};  // its part of the texture
        bool solid = false;  // opaque everywhere; always false for images in the atlas
    };
    Picture Find(const Ref<Texture>& texture);  // small images share an atlas
    Picture FindAlone(const Ref<Texture>& texture);  // never in the atlas, for programs that need coordinates from 0 to 1
    Picture White() { return {m_sheet.Texture(), m_sheet.White(), Vec2(0)}; }
    GLuint WhiteAlone();
    GlTarget* Target(const Ref<RenderTexture>& texture);  // null if the texture has no size

    struct Glyph {
        GlSheet::Place place;
        int left = 0, top = 0;  // as in GlyphPicture
    };
    const Glyph& GetGlyph(char32_t code, int pixels);
    GLuint SheetTexture() { return m_sheet.Texture(); }
    int SheetSize() const { return m_sheet.Size(); }

    void DropDead();
    bool Full() const { return m_full; }  // the atlas had no room for an image; the next frame starts a new one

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
