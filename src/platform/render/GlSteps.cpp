#include "platform/render/GlSteps.h"

#include "platform/device/Screen.h"
#include "platform/render/Fonts.h"
#include "platform/render/GlValues.h"
#include "platform/render/PartsShowing.h"
#include "platform/ui/TextLayout.h"

static std::array<Vertex, 4> FaceOf(const Rect& place) {
    return {{{{place.x, place.y}, {}, {0, 0}},
             {{place.x, place.Top()}, {}, {0, 1}},
             {{place.Right(), place.Top()}, {}, {1, 1}},
             {{place.Right(), place.y}, {}, {1, 0}}}};
}
void GlSteps::List(const DrawList& list, float zoom, bool smooth) {
    m_faces.Clear();
    m_steps.clear();
    m_spaces.clear();
    m_covered = false;
    m_screenZoom = zoom;
    const Rect screen{0, 0, static_cast<float>(Screen::viewWidth), static_cast<float>(Screen::viewHeight)};
    m_faces.Begin(zoom, screen, {0, 0, Screen::viewWidth * static_cast<int>(zoom), Screen::viewHeight * static_cast<int>(zoom)});
    std::array<Vertex, 4> face = FaceOf(screen);
    for (Vertex& corner : face) corner.depth = 1;
    m_faces.Add({0, Vec2(0), Vec2(1)}, face);
    for (const DrawItem& item : list)
        if (item.target || !item.target.self) Add(list, item);  // skips items whose target has been destroyed
    if (smooth) Smooth();
    else
        for (GlStep& step : m_steps) step.smooth = false;
}
void GlSteps::Add(const DrawList& list, const DrawItem& item) {
    if (item.target) m_textures.Target(item.target);  // makes it now, as it may be shown before something is drawn into it
    m_space = item.kind == DrawItem::Model ? SpaceOf(item) : 0;
    m_zoom = item.target ? 1 : m_screenZoom;
    const Vec2 size = item.target ? Vec2(item.target->width, item.target->height) : Vec2(Screen::viewWidth, Screen::viewHeight);
    const PixelBox whole{0, 0, static_cast<int>(size.x * m_zoom), static_cast<int>(size.y * m_zoom)};
    m_clip = m_faces.Begin(m_zoom, item.kind == DrawItem::Copy ? Rect{0, 0, size.x, size.y} : item.clip, whole);
    m_wholeClip = m_clip == whole;
    switch (item.kind) {
        case DrawItem::Clear:
        case DrawItem::Take: AddStep(item); return;
        case DrawItem::Copy: return AddCopies(item);
        case DrawItem::Text: return AddText(item, list.Points(item));
        case DrawItem::Picture: return AddFaces(item, list.Points(item));
        case DrawItem::Model: return item.mesh ? AddMesh(item) : AddFaces(item, list.Points(item));
    }
}
GlStep& GlSteps::AddStep(const DrawItem& item) {
    GlStep& step = m_steps.emplace_back();
    step.item = &item;
    if (m_space == 0) m_spaces[item.target].last = nullptr;
    step.clip = m_clip;
    step.clipped = !m_wholeClip;
    step.first = m_faces.Count();
    return step;
}

