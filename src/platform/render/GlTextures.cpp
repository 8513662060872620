/*
 * Keeps the OpenGL side of textures, render targets and characters, creating each on first use.
 * Small images and characters share an atlas, so that quads using them can share a draw call;
 * other images get a texture of their own. Pixels are uploaded bottom row first and multiplied by
 * their alpha. When the atlas runs out of room, m_atlasFull is set and the next FreeDestroyed
 * empties it, so regions and glyphs must not be kept beyond that call.
 */
#include "platform/render/GlTextures.h"

#include "platform/render/Fonts.h"
#include "platform/render/GlPixels.h"

// ---- Render targets
static void MakeRenderbuffer(GlRenderbuffer& made, const GlTarget& target, GLenum format) {
    glBindRenderbuffer(GL_RENDERBUFFER, made.Get());
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, target.sampleCount, format, target.width, target.height);
}

// Both framebuffers draw into the same colour image. Only one of them ever gets a depth buffer,
// which Begin adds when it is first needed.
GlTarget::GlTarget(int width, int height, int sampleCount) : width(width), height(height), sampleCount(sampleCount) {
    if (sampleCount > 0) MakeRenderbuffer(samples, *this, GL_RGBA8);
    else MakeTexture(color.Get(), width, height);
    for (GlFramebuffer* each : {&framebuffer, &depthFramebuffer}) {
        glBindFramebuffer(GL_FRAMEBUFFER, each->Get());
        if (samples) glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, samples.Get());
        else glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, color.Get(), 0);
    }
}

void GlTarget::Begin(bool withDepth) {
    glBindFramebuffer(GL_FRAMEBUFFER, (withDepth ? depthFramebuffer : framebuffer).Get());
    if (withDepth && !depth) {
        MakeRenderbuffer(depth, *this, GL_DEPTH_COMPONENT24);
        // This attaches to the bound framebuffer, so depthFramebuffer has to be bound before.
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth.Get());
    }
    glViewport(0, 0, width, height);
}

GlTarget* GlTextures::Target(const Ref<RenderTexture>& texture) {
    std::unique_ptr<GlTarget>& made = m_textures[texture].target;
    if (!made && texture->width > 0 && texture->height > 0) {
        made = std::make_unique<GlTarget>(texture->width, texture->height);
        // The constructor has left a framebuffer of the new target bound, so this clears its
        // colour image. The scissor test would restrict the clear to a part of it.
        glClearColor(0, 0, 0, 0);
        glDisable(GL_SCISSOR_TEST);
        glClear(GL_COLOR_BUFFER_BIT);
        const GLint filter = texture->filter == RenderTexture::Point ? GL_NEAREST : GL_LINEAR;
        glBindTexture(GL_TEXTURE_2D, made->color.Get());
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    }
    return made.get();
}

// ---- Textures
// Multiplies an RGBA pixel by its alpha, and puts its channels into the order for the upload.
static std::uint32_t Premultiplied(std::uint32_t pixel) {
    static const bool blueFirst = ChannelOrder() == GL_BGRA;
    const std::uint32_t alpha = pixel >> 24;
    // Adding 127 rounds to the nearest value: 200 at alpha 200 gives 40127 / 255 = 157, not 156.
    // Alpha 255 changes nothing.
    auto channel = [&](int shift) { return ((pixel >> shift & 255) * alpha + 127) / 255; };
    std::uint32_t first = channel(0);
    std::uint32_t third = channel(16);
    if (blueFirst) std::swap(first, third);
    return first | channel(8) << 8 | third << 16 | alpha << 24;
}

// Returns the pixels for the upload: the bottom row first, with an edge of `edge` pixels that repeat the outermost ones.
static std::vector<std::uint32_t> PixelsOf(const Texture& texture, int edge) {
    const int width = texture.width, height = texture.height;
    std::vector<std::uint32_t> pixels;
    pixels.reserve(static_cast<std::size_t>((width + 2 * edge) * (height + 2 * edge)));
    for (int y = -edge; y < height + edge; ++y) {
        // The source has its top row first. With height 4 and an edge of 1, y = -1 and 0 both read
        // row 3, and y = 3 and 4 both read row 0.
        const std::uint32_t* row = &texture.pixels[static_cast<std::size_t>((height - 1 - std::clamp(y, 0, height - 1)) * width)];
        for (int x = -edge; x < width + edge; ++x) pixels.push_back(Premultiplied(row[std::clamp(x, 0, width - 1)]));
    }
    return pixels;
}

