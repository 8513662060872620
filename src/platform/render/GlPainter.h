#pragma once
#include "platform/render/FrameLook.h"
#include "platform/render/GlMeshes.h"
#include "platform/render/GlSteps.h"
#include "platform/render/SdlOwned.h"

// Draws a frame's list with OpenGL, into a picture of its own that a window may show.
class GlPainter {
public:
    explicit GlPainter(bool hasCard) : m_hasCard(hasCard) {}
    void Draw(const DrawList& list, int factor = 1);  // factor: pixels drawn for each pixel of the screen
    // For a window, which without a card has no time for samples of each pixel. False: it would look the same as the last time.
    bool DrawIfChanged(const DrawList& list);
    void Forget() { m_look = {}, m_samples.reset(); }  // what was drawn the last time is lost
    void ShowInWindow();
    SdlOwned<SDL_Surface> Picture();  // what was drawn the last time

private:
    using Parts = std::vector<PixelBox>;  // of the screen
    void Draw(const DrawList& list, int factor, bool smooth, std::optional<Parts> parts);  // none: all of it
    void DrawPart(const PixelBox& part);
    bool PrepareScreen();  // false: it has another size now
    void SetTarget(const GlStep& step);
    void BeginTarget(GlTarget& target, bool deep);  // deep: with the depths behind it
    void CopyPixels(GlTarget& from, const PixelBox& part, GlTarget& target, const PixelBox& to);
    void SampleScreen(const GlStep* smooth, bool deep);
    void BeginSamples(const GlStep& first);
    void DrawScreen();
    void Run(const GlStep& step);
    void DrawMesh(const GlStep& step);
    static bool HasSilhouette(const GlStep& step);
    void DrawSilhouette(const GlStep& step);
    void SetDepth(const GlStep& step);
    static void SetSides(const DrawItem& item);
    void SetProgram(const GlStep& step);
    void Clear(const GlStep& step);
    void SetClip(const GlStep& step) const;
    bool CopyPlainly(const DrawItem& item);  // false: a program has to do it

    const bool m_hasCard;
    GlTextures m_textures;
    GlPrograms m_programs;
    GlMeshes m_meshes;
    GlSteps m_steps{m_textures, m_programs};
    std::unique_ptr<GlTarget> m_screen, m_samples;  // the second one with several samples for each pixel
    std::vector<PixelBox> m_sampled;  // the parts of the screen that are there now
    GlTarget* m_target = nullptr;
    bool m_deep = false;
    Mat4 m_toClip{1};  // from the pixels of a face
    float m_zoom = 1;
    bool m_silhouettes = false;  // they are drawn
    PixelBox m_part;  // of the screen, that is drawn now
    int m_stillFor = 0;  // frames, see StillPicture
    FrameLook m_look;  // of the list that was drawn the last time
};
