#pragma once
#include <gmock/gmock.h>

#include "core/GameManager.h"
#include "data/GameData.h"
#include "data/PlayerData.h"
#include "loading/ABManager.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Controls.h"
#include "server/SampleServers.h"
#include "support/FileServer.h"
#include "support/PackageTest.h"
#include "ui/UIManager.h"

// Starts the client as on a device, with the sample world's package and servers. From there on, tests only control it by clicks.
struct PlayedWorld : PackageTest {
    PlayedWorld();
    ~PlayedWorld() override { Scenes::Clear(); }  // before the servers are destroyed

    // Packs the sample world with text replacements in its files: {"tables/Hero.json", "old", "new"}.
    struct Change {
        std::string file, old, now;
    };

    void PackSample(const std::vector<Change>& changes, const std::string& package);

    void Start();
    void Wait(const char* ofClass, const char* field);  // waits until the element can be clicked
    void Click(const char* ofClass, const char* field, int which = 0);
    void EnterCity();  // from the login window
    void WaitForCity();
    bool HasText(const std::string& text) const;

    SampleServers servers;
    FileServer downloads;
};
