#pragma once
#include "platform/render/DrawList.h"
#include "platform/render/Renderer.h"
#include "platform/ui/CanvasWalk.h"

// Lists what the canvases show: once through their nodes from the top, without asking any node about those above it.
class CanvasPass {
public:
    explicit CanvasPass(DrawList& list) : m_list(list) {}
    void Run();

private:
    // What a node hands on to all below it.
    struct State {
        CanvasPlace place;  // its matrix leads to the screen; divide by w
        Rect clip;
        float alpha = 1;
        Canvas* canvas = nullptr;
        Camera* camera = nullptr;
    };
    struct Waiting {  // a canvas of its own order
        Node* node;
        Canvas* canvas;
        State above;
    };
    void FindCanvases(Node& node);
    void DrawFrom(std::size_t first);
    void DrawCanvas(const Waiting& next);
    void Visit(Node& node, const State& above);
    void Draw(Graphic& graphic, const State& state);
    void DrawModel(Renderer& renderer, const State& state);
    static void Fill(DrawItem& item, Node& node, const State& state);

    DrawList& m_list;
    static std::vector<Waiting> s_waiting;
    static Vertices s_vertices;
};