// ---- 3D models
// Returns the number of the item's space. Successive models of a camera or canvas share one, and so hide each other by depth.
// Anything that is drawn between them starts a new one.
int GlSteps::SpaceOf(const DrawItem& item) {
    Space& space = m_spaces[item.target];
    const bool same = space.last && space.last->camera == item.camera && space.last->canvas == item.canvas;
    space.last = &item;
    if (!same) space.hides = false;
    return same ? space.number : space.number = ++m_spaceCount;
}
// Returns true as long as a space only has flat pictures that fill the view or are transparent, such as shadows on the ground.
// They need neither a depth test nor multisampling, which would be slow on the whole screen.
bool GlSteps::IsBackdrop(const DrawItem& item) {
    Space& space = m_spaces[item.target];
    const Rect &rect = item.rect, &clip = item.clip;
    const bool fills = rect.x <= clip.x && rect.y <= clip.y && rect.Right() >= clip.Right() && rect.Top() >= clip.Top();
    space.hides |= !item.mesh->normals.empty() || (item.Hides() && !fills);
    return !space.hides;
}
GlProgram& GlSteps::ProgramOf(const DrawItem& item) {
    const Shader* shader = ShaderOf(item);
    const GlProgram::Own own = item.texture ? GlProgram::Both : GlProgram::Color;
    const bool hasHoles = item.texture || NumberIn(item, "_DissolveThreshold") != 0;
    if (item.camera && item.camera->onlyShapes && !hasHoles) return m_programs.Find({"shape", 0, own});
    if (item.lightmap && (!shader || shader->program == "plain")) return m_programs.Find({"baked", 0, own});
    if (!shader) return m_programs.Find({item.mesh->normals.empty() ? "plain" : "lit", 0, own});
    for (const char* change : {"_Weight", "_IceHightLine", "_DissolveThreshold"})  // only these effects need pass 1
        if (NumberIn(item, change) != 0) return m_programs.Find(shader, 1, own);
    return m_programs.Find(shader, 0, own);
}
// Returns the quad that an item covers on the screen, if it is a flat picture that is not turned.
static std::optional<std::array<Vertex, 4>> FaceOf(const DrawItem& item) {
    if (item.mesh.get() != &Mesh::Plane() || item.lightmap) return {};
    std::array<Vertex, 4> face;
    for (std::size_t i = 0; i < 4; ++i) {
        const Vec4 at = item.toScreen * Vec4(item.mesh->vertices[i], 1);
        if (at.w <= 0) return {};
        face[i] = {Vec2(at) / at.w, {}, item.mesh->uv[i]};
    }
    return GlFaces::IsUpright(face) ? std::optional(face) : std::nullopt;
}
void GlSteps::AddMesh(const DrawItem& item) {
    if (item.color.a <= 0 || item.mesh->vertices.empty()) return;
    const bool backdrop = IsBackdrop(item);
    if (backdrop)
        if (const auto face = FaceOf(item)) {
            m_space = 0;
            return AddFaces(item, *face);
        }
    GlStep step = AddStep(item);
    m_steps.pop_back();
    step.texture = item.texture ? m_textures.FindAlone(item.texture).texture : m_textures.WhiteAlone();
    if (!step.texture || PixelsOf(step).Empty()) return;  // its texture is still empty, or it is not on the screen
    step.program = &ProgramOf(item);
    step.part = item.part;
    if (!backdrop && !(item.camera && item.camera->onlyShapes)) step.space = m_space, step.smooth = true;
    if (ShaderOf(item) && ShaderOf(item)->program == "shadow") return AddThrown(step);
    m_steps.push_back(step);
}

// ---- Projected shadows
// Returns the parts of a texture into which models have been drawn in this frame, or nullopt if they are not known.
std::optional<std::vector<PixelBox>> GlSteps::DrawnInto(const Ref<RenderTexture>& texture) const {
    std::optional<std::vector<PixelBox>> boxes;
    for (const GlStep& step : m_steps) {
        const DrawItem& item = *step.item;
        if (item.target != texture) continue;
        if (item.kind == DrawItem::Clear && item.color.a == 0 && !step.clipped) boxes.emplace();
        else if (item.kind == DrawItem::Model && boxes) AddBox(*boxes, PixelsOf(step));
        else boxes.reset();
    }
    return boxes;
}
// Draws a shadow only on the triangles of the ground on which it falls, mostly a small part. To draw all of them would be slow.
void GlSteps::AddThrown(const GlStep& whole) {
    const Ref<RenderTexture> texture = whole.item->texture.As<RenderTexture>();
    const auto boxes = texture ? DrawnInto(texture) : std::nullopt;
    if (!boxes) return m_steps.push_back(whole);
    for (const Mesh::Part& part : PartsShowing(*whole.item->mesh, whole.part, Vec2(texture->width, texture->height), *boxes))
        m_steps.emplace_back(whole).part = part;
}

// ---- Copies
void GlSteps::AddCopies(const DrawItem& item) {
    const GLuint texture = item.texture && item.texture != item.target ? m_textures.FindAlone(item.texture).texture : 0;
    if (!texture) return;
    const Shader* shader = ShaderOf(item);
    const int passes = shader ? shader->passes : 1, first = std::max(0, item.pass), last = item.pass < 0 ? passes : first + 1;
    const Rect place =
        item.target ? Rect{0, 0, static_cast<float>(item.target->width), static_cast<float>(item.target->height)} : item.rect;
    for (int pass = first; pass < last; ++pass) {
        GlStep& step = AddStep(item);
        step.program = &m_programs.Find(shader, pass);
        step.texture = texture;
        step.clipped = false;
        m_faces.Add({texture, Vec2(0), Vec2(1)}, FaceOf(place));
        step.count = m_faces.Count() - step.first;
    }
}

