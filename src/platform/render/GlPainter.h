#pragma once
#include "platform/render/FrameChanges.h"
#include "platform/render/GlMeshes.h"
#include "platform/render/GlSteps.h"
#include "platform/render/SdlOwned.h"

// Draws the draw list of a frame with OpenGL. The result is an image of its own, which a window may show.
class GlPainter {
public:
    explicit GlPainter(bool hasGpu) : m_hasGpu(hasGpu) {}  // false: software rendering, where each pixel costs time
    void Draw(const DrawList& list, int factor = 1);  // factor: enlarges the image, for large screenshots
    // Draws what has changed since the last call, for a window. Returns false if nothing has, or during a HoldFrame. Software
    // rendering does without multisampling here, which would take too long.
    bool DrawIfChanged(const DrawList& list);
    void Invalidate() {  // the next frame is drawn completely
        m_changes = {};
        m_multisampled.reset();
    }
    void ShowInWindow(int width, int height);  // in the middle of a window of this size, with black bars around it
    SdlOwned<SDL_Surface> ReadImage();  // the image that was drawn last

private:
    using Parts = std::vector<PixelBox>;  // of the screen
    void Draw(const DrawList& list, int factor, bool smooth, std::optional<Parts> parts);  // nullopt: the whole screen
    void DrawPart(const PixelBox& part);
    bool PrepareScreen();  // returns false if the screen's size has changed, and its image is lost
    void SetTarget(const GlStep& step);
    void BeginTarget(GlTarget& target, bool withDepth);
    void CopyPixels(GlTarget& from, const PixelBox& part, GlTarget& target, const PixelBox& to);
    void SetScreenTarget(const GlStep* smooth, bool withDepth);
    void BeginMultisampling(const GlStep& first);
    void DrawScreen();
    void Run(const GlStep& step);
    void DrawMesh(const GlStep& step);
    static bool HasSilhouette(const GlStep& step);
    void DrawSilhouette(const GlStep& step);
    void SetDepth(const GlStep& step);
    static void SetCulling(const DrawItem& item);
    void SetProgram(const GlStep& step);
    void Clear(const GlStep& step);
    void SetClip(const GlStep& step) const;
    bool CopyWithoutShader(const DrawItem& item);  // returns false if it needs one

    const bool m_hasGpu;
    GlTextures m_textures;
    GlPrograms m_programs;
    GlMeshes m_meshes;
    GlSteps m_steps{m_textures, m_programs};
    std::unique_ptr<GlTarget> m_screen, m_multisampled;  // m_multisampled: a copy of the screen, for smooth edges
    std::vector<PixelBox> m_multisampledParts;  // the parts of the screen that are being drawn there
    GlTarget* m_target = nullptr;
    bool m_withDepth = false;  // whether m_target is bound with its depth buffer
    Mat4 m_toClip{1};  // from the target's pixels to clip space
    float m_zoom = 1;
    bool m_silhouettes = false;  // draws outlines of models, which smooths their edges
    PixelBox m_part;  // the part of the screen that is being drawn
    int m_heldFrames = 0;  // frames skipped because of a HoldFrame
    FrameChanges m_changes;  // of the draw list that was drawn last
};
