#include "platform/render/GlSteps.h"

#include "platform/device/Screen.h"
#include "platform/render/Fonts.h"
#include "platform/render/GlUniforms.h"
#include "platform/render/PartsShowing.h"
#include "platform/ui/TextLayout.h"

static std::array<Vertex, 4> QuadOf(const Rect& rect) {
    return {{{{rect.x, rect.y}, {}, {0, 0}},
             {{rect.x, rect.Top()}, {}, {0, 1}},
             {{rect.Right(), rect.Top()}, {}, {1, 1}},
             {{rect.Right(), rect.y}, {}, {1, 0}}}};
}

void GlSteps::Build(const DrawList& list, float zoom, bool smooth) {
    m_quads.Clear();
    m_steps.clear();
    m_depthGroups.clear();
    m_covered = false;
    m_screenZoom = zoom;
    const Rect screen{0, 0, static_cast<float>(Screen::viewWidth), static_cast<float>(Screen::viewHeight)};
    m_quads.SetClip(zoom, screen,
                    {0, 0, Screen::viewWidth * static_cast<int>(zoom), Screen::viewHeight * static_cast<int>(zoom)});
    std::array<Vertex, 4> quad = QuadOf(screen);
    for (Vertex& corner : quad) corner.depth = 1;
    m_quads.Add({0, Vec2(0), Vec2(1)}, quad);
    for (const DrawItem& item : list)
        if (item.target || !item.target.self) Add(list, item);  // skips items whose target has been destroyed
    if (smooth) FindSmoothRuns();
    else
        for (GlStep& step : m_steps) step.smooth = false;
}

void GlSteps::Add(const DrawList& list, const DrawItem& item) {
    if (item.target) m_textures.Target(item.target);  // makes it now, as it may be shown before something is drawn into it
    m_depthGroup = item.kind == DrawItem::Model ? DepthGroupOf(item) : 0;
    m_zoom = item.target ? 1 : m_screenZoom;
    const Vec2 size = item.target ? Vec2(item.target->width, item.target->height) : Vec2(Screen::viewWidth, Screen::viewHeight);
    const PixelBox whole{0, 0, static_cast<int>(size.x * m_zoom), static_cast<int>(size.y * m_zoom)};
    m_clip = m_quads.SetClip(m_zoom, item.kind == DrawItem::Copy ? Rect{0, 0, size.x, size.y} : item.clip, whole);
    m_wholeClip = m_clip == whole;
    switch (item.kind) {
        case DrawItem::Clear:
        case DrawItem::CaptureScreen: AddStep(item); return;
        case DrawItem::Copy: return AddCopies(item);
        case DrawItem::Text: return AddText(item, list.Points(item));
        case DrawItem::Image: return AddQuads(item, list.Points(item));
        case DrawItem::Model: return item.mesh ? AddMesh(item) : AddQuads(item, list.Points(item));
    }
}

GlStep GlSteps::MakeStep(const DrawItem& item) const {
    GlStep step;
    step.item = &item;
    step.clip = m_clip;
    step.clipped = !m_wholeClip;
    step.first = m_quads.Count();
    return step;
}

GlStep& GlSteps::AddStep(const DrawItem& item) {
    if (m_depthGroup == 0) m_depthGroups[item.target].last = nullptr;
    return m_steps.emplace_back(MakeStep(item));
}

// ---- 3D models
// Successive models of a camera or canvas share a group, and so hide each other by depth. Anything that is drawn between them
// starts a new one.
int GlSteps::DepthGroupOf(const DrawItem& item) {
    DepthGroup& group = m_depthGroups[item.target];
    const bool same = group.last && group.last->camera == item.camera && group.last->canvas == item.canvas;
    group.last = &item;
    if (!same) {
        group.occludes = false;
        group.number = ++m_depthGroupCount;
    }
    return group.number;
}

// Returns true as long as the item's depth group only has flat pictures that fill the view or are transparent, such as shadows
// on the ground. They need neither a depth test nor multisampling, which would be slow on the whole screen.
bool GlSteps::UpdateBackdrop(const DrawItem& item) {
    DepthGroup& group = m_depthGroups[item.target];
    const Rect &rect = item.rect, &clip = item.clip;
    const bool fills = rect.x <= clip.x && rect.y <= clip.y && rect.Right() >= clip.Right() && rect.Top() >= clip.Top();
    group.occludes |= !item.mesh->normals.empty() || (item.Hides() && !fills);
    return !group.occludes;
}