// ---- Quads
void GlSteps::AddFaces(const DrawItem& item, std::span<const Vertex> points) {
    const Shader* shader = ShaderOf(item);
    m_program = &m_programs.Find(shader);
    GlTextures::Picture picture = m_textures.White();
    if (item.texture && m_program->TakesParts()) picture = m_textures.Find(item.texture);
    else if (item.texture) picture = m_textures.FindAlone(item.texture);
    if (!picture.texture) return;  // its texture is still empty
    m_tinted = TintOf(item) != Vec4(1);
    for (std::size_t i = 0; i + 4 <= points.size(); i += 4) AddFace(item, picture, points.subspan(i).first<4>());
}
static bool Alike(const GlStep& step, const DrawItem& item) {
    return step.count > 0 && step.item->kind != DrawItem::Copy && step.item->target == item.target &&
           step.item->material == item.material && step.item->values == item.values &&
           (!item.material || step.item->camera == item.camera);
}
// Returns which colours the program has to use. Large quads get a faster one, without a texture or without a colour, if possible.
GlProgram::Own GlSteps::OwnOf(const DrawItem& item, const GlTextures::Picture& picture, std::span<const Vertex, 4> face) const {
    constexpr float kLarge = 300 * 300;
    const Vec2 size = glm::abs(face[2].at - face[0].at);
    if (!m_program->TakesParts() || size.x * size.y < kLarge) return GlProgram::Both;
    if (!item.texture) return GlProgram::Color;
    const bool white = std::all_of(face.begin(), face.end(), [](const Vertex& corner) { return corner.color == Color(); });
    return picture.solid && white && !m_tinted ? GlProgram::Picture : GlProgram::Both;
}
void GlSteps::AddFace(const DrawItem& item, const GlTextures::Picture& picture, std::span<const Vertex, 4> face) {
    if (std::all_of(face.begin(), face.end(), [](const Vertex& corner) { return corner.color.a <= 0; }))
        return;  // invisible: it only takes clicks
    const std::size_t first = m_faces.Count();
    const bool whole = m_faces.Add(picture, face);
    if (m_faces.Count() == first) return;  // it is not on the screen
    const GlProgram::Own own = OwnOf(item, picture, face);
    const Shader* shader = ShaderOf(item);
    GlProgram& program = own == GlProgram::Both ? *m_program : m_programs.Find(shader, 0, own);
    if (!GoesOn(item, program, picture.texture, !whole)) {
        GlStep& step = AddStep(item);
        step.program = &program;
        step.texture = picture.texture;
        step.space = m_space;
        step.clipped = !whole;
        step.first = first;
        step.solid = own == GlProgram::Picture;
    }
    GlStep& step = m_steps.back();
    ++step.count;
    step.smooth |= m_space > 0 || (item.kind == DrawItem::Picture && !GlFaces::IsUpright(face));
    if (m_space == 0) m_spaces[item.target].last = nullptr;
    if (step.solid && m_wholeClip && GlFaces::IsUpright(face) && m_faces.Around(first, 1) == m_clip) DropHidden();
}
// Returns true if the next quad can be added to the last step.
bool GlSteps::GoesOn(const DrawItem& item, const GlProgram& program, GLuint texture, bool clipped) const {
    if (m_steps.empty()) return false;
    const GlStep& step = m_steps.back();
    return Alike(step, item) && step.program == &program && step.texture == texture && step.space == m_space &&
           step.clipped == clipped && (!clipped || step.clip == m_clip);
}
// Removes the steps hidden by the last one, which covers the whole screen. Those before the last Take stay, as it copies them.
void GlSteps::DropHidden() {
    if (m_steps.back().item->target) return;
    const auto last = m_steps.end() - 1;
    const auto isTaken = [](const GlStep& step) { return step.item->kind == DrawItem::Take; };
    const auto taken = std::find_if(std::reverse_iterator(last), m_steps.rend(), isTaken).base();
    m_covered |= taken == m_steps.begin();
    m_steps.erase(std::remove_if(taken, last, [](const GlStep& step) { return !step.item->target; }), last);
}

