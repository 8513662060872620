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
static float At(const std::array<float, 4>& edges, int i) { return edges[static_cast<std::size_t>(i)]; }

// Returns where a sliced picture is cut along one axis. The borders keep their size, but shrink in proportion if they do not fit.
static std::array<float, 4> Cuts(float from, float length, float first, float last) {
    float fit = first + last > length && first + last > 0 ? std::max(0.0F, length) / (first + last) : 1;
    return {from, from + first * fit, from + length - last * fit, from + length};
}

static void AddSliced(Vertices& to, Rect area, Color color, const Sprite& sprite) {
    Vec2 size = glm::max(sprite.Size(), Vec2(1));
    Vec4 border = sprite.border;
    auto x = Cuts(area.x, area.width, border.x, border.z), y = Cuts(area.y, area.height, border.y, border.w);
    std::array<float, 4> u{0, border.x / size.x, 1 - border.z / size.x, 1}, v{0, border.y / size.y, 1 - border.w / size.y, 1};
    for (int row = 0; row < 3; ++row)
        for (int i = 0; i < 3; ++i) {
            Rect rect{At(x, i), At(y, row), At(x, i + 1) - At(x, i), At(y, row + 1) - At(y, row)};
            if (rect.width > 0 && rect.height > 0)
                to.Add(rect, color, {At(u, i), At(v, row), At(u, i + 1) - At(u, i), At(v, row + 1) - At(v, row)});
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
    for (std::size_t i = 0; i < 8 && fill * 8 > static_cast<float>(i); ++i) {
        float part = std::min(1.0F, fill * 8 - static_cast<float>(i)), angle = glm::radians(45 * part);
        // How far along this eighth of the rim a line from the centre at that angle meets it.
        float way = i % 2 == 0 ? std::tan(angle) : 1 - std::tan(glm::radians(45.0F) - angle);
        add(Vec2(.5F));
        add(kRim[i]);
        add(glm::mix(kRim[i], kRim[i + 1], way));
        add(Vec2(.5F));
    }
}

static Rect Filled(Rect whole, Image::From from, float fill) {
    if (from == Image::FromRight) whole.x += whole.width * (1 - fill);
    if (from == Image::FromTop) whole.y += whole.height * (1 - fill);
    (from == Image::FromLeft || from == Image::FromRight ? whole.width : whole.height) *= fill;
    return whole;
}

void Image::Build(Vertices& to) {
    if (!sprite && m_requests.IsPending()) return;
    Rect area = layout().Area();
    if (sprite) to.texture = sprite->texture;
    if (mode == Filled && fillFrom == Around) AddAround(to, area, color, fill);
    else if (mode == Filled) to.Add(::Filled(area, fillFrom, fill), color, ::Filled({0, 0, 1, 1}, fillFrom, fill));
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
