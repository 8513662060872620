#include "platform/device/App.h"

#include "platform/base/Url.h"
#include "platform/prefs/Prefs.h"
#include "platform/scene/Frame.h"
#include "platform/scene/Scenes.h"

static bool g_quitting = false;

static void Tell(Notice notice, const Args& args = {}) {
    Scenes::EachTop([&](Node& node) { node.NotifyBelow(notice, args); });
}
void App::Quit() { g_quitting = true; }
bool App::Quitting() { return g_quitting; }
static void KeepSettings() {
    Prefs::Save();
    SecretPrefs::Save();
}
void App::Pause(bool paused) {
    Tell(Notice::ApplicationPause, {paused});
    if (paused) KeepSettings();  // phones may kill a paused program without notice
}
void App::Focus(bool focused) { Tell(Notice::ApplicationFocus, {focused}); }

void App::OpenUrl(const std::string& url) {
    // The addresses come from servers, which must not be able to start a program or open a file.
    if (!HasScheme(url, "http") && !HasScheme(url, "https")) return Log::Warning("not opened, as it is no web page: " + url);
    openedUrls.push_back(url);
    if (urlOpener) urlOpener(url);
}

static void SayGoodbye() {
    static bool said = false;
    if (g_quitting && !std::exchange(said, true)) Tell(Notice::ApplicationQuit);
}
static void KeepSettingsAtTimes() {  // so that a crash loses only the changes of the last seconds
    constexpr double kSeconds = 5;
    static double next = 0;
    if (Clock::realTime < next) return;
    next = Clock::realTime + kSeconds;
    KeepSettings();
}
static const bool registered = Frame::Add(Frame::Removals, SayGoodbye, -10) && Frame::Add(Frame::Removals, KeepSettingsAtTimes);
