#pragma once
#include "platform/ui/Layout.h"
#include "support/Painted.h"
#include "support/Test.h"

// What the player sees, painted without a graphics card.
struct PainterTest : PlayerTest {
    PainterTest() { node->GetOrAdd<Layout>()->size = {400, 100}; }
    bool Draws() {  // in the next frame
        t.Step();
        return painter.DrawIfChanged(Frame::items);
    }
    GlPainter& painter = GlContext::Any().Painter();
    Ref<Node> canvas = Node::Make("canvas"), node = Node::Make("element", canvas);
};
