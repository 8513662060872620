#include "platform/render/SdlPainter.h"

#include "platform/base/Utf8.h"
#include "platform/device/Screen.h"
#include "platform/ui/TextLayout.h"

void SdlPainter::Draw(const DrawList& list, int factor) {
    m_textures.DropDead();
    m_drawn.Clear();
    m_factor = static_cast<float>(factor);
    m_target = nullptr;
    m_height = static_cast<float>(Screen::viewHeight);
    m_clip = {0, 0, 0, 0};
    SDL_SetRenderTarget(m_renderer, nullptr);
    SDL_RenderSetClipRect(m_renderer, nullptr);
    SDL_SetRenderDrawBlendMode(m_renderer, SDL_BLENDMODE_BLEND);
    SDL_SetRenderDrawColor(m_renderer, 0, 0, 0, 255);
    SDL_RenderClear(m_renderer);
    std::vector<const DrawItem*> models;  // their names are written once they all stand there
    for (const DrawItem& item : list) {
        if (item.kind != DrawItem::Model) DrawLabels(models);
        m_drawn.Add(item);
        if (item.kind == DrawItem::Copy) {
            DrawCopy(item);
            continue;
        }
        SetTarget(item);
        SetClip(item.clip);
        if (item.kind == DrawItem::Text)
            DrawText(list, item);
        else
            DrawFaces(list, item);
        if (item.kind == DrawItem::Model && !item.texture) models.push_back(&item);
    }
    DrawLabels(models);
    SDL_SetRenderTarget(m_renderer, nullptr);
}

// ---- A picture that stands still
// What Draw reads of an item beside its text and points. It has no gaps, whose bytes could be anything.
struct ItemLook {
    std::uintptr_t target, texture, pixelCount;  // pixels may come later than their texture
    std::int64_t copied;  // in which frame: its source may have been drawn to since the last one
    Rect rect, clip;
    Color color;
    int kind, grey;
};
static_assert(sizeof(ItemLook) == 4 * 8 + 2 * sizeof(Rect) + sizeof(Color) + 2 * 4);

// Stays the same for as long as drawing would change nothing. A texture is known by its address: no other one gets that before
// the next Draw, as m_textures holds on to it until then.
std::size_t SdlPainter::LookOf(const DrawList& list) const {
    std::size_t sum = m_textures.Full();
    auto add = [&sum](const auto* data, std::size_t count) {
        std::string_view bytes(reinterpret_cast<const char*>(data), count * sizeof *data);
        sum = sum * 0x9E3779B97F4A7C15 + std::hash<std::string_view>()(bytes);
    };
    auto known = [](const RefBase& ref) { return ref ? reinterpret_cast<std::uintptr_t>(ref.self.get()) : 0; };
    for (const DrawItem& item : list) {
        ItemLook look{known(item.target),
                      known(item.texture),
                      item.texture ? item.texture->pixels.size() : 0,
                      item.kind == DrawItem::Copy ? Clock::frame : 0,
                      item.rect,
                      item.clip,
                      item.color,
                      item.kind,
                      item.material && item.material->Grey()};
        std::span<const Vertex> points = list.Points(item);
        add(&look, 1);
        add(item.text.data(), item.text.size());
        add(points.data(), points.size());
    }
    return sum;
}
bool SdlPainter::DrawIfChanged(const DrawList& list) {
    std::size_t look = LookOf(list);
    if (look == m_look) return false;
    m_look = look;
    Draw(list);
    return true;
}

void SdlPainter::SetTarget(const DrawItem& item) {
    SDL_Texture* wanted = item.target ? m_textures.Target(item.target) : nullptr;
    if (wanted == m_target) return;
    SDL_SetRenderTarget(m_renderer, wanted);
    m_target = wanted;
    m_height = static_cast<float>(item.target ? item.target->height : Screen::viewHeight);
    m_clip = {0, 0, 0, 0};
}
void SdlPainter::SetClip(const Rect& clip) {
    float zoom = m_target ? 1 : m_factor;
    auto pixel = [zoom](float x) { return static_cast<int>(std::lround(std::clamp(x, -1e5F, 1e5F) * zoom)); };
    int left = pixel(clip.x), top = pixel(m_height - clip.Top());
    SDL_Rect wanted{left, top, pixel(clip.Right()) - left, pixel(m_height - clip.y) - top};
    if (SDL_RectEquals(&wanted, &m_clip)) return;
    m_clip = wanted;
    SDL_RenderSetClipRect(m_renderer, &wanted);
}

