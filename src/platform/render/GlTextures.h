#pragma once
#include "platform/render/AssetMap.h"
#include "platform/render/GlAtlas.h"
#include "platform/render/RenderTexture.h"

// A render target: a texture, or a multisampled buffer. Its depth buffer is created on demand.
struct GlTarget {
    GlTexture color;
    GlRenderbuffer samples, depth;
    GlFramebuffer framebuffer, depthFramebuffer;  // without and with the depth buffer
    int width = 0, height = 0, sampleCount = 0;
    int depthGroup = 0;  // the GlStep::depthGroup whose depths the buffer has

    GlTarget(int width, int height, int sampleCount = 0);  // sampleCount 0: a texture
    void Begin(bool withDepth);  // binds it for drawing, with its depth buffer or without
};

// The textures in the GPU's memory. They are uploaded when they are first drawn, and freed soon after their asset. Their colours
// are multiplied by their alpha, so that edges stay clean when they are scaled.
class GlTextures {
public:
    struct Region {
        GLuint texture = 0;  // 0: there are no pixels yet
        Vec2 low{0}, size{1};  // its part of the texture
        bool solid = false;  // opaque everywhere; always false for images in the atlas
    };
    Region Find(const Ref<Texture>& texture);  // small images share an atlas
    Region FindStandalone(const Ref<Texture>& texture);  // never in the atlas, for programs that need coordinates from 0 to 1
    Region White() { return {m_atlas.Texture(), m_atlas.White(), Vec2(0)}; }
    GLuint StandaloneWhite();
    GlTarget* Target(const Ref<RenderTexture>& texture);  // null if the texture has no size

    struct Glyph {
        GlAtlas::Area area;
        int left = 0, top = 0;  // as in GlyphImage
    };
    const Glyph& GetGlyph(char32_t code, int pixels);
    GLuint AtlasTexture() { return m_atlas.Texture(); }
    int AtlasSize() const { return m_atlas.Size(); }

    void FreeDestroyed();  // also empties a full atlas
    bool AtlasFull() const { return m_atlasFull; }  // it had no room for an image; the next frame starts a new one

private:
    struct Entry {
        std::optional<Region> inAtlas;
        GlTexture standalone;
        bool solid = false;
        std::unique_ptr<GlTarget> target;
    };
    Region AddToAtlas(const Texture& texture);
    Glyph Draw(char32_t code, int pixels);

    AssetMap<Entry> m_textures;
    GlTexture m_white;
    GlAtlas m_atlas;
    std::unordered_map<std::uint64_t, Glyph> m_glyphs;
    bool m_atlasFull = false;
};
