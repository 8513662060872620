#pragma once
#include "platform/device/Screen.h"
#include "platform/render/GlContext.h"
#include "platform/render/GlPainter.h"
#include "platform/scene/Frame.h"
#include "platform/ui/Layout.h"
#include "support/Test.h"

// What the player sees, painted without a graphics card.
struct PainterTest : PlayerTest {
    PainterTest() { node->GetOrAdd<Layout>()->size = {400, 100}; }
    bool Draws() {  // in the next frame
        t.Step();
        return painter.DrawIfChanged(Frame::items);
    }
    void Look() { picture = painter.Picture(); }  // at what has been drawn
    Color At(Vec2 place) const {
        const auto* row = static_cast<const Uint8*>(picture->pixels) + (picture->h - 1 - static_cast<int>(place.y)) * picture->pitch;
        const Uint8* pixel = row + 4 * static_cast<int>(place.x);
        return {static_cast<float>(pixel[0]) / 255, static_cast<float>(pixel[1]) / 255, static_cast<float>(pixel[2]) / 255, 1};
    }
    GlPainter& painter = GlContext::Any().Painter();
    SdlOwned<SDL_Surface> picture;
    Ref<Node> canvas = Node::Make("canvas"), node = Node::Make("element", canvas);
};