GlProgram& GlSteps::ProgramOf(const DrawItem& item) {
    const Shader* shader = ShaderOf(item);
    const GlProgram::ColorSource source = item.texture ? GlProgram::Both : GlProgram::VerticesOnly;
    const bool hasHoles = item.texture || NumberIn(item, "_DissolveThreshold") != 0;
    if (item.camera && item.camera->onlyShapes && !hasHoles) return m_programs.Find({"shape", 0, source});
    if (item.lightmap && (!shader || shader->program == "plain")) return m_programs.Find({"baked", 0, source});
    if (!shader) return m_programs.Find({item.mesh->normals.empty() ? "plain" : "lit", 0, source});
    for (const char* change : {"_Weight", "_IceHightLine", "_DissolveThreshold"})  // only these effects need pass 1
        if (NumberIn(item, change) != 0) return m_programs.Find(shader, 1, source);
    return m_programs.Find(shader, 0, source);
}

// Returns the quad that an item covers on the screen, if it is a flat picture that is not rotated.
static std::optional<std::array<Vertex, 4>> QuadOf(const DrawItem& item) {
    if (item.mesh.get() != &Mesh::Plane() || item.lightmap) return {};
    std::array<Vertex, 4> quad;
    for (std::size_t i = 0; i < 4; ++i) {
        const Vec4 at = item.toScreen * Vec4(item.mesh->vertices[i], 1);
        if (at.w <= 0) return {};
        quad[i] = {Vec2(at) / at.w, {}, item.mesh->uv[i]};
    }
    return GlQuads::IsAxisAligned(quad) ? std::optional(quad) : std::nullopt;
}

