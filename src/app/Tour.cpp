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
#include "platform/ui/Reach.h"

namespace {
struct TourStep {
    FIELDS(TourStep, void, wait, picture, press, type, text, which, seconds, after)
    std::string wait, picture, press, type, text;
    int which = 0;
    float seconds = 30;
    float after = 0.5F;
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
static void SavePicture(const std::string& folder, const std::string& name) {
    std::ofstream(folder + "/" + name + ".png", std::ios::binary) << (Screen::picture ? Screen::picture(1) : "");
    std::printf("%s/%s.png\n", folder.c_str(), name.c_str());
}

// What keeps the step from going on: the element is not there, not shown or, for a press, out of a finger's reach.
static std::string Obstacle(const TourStep& step, const std::string& element, bool press) {
    std::string missing;
    Ref<Node> node = NodeOf(step, element, &missing);
    if (!node) return missing.empty() ? "it has no place in the scene" : missing;
    if (press) return WhatBlocks(*node);
    return node->ActiveInScene() ? "" : "it is hidden";
}
static Routine WaitFor(TourStep step, std::string element, bool press) {
    std::string obstacle;
    double end = Clock::Now() + static_cast<double>(step.seconds);
    auto done = [&] {
        obstacle = Obstacle(step, element, press);
        return obstacle.empty() || Clock::Now() > end;
    };
    co_await Until(done);
    if (!obstacle.empty())
        throw std::runtime_error((press ? "cannot press " : "waited in vain for ") + element + ": " + obstacle);
}
static Routine Press(TourStep step, std::string element) {
    co_await WaitFor(step, element, true);
    Vec2 at = MiddleOf(*NodeOf(step, element)).value_or(Vec2(0));
    Input::FeedTouch(0, Touch::Began, at);
    co_await RealSeconds(0.1);  // also while the game is paused
    Input::FeedTouch(0, Touch::Ended, at);
    co_await NextFrame();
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
        SavePicture(folder, step.picture);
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
            std::fprintf(stderr, "the tour is stuck: %s\n", error.what());  // the game keeps its own log quiet
            g_failed = true;
        }
        if (!g_failed) continue;
        co_await EndOfFrame();
        co_return SavePicture(folder, "stuck");
    }
}
void StartTour(const std::string& steps, const std::string& folder) {
    std::filesystem::create_directories(folder);
    std::ifstream file(steps);
    std::string text{std::istreambuf_iterator<char>(file), {}};
    Routines::Start(PlayAll(Json::To<TourFile>(text).steps, folder));
}
