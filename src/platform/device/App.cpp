#include "platform/device/App.h"

#include "platform/base/Url.h"
#include "platform/prefs/Prefs.h"
#include "platform/scene/Frame.h"
#include "platform/scene/Scenes.h"

static bool g_quitting = false;

static void Notify(Notice notice, const Args& args = {}) {
    Scenes::ForEachRoot([&](Node& node) { node.NotifyBelow(notice, args); });
}

void App::Quit() { g_quitting = true; }
bool App::Quitting() { return g_quitting; }

static void SaveSettings() {
    Prefs::Save();
    SecretPrefs::Save();
}

void App::Pause(bool paused) {
    Notify(Notice::ApplicationPause, {paused});
    if (paused) SaveSettings();  // phones may kill a paused program without notice
}

void App::Focus(bool focused) { Notify(Notice::ApplicationFocus, {focused}); }

void App::OpenUrl(const std::string& url) {
    // The addresses come from servers, which must not be able to start a program or open a file.
    if (!HasScheme(url, "http") && !HasScheme(url, "https")) return Log::Warning("only web pages can be opened, not " + url);
    openedUrls.push_back(url);
    if (urlOpener) urlOpener(url);
}

static void NotifyQuit() {
    static bool notified = false;
    if (g_quitting && !std::exchange(notified, true)) Notify(Notice::ApplicationQuit);
}

static void SaveSettingsRegularly() {  // so that a crash loses only the changes of the last seconds
    constexpr double kInterval = 5;
    static double next = 0;
    if (Clock::realTime < next) return;
    next = Clock::realTime + kInterval;
    SaveSettings();
}

static const bool registered = Frame::Add(Frame::Removals, NotifyQuit, -10) && Frame::Add(Frame::Removals, SaveSettingsRegularly);