void GlSteps::AddMesh(const DrawItem& item) {
    if (item.color.a <= 0 || item.mesh->vertices.empty()) return;
    const bool backdrop = UpdateBackdrop(item);
    if (backdrop)
        if (const auto quad = QuadOf(item)) {
            m_depthGroup = 0;
            return AddQuads(item, *quad);
        }
    GlStep step = MakeStep(item);
    step.texture = item.texture ? m_textures.FindStandalone(item.texture).texture : m_textures.StandaloneWhite();
    if (!step.texture || PixelsOf(step).Empty()) return;  // its texture is still empty, or it is not on the screen
    step.program = &ProgramOf(item);
    step.part = item.part;
    if (!backdrop && !(item.camera && item.camera->onlyShapes)) {
        step.depthGroup = m_depthGroup;
        step.smooth = true;
    }
    if (ShaderOf(item) && ShaderOf(item)->program == "shadow") return AddShadow(step);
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
void GlSteps::AddShadow(const GlStep& whole) {
    const Ref<RenderTexture> texture = whole.item->texture.As<RenderTexture>();
    const auto boxes = texture ? DrawnInto(texture) : std::nullopt;
    if (!boxes) return m_steps.push_back(whole);
    for (const Mesh::Part& part : PartsShowing(*whole.item->mesh, whole.part, Vec2(texture->width, texture->height), *boxes))
        m_steps.emplace_back(whole).part = part;
}

// ---- Copies
void GlSteps::AddCopies(const DrawItem& item) {
    const GLuint texture = item.texture && item.texture != item.target ? m_textures.FindStandalone(item.texture).texture : 0;
    if (!texture) return;
    const Shader* shader = ShaderOf(item);
    const int passes = shader ? shader->passes : 1;
    const int first = std::max(0, item.pass);
    const int end = item.pass < 0 ? passes : first + 1;
    const Rect rect =
        item.target ? Rect{0, 0, static_cast<float>(item.target->width), static_cast<float>(item.target->height)} : item.rect;
    for (int pass = first; pass < end; ++pass) {
        GlStep& step = AddStep(item);
        step.program = &m_programs.Find(shader, pass);
        step.texture = texture;
        step.clipped = false;
        m_quads.Add({texture, Vec2(0), Vec2(1)}, QuadOf(rect));
        step.count = m_quads.Count() - step.first;
    }
}

// ---- Quads
void GlSteps::AddQuads(const DrawItem& item, std::span<const Vertex> points) {
    const Shader* shader = ShaderOf(item);
    m_program = &m_programs.Find(shader);
    GlTextures::Region region = m_textures.White();
    if (item.texture && m_program->AllowsAtlas()) region = m_textures.Find(item.texture);
    else if (item.texture) region = m_textures.FindStandalone(item.texture);
    if (!region.texture) return;  // its texture is still empty
    m_tinted = TintOf(item) != Vec4(1);
    for (std::size_t i = 0; i + 4 <= points.size(); i += 4) AddQuad(item, region, points.subspan(i).first<4>());
}

static bool HasSameState(const GlStep& step, const DrawItem& item) {
    return step.count > 0 && step.item->kind != DrawItem::Copy && step.item->target == item.target &&
           step.item->material == item.material && step.item->values == item.values &&
           (!item.material || step.item->camera == item.camera);
}

// Returns which colours the program has to use. Large quads get a faster one, without a texture or without a colour, if possible.
GlProgram::ColorSource GlSteps::ColorSourceOf(const DrawItem& item, const GlTextures::Region& region,
                                              std::span<const Vertex, 4> quad) const {
    constexpr float kLarge = 300 * 300;
    const Vec2 size = glm::abs(quad[2].at - quad[0].at);
    if (!m_program->AllowsAtlas() || size.x * size.y < kLarge) return GlProgram::Both;
    if (!item.texture) return GlProgram::VerticesOnly;
    const bool white = std::all_of(quad.begin(), quad.end(), [](const Vertex& corner) { return corner.color == Color(); });
    return region.solid && white && !m_tinted ? GlProgram::TextureOnly : GlProgram::Both;
}

void GlSteps::AddQuad(const DrawItem& item, const GlTextures::Region& region, std::span<const Vertex, 4> quad) {
    if (std::all_of(quad.begin(), quad.end(), [](const Vertex& corner) { return corner.color.a <= 0; }))
        return;  // invisible: it only takes clicks
    const std::size_t first = m_quads.Count();
    const bool whole = m_quads.Add(region, quad);
    if (m_quads.Count() == first) return;  // it is not on the screen
    const GlProgram::ColorSource source = ColorSourceOf(item, region, quad);
    const Shader* shader = ShaderOf(item);
    GlProgram& program = source == GlProgram::Both ? *m_program : m_programs.Find(shader, 0, source);
    if (!CanExtendLastStep(item, program, region.texture, !whole)) {
        GlStep& step = AddStep(item);
        step.program = &program;
        step.texture = region.texture;
        step.depthGroup = m_depthGroup;
        step.clipped = !whole;
        step.first = first;
        step.solid = source == GlProgram::TextureOnly;
    }
    GlStep& step = m_steps.back();
    ++step.count;
    step.smooth |= m_depthGroup > 0 || (item.kind == DrawItem::Image && !GlQuads::IsAxisAligned(quad));
    if (m_depthGroup == 0) m_depthGroups[item.target].last = nullptr;
    if (step.solid && m_wholeClip && GlQuads::IsAxisAligned(quad) && m_quads.BoundsOf(first, 1) == m_clip) DropHidden();
}

// Returns true if the next quad can be added to the last step.
bool GlSteps::CanExtendLastStep(const DrawItem& item, const GlProgram& program, GLuint texture, bool clipped) const {
    if (m_steps.empty()) return false;
    const GlStep& step = m_steps.back();
    return HasSameState(step, item) && step.program == &program && step.texture == texture && step.depthGroup == m_depthGroup &&
           step.clipped == clipped && (!clipped || step.clip == m_clip);
}

// Removes the steps hidden by the last one, which covers the whole screen. Those before the last CaptureScreen stay, as it copies
// what they have drawn.
void GlSteps::DropHidden() {
    if (m_steps.back().item->target) return;
    const auto last = m_steps.end() - 1;
    const auto isCapture = [](const GlStep& step) { return step.item->kind == DrawItem::CaptureScreen; };
    const auto first = std::find_if(std::reverse_iterator(last), m_steps.rend(), isCapture).base();
    m_covered |= first == m_steps.begin();
    m_steps.erase(std::remove_if(first, last, [](const GlStep& step) { return !step.item->target; }), last);
}

// ---- Texts
void GlSteps::AddText(const DrawItem& item, std::span<const Vertex> points) {
    if (!item.lines || item.lines->runs.empty()) return;
    m_program = &m_programs.Find(ShaderOf(item));
    for (std::size_t i = 0; i + 4 <= points.size(); i += 4)
        AddRun(item, points.subspan(i, 4), item.lines->runs[i / 4 % item.lines->runs.size()]);
}

// Puts characters on whole pixels, for which their images were made, unless the text is rotated.
void GlSteps::AddRun(const DrawItem& item, std::span<const Vertex> quad, const TextRun& run) {
    const Vec2 low = quad[0].at;
    Vec2 up = quad[1].at - low;
    Vec2 along = quad[3].at - low;
    const float height = glm::length(up);
    if (height <= 0 || glm::length(along) <= 0) return;
    up /= height;
    along = glm::normalize(along);
    const bool upright = std::abs(up.x) < 0.001F && std::abs(along.y) < 0.001F && up.y > 0 && along.x > 0;
    if (upright) {  // exactly, as a rounding error would cost a row of pixels
        up = {0, 1};
        along = {1, 0};
    }
    // Characters that are not on the screen are not put into the atlas, which may not have enough room for a long text.
    if (upright && (low.y - height > item.clip.Top() || low.y + 2 * height < item.clip.y)) return;
    const float size = height / Fonts::LineHeight();
    constexpr int kMaxPixels = 500;
    const auto pixels = static_cast<int>(std::lround(size * m_zoom));
    if (pixels < 1 || pixels > kMaxPixels) return;
    Vec2 origin = low + up * (size * (Fonts::LineHeight() - Fonts::Ascent()));
    for (char32_t code : run.text) {
        const Vec2 position = upright ? glm::round(origin * m_zoom) / m_zoom : origin;
        if (const GlTextures::Glyph& glyph = m_textures.GetGlyph(code, pixels); glyph.area.width > 0)
            AddGlyph(item, quad, glyph, position, along);
        origin += along * (size * Fonts::Advance(code));
    }
}

void GlSteps::AddGlyph(const DrawItem& item, std::span<const Vertex> quad, const GlTextures::Glyph& glyph, Vec2 origin,
                       Vec2 along) {
    const Vec2 up(-along.y, along.x);
    const Vec2 size(glyph.area.width, glyph.area.height);
    const Vec2 low(static_cast<float>(glyph.left), static_cast<float>(glyph.top) - size.y);  // relative to the origin
    std::array<Vertex, 4> corners = QuadOf({low.x, low.y, size.x, size.y});
    for (std::size_t i = 0; i < 4; ++i) {
        const Vec2 from = corners[i].at;
        corners[i].at = origin + (along * from.x + up * from.y) / m_zoom;
        corners[i].color = quad[i].color;
    }
    const auto atlas = static_cast<float>(m_textures.AtlasSize());
    AddQuad(item, {m_textures.AtlasTexture(), Vec2(glyph.area.x, glyph.area.y) / atlas, size / atlas}, corners);
}

// ---- Multisampling
PixelBox GlSteps::PixelsOf(const GlStep& step) const {
    if (step.count > 0) {
        const PixelBox around = m_quads.BoundsOf(step.first, step.count);
        return step.clipped ? Intersect(around, step.clip) : around;
    }
    const Rect& rect = step.item->rect;
    const float zoom = step.item->target ? 1 : m_screenZoom;
    auto pixel = [zoom](float x) { return static_cast<int>(std::clamp(x * zoom, -1e5F, 1e5F)); };
    return Intersect({pixel(rect.x) - 1, pixel(rect.y) - 1, pixel(rect.Right()) + 2, pixel(rect.Top()) + 2}, step.clip);
}

// Joins smooth steps and all steps between them into runs, which are drawn in one go on the multisampled copy of the screen. A
// step that copies or clears the screen ends a run.
void GlSteps::FindSmoothRuns() {
    m_smoothParts.clear();
    std::size_t first = 0, end = 0;  // of the current run
    auto finish = [&] {
        if (end > first) AddSmoothRun(first, end);
        end = 0;
    };
    for (std::size_t i = 0; i < m_steps.size(); ++i) {
        const DrawItem& item = *m_steps[i].item;
        if (item.target && item.kind != DrawItem::CaptureScreen) continue;
        if (item.kind == DrawItem::CaptureScreen || item.kind == DrawItem::Copy || item.kind == DrawItem::Clear) finish();
        else if (m_steps[i].smooth) {
            if (end == 0) first = i;
            end = i + 1;
        }
    }
    finish();
}

void GlSteps::AddSmoothRun(std::size_t first, std::size_t end) {
    std::vector<PixelBox> parts;
    for (std::size_t i = first; i < end; ++i)
        if (!m_steps[i].item->target) AddBox(parts, PixelsOf(m_steps[i]));
    for (std::size_t i = first; i < end; ++i) m_steps[i].smooth = !parts.empty();
    m_smoothParts[static_cast<std::ptrdiff_t>(first)] = std::move(parts);
}
