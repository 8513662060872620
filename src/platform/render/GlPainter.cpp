#include "platform/render/GlPainter.h"

#include <glm/gtc/matrix_transform.hpp>

#include "platform/device/Screen.h"
#include "platform/render/GlUniforms.h"
#include "platform/render/HoldFrame.h"

static PixelBox Whole(const GlTarget& target) { return {0, 0, target.width, target.height}; }

static void SetClip(const PixelBox& clip) {
    glEnable(GL_SCISSOR_TEST);
    glScissor(clip.x, clip.y, std::max(0, clip.right - clip.x), std::max(0, clip.top - clip.y));
}

void GlPainter::SetClip(const GlStep& step) const {
    const PixelBox clip = step.clipped ? step.clip : Whole(*m_target);
    ::SetClip(step.item->target ? clip : Intersect(clip, m_part));
}

void GlPainter::Draw(const DrawList& list, int factor) {
    constexpr int kLarge = 3;  // such images have enough pixels, and multisampling them would need too much memory
    Draw(list, factor, factor < kLarge, {});
    m_changes = {};
}

bool GlPainter::DrawIfChanged(const DrawList& list) {
    constexpr int kMaxHeldFrames = 10;
    m_heldFrames = HoldFrame::Active() ? m_heldFrames + 1 : 0;
    if (m_heldFrames > 0 && m_heldFrames <= kMaxHeldFrames) return false;
    auto changed = m_changes.Update(
        list, [this](const DrawItem& item) { return ShaderOf(item) && m_programs.Find(ShaderOf(item)).IsAnimated(); });
    if (m_textures.AtlasFull()) changed.reset();
    if (changed && changed->empty()) return false;
    if (m_hasGpu) changed.reset();  // a GPU draws the whole screen fast enough
    Draw(list, 1, m_hasGpu, std::move(changed));
    return true;
}

void GlPainter::Draw(const DrawList& list, int factor, bool smooth, std::optional<Parts> parts) {
    m_textures.FreeDestroyed();
    m_meshes.FreeDestroyed();
    m_zoom = static_cast<float>(factor);
    m_steps.Build(list, m_zoom, smooth && Screen::antiAliasing);
    m_steps.Quads().Upload();
    const bool silhouettes = factor == 1 && !smooth && Screen::antiAliasing;
    if (std::exchange(m_silhouettes, silhouettes) != silhouettes) parts.reset();
    if (!PrepareScreen() || !parts) parts = {Whole(*m_screen)};
    for (const PixelBox& part : *parts) DrawPart(part);
}

// Steps that draw into textures only run if the whole screen is drawn: otherwise the textures still have their content.
void GlPainter::DrawPart(const PixelBox& part) {
    m_part = part;
    m_target = nullptr;  // other code may have bound another framebuffer since
    BeginTarget(*m_screen, false);
    m_screen->depthGroup = 0;
    if (!m_steps.CoversScreen()) {
        ::SetClip(part);
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    const bool all = part == Whole(*m_screen);
    for (const GlStep& step : m_steps.All())
        if (all || (!step.item->target && !Intersect(m_steps.PixelsOf(step), part).Empty())) Run(step);
    SetScreenTarget(nullptr, false);
}

// ---- Render targets
bool GlPainter::PrepareScreen() {
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    const int width = Screen::viewWidth * static_cast<int>(m_zoom), height = Screen::viewHeight * static_cast<int>(m_zoom);
    if (m_screen && m_screen->width == width && m_screen->height == height) return true;
    m_screen = std::make_unique<GlTarget>(width, height);
    glBindTexture(GL_TEXTURE_2D, m_screen->color.Get());  // software rendering copies it in half the time without a filter
    for (GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) glTexParameteri(GL_TEXTURE_2D, filter, GL_NEAREST);
    m_multisampled.reset();
    return false;
}

void GlPainter::BeginTarget(GlTarget& target, bool withDepth) {
    if (std::exchange(m_target, &target) == &target && m_withDepth == withDepth) return;
    m_withDepth = withDepth;
    target.Begin(withDepth);
    m_toClip = glm::ortho(0.0F, static_cast<float>(target.width), 0.0F, static_cast<float>(target.height), 1.0F, -1.0F);
}

void GlPainter::SetTarget(const GlStep& step) {
    const bool withDepth = step.depthGroup != 0;
    if (!step.item->target || step.item->kind == DrawItem::CaptureScreen)
        return SetScreenTarget(step.smooth ? &step : nullptr, withDepth);
    if (GlTarget* target = m_textures.Target(step.item->target)) BeginTarget(*target, withDepth);
}

void GlPainter::CopyPixels(GlTarget& from, const PixelBox& part, GlTarget& target, const PixelBox& to) {
    glDisable(GL_SCISSOR_TEST);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from.framebuffer.Get());
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, target.framebuffer.Get());
    const bool same = part.right - part.x == to.right - to.x && part.top - part.y == to.top - to.y;
    glBlitFramebuffer(part.x, part.y, part.right, part.top, to.x, to.y, to.right, to.top, GL_COLOR_BUFFER_BIT,
                      same ? GL_NEAREST : GL_LINEAR);
    m_target = nullptr;
}

