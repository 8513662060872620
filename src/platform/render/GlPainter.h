#pragma once
#include "platform/render/GlMeshes.h"
#include "platform/render/GlSteps.h"
#include "platform/render/SdlOwned.h"

// Draws a frame's list with OpenGL, into a picture of its own that a window may show.
class GlPainter {
public:
    void Draw(const DrawList& list, int factor = 1);  // factor: pixels drawn for each pixel of the screen
    bool DrawIfChanged(const DrawList& list);  // false: it would look the same as the last time
    void Forget() { m_look.reset(); }  // what was drawn the last time is lost
    void ShowInWindow();
    SdlOwned<SDL_Surface> Picture();  // what was drawn the last time

private:
    void PrepareScreen();
    void SetTarget(const GlStep& step);
    void BeginTarget(GlTarget& target);
    void SampleScreen(bool several);
    void Run(const GlStep& step);
    void SetClip(const GlStep& step) const;
    void SetDepth(const GlStep& step);
    void SetProgram(const GlStep& step);
    void SetPlace(GlProgram& program, const DrawItem& item) const;
    void SetProperties(const GlProgram& program, const DrawItem& item);
    void Clear(const GlStep& step) const;
    void Take(const GlStep& step);

    GlTextures m_textures;
    GlPrograms m_programs;
    GlMeshes m_meshes;
    GlSteps m_steps{m_textures, m_programs};
    std::unique_ptr<GlTarget> m_screen, m_samples;  // the second one with several samples for each pixel
    bool m_sampled = false;  // that is where the screen is drawn now
    GlTarget* m_target = nullptr;
    Mat4 m_toClip{1};  // from the pixels of a face
    float m_zoom = 1;
    bool m_moves = false;  // something does, by itself
    std::optional<std::size_t> m_look;  // of the list that was drawn the last time
};
