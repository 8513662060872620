#include "platform/app/Window.h"

#include "platform/assets/Bundle.h"
#include "platform/base/Utf8.h"
#include "platform/device/App.h"
#include "platform/device/Screen.h"
#include "platform/input/Input.h"
#include "platform/render/GlPainter.h"
#include "platform/scene/Frame.h"

static bool OpenVideo() {
    // Chinese and Japanese text is composed in the input method's own window, beside the caret.
    SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1");
    return SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
}

Window::Library::Library() : ready(OpenVideo()) {}

Window::Library::~Library() {
    if (ready) SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

// Returns the requested size, scaled down if the window and its frame would not fit on the display.
static SDL_Point FitToDisplay(int width, int height) {
    constexpr float kMaxShare = 0.92F;
    SDL_Rect usable{};
    if (SDL_GetDisplayUsableBounds(0, &usable) != 0 || usable.w <= 0 || usable.h <= 0) return {width, height};
    const Vec2 shares = kMaxShare * Vec2(usable.w, usable.h) / Vec2(width, height);
    const float share = std::min({1.0F, shares.x, shares.y});
    return {static_cast<int>(static_cast<float>(width) * share), static_cast<int>(static_cast<float>(height) * share)};
}

std::unique_ptr<Window> Window::Open(const std::string& title, int width, int height) {
    const Library library;  // kept until the Window has its own: a display may reset itself when its last client leaves
    const std::string_view driver = library.ready ? SDL_GetCurrentVideoDriver() : "dummy";
    if (driver == "dummy" || driver == "offscreen") return nullptr;
    return std::make_unique<Window>(title, FitToDisplay(width, height));
}

// Sets the window's title and icon if the package has them.
static void SetTitleAndIcon(SDL_Window* window) {
    if (Ref<TextAsset> title = BuiltIn::Load<TextAsset>("WindowTitle"))
        SDL_SetWindowTitle(window, title->text.substr(0, title->text.find('\n')).c_str());
    Ref<Texture> icon = BuiltIn::Load<Texture>("WindowIcon");
    if (!icon) return;
    const SdlOwned<SDL_Surface> picture(SDL_CreateRGBSurfaceWithFormatFrom(icon->pixels.data(), icon->width, icon->height, 32,
                                                                           4 * icon->width, SDL_PIXELFORMAT_RGBA32));
    SDL_SetWindowIcon(window, picture.get());
}

Window::Window(const std::string& title, SDL_Point size)
    : m_context(title.c_str(), size.x, size.y, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI) {
    SetTitleAndIcon(m_context.Window());
    SDL_StartTextInput();
    UpdateScreenSize();
    Input::copy = [](const std::string& text) { SDL_SetClipboardText(text.c_str()); };
    App::urlOpener = [](const std::string& url) {
        if (SDL_OpenURL(url.c_str()) != 0) Log::Warning("cannot open " + url + ": " + SDL_GetError());
    };
}

Window::~Window() { Input::copy = App::urlOpener = {}; }

void Window::UpdateScreenSize() {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(m_context.Window(), &width, &height);
    Screen::FitInto(width, height);
    m_pixels = Vec2(width, height);
    m_corner = Vec2((width - Screen::viewWidth) / 2, (height - Screen::viewHeight) / 2);
    const int display = std::max(0, SDL_GetWindowDisplayIndex(m_context.Window()));
    float dpi = 0;
    if (SDL_GetDisplayDPI(display, nullptr, &dpi, nullptr) == 0 && dpi > 0) Screen::dpi = dpi;
}

void Window::PlaceInputMethod() {
    if (std::exchange(m_caret, Input::caret) == Input::caret) return;
    int width = 1, height = 1;
    SDL_GetWindowSize(m_context.Window(), &width, &height);
    constexpr int kLineHeight = 32;
    const Vec2 caret = Input::caret + m_corner;
    const Vec2 at = Vec2(caret.x, m_pixels.y - caret.y) * Vec2(width, height) / m_pixels;  // in window units
    const SDL_Rect area{static_cast<int>(at.x), static_cast<int>(at.y) - kLineHeight / 2, 1, kLineHeight};
    SDL_SetTextInputRect(&area);
}

void Window::DrawFrame() {
    PlaceInputMethod();
    if (SDL_GetWindowFlags(m_context.Window()) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN)) return;
    if (m_context.Painter().DrawIfChanged(Frame::drawList)) m_context.Present();
}

// ---- Events
void Window::HandleEvents() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) HandleEvent(event);
}

static std::optional<Keys> KeyOf(SDL_Keycode code) {
    auto along = [code](SDL_Keycode first, Keys from) { return static_cast<Keys>(static_cast<int>(from) + code - first); };
    if (code >= SDLK_a && code <= SDLK_z) return along(SDLK_a, Keys::A);
    if (code >= SDLK_0 && code <= SDLK_9) return along(SDLK_0, Keys::D0);
    if (code >= SDLK_F1 && code <= SDLK_F12) return along(SDLK_F1, Keys::F1);
    static const std::unordered_map<SDL_Keycode, Keys> others{
        {SDLK_ESCAPE, Keys::Escape},     {SDLK_AC_BACK, Keys::Escape},  {SDLK_SPACE, Keys::Space},
        {SDLK_RETURN, Keys::Return},     {SDLK_KP_ENTER, Keys::Return}, {SDLK_BACKSPACE, Keys::Backspace},
        {SDLK_DELETE, Keys::Delete},     {SDLK_TAB, Keys::Tab},         {SDLK_LEFT, Keys::Left},
        {SDLK_RIGHT, Keys::Right},       {SDLK_UP, Keys::Up},           {SDLK_DOWN, Keys::Down},
        {SDLK_HOME, Keys::Home},         {SDLK_END, Keys::End},         {SDLK_PAGEUP, Keys::PageUp},
        {SDLK_PAGEDOWN, Keys::PageDown}, {SDLK_LSHIFT, Keys::Shift},    {SDLK_RSHIFT, Keys::Shift},
        {SDLK_LCTRL, Keys::Control},     {SDLK_RCTRL, Keys::Control},   {SDLK_LALT, Keys::Alt},
        {SDLK_RALT, Keys::Alt}};
    auto found = others.find(code);
    return found == others.end() ? std::nullopt : std::optional(found->second);
}