// Sets the screen as target, or its multisampled copy if `smooth` names a step that needs it. Multisampling is slow, so only the
// parts of the screen that need it are copied there and back.
void GlPainter::SetScreenTarget(const GlStep* smooth, bool withDepth) {
    if (smooth && m_multisampledParts.empty()) BeginMultisampling(*smooth);
    if (!smooth)
        for (const PixelBox& part : std::exchange(m_multisampledParts, {})) CopyPixels(*m_multisampled, part, *m_screen, part);
    BeginTarget(smooth ? *m_multisampled : *m_screen, withDepth);
}

void GlPainter::BeginMultisampling(const GlStep& first) {
    constexpr int kSamples = 4;
    if (!m_multisampled) m_multisampled = std::make_unique<GlTarget>(m_screen->width, m_screen->height, kSamples);
    m_multisampledParts = m_steps.SmoothParts(first);
    BeginTarget(*m_multisampled, true);
    // SetDepth need not clear the depth buffer: DrawScreen fills it with the largest depth.
    m_target->depthGroup = first.depthGroup;
    glEnable(GL_DEPTH_TEST);
    glDepthMask(true);
    glDepthFunc(GL_ALWAYS);
    for (const PixelBox& part : m_multisampledParts) {
        ::SetClip(part);
        DrawScreen();
    }
}

// Draws the screen's image into the current target, behind everything. In software rendering this takes a quarter of the time of
// glBlitFramebuffer.
void GlPainter::DrawScreen() {
    GlProgram& program = m_programs.Find({"plain", 0, GlProgram::TextureOnly});
    program.Use();
    program.Set("toClip",
                glm::ortho(0.0F, static_cast<float>(m_screen->width), 0.0F, static_cast<float>(m_screen->height), 1.0F, -1.0F));
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, m_screen->color.Get());
    glDisable(GL_BLEND);
    glDisable(GL_CULL_FACE);
    m_steps.Quads().Draw(GlSteps::kWholeScreen, 1);
}

// ---- Steps
void GlPainter::Run(const GlStep& step) {
    SetTarget(step);
    if (step.item->kind == DrawItem::Clear) return Clear(step);
    if ((step.item->kind == DrawItem::CaptureScreen || step.item->kind == DrawItem::Copy) && CopyWithoutShader(*step.item))
        return;
    SetClip(step);
    SetDepth(step);
    SetCulling(*step.item);
    SetProgram(step);
    if (step.count > 0) m_steps.Quads().Draw(step.first, step.count);
    else if (step.item->mesh) DrawMesh(step);
}

// A transparent body first writes its depths alone, so that only its front is visible.
void GlPainter::DrawMesh(const GlStep& step) {
    const DrawItem& item = *step.item;
    if (!item.mesh->normals.empty() && item.color.a < 1 && glIsEnabled(GL_DEPTH_TEST)) {
        glColorMask(false, false, false, false);
        glDepthMask(true);
        m_meshes.Draw(*item.mesh, step.part);
        glColorMask(true, true, true, true);
    }
    m_meshes.Draw(*item.mesh, step.part, item.camera && item.camera->onlyShapes);
    if (m_silhouettes && HasSilhouette(step)) DrawSilhouette(step);
}

// ---- Smooth edges in software rendering: soft lines along the outlines take a fraction of the time of multisampling
bool GlPainter::HasSilhouette(const GlStep& step) {
    const DrawItem& item = *step.item;
    return step.part.closed && !item.target && item.color.a >= 1 && item.Hides() && !(item.camera && item.camera->onlyShapes);
}

void GlPainter::DrawSilhouette(const GlStep& step) {
    glEnable(GL_LINE_SMOOTH);
    glEnable(GL_BLEND);
    glBlendFunc(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA);
    glDepthMask(false);
    m_meshes.DrawSilhouette(*step.item->mesh, step.part, step.item->toScreen);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDisable(GL_LINE_SMOOTH);
}

