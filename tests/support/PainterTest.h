#pragma once
#include "platform/device/Screen.h"
#include "platform/render/SdlPainter.h"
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
    SdlOwned<SDL_Surface> surface{
        SDL_CreateRGBSurfaceWithFormat(0, Screen::viewWidth, Screen::viewHeight, 32, SDL_PIXELFORMAT_RGB888)};
    SdlOwned<SDL_Renderer> renderer{SDL_CreateSoftwareRenderer(surface.get())};
    SdlPainter painter{renderer.get()};
    Ref<Node> canvas = Node::Make("canvas"), node = Node::Make("element", canvas);
};