// Returns the text on the clipboard as a single line.
static std::string Clipboard() {
    constexpr std::size_t kMaxLength = 1000;  // a very long text would block the game
    const std::unique_ptr<char, decltype(&SDL_free)> copied(SDL_GetClipboardText(), SDL_free);
    std::string text = copied ? copied.get() : "";
    text.erase(text.find_last_not_of("\r\n") + 1);
    std::u32string line = ToCharacters(text).substr(0, kMaxLength);
    std::ranges::replace_if(line, [](char32_t c) { return c < ' ' || c == Edit::Delete; }, U' ');
    return ToUtf8(line);
}

static std::string EditKeysOf(const SDL_Keysym& key) {
    static const std::unordered_map<SDL_Keycode, char> moves{
        {SDLK_LEFT, Edit::Left}, {SDLK_RIGHT, Edit::Right}, {SDLK_HOME, Edit::Home}, {SDLK_END, Edit::End}};
    static const std::unordered_map<SDL_Keycode, char> commands{
        {SDLK_a, Edit::SelectAll}, {SDLK_c, Edit::Copy}, {SDLK_x, Edit::Cut}};
    if (auto move = moves.find(key.sym); move != moves.end())
        return (key.mod & KMOD_SHIFT) != 0 ? std::string{Edit::ExtendSelection, move->second} : std::string{move->second};
    if (key.sym == SDLK_DELETE) return {Edit::Delete};
    if ((key.mod & KMOD_CTRL) == 0 || (key.mod & KMOD_ALT) != 0) return "";
    if (key.sym == SDLK_v) return Clipboard();
    auto command = commands.find(key.sym);
    return command == commands.end() ? "" : std::string{command->second};
}

Vec2 Window::ToScreen(Vec2 position) const { return Vec2(position.x, 1 - position.y) * m_pixels - m_corner; }

Vec2 Window::ToScreen(int x, int y) const {
    int width = 1, height = 1;
    SDL_GetWindowSize(m_context.Window(), &width, &height);
    return ToScreen((Vec2(x, y) + 0.5F) / Vec2(width, height));
}

void Window::HandleEvent(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT: return App::Quit();
        case SDL_APP_LOWMEMORY: return App::onLowMemory.Raise();
        case SDL_WINDOWEVENT: return HandleWindowChange(event.window);
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            if (auto key = KeyOf(event.key.keysym.sym)) Input::FeedKey(*key, event.type == SDL_KEYDOWN);
            if (event.type == SDL_KEYDOWN) Input::FeedText(EditKeysOf(event.key.keysym));
            return;
        case SDL_TEXTINPUT: return Input::FeedText(event.text.text);
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT)
                return;  // touches arrive as finger events
            return Input::FeedTouch(0, event.type == SDL_MOUSEBUTTONDOWN ? Touch::Began : Touch::Ended,
                                    ToScreen(event.button.x, event.button.y));
        case SDL_MOUSEMOTION:
            if (event.motion.which != SDL_TOUCH_MOUSEID)
                Input::FeedTouch(0, Touch::Moved, ToScreen(event.motion.x, event.motion.y));
            return;
        case SDL_MOUSEWHEEL:
            return Input::FeedScroll(ToScreen(event.wheel.mouseX, event.wheel.mouseY),
                                     {event.wheel.preciseX, event.wheel.preciseY});
        case SDL_FINGERDOWN:
        case SDL_FINGERUP:
        case SDL_FINGERMOTION: return HandleTouch(event.tfinger);
        default: return;
    }
}

void Window::HandleTouch(const SDL_TouchFingerEvent& finger) {
    Touch::Phase phase = Touch::Moved;
    if (finger.type == SDL_FINGERDOWN) phase = Touch::Began;
    if (finger.type == SDL_FINGERUP) phase = Touch::Ended;
    int id = 1 + static_cast<int>(finger.fingerId & 0xffff);  // 0 is the mouse
    Input::FeedTouch(id, phase, ToScreen(Vec2(finger.x, finger.y)));
}

void Window::LoseFocus() {
    int x = 0, y = 0;
    SDL_GetMouseState(&x, &y);
    Input::FeedTouch(0, Touch::Cancelled, ToScreen(x, y));  // the button may be released over another window
    App::Focus(false);
}

void Window::HandleWindowChange(const SDL_WindowEvent& change) {
    m_context.Painter().Invalidate();  // forces a redraw: the window may have been resized or uncovered
    switch (change.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
        case SDL_WINDOWEVENT_DISPLAY_CHANGED: return UpdateScreenSize();
        case SDL_WINDOWEVENT_FOCUS_GAINED: return App::Focus(true);
        case SDL_WINDOWEVENT_FOCUS_LOST: return LoseFocus();
        case SDL_WINDOWEVENT_MINIMIZED: return App::Pause(true);
        case SDL_WINDOWEVENT_RESTORED: return App::Pause(false);
        default: return;
    }
}
