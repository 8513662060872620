#include "app/LocalServers.h"

#include <memory>

#include "data/GameData.h"
#include "data/TableWrapper.h"
#include "hotpatch/Hotfix.h"
#include "platform/prefs/Prefs.h"
#include "platform/scene/Frame.h"
#include "server/SampleServers.h"

static std::unique_ptr<SampleServers> g_servers;

static void StepServers() {
    if (g_servers) g_servers->Step();
}

static const bool registered = Frame::Add(Frame::Inputs, &StepServers, -1);  // before the client reads its messages

namespace {
// Other clients on this machine may run their own servers, so these use any free ports. The client's configuration contains a
// fixed port, which is replaced when the table is loaded.
struct LocalPortTables : TableSource {
    TableSource* package = TableSource::current;

    RoutineRef Load(const std::string& file, std::function<void(const std::string&)> onLoaded) override {
        HOTFIX(Load, file, onLoaded);
        if (file != "Table/GameConfig") return package->Load(file, std::move(onLoaded));
        return package->Load(file, [onLoaded](const std::string& text) {
            auto config = Json::To<gameconfig>(text);
            for (ServerConfig& server : config.serverChannelList) {
                server.ip = "127.0.0.1";
                server.port = g_servers->Port(SampleServers::Launch);
            }
            onLoaded(Json::From(config));
        });
    }
};
}  // namespace

void StartLocalServers(const std::string& folder, const std::string& saveFolder) {
    g_servers = std::make_unique<SampleServers>(folder, std::array<int, 3>{}, saveFolder);
    // Iris already knows the features that guides introduce. They are stored by the player's id, as a list that begins with it.
    const std::string iris = "1001";
    if (!Prefs::Has(iris)) Prefs::SetText(iris, iris + "|0|1|2|3|5");
    static LocalPortTables tables;
    TableSource::current = &tables;
}

void StopLocalServers() { g_servers.reset(); }
