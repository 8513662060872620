#include <filesystem>
#include <fstream>
#include <map>

#include "app/Tour.h"
#include "platform/app/RunApp.h"
#include "platform/base/Log.h"
#include "platform/device/App.h"
#include "platform/scene/Frame.h"
#include "platform/scene/Scenes.h"
#include "sdk/StandInPhone.h"
#include "server/SampleServers.h"

static std::unique_ptr<SampleServers> g_servers;
static const bool registered = Frame::Add(Frame::Arrivals, [] {
    if (g_servers) g_servers->Step();
}, -1);

// On the port that the sample world's tables name. When it is taken, another client is open: its servers answer us as well.
static void StartServers(const std::string& folder) {
    Guarded([&] { g_servers = std::make_unique<SampleServers>(folder, std::array{9001, 0, 0}); });
}

// client [--servers FOLDER] [--tour DIR --steps FILE]: with the sample world's own servers; on a tour, without a window.
int main(int argc, char** argv) {
    std::map<std::string, std::string> options;
    for (int i = 1; i + 1 < argc; i += 2) options[argv[i]] = argv[i + 1];
    std::string tour = options["--tour"];
    if (!tour.empty()) {  // always a newcomer
        App::dataFolder = std::filesystem::absolute(tour + "/data/").string();
        std::filesystem::remove_all(App::dataFolder);
        std::filesystem::create_directories(App::dataFolder);
    }
    std::ofstream log;
    if (!tour.empty()) {  // the game itself keeps quiet
        log.open(tour + "/log.txt");
        Log::record = [&log](const std::string& text, Log::Level) { log << text << std::endl; };
    }
    AppSettings settings{.package = "sample", .window = tour.empty()};
    if (!tour.empty()) settings.width = 1920, settings.height = 1080;
    int result = RunApp(settings, [&] {
        if (!options["--servers"].empty()) StartServers(options["--servers"]);
        AnswerInPlaceOfThePhone();
        Scenes::Load("Update");
        if (!tour.empty()) StartTour(options["--steps"], tour);
    });
    g_servers.reset();
    Log::record = {};
    return result != 0 || TourFailed();
}
