/*
 * Runs the whole client against servers in the same process and gives the tests clicks and waits
 * to control it. The constructor packs the sample world before Start loads the first scene,
 * because the package must already contain the port of the launch server. Afterwards EnterCity
 * leads from the login window to the city.
 */
#include "start/PlayedWorld.h"

#include <filesystem>
#include <fstream>

#include "platform/device/App.h"
#include "platform/files/Files.h"
#include "platform/ui/FindElement.h"
#include "sdk/PhoneSimulator.h"
#include "support/Paths.h"

PlayedWorld::PlayedWorld() : servers(std::string(kSourceFolder) + "/sample/server") {
    // Makes HTTP libraries that honour this variable, such as curl, connect directly instead of
    // through a proxy.
    setenv("no_proxy", "*", 1);
    InstallPhoneSimulator();
    servers.Run("guides = 0");  // no guides for new players
    // The servers work only between frames, so they answer nothing while a test does not let the
    // client run.
    t.BeforeFrame([this] {
        servers.Step();
        downloads.Step();
    });
    PackSample({}, App::packageFolder);
}

void PlayedWorld::PackSample(const std::vector<Change>& changes, const std::string& package) {
    const std::string world = App::dataFolder + "/world";
    // Begins with a fresh copy, so replacements from an earlier call do not add up.
    std::filesystem::remove_all(world);
    std::filesystem::copy(std::string(kSourceFolder) + "/sample", world, std::filesystem::copy_options::recursive);
    auto change = [&](const Change& one) {
        std::string text = ::Files::Read(world + "/" + one.file).value();
        const auto at = text.find(one.old);
        // Reports a replacement that no longer fits the sample. Only the first occurrence of the
        // text is replaced.
        ASSERT_NE(at, text.npos) << one.file << " does not contain " << one.old;
        std::ofstream(world + "/" + one.file, std::ios::binary) << text.replace(at, one.old.size(), one.now);
    };
    change({"tables/GameConfig.json", "9001", std::to_string(servers.Port(SampleServers::Launch))});
    for (const Change& one : changes) change(one);
    RunPacker(world, std::string(kSourceFolder) + "/src", package);
}

void PlayedWorld::Start() {
    Scenes::Load("Update");
    t.Step();
}

void PlayedWorld::Wait(const char* ofClass, const char* field) {
    t.Until(
        [&] {
            Ref<Node> node = t.Find<Node>(ofClass, field);
            return node && ClickObstacle(*node).empty();
        },
        40);
}

void PlayedWorld::Click(const char* ofClass, const char* field, int which) {
    t.Run(0.3);  // longer than the time of a double tap
    t.Click(t.Find<Node>(ofClass, field, which));
    t.Step(2);
}

void PlayedWorld::EnterCity() {
    Wait("UI_LoginPanel", "m_PlacardCloseBtn");
    Click("UI_LoginPanel", "m_PlacardCloseBtn");
    Click("UI_LoginPanel", "m_EnterGameBtn");
    WaitForCity();
}

void PlayedWorld::WaitForCity() { Wait("UI_Main", "m_Setting"); }
bool PlayedWorld::HasText(const std::string& text) const { return t.HasText(text); }
