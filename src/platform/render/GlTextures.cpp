#include "platform/render/GlTextures.h"

#include "platform/render/Fonts.h"
#include "platform/render/GlPixels.h"

// ---- Render targets
static void MakeStore(GlStore& made, const GlTarget& target, GLenum format) {
    glBindRenderbuffer(GL_RENDERBUFFER, made.Get());
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, target.sampleCount, format, target.width, target.height);
}
GlTarget::GlTarget(int width, int height, int sampleCount) : width(width), height(height), sampleCount(sampleCount) {
    if (sampleCount > 0) MakeStore(samples, *this, GL_RGBA8);
    else MakeTexture(color.Get(), width, height);
    for (GlFrame* each : {&frame, &deepFrame}) {
        glBindFramebuffer(GL_FRAMEBUFFER, each->Get());
        if (samples) glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, samples.Get());
        else glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, color.Get(), 0);
    }
}
void GlTarget::Begin(bool deep) {
    glBindFramebuffer(GL_FRAMEBUFFER, (deep ? deepFrame : frame).Get());
    if (deep && !depth) {
        MakeStore(depth, *this, GL_DEPTH_COMPONENT24);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth.Get());
    }
    glViewport(0, 0, width, height);
}
GlTarget* GlTextures::Target(const Ref<RenderTexture>& texture) {
    std::unique_ptr<GlTarget>& made = m_known[texture].target;
    if (!made && texture->width > 0 && texture->height > 0) {
        made = std::make_unique<GlTarget>(texture->width, texture->height);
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
static std::uint32_t Multiplied(std::uint32_t pixel) {
    static const bool blueFirst = OrderOfColors() == GL_BGRA;
    const std::uint32_t alpha = pixel >> 24;
    auto part = [&](int from, int to) { return ((pixel >> from & 255) * alpha + 127) / 255 << to; };
    return part(0, blueFirst ? 16 : 0) | part(8, 8) | part(16, blueFirst ? 0 : 16) | alpha << 24;
}
// Returns the pixels for the upload: the bottom row first, with an edge of `edge` pixels that repeat the outermost ones.
static std::vector<std::uint32_t> PixelsOf(const Texture& texture, int edge) {
    const int width = texture.width, height = texture.height;
    std::vector<std::uint32_t> pixels;
    pixels.reserve(static_cast<std::size_t>((width + 2 * edge) * (height + 2 * edge)));
    for (int y = -edge; y < height + edge; ++y) {
        const std::uint32_t* row = &texture.pixels[static_cast<std::size_t>((height - 1 - std::clamp(y, 0, height - 1)) * width)];
        for (int x = -edge; x < width + edge; ++x) pixels.push_back(Multiplied(row[std::clamp(x, 0, width - 1)]));
    }
    return pixels;
}
static bool HasPixels(const Texture& texture) {
    return texture.width > 0 && texture.height > 0 &&
           texture.pixels.size() >= static_cast<std::size_t>(texture.width) * static_cast<std::size_t>(texture.height);
}

GlTextures::Picture GlTextures::Find(const Ref<Texture>& texture) {
    constexpr int kSmall = 256;
    Known& known = m_known[texture];
    if (known.shared) return *known.shared;
    if (!HasPixels(*texture) || texture->width > kSmall || texture->height > kSmall) return FindAlone(texture);
    const Picture shared = Share(*texture);
    if (!shared.texture) return FindAlone(texture);
    return *(known.shared = shared);
}
GlTextures::Picture GlTextures::Share(const Texture& texture) {
    auto place = m_sheet.Add(texture.width, texture.height, PixelsOf(texture, 1));
    if (!place) {
        m_full = true;
        return {};
    }
    const auto size = static_cast<float>(m_sheet.Size());
    return {m_sheet.Texture(), Vec2(place->x, place->y) / size, Vec2(place->width, place->height) / size};
}
GLuint GlTextures::WhiteAlone() {
    constexpr std::uint32_t kWhite = ~0U;
    if (!m_white) MakeTexture(m_white.Get(), 1, 1, &kWhite);
    return m_white.Get();
}
GlTextures::Picture GlTextures::FindAlone(const Ref<Texture>& texture) {
    Known& known = m_known[texture];
    if (known.target) return {known.target->color.Get()};
    if (!known.alone && HasPixels(*texture)) {
        MakeTexture(known.alone.Get(), texture->width, texture->height, PixelsOf(*texture, 0).data());
        known.solid =
            std::all_of(texture->pixels.begin(), texture->pixels.end(), [](std::uint32_t pixel) { return pixel >> 24 == 255; });
    }
    if (!known.alone) return {};
    return {known.alone.Get(), Vec2(0), Vec2(1), known.solid};
}
void GlTextures::DropDead() {
    std::erase_if(m_known, [](const auto& entry) { return !entry.first; });
    if (!m_full) return;
    m_full = false;
    m_glyphs.clear();
    for (auto& [texture, known] : m_known) known.shared.reset();
    m_sheet.Clear();
}

// ---- Characters
const GlTextures::Glyph& GlTextures::GetGlyph(char32_t code, int pixels) {
    auto [known, fresh] = m_glyphs.try_emplace(static_cast<std::uint64_t>(pixels) << 32 | code);
    if (fresh) known->second = Draw(code, pixels);
    return known->second;
}
GlTextures::Glyph GlTextures::Draw(char32_t code, int pixels) {
    const GlyphPicture picture = DrawGlyph(code, pixels);
    if (picture.width == 0) return {};
    const auto width = static_cast<std::size_t>(picture.width), height = static_cast<std::size_t>(picture.height);
    std::vector<std::uint32_t> white((width + 2) * (height + 2));
    for (std::size_t y = 0; y < height; ++y)
        for (std::size_t x = 0; x < width; ++x)
            white[(height - y) * (width + 2) + x + 1] = picture.coverage[y * width + x] * 0x01010101U;
    const auto place = m_sheet.Add(picture.width, picture.height, white);
    if (place) return {*place, picture.left, picture.top};
    m_full = true;
    return {};
}