static bool HasPixels(const Texture& texture) {
    return texture.width > 0 && texture.height > 0 &&
           texture.pixels.size() >= static_cast<std::size_t>(texture.width) * static_cast<std::size_t>(texture.height);
}

GlTextures::Region GlTextures::Find(const Ref<Texture>& texture) {
    constexpr int kSmall = 256;
    Entry& entry = m_textures[texture];
    if (entry.inAtlas) return *entry.inAtlas;
    if (!HasPixels(*texture) || texture->width > kSmall || texture->height > kSmall) return FindStandalone(texture);
    const Region region = AddToAtlas(*texture);
    // The failure is not stored in the entry, so a later call tries the atlas again.
    if (!region.texture) return FindStandalone(texture);
    entry.inAtlas = region;
    return region;
}

GlTextures::Region GlTextures::AddToAtlas(const Texture& texture) {
    // The pixels include an edge of 1 that the size leaves out: a 30 x 20 image comes with 32 x 22
    // pixels. The edge keeps filtering at the border from mixing in a neighbour.
    auto area = m_atlas.Add(texture.width, texture.height, PixelsOf(texture, 1));
    if (!area) {
        m_atlasFull = true;
        return {};
    }
    const auto size = static_cast<float>(m_atlas.Size());
    return {m_atlas.Texture(), Vec2(area->x, area->y) / size, Vec2(area->width, area->height) / size};
}

GLuint GlTextures::StandaloneWhite() {
    constexpr std::uint32_t kWhite = ~0U;
    if (!m_white) MakeTexture(m_white.Get(), 1, 1, &kWhite);
    return m_white.Get();
}

GlTextures::Region GlTextures::FindStandalone(const Ref<Texture>& texture) {
    Entry& entry = m_textures[texture];
    if (entry.target) return {entry.target->color.Get()};
    if (!entry.standalone && HasPixels(*texture)) {
        MakeTexture(entry.standalone.Get(), texture->width, texture->height, PixelsOf(*texture, 0).data());
        // GlSteps may draw large quads of such a texture without blending and drop what they hide.
        entry.solid =
            std::all_of(texture->pixels.begin(), texture->pixels.end(), [](std::uint32_t pixel) { return pixel >> 24 == 255; });
    }
    if (!entry.standalone) return {};
    return {entry.standalone.Get(), Vec2(0), Vec2(1), entry.solid};
}

void GlTextures::FreeDestroyed() {
    m_textures.RemoveDestroyed();
    if (!m_atlasFull) return;
    m_atlasFull = false;
    // Glyphs and entries hold positions in the atlas, so they have to be forgotten together with
    // its contents. Standalone textures stay.
    m_glyphs.clear();
    m_textures.ForEach([](Entry& entry) { entry.inAtlas.reset(); });
    m_atlas.Clear();
}

// ---- Characters
const GlTextures::Glyph& GlTextures::GetGlyph(char32_t code, int pixels) {
    // The size fills the upper 32 bits of the key and the character the lower ones, so each size
    // has its own image. Empty results are stored too.
    auto [known, fresh] = m_glyphs.try_emplace(static_cast<std::uint64_t>(pixels) << 32 | code);
    if (fresh) known->second = Draw(code, pixels);
    return known->second;
}

GlTextures::Glyph GlTextures::Draw(char32_t code, int pixels) {
    const GlyphImage image = DrawGlyph(code, pixels);
    if (image.width == 0) return {};
    const auto width = static_cast<std::size_t>(image.width), height = static_cast<std::size_t>(image.height);
    // White pixels, transparent where the character does not cover them, with an empty edge. The bottom row comes first.
    std::vector<std::uint32_t> white((width + 2) * (height + 2));
    // Row 0 of the image goes to row `height` and its last row to row 1, which leaves the edge
    // empty. The factor copies the coverage into all four channels: 0x80 becomes 0x80808080, white
    // already multiplied by its alpha.
    for (std::size_t y = 0; y < height; ++y)
        for (std::size_t x = 0; x < width; ++x)
            white[(height - y) * (width + 2) + x + 1] = image.coverage[y * width + x] * 0x01010101U;
    const auto area = m_atlas.Add(image.width, image.height, white);
    if (area) return {*area, image.left, image.top};
    // GetGlyph stores the empty glyph, so the character is skipped until FreeDestroyed has cleared
    // m_glyphs.
    m_atlasFull = true;
    return {};
}
