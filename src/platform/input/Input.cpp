#include "platform/input/Input.h"

#include <algorithm>
#include <array>
#include <set>
#include <utility>

#include "platform/scene/Frame.h"

namespace {
struct KeyState {
    bool down = false, up = false, held = false;
};
}  // namespace

static std::array<KeyState, static_cast<std::size_t>(Keys::Count)> g_keys;
static std::vector<std::pair<Keys, bool>> g_queuedKeys;
static std::string g_queuedText;
static std::vector<Input::PointerInput> g_queued, g_pointerInputs;

static KeyState& StateOf(Keys key) { return g_keys.at(static_cast<std::size_t>(key)); }
bool Input::Down(Keys key) { return StateOf(key).down; }
bool Input::Up(Keys key) { return StateOf(key).up; }
bool Input::Held(Keys key) { return StateOf(key).held; }
std::span<const Input::PointerInput> Input::PointerInputs() { return g_pointerInputs; }

void Input::FeedKey(Keys key, bool down) {
    g_queuedKeys.emplace_back(key, down);
    if (down && key == Keys::Backspace) g_queuedText += '\b';
    if (down && key == Keys::Return) g_queuedText += '\n';
}

void Input::FeedText(std::string_view text) { g_queuedText += text; }

void Input::FeedTouch(int id, Touch::Phase phase, Vec2 at) {
    static std::set<int> down;
    // A window that loses the mouse while a button is down may never report its release.
    if (phase == Touch::Began && !down.insert(id).second) g_queued.push_back({{id, Touch::Cancelled, at}});
    Touch touch{id, phase, at};
    if (touch.HasEnded() && down.erase(id) == 0) return;
    g_queued.push_back({touch});
}

void Input::FeedScroll(Vec2 at, Vec2 steps) { g_queued.push_back({{0, Touch::Moved, at}, steps}); }

static void UpdateKeys() {
    for (KeyState& key : g_keys) key.down = key.up = false;
    for (auto [key, down] : std::exchange(g_queuedKeys, {})) {
        KeyState& state = StateOf(key);
        if (down && !state.held) state.down = true;
        if (!down && state.held) state.up = true;
        state.held = down;
    }
    Input::typed = std::exchange(g_queuedText, {});
}

// Applies an event to `touches`. Returns false if the event has to wait for the next frame, so that readers of `touches` see each
// touch begin before it ends.
static bool ApplyTouch(const Touch& fed) {
    auto known = std::find_if(Input::touches.begin(), Input::touches.end(), [&](const Touch& t) { return t.id == fed.id; });
    bool begins = fed.phase == Touch::Began;
    if (known == Input::touches.end()) {
        if (begins) Input::touches.push_back(fed);
        return true;
    }
    if (begins || (fed.HasEnded() && known->phase == Touch::Began)) return false;
    if (known->HasEnded()) return true;  // the mouse moves on after its button was released
    known->delta += fed.at - known->at;
    known->at = fed.at;
    if (known->phase != Touch::Began) known->phase = fed.phase;
    return true;
}

static void UpdateTouches() {
    std::erase_if(Input::touches, [](const Touch& t) { return t.HasEnded(); });
    for (Touch& touch : Input::touches) {
        touch.phase = Touch::Stationary;
        touch.delta = Vec2(0);
    }
    g_pointerInputs.clear();
    std::vector<int> waiting;
    for (const Input::PointerInput& fed : std::exchange(g_queued, {})) {
        bool waits = std::find(waiting.begin(), waiting.end(), fed.touch.id) != waiting.end();
        if (!waits && (fed.scroll != Vec2(0) || ApplyTouch(fed.touch))) g_pointerInputs.push_back(fed);
        else {
            if (!waits) waiting.push_back(fed.touch.id);
            g_queued.push_back(fed);
        }
    }
}

static const bool registered = Frame::Add(Frame::Inputs, UpdateKeys, -10) && Frame::Add(Frame::Inputs, UpdateTouches, -10);
