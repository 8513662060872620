#pragma once
#include "platform/ui/Layout.h"
#include "support/RenderedFrame.h"
#include "support/Test.h"

// Renders frames off screen. `node` is an empty element of 400 x 100 units.
struct PainterTest : PlayerTest {
    PainterTest() { node->GetOrAdd<Layout>()->size = {400, 100}; }

    bool NeedsRedraw() {  // runs a frame; returns whether it had to be drawn again
        t.Step();
        return painter.DrawIfChanged(Frame::drawList);
    }

    GlPainter& painter = GlContext::Current().Painter();
    Ref<Node> canvas = Node::Make("canvas");
    Ref<Node> node = Node::Make("element", canvas);
};
