#pragma once
#include "platform/render/DrawList.h"
#include "platform/render/GlFaces.h"
#include "platform/render/GlPrograms.h"

struct TextRun;

// What is drawn at once.
struct GlStep {
    const DrawItem* item = nullptr;  // of several that look alike: the first one
    GlProgram* program = nullptr;
    GLuint texture = 0;
    PixelBox clip{};
    bool clipped = false;  // false: nothing stands out of it
    bool smooth = false;  // drawn with several samples for each pixel, for its own edges or for what comes later
    int space = 0;  // of what hides each other; 0: it lies upon all before it
    std::size_t first = 0, count = 0;  // faces; none: a mesh, or none at all
    Mesh::Part part{};  // of the mesh
    bool solid = false;  // nothing is to be seen through it
};

// Turns the list of a frame into as few steps as its order allows.
class GlSteps {
public:
    GlSteps(GlTextures& textures, GlPrograms& programs) : m_textures(textures), m_programs(programs) {}
    void List(const DrawList& list, float zoom, bool smooth);  // zoom: pixels drawn for each pixel of the screen
    std::span<const GlStep> All() const { return m_steps; }
    // The parts of the screen that this smooth step and those that follow it touch.
    const std::vector<PixelBox>& SmoothParts(const GlStep& first) const { return m_smoothParts.at(&first - m_steps.data()); }
    bool Covered() const { return m_covered; }  // nothing of what was on the screen before is left
    PixelBox PixelsOf(const GlStep& step) const;  // where it is seen, at most
    GlFaces& Faces() { return m_faces; }
    static constexpr std::size_t kWholeScreen = 0;  // the face that covers it, behind everything

private:
    void Add(const DrawList& list, const DrawItem& item);
    GlStep& AddStep(const DrawItem& item);
    GlProgram& ProgramOf(const DrawItem& item);
    void AddMesh(const DrawItem& item);
    void AddThrown(const GlStep& whole);
    std::optional<std::vector<PixelBox>> DrawnInto(const Ref<RenderTexture>& texture) const;
    void AddCopies(const DrawItem& item);
    void AddFaces(const DrawItem& item, std::span<const Vertex> points);
    GlProgram::Own OwnOf(const DrawItem& item, const GlTextures::Picture& picture, std::span<const Vertex, 4> face) const;
    void AddFace(const DrawItem& item, const GlTextures::Picture& picture, std::span<const Vertex, 4> face);
    bool GoesOn(const DrawItem& item, const GlProgram& program, GLuint texture, bool clipped) const;
    void DropHidden();
    void AddText(const DrawItem& item, std::span<const Vertex> points);
    void AddRun(const DrawItem& item, std::span<const Vertex> face, const TextRun& run);
    void AddGlyph(const DrawItem& item, std::span<const Vertex> face, const GlTextures::Glyph& glyph, Vec2 origin, Vec2 along);
    int SpaceOf(const DrawItem& item);
    bool IsBackdrop(const DrawItem& item);
    void Smooth();
    void Smooth(std::size_t first, std::size_t end);

    GlTextures& m_textures;
    GlPrograms& m_programs;
    GlFaces m_faces;
    std::vector<GlStep> m_steps;
    std::map<std::ptrdiff_t, std::vector<PixelBox>> m_smoothParts;
    float m_screenZoom = 1, m_zoom = 1;
    PixelBox m_clip;
    bool m_covered = false;
    bool m_wholeClip = false;
    GlProgram* m_program = nullptr;  // of the present item
    bool m_tinted = false;  // by its material
    struct Space {
        const DrawItem* last = nullptr;  // what was drawn in it; none: something lies upon it all
        int number = 0;
        bool hides = false;  // something in it hides what comes later
    };
    std::map<RefBase, Space> m_spaces;  // by the target
    int m_space = 0, m_spaceCount = 0;  // of the present item; ever made
};
