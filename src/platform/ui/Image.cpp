#include "platform/ui/Image.h"

#include "platform/scene/Node.h"
#include "platform/ui/Layout.h"

template struct Registered<Image>;
template struct Registered<RawImage>;

void Image::SetSprite(Ref<Sprite> picture) {
    m_requests.Cancel();
    sprite = std::move(picture);
}

void Image::OnLoaded(int ticket, Ref<Sprite> picture) {
    if (m_requests.IsLatest(ticket)) SetSprite(std::move(picture));
}

void Image::SetFill(float share) { fill = share > 0 ? std::min(share, 1.0F) : 0; }  // NaN becomes 0

void Image::NativeSize() {
    if (!sprite) return;
    layout().SetWidth(sprite->Size().x);
    layout().SetHeight(sprite->Size().y);
}

// ---- Drawing
// Where a sliced picture is cut along one axis: its beginning, the inner edges of its two borders, and its end.
using Cuts = std::array<float, 4>;

// The borders keep their size, but shrink in proportion if they do not fit.
static Cuts CutLength(float from, float length, float first, float last) {
    const float borders = first + last;
    const float fit = borders > length && borders > 0 ? std::max(0.0F, length) / borders : 1;
    return {from, from + first * fit, from + length - last * fit, from + length};
}

static Rect PartOf(const Cuts& x, const Cuts& y, std::size_t column, std::size_t row) {
    return {x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]};
}

static void AddSliced(Vertices& to, Rect area, Color color, const Sprite& sprite) {
    const Vec2 size = glm::max(sprite.Size(), Vec2(1));
    const Vec4 border = sprite.border;
    const Cuts x = CutLength(area.x, area.width, border.x, border.z);
    const Cuts y = CutLength(area.y, area.height, border.y, border.w);
    const Cuts textureX{0, border.x / size.x, 1 - border.z / size.x, 1};
    const Cuts textureY{0, border.y / size.y, 1 - border.w / size.y, 1};
    for (std::size_t row = 0; row < 3; ++row)
        for (std::size_t column = 0; column < 3; ++column) {
            const Rect part = PartOf(x, y, column, row);
            if (part.width > 0 && part.height > 0) to.Add(part, color, PartOf(textureX, textureY, column, row));
        }
}

static void AddTiled(Vertices& to, Rect area, Color color, Vec2 tile) {
    constexpr float kMaxTiles = 2000;
    if (tile.x < 1 || tile.y < 1 || area.width / tile.x * area.height / tile.y > kMaxTiles) return to.Add(area, color);
    for (float y = 0; y < area.height; y += tile.y)
        for (float x = 0; x < area.width; x += tile.x) {
            Vec2 size = glm::min(tile, Vec2(area.width - x, area.height - y));
            to.Add({area.x + x, area.y + y, size.x, size.y}, color, {0, 0, size.x / tile.x, size.y / tile.y});
        }
}

// Draws the filled part as triangles around the centre, one for each eighth. The last one is cut where the filled part ends.
static void AddAround(Vertices& to, Rect area, Color color, float fill) {
    constexpr std::array<Vec2, 9> kRim{{{.5F, 1}, {1, 1}, {1, .5F}, {1, 0}, {.5F, 0}, {0, 0}, {0, .5F}, {0, 1}, {.5F, 1}}};
    auto add = [&](Vec2 share) {
        to.all.push_back({{area.x + share.x * area.width, area.y + share.y * area.height}, color, share});
    };
    constexpr Vec2 kCenter(.5F);
    const float filledEighths = fill * 8;
    for (std::size_t i = 0; i < 8 && filledEighths > static_cast<float>(i); ++i) {
        const float part = std::min(1.0F, filledEighths - static_cast<float>(i));
        const float angle = glm::radians(45 * part);
        // Where a line from the centre at that angle meets this eighth of the rim, from 0 to 1.
        const float end = i % 2 == 0 ? std::tan(angle) : 1 - std::tan(glm::radians(45.0F) - angle);
        add(kCenter);
        add(kRim[i]);
        add(glm::mix(kRim[i], kRim[i + 1], end));
        add(kCenter);
    }
}

static Rect FilledPart(Rect whole, Image::From from, float fill) {
    if (from == Image::FromRight) whole.x += whole.width * (1 - fill);
    if (from == Image::FromTop) whole.y += whole.height * (1 - fill);
    if (from == Image::FromLeft || from == Image::FromRight) whole.width *= fill;
    else whole.height *= fill;
    return whole;
}

void Image::Build(Vertices& to) {
    if (!sprite && m_requests.IsPending()) return;
    Rect area = layout().Area();
    if (sprite) to.texture = sprite->texture;
    if (mode == Filled && fillFrom == Around) AddAround(to, area, color, fill);
    else if (mode == Filled) to.Add(FilledPart(area, fillFrom, fill), color, FilledPart({0, 0, 1, 1}, fillFrom, fill));
    else if (mode == Sliced && sprite) AddSliced(to, area, color, *sprite);
    else if (mode == Tiled && sprite) AddTiled(to, area, color, sprite->Size());
    else to.Add(area, color);
}

void RawImage::SetTexture(Ref<Texture> picture) {
    m_requests.Cancel();
    texture = std::move(picture);
}

void RawImage::OnLoaded(int ticket, Ref<Texture> picture) {
    if (m_requests.IsLatest(ticket)) SetTexture(std::move(picture));
}

void RawImage::Build(Vertices& to) {
    if (!texture && m_requests.IsPending()) return;
    to.texture = texture;
    to.Add(layout().Area(), color, area);
}
