#include "platform/app/Window.h"

#include "platform/device/App.h"
#include "platform/device/Screen.h"
#include "platform/ui/Controls.h"
#include "platform/ui/Layout.h"
#include "support/Test.h"

// Opens a real window, with SDL's driver for machines without a display.
struct WindowTest : PlayerTest {
    WindowTest() {
        GlContext::Current();  // keeps the driver loaded: it leaks a little memory each time it is unloaded
        window = std::make_unique<Window>("Test", SDL_Point{640, 360});
    }

    ~WindowTest() override { t.Screen(1920, 1080); }

    void Happens(SDL_Event event) {
        SDL_PushEvent(&event);
        window->HandleEvents();
        t.Step();
        window->DrawFrame();
    }

    static SDL_Event Mouse(Uint32 type, int x, int y) {
        SDL_Event event{};
        event.type = type;
        if (type == SDL_MOUSEMOTION) {
            event.motion.x = x;
            event.motion.y = y;
        } else {
            event.button.button = SDL_BUTTON_LEFT;
            event.button.x = x;
            event.button.y = y;
        }
        return event;
    }

    std::unique_ptr<Window> window;
};

TEST_F(WindowTest, AMouseClickReachesTheButtonUnderIt) {
    EXPECT_EQ(Screen::viewWidth, 640);
    Ref<Node> canvas = Node::Make("canvas");
    canvas->Add<Canvas>();
    canvas->Add<CanvasScaler>();
    Ref<Node> node = Node::Make("button", canvas);
    Ref<Layout> layout = node->GetOrAdd<Layout>();
    layout->at = {-600, 300};
    layout->size = {300, 150};
    node->Add<Image>();
    int clicks = 0;
    node->Add<Button>()->onClick.Subscribe(node, [&] { ++clicks; });
    t.Step();
    Happens(Mouse(SDL_MOUSEMOTION, 120, 80));
    Happens(Mouse(SDL_MOUSEBUTTONDOWN, 120, 80));
    Happens(Mouse(SDL_MOUSEBUTTONUP, 120, 80));
    EXPECT_EQ(clicks, 1);
}

TEST_F(WindowTest, WindowsThatAreTooWideOrTooNarrowGetBlackBars) {
    struct Case {
        SDL_Point window, screen, corner;  // the corner is the upper left one
    };
    for (const Case& size : {Case{{800, 600}, {800, 600}, {0, 0}}, Case{{860, 360}, {860, 360}, {0, 0}},
                             Case{{1280, 360}, {864, 360}, {208, 0}}, Case{{600, 800}, {600, 450}, {0, 175}}}) {
        SDL_SetWindowSize(GlContext::Current().Window(), size.window.x, size.window.y);
        Happens(Mouse(SDL_MOUSEBUTTONDOWN, size.corner.x, size.corner.y));
        EXPECT_EQ(Vec2(Screen::width, Screen::height), Vec2(size.screen.x, size.screen.y));
        EXPECT_EQ(glm::floor(Input::touches.front().at), Vec2(0, size.screen.y - 1));
        Happens(Mouse(SDL_MOUSEBUTTONUP, size.corner.x, size.corner.y));
    }
}

TEST_F(WindowTest, LosingTheFocusEndsAMousePress) {
    Happens(Mouse(SDL_MOUSEBUTTONDOWN, 120, 80));
    EXPECT_EQ(Input::touches.size(), 1U);
    SDL_Event lost{};
    lost.type = SDL_WINDOWEVENT;
    lost.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
    Happens(lost);
    Happens(Mouse(SDL_MOUSEMOTION, 300, 80));
    EXPECT_TRUE(Input::touches.empty());
}

TEST_F(WindowTest, KeysTextAndCloseRequestsReachTheGame) {
    SDL_Event key{};
    key.type = SDL_KEYDOWN;
    key.key.keysym.sym = SDLK_F3;
    Happens(key);
    EXPECT_TRUE(Input::Held(Keys::F3));
    SDL_Event text{};
    text.type = SDL_TEXTINPUT;
    std::snprintf(text.text.text, sizeof text.text.text, "%s", "герой");
    Happens(text);
    EXPECT_EQ(Input::typed, "герой");
    SDL_Event quit{};
    quit.type = SDL_QUIT;
    Happens(quit);
    EXPECT_TRUE(App::Quitting());
}

TEST_F(WindowTest, LongClipboardTextIsPastedAsOneShortenedLine) {  // pasting everything would stall the game
    SDL_SetClipboardText(("a\n" + std::string(100'000, 'b') + "\n").c_str());
    SDL_Event key{};
    key.type = SDL_KEYDOWN;
    key.key.keysym.sym = SDLK_v;
    key.key.keysym.mod = KMOD_LCTRL;
    Happens(key);
    EXPECT_EQ(Input::typed, "a " + std::string(998, 'b'));
}
