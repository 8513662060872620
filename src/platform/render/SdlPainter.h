#pragma once
#include "platform/render/DrawnParts.h"
#include "platform/render/SdlTextures.h"

struct TextRun;

// Draws a frame's list with SDL. Pictures, texts and textured planes look right, a model is a labelled box in its place;
// shaders other than the grey one are not computed.
class SdlPainter {
public:
    explicit SdlPainter(SDL_Renderer* renderer) : m_renderer(renderer), m_textures(renderer) {}
    void Draw(const DrawList& list, int factor = 1);  // factor: pixels drawn for each pixel of the screen
    bool DrawIfChanged(const DrawList& list);  // false: it would look the same as the last time
    void Forget() { m_look.reset(); }  // what was drawn the last time is lost

private:
    std::size_t LookOf(const DrawList& list) const;
    void SetTarget(const DrawItem& item);
    void SetClip(const Rect& clip);
    void DrawFaces(const DrawList& list, const DrawItem& item);
    void DrawText(const DrawList& list, const DrawItem& item);
    void DrawRun(std::span<const Vertex> face, const TextRun& run, bool grey);
    void DrawLabels(std::vector<const DrawItem*>& models);
    void DrawLabel(const DrawItem& item);
    void DrawCopy(const DrawItem& item);

    void DrawFace(SDL_Texture* texture, std::span<const Vertex, 4> face, bool grey);
    void DrawUpright(SDL_Texture* texture, const SDL_Rect& place, Vec2 low, Vec2 high, Color color);

    SDL_Renderer* m_renderer;
    SdlTextures m_textures;
    DrawnParts m_drawn;
    SDL_Texture* m_target = nullptr;
    SDL_Rect m_clip{0, 0, 0, 0};
    float m_height = 0;  // of what is drawn into: SDL counts from above
    float m_factor = 1;
    std::optional<std::size_t> m_look;  // of the list that was drawn the last time
};