void GlPainter::Clear(const GlStep& step) {
    SetClip(step);
    const Color& color = step.item->color;
    const float alpha = step.item->target ? color.a : 1;
    glClearColor(color.r * alpha, color.g * alpha, color.b * alpha, alpha);
    glClear(GL_COLOR_BUFFER_BIT);
}

// Copies between the screen and a texture, or from one texture to another, if no shader changes the pixels.
bool GlPainter::CopyWithoutShader(const DrawItem& item) {
    const Rect& rect = item.rect;
    auto pixel = [this](float x) { return static_cast<int>(std::lround(x * m_zoom)); };
    const PixelBox onScreen{pixel(rect.x), pixel(rect.y), pixel(rect.Right()), pixel(rect.Top())};
    const Ref<RenderTexture> source = item.texture.As<RenderTexture>();
    GlTarget* from = nullptr;
    if (item.kind == DrawItem::CaptureScreen) from = m_screen.get();
    else if (source && !item.material) from = m_textures.Target(source);
    GlTarget* to = item.target ? m_textures.Target(item.target) : m_screen.get();
    if (!from || !to) return false;
    auto partOf = [&](const GlTarget& target) { return &target == m_screen.get() ? onScreen : Whole(target); };
    CopyPixels(*from, partOf(*from), *to, partOf(*to));
    return true;
}

// Steps are only depth-tested against others of the same depth group, so each new group clears the depth buffer.
void GlPainter::SetDepth(const GlStep& step) {
    (step.solid || step.item->kind == DrawItem::Copy ? glDisable : glEnable)(GL_BLEND);
    if (step.depthGroup == 0) return glDisable(GL_DEPTH_TEST);
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    if (std::exchange(m_target->depthGroup, step.depthGroup) != step.depthGroup) {
        glDepthMask(true);
        ::SetClip(step.item->target ? Whole(*m_target) : m_part);
        glClear(GL_DEPTH_BUFFER_BIT);
        SetClip(step);
    }
    const bool hides = step.item->Hides();
    glDepthMask(hides);
    // Transparent surfaces are moved back a little, so that an opaque one at the same depth hides them: a hero hides his own
    // after-image.
    glPolygonOffset(1, 4);
    (hides ? glDisable : glEnable)(GL_POLYGON_OFFSET_FILL);
}

// Skips the inside of closed bodies, which takes as long to draw as the outside. Mirrored models, such as the enemies, have their
// triangles the other way round.
void GlPainter::SetCulling(const DrawItem& item) {
    if (!item.part.closed) return glDisable(GL_CULL_FACE);
    glEnable(GL_CULL_FACE);
    glFrontFace(glm::determinant(item.toScreen) < 0 ? GL_CW : GL_CCW);
}

void GlPainter::SetProgram(const GlStep& step) {
    GlProgram& program = *step.program;
    program.Use();
    const DrawItem& item = *step.item;
    const float zoom = item.target ? 1 : m_zoom;
    program.Set("toClip", step.count > 0 ? m_toClip : glm::scale(m_toClip, {zoom, zoom, 1}) * item.toScreen);
    SetSceneUniforms(program, item, zoom);
    SetMaterialUniforms(program, item, m_textures);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, step.texture);
}

// ---- The finished image
void GlPainter::ShowInWindow(int width, int height) {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glDisable(GL_SCISSOR_TEST);
    if (width > m_screen->width || height > m_screen->height) {
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    glViewport((width - m_screen->width) / 2, (height - m_screen->height) / 2, m_screen->width, m_screen->height);
    glDisable(GL_DEPTH_TEST);
    DrawScreen();
}

SdlOwned<SDL_Surface> GlPainter::ReadImage() {
    const int width = m_screen->width, height = m_screen->height;
    SdlOwned<SDL_Surface> image(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_XBGR8888));
    if (!image) throw std::runtime_error(std::string("cannot create an image: ") + SDL_GetError());
    const auto rowLength = static_cast<std::size_t>(width) * 4;
    std::vector<char> pixels(rowLength * static_cast<std::size_t>(height));
    glBindFramebuffer(GL_FRAMEBUFFER, m_screen->framebuffer.Get());
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    for (int y = 0; y < height; ++y)
        std::copy_n(&pixels[rowLength * static_cast<std::size_t>(height - 1 - y)], rowLength,
                    static_cast<char*>(image->pixels) + y * image->pitch);
    m_target = nullptr;
    return image;
}
