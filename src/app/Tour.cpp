#include "app/Tour.h"

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "platform/base/Fields.h"
#include "platform/base/Routine.h"
#include "platform/device/App.h"
#include "platform/device/Screen.h"
#include "platform/input/Input.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/FindElement.h"
#include "ui/input/PassEvent.h"

namespace {
struct TourStep {  // the members are explained in Tour.h
    FIELDS(TourStep, void, wait, picture, press, type, text, which, seconds, after)
    std::string wait, picture, press, type, text;
    int which = 0;
    float seconds = 30;  // timeout
    float after = 0.5F;  // pause before the picture
};

struct TourFile {
    FIELDS(TourFile, void, steps)
    std::vector<TourStep> steps;
};
}  // namespace

static bool g_failed = false;

bool TourFailed() { return g_failed; }

static Ref<Node> NodeOf(const TourStep& step, const std::string& element, std::string* missing = nullptr) {
    auto dot = element.find('.');
    Ref<Object> found = dot == element.npos ? Ref<Object>(FindComponent(element, step.which, missing))
                                            : FindElement(element.substr(0, dot), element.substr(dot + 1), step.which, missing);
    if (Ref<Component> component = found.As<Component>()) return component->node();
    return found.As<Node>();
}

static void SaveScreenshot(const std::string& folder, const std::string& name) {
    const std::string file = folder + "/" + name + ".png";
    std::ofstream picture(file, std::ios::binary);
    picture << (Screen::capturePng ? Screen::capturePng(1) : "");
    if (!picture.flush()) throw std::runtime_error("cannot write " + file);
    std::printf("%s\n", file.c_str());
}

static Vec2 CenterOf(const Node& node) { return ScreenCenterOf(node).value_or(Vec2(0)); }

// Returns the node that receives a click on this one. Below a guide's mask, that is the button that the guide waits for.
static Ref<Node> ClickTarget(const Ref<Node>& node) {
    Ref<Node> receiver = EventSystem::TakerOf(node, Pointer::Click);
    return receiver && receiver->Get<BtnPenetrate>() ? BtnPenetrate::ButtonAt(CenterOf(*node)) : receiver;
}

// Returns why the step cannot continue: the element is missing, hidden or, for a press, out of reach. Empty if it can continue.
static std::string BlockedReason(const TourStep& step, const std::string& element, bool press) {
    std::string missing;
    Ref<Node> node = NodeOf(step, element, &missing);
    if (!node) return missing.empty() ? "it has no place in the scene" : missing;
    if (!press) return node->ActiveInScene() ? "" : "it is hidden";
    if (std::string blocked = ClickObstacle(*node); !blocked.empty()) return blocked;
    return ClickTarget(node) ? "" : "there is no button below it";
}

namespace {
// Detects when an element has stopped moving. While a window is opening, its buttons would move away from the finger.
struct MotionDetector {
    Vec2 last{-1000};
    int frames = 0;

    bool HasStopped(Vec2 at) {
        frames = glm::distance(at, std::exchange(last, at)) < 1 ? frames + 1 : 0;
        return frames >= 2;
    }
};

// Detects whether a click reaches a node. If the node no longer exists, the click has closed it.
struct ClickObserver {
    Ref<PointerEvents> events;
    std::shared_ptr<bool> received = std::make_shared<bool>(false);
    int subscribed = 0;

    explicit ClickObserver(const Ref<Node>& node) : events(node->GetOrAdd<PointerEvents>()) {
        subscribed = events->on[Pointer::Click].Subscribe(events, [received = received] { *received = true; });
    }

    ClickObserver(const ClickObserver&) = delete;

    ~ClickObserver() {
        if (events) events->on[Pointer::Click].Unsubscribe(subscribed);
    }
    bool Received() const { return !events || *received; }
};
}  // namespace

static Routine WaitFor(TourStep step, std::string element, bool press) {
    std::string reason;
    MotionDetector motion;
    float waited = 0;
    auto done = [&] {
        waited += std::min(Clock::realDelta, 0.1F);  // a frozen machine must not use up the timeout
        reason = BlockedReason(step, element, press);
        if (press && reason.empty() && !motion.HasStopped(CenterOf(*NodeOf(step, element)))) reason = "it moves";
        return reason.empty() || waited > step.seconds;
    };
    co_await Until(done);
    if (!reason.empty())
        throw std::runtime_error((press ? "cannot press " : "timeout while waiting for ") + element + ": " + reason);
}

// Presses an element. If something else receives the press, such as the overlay of a pending request, tries again.
static Routine Press(TourStep step, std::string element) {
    constexpr int kMaxTries = 5;
    for (int tries = 1;; ++tries) {
        co_await WaitFor(step, element, true);
        Ref<Node> node = NodeOf(step, element);
        ClickObserver observer(ClickTarget(node));
        Vec2 at = CenterOf(*node);
        Input::FeedTouch(0, Touch::Began, at);
        co_await RealSeconds(0.1);  // real time, as the game may be paused
        Input::FeedTouch(0, Touch::Ended, at);
        co_await NextFrame();
        if (observer.Received()) co_return;
        if (tries == kMaxTries) throw std::runtime_error("the press had no effect: " + element);
    }
}

static Routine Play(TourStep step, std::string folder) {
    if (!step.wait.empty()) co_await WaitFor(step, step.wait, false);
    if (!step.press.empty()) co_await Press(step, step.press);
    if (!step.type.empty()) {
        co_await Press(step, step.type);
        Input::FeedText(step.text);
        co_await NextFrame();
    }
    if (!step.picture.empty()) {
        co_await RealSeconds(static_cast<double>(step.after));
        co_await EndOfFrame();
        SaveScreenshot(folder, step.picture);
    }
}

static Routine PlayAll(std::vector<TourStep> steps, std::string folder) {
    struct Quit {
        ~Quit() { App::Quit(); }
    } quit;

    for (const TourStep& step : steps) {
        try {
            co_await Play(step, folder);
        } catch (const std::exception& error) {
            std::fprintf(stderr, "the tour failed: %s\n", error.what());  // printed, as the game does not output its log
            g_failed = true;
        }
        if (!g_failed) continue;
        co_await EndOfFrame();
        co_return SaveScreenshot(folder, "stuck");
    }
}

void StartTour(const std::string& steps, const std::string& folder) {
    std::filesystem::create_directories(folder);
    std::ifstream file(steps);
    if (!file) throw std::runtime_error("cannot read the steps of the tour: " + steps);
    std::string text{std::istreambuf_iterator<char>(file), {}};
    Routines::Start(PlayAll(Json::To<TourFile>(text).steps, folder));
}