// ---- Faces
static SDL_Color ToSdl(Color c) {
    auto byte = [](float x) { return static_cast<Uint8>(std::lround(std::clamp(x, 0.0F, 1.0F) * 255)); };
    return {byte(c.r), byte(c.g), byte(c.b), byte(c.a)};
}
static Color Greyed(Color c) {
    float light = c.r * 0.3F + c.g * 0.59F + c.b * 0.11F;
    return {light, light, light, c.a};
}
static bool IsNear(Vec2 a, Vec2 b) { return std::abs(a.x - b.x) < 0.05F && std::abs(a.y - b.y) < 0.05F; }
// Upright faces fall on whole pixels, so that neighbours meet and characters stay as they were drawn.
void SdlPainter::DrawFace(SDL_Texture* texture, std::span<const Vertex, 4> face, bool grey) {
    float zoom = m_target ? 1 : m_factor;
    const Vertex &low = face[0], &high = face[2];
    bool upright = IsNear(face[1].at, {low.at.x, high.at.y}) && IsNear(face[3].at, {high.at.x, low.at.y}) &&
                   high.at.x >= low.at.x && high.at.y >= low.at.y;
    bool sameColor = low.color == face[1].color && low.color == high.color && low.color == face[3].color;
    if (upright && sameColor && high.uv.x >= low.uv.x && high.uv.y >= low.uv.y) {
        auto pixel = [](float x) { return static_cast<int>(std::lround(std::clamp(x, -1e5F, 1e5F))); };
        int left = pixel(low.at.x * zoom), top = pixel((m_height - high.at.y) * zoom);
        SDL_Rect place{left, top, pixel(high.at.x * zoom) - left, pixel((m_height - low.at.y) * zoom) - top};
        return DrawUpright(texture, place, low.uv, high.uv, grey ? Greyed(low.color) : low.color);
    }
    std::array<SDL_Vertex, 4> corners;
    for (std::size_t i = 0; i < 4; ++i) {
        const Vertex& v = face[i];
        corners[i] = {{v.at.x * zoom, (m_height - v.at.y) * zoom}, ToSdl(grey ? Greyed(v.color) : v.color), {v.uv.x, 1 - v.uv.y}};
    }
    constexpr int kOrder[] = {0, 1, 2, 0, 2, 3};
    bool triangle = face[3].at == face[2].at || face[3].at == face[0].at;
    // One half at a time: a whole face that stands on a side SDL copies upright, also when it has been turned onto that side.
    SDL_RenderGeometry(m_renderer, texture, corners.data(), 4, kOrder, 3);
    if (!triangle) SDL_RenderGeometry(m_renderer, texture, corners.data(), 4, kOrder + 3, 3);
}
void SdlPainter::DrawUpright(SDL_Texture* texture, const SDL_Rect& place, Vec2 low, Vec2 high, Color color) {
    SDL_Color c = ToSdl(color);
    if (!texture) {
        SDL_SetRenderDrawColor(m_renderer, c.r, c.g, c.b, c.a);
        SDL_RenderFillRect(m_renderer, &place);
        return;
    }
    int width = 0, height = 0;
    SDL_QueryTexture(texture, nullptr, nullptr, &width, &height);
    auto along = [](float share, int length) { return static_cast<int>(std::lround(share * static_cast<float>(length))); };
    int left = along(low.x, width), top = along(1 - high.y, height);
    SDL_Rect part{left, top, std::max(1, along(high.x, width) - left), std::max(1, along(1 - low.y, height) - top)};
    SDL_SetTextureColorMod(texture, c.r, c.g, c.b);
    SDL_SetTextureAlphaMod(texture, c.a);
    SDL_RenderCopy(m_renderer, texture, &part, &place);
    SDL_SetTextureColorMod(texture, 255, 255, 255);
    SDL_SetTextureAlphaMod(texture, 255);
}

static std::array<Vertex, 4> FaceOf(const Rect& place, Color color) {
    return {{{{place.x, place.y}, color, {0, 0}},
             {{place.x, place.Top()}, color, {0, 1}},
             {{place.Right(), place.Top()}, color, {1, 1}},
             {{place.Right(), place.y}, color, {1, 0}}}};
}
void SdlPainter::DrawFaces(const DrawList& list, const DrawItem& item) {
    if (item.kind == DrawItem::Clear) {  // also what was there before an invisible background goes
        SDL_SetRenderDrawBlendMode(m_renderer, SDL_BLENDMODE_NONE);
        DrawFace(nullptr, FaceOf(item.rect, item.color), false);
        SDL_SetRenderDrawBlendMode(m_renderer, SDL_BLENDMODE_BLEND);
        return;
    }
    bool grey = item.material && item.material->Grey();
    SDL_Texture* texture = m_textures.Picture(item.texture, grey);
    if (!texture && item.texture) return;  // nothing has been drawn into it yet
    std::span<const Vertex> points = list.Points(item);
    const DrawnParts::Parts* drawn = m_drawn.Of(item.texture);
    for (std::size_t i = 0; i + 4 <= points.size(); i += 4)
        if (auto face = points.subspan(i).first<4>(); DrawnParts::Shows(drawn, face)) DrawFace(texture, face, grey);
}

