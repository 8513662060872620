#pragma once
#include "platform/render/DrawList.h"
#include "platform/render/GlPrograms.h"
#include "platform/render/GlQuads.h"

struct TextRun;

// A step of drawing a frame, mostly a single draw call.
struct GlStep {
    const DrawItem* item = nullptr;  // the first one, if the step draws several
    GlProgram* program = nullptr;
    GLuint texture = 0;
    PixelBox clip{};
    bool clipped = false;  // false: everything lies within `clip`
    bool smooth = false;  // multisampled, for its own edges or because it lies between steps that are
    int depthGroup = 0;  // steps with the same number are depth-tested against each other; 0: drawn over everything before
    std::size_t first = 0;  // index of its first quad in GlQuads
    std::size_t count = 0;  // number of its quads; 0: it draws a mesh, clears its target or captures the screen
    Mesh::Part part{};  // of the mesh
    bool solid = false;  // opaque: drawn without blending
};

// Turns a draw list into as few steps as its order allows.
class GlSteps {
public:
    GlSteps(GlTextures& textures, GlPrograms& programs) : m_textures(textures), m_programs(programs) {}
    void Build(const DrawList& list, float zoom, bool smooth);  // zoom: the factor by which the image is enlarged
    std::span<const GlStep> All() const { return m_steps; }
    // Returns the parts of the screen that a run of smooth steps draws. `first`: the first step of the run.
    const std::vector<PixelBox>& SmoothParts(const GlStep& first) const { return m_smoothParts.at(&first - m_steps.data()); }
    bool CoversScreen() const { return m_covered; }  // the steps cover the whole screen, so it need not be cleared
    PixelBox PixelsOf(const GlStep& step) const;  // the bounds of what is visible of it
    GlQuads& Quads() { return m_quads; }
    static constexpr std::size_t kWholeScreen = 0;  // the index of a quad that covers the screen, behind everything

private:
    void Add(const DrawList& list, const DrawItem& item);
    GlStep MakeStep(const DrawItem& item) const;
    GlStep& AddStep(const DrawItem& item);
    GlProgram& ProgramOf(const DrawItem& item);
    void AddMesh(const DrawItem& item);
    void AddShadow(const GlStep& whole);
    std::optional<std::vector<PixelBox>> DrawnInto(const Ref<RenderTexture>& texture) const;
    void AddCopies(const DrawItem& item);
    void AddQuads(const DrawItem& item, std::span<const Vertex> points);
    GlProgram::ColorSource ColorSourceOf(const DrawItem& item, const GlTextures::Region& region,
                                         std::span<const Vertex, 4> quad) const;
    void AddQuad(const DrawItem& item, const GlTextures::Region& region, std::span<const Vertex, 4> quad);
    bool CanExtendLastStep(const DrawItem& item, const GlProgram& program, GLuint texture, bool clipped) const;
    void DropHidden();
    void AddText(const DrawItem& item, std::span<const Vertex> points);
    void AddRun(const DrawItem& item, std::span<const Vertex> quad, const TextRun& run);
    void AddGlyph(const DrawItem& item, std::span<const Vertex> quad, const GlTextures::Glyph& glyph, Vec2 origin, Vec2 along);
    int DepthGroupOf(const DrawItem& item);
    bool UpdateBackdrop(const DrawItem& item);
    void FindSmoothRuns();
    void AddSmoothRun(std::size_t first, std::size_t end);

    GlTextures& m_textures;
    GlPrograms& m_programs;
    GlQuads m_quads;
    std::vector<GlStep> m_steps;
    std::map<std::ptrdiff_t, std::vector<PixelBox>> m_smoothParts;  // by the index of a run's first step
    float m_screenZoom = 1;  // of what is drawn onto the screen itself
    bool m_covered = false;  // see CoversScreen

    // Of the current item:
    float m_zoom = 1;
    PixelBox m_clip;
    bool m_wholeClip = false;  // m_clip contains the whole target
    GlProgram* m_program = nullptr;
    bool m_tinted = false;  // its material changes its colour
    int m_depthGroup = 0;

    struct DepthGroup {  // the latest one of a render target, see GlStep::depthGroup
        const DrawItem* last = nullptr;  // null once something has been drawn over the whole group
        int number = 0;
        bool occludes = false;  // something in it may hide later items
    };
    std::map<RefBase, DepthGroup> m_depthGroups;  // by render target
    int m_depthGroupCount = 0;
};
