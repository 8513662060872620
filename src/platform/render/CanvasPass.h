#pragma once
#include "platform/render/DrawList.h"
#include "platform/render/Renderer.h"
#include "platform/ui/CanvasWalk.h"

// Adds what the canvases show to the draw list. It walks through their nodes once from the top, handing inherited values down, so
// that no node has to look at its parents.
class CanvasPass {
public:
    explicit CanvasPass(DrawList& list) : m_list(list) {}
    void Run();

private:
    // What a node hands down to its children.
    struct State {
        CanvasTransform transform;  // its matrix maps to the screen, after division by w
        Rect clip;
        float alpha = 1;
        Canvas* canvas = nullptr;
        Camera* camera = nullptr;
    };
    struct PendingCanvas {  // a canvas still to be drawn: one at the top, or one below it with an order of its own
        Node* node;
        Canvas* canvas;
        State above;
    };
    void FindCanvases(Node& node);
    void DrawPending(std::size_t first);
    void DrawCanvas(const PendingCanvas& next);
    void Visit(Node& node, const State& above);
    void Draw(Graphic& graphic, const State& state);
    void DrawModel(Renderer& renderer, const State& state);
    static void Fill(DrawItem& item, Node& node, const State& state);

    DrawList& m_list;
    static std::vector<PendingCanvas> s_pending;
    static Vertices s_vertices;
};
