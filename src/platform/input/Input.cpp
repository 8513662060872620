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
static std::vector<std::pair<Keys, bool>> g_fedKeys;
static std::string g_fedText;
static std::vector<Input::Arrival> g_fed, g_arrivals;

static KeyState& StateOf(Keys key) { return g_keys.at(static_cast<std::size_t>(key)); }
bool Input::Down(Keys key) { return StateOf(key).down; }
bool Input::Up(Keys key) { return StateOf(key).up; }
bool Input::Held(Keys key) { return StateOf(key).held; }
std::span<const Input::Arrival> Input::Arrivals() { return g_arrivals; }

void Input::FeedKey(Keys key, bool down) {
    g_fedKeys.emplace_back(key, down);
    if (down && key == Keys::Backspace) g_fedText += '\b';
    if (down && key == Keys::Return) g_fedText += '\n';
}
void Input::FeedText(std::string_view text) { g_fedText += text; }
void Input::FeedTouch(int id, Touch::Phase phase, Vec2 at) {
    static std::set<int> down;
    // A window that loses the mouse while a button is down may never report its release.
    if (phase == Touch::Began && !down.insert(id).second) g_fed.push_back({{id, Touch::Cancelled, at}});
    Touch touch{id, phase, at};
    if (touch.Over() && down.erase(id) == 0) return;
    g_fed.push_back({touch});
}
void Input::FeedScroll(Vec2 at, Vec2 steps) { g_fed.push_back({{0, Touch::Moved, at}, steps}); }

static void TakeKeys() {
    for (KeyState& key : g_keys) key.down = key.up = false;
    for (auto [key, down] : std::exchange(g_fedKeys, {})) {
        KeyState& state = StateOf(key);
        if (down && !state.held) state.down = true;
        if (!down && state.held) state.up = true;
        state.held = down;
    }
    Input::typed = std::exchange(g_fedText, {});
}
// Applies an event to `touches`. Returns false if the event has to wait for the next frame, so that readers of `touches` see each
// touch begin before it ends.
static bool TakeTouch(const Touch& fed) {
    auto known = std::find_if(Input::touches.begin(), Input::touches.end(), [&](const Touch& t) { return t.id == fed.id; });
    bool begins = fed.phase == Touch::Began;
    if (known == Input::touches.end()) {
        if (begins) Input::touches.push_back(fed);
        return true;
    }
    if (begins || (fed.Over() && known->phase == Touch::Began)) return false;
    if (known->Over()) return true;  // the mouse moves on after its button was released
    known->delta += fed.at - known->at;
    known->at = fed.at;
    if (known->phase != Touch::Began) known->phase = fed.phase;
    return true;
}
static void TakeTouches() {
    std::erase_if(Input::touches, [](const Touch& t) { return t.Over(); });
    for (Touch& touch : Input::touches) touch.phase = Touch::Still, touch.delta = Vec2(0);
    g_arrivals.clear();
    std::vector<int> waiting;
    for (const Input::Arrival& fed : std::exchange(g_fed, {})) {
        bool waits = std::find(waiting.begin(), waiting.end(), fed.touch.id) != waiting.end();
        if (!waits && (fed.scroll != Vec2(0) || TakeTouch(fed.touch))) g_arrivals.push_back(fed);
        else {
            if (!waits) waiting.push_back(fed.touch.id);
            g_fed.push_back(fed);
        }
    }
}
static const bool registered = Frame::Add(Frame::Arrivals, [] { TakeKeys(), TakeTouches(); }, -10);
