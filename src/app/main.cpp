#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <optional>
#include <sstream>
#include <thread>

#include "app/LocalServers.h"
#include "app/Tour.h"
#include "features/devtools/TestScenes.h"
#include "loading/BundleName.h"
#include "platform/app/RunApp.h"
#include "platform/assets/Bundle.h"
#include "platform/base/LogLines.h"
#include "platform/device/App.h"
#include "platform/draft/Draft.h"
#include "platform/draft/DraftParts.h"
#include "platform/files/Files.h"
#include "platform/scene/Scenes.h"
#include "platform/trace/Trace.h"
#include "sdk/PhoneSimulator.h"

// Prints a first template for a class, with the default look of classes that have none. With several classes, such as "UI_MyPanel
// UI_MyList", the others are pages that are not fields of the window. With a width, prints a row of a list.
static void PrintDraft(const std::string& names, float width) {
    std::vector<const ClassInfo*> classes;
    std::istringstream words(names);
    for (std::string name; words >> name;) {
        const ClassInfo* found = FindClass(name);
        if (!found || !found->make) throw std::runtime_error("the client has no component " + name);
        classes.push_back(found);
    }
    Bundle::Open(Files::Read(App::packageFolder + "/" + LowerCase(BundleNameOf(DraftParts::path))).value_or(""));
    std::fputs((width > 0 ? DraftRow(*classes.at(0), 0, width, nullptr) : DraftWindow(classes)).c_str(), stdout);
    App::Quit();
}

static constexpr std::string_view kUsage = R"(client [--log FILE]
    starts the game with the launch servers that its package names
client --servers FOLDER [--log FILE]
    starts the game with the sample servers in FOLDER, which save the player's progress
client --servers FOLDER --tour DIR --steps FILE
    plays a scripted tour without a window and saves its screenshots in DIR; fails if a step fails or an error is logged
client --scene NAME
    opens a developer scene instead of the game; can be combined with --tour DIR --steps FILE
client --draft CLASS [--row WIDTH]
    prints a generated template for the class, to be saved to a file and edited
All of them accept the screen size: --size 2400x1080
)";

using Options = std::map<std::string, std::string>;  // by name, such as "--scene"

static std::optional<Options> Read(int argc, char** argv) {  // nothing if an option is unknown or has no value
    Options options;
    for (int i = 1; i < argc; i += 2) {
        const std::string name = argv[i];
        const bool known = name.starts_with("--") && kUsage.find(name + " ") != kUsage.npos;
        if (!known || i + 1 == argc) return {};
        options[name] = argv[i + 1];
    }
    return options;
}

// A tour always starts as a new player.
static void UseEmptyDataFolder(const std::string& tour) {
    App::dataFolder = std::filesystem::absolute(tour + "/data/").string();
    std::filesystem::remove_all(App::dataFolder);
    std::filesystem::create_directories(App::dataFolder);
}

namespace {
// Writes the log to a file, as the game itself does not output it.
struct LogFile {
    std::ofstream file;
    std::string firstError;

    explicit LogFile(const std::string& path) : file(path) {
        if (!path.empty()) std::printf("The log: %s\n", path.c_str());
        LogLines::write = [this](const std::string& text, Log::Level level) {
            const bool isError = level != Log::LevelInfo && level != Log::LevelWarning;
            file << (isError ? "ERROR " : "") << text << std::endl;
            if (isError && firstError.empty()) firstError = text;
        };
    }

    LogFile(const LogFile&) = delete;

    ~LogFile() {
        LogLines::ReportRepeats();
        LogLines::write = {};
    }
};
}  // namespace

static std::optional<AppSettings> SettingsFor(Options& options) {  // nothing if the screen size is invalid
    const bool tour = !options["--tour"].empty();
    AppSettings settings{.package = "sample", .window = !tour && options["--draft"].empty()};
    if (tour) {
        settings.width = 1920;
        settings.height = 1080;
    }
    const std::string& size = options["--size"];
    if (size.empty()) return settings;
    const int numbers = std::sscanf(size.c_str(), "%dx%d", &settings.width, &settings.height);
    if (numbers != 2 || settings.width < 1 || settings.height < 1) return {};
    return settings;
}

static void Start(Options& options) {
    if (!BuiltIn::Files()) throw std::runtime_error("cannot read the game's files in " + App::packageFolder);
    const std::string& draft = options["--draft"];
    const std::string& tour = options["--tour"];
    const std::string& scene = options["--scene"];
    if (!draft.empty()) return PrintDraft(draft, std::strtof(options["--row"].c_str(), nullptr));
    if (!options["--servers"].empty()) StartLocalServers(options["--servers"], tour.empty() ? App::dataFolder : "");
    InstallPhoneSimulator("newcomer");
    if (scene.empty()) Scenes::Load("Update");
    else Routines::Start(TestScenes::Open(scene));
    if (!tour.empty()) StartTour(options["--steps"], tour);
}

int main(int argc, char** argv) {
    std::optional<Options> parsed = Read(argc, argv);
    std::optional<AppSettings> settings;
    if (parsed) settings = SettingsFor(*parsed);
    if (!settings) {
        std::cerr << kUsage;
        return 2;
    }
    Options& options = *parsed;
    const std::string tour = options["--tour"];
    if (!tour.empty()) UseEmptyDataFolder(tour);
    const LogFile log(tour.empty() ? options["--log"] : tour + "/log.txt");
    std::jthread lines([] { Trace::Here(); });  // loads the line numbers for stack traces, which may take longer than a frame
    const int result = RunApp(*settings, [&] { Start(options); });
    StopLocalServers();
    if (tour.empty() || log.firstError.empty()) return result != 0 || TourFailed();
    std::fprintf(stderr, "an error was logged: %s\n", log.firstError.c_str());
    return 1;
}