// ---- Texts
void GlSteps::AddText(const DrawItem& item, std::span<const Vertex> points) {
    if (!item.lines || item.lines->runs.empty()) return;
    m_program = &m_programs.Find(ShaderOf(item));
    for (std::size_t i = 0; i + 4 <= points.size(); i += 4)
        AddRun(item, points.subspan(i, 4), item.lines->runs[i / 4 % item.lines->runs.size()]);
}
// Puts characters on whole pixels, for which their images were made, unless the text is rotated.
void GlSteps::AddRun(const DrawItem& item, std::span<const Vertex> face, const TextRun& run) {
    Vec2 low = face[0].at, up = face[1].at - low, along = face[3].at - low;
    const float height = glm::length(up);
    if (height <= 0 || glm::length(along) <= 0) return;
    up /= height, along = glm::normalize(along);
    const bool upright = std::abs(up.x) < 0.001F && std::abs(along.y) < 0.001F && up.y > 0 && along.x > 0;
    if (upright) up = {0, 1}, along = {1, 0};  // exactly, as a rounding error would cost a row of pixels
    // Characters that are not on the screen are not put into the atlas, which may not have enough room for a long text.
    if (upright && (low.y - height > item.clip.Top() || low.y + 2 * height < item.clip.y)) return;
    const float size = height / Fonts::LineHeight();
    const auto pixels = static_cast<int>(std::lround(size * m_zoom));
    if (pixels < 1 || pixels > 500) return;
    Vec2 origin = low + up * (size * (Fonts::LineHeight() - Fonts::Ascent()));
    for (char32_t code : run.text) {
        const Vec2 place = upright ? glm::round(origin * m_zoom) / m_zoom : origin;
        if (const GlTextures::Glyph& glyph = m_textures.GetGlyph(code, pixels); glyph.place.width > 0)
            AddGlyph(item, face, glyph, place, along);
        origin += along * (size * Fonts::Advance(code));
    }
}
void GlSteps::AddGlyph(const DrawItem& item, std::span<const Vertex> face, const GlTextures::Glyph& glyph, Vec2 origin,
                       Vec2 along) {
    const Vec2 up(-along.y, along.x), size(glyph.place.width, glyph.place.height);
    const Vec2 low(static_cast<float>(glyph.left), static_cast<float>(glyph.top) - size.y);
    std::array<Vertex, 4> corners = FaceOf({low.x, low.y, size.x, size.y});
    for (std::size_t i = 0; i < 4; ++i) {
        const Vec2 from = corners[i].at;
        corners[i].at = origin + (along * from.x + up * from.y) / m_zoom;
        corners[i].color = face[i].color;
    }
    const auto sheet = static_cast<float>(m_textures.SheetSize());
    AddFace(item, {m_textures.SheetTexture(), Vec2(glyph.place.x, glyph.place.y) / sheet, size / sheet}, corners);
}

// ---- Multisampling
PixelBox GlSteps::PixelsOf(const GlStep& step) const {
    if (step.count > 0) {
        const PixelBox around = m_faces.Around(step.first, step.count);
        return step.clipped ? Cut(around, step.clip) : around;
    }
    const Rect& rect = step.item->rect;
    const float zoom = step.item->target ? 1 : m_screenZoom;
    auto pixel = [zoom](float x) { return static_cast<int>(std::clamp(x * zoom, -1e5F, 1e5F)); };
    return Cut({pixel(rect.x) - 1, pixel(rect.y) - 1, pixel(rect.Right()) + 2, pixel(rect.Top()) + 2}, step.clip);
}
// Joins smooth steps and all steps between them into runs, which are drawn in one go on the multisampled copy of the screen. A
// step that copies or clears the screen ends a run.
void GlSteps::Smooth() {
    m_smoothParts.clear();
    std::size_t first = 0, end = 0;  // of the current run
    auto finish = [&] {
        if (end > first) Smooth(first, end);
        end = 0;
    };
    for (std::size_t i = 0; i < m_steps.size(); ++i) {
        const DrawItem& item = *m_steps[i].item;
        if (item.target && item.kind != DrawItem::Take) continue;
        if (item.kind == DrawItem::Take || item.kind == DrawItem::Copy || item.kind == DrawItem::Clear) finish();
        else if (m_steps[i].smooth) {
            if (end == 0) first = i;
            end = i + 1;
        }
    }
    finish();
}
void GlSteps::Smooth(std::size_t first, std::size_t end) {
    std::vector<PixelBox> parts;
    for (std::size_t i = first; i < end; ++i)
        if (!m_steps[i].item->target) AddBox(parts, PixelsOf(m_steps[i]));
    for (std::size_t i = first; i < end; ++i) m_steps[i].smooth = !parts.empty();
    m_smoothParts[static_cast<std::ptrdiff_t>(first)] = std::move(parts);
}