// ---- Texts
void SdlPainter::DrawText(const DrawList& list, const DrawItem& item) {
    std::span<const Vertex> points = list.Points(item);
    bool grey = item.material && item.material->Grey();
    if (!item.lines || item.lines->runs.empty()) return;
    for (std::size_t i = 0; i + 4 <= points.size(); i += 4)
        DrawRun(points.subspan(i, 4), item.lines->runs[i / 4 % item.lines->runs.size()], grey);
}
// A character's picture, from its origin; and where a point of it, given in shares, lies in the sheet.
static Rect PlaceOf(const SdlTextures::Glyph& glyph) {
    auto width = static_cast<float>(glyph.place.w), height = static_cast<float>(glyph.place.h);
    return {static_cast<float>(glyph.left), static_cast<float>(glyph.top) - height, width, height};
}
static Vec2 PartOf(const SdlTextures::Glyph& glyph, Vec2 share) {
    Vec2 corner(glyph.place.x, SdlTextures::kSheetSize - glyph.place.y - glyph.place.h);
    return (corner + share * Vec2(glyph.place.w, glyph.place.h)) / static_cast<float>(SdlTextures::kSheetSize);
}
// Characters stand on whole pixels unless the text is turned: they were drawn for them.
void SdlPainter::DrawRun(std::span<const Vertex> face, const TextRun& run, bool grey) {
    Vec2 low = face[0].at, up = face[1].at - low, along = face[3].at - low;
    float height = glm::length(up), zoom = m_target ? 1 : m_factor;
    if (height <= 0 || glm::length(along) <= 0) return;
    up /= height, along = glm::normalize(along);
    bool upright = std::abs(up.x) < 0.001F && std::abs(along.y) < 0.001F && up.y > 0 && along.x > 0;
    if (upright) up = {0, 1}, along = {1, 0};  // without a rounding error, which would cost a row of pixels
    float size = height / Fonts::LineHeight();
    auto pixels = static_cast<int>(std::lround(size * zoom));
    Vec2 origin = low + up * (size * (Fonts::LineHeight() - Fonts::Ascent()));
    for (char32_t code : run.text) {
        Vec2 place = upright ? glm::round(origin * zoom) / zoom : origin;
        origin += along * (size * Fonts::Advance(code));
        if (pixels < 1 || pixels > 500) continue;
        const SdlTextures::Glyph& glyph = m_textures.GetGlyph(code, pixels);
        if (glyph.place.w == 0) continue;
        std::array<Vertex, 4> corners = FaceOf(PlaceOf(glyph), {});
        for (std::size_t i = 0; i < 4; ++i) {
            Vec2 from = corners[i].at, shared = corners[i].uv;
            corners[i] = {place + (along * from.x + up * from.y) / zoom, face[i].color, PartOf(glyph, shared)};
        }
        DrawFace(m_textures.Sheet(), corners, grey);
    }
}

// ---- What is only hinted at
void SdlPainter::DrawLabels(std::vector<const DrawItem*>& models) {
    for (const DrawItem* item : models) {
        SetTarget(*item);
        SetClip(item->clip);
        DrawLabel(*item);
    }
    models.clear();
}
// A model's name, where it can be read.
void SdlPainter::DrawLabel(const DrawItem& item) {
    constexpr float kLeast = 9, kMost = 18;
    TextRun run;
    run.text = ToCharacters(item.text);
    const Rect& box = item.rect;
    float size = std::min(box.width / std::max(1.0F, MeasureText(run.text, 1)), kMost), width = MeasureText(run.text, size);
    if (run.text.empty() || size < kLeast || box.height < size) return;
    bool bright = item.color.r + item.color.g + item.color.b > 1.8F;
    Rect label{box.Center().x - width / 2, box.Center().y - size / 2, width, size * Fonts::LineHeight()};
    DrawRun(FaceOf(label, bright ? Color{0, 0, 0, 0.85F} : Color{1, 1, 1, 0.9F}), run, false);
}
void SdlPainter::DrawCopy(const DrawItem& item) {
    SDL_Texture* source = item.texture ? m_textures.Picture(item.texture, false) : nullptr;
    if (!source || !item.target) return;  // a camera's image is on the screen already
    SDL_Texture* target = m_textures.Target(item.target);
    SDL_SetRenderTarget(m_renderer, target);
    SDL_RenderSetClipRect(m_renderer, nullptr);
    SDL_SetTextureBlendMode(source, SDL_BLENDMODE_NONE);  // also what can be seen through
    if (source != target) SDL_RenderCopy(m_renderer, source, nullptr, nullptr);
    SDL_SetTextureBlendMode(source, SDL_BLENDMODE_BLEND);
    SDL_SetRenderTarget(m_renderer, m_target);
    m_clip = {0, 0, 0, 0};
}
