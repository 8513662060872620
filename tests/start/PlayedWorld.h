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

// The program as it is started on a device, with the sample world's package and servers. All that happens in it from there
// on, the player's fingers do.
struct PlayedWorld : PackageTest {
    PlayedWorld();
    ~PlayedWorld() override { Scenes::Clear(); }  // while the servers are still there

    // Packs the sample world with other texts in its files: {"tables/Hero.json", "old", "new"}.
    struct Change {
        std::string file, old, now;
    };
    void PackSample(const std::vector<Change>& changes, const std::string& package);

    void Start();
    void Wait(const char* ofClass, const char* field);  // until a finger can reach it
    void Click(const char* ofClass, const char* field, int which = 0);
    void EnterCity();  // from the login window
    void WaitForCity();
    bool Reads(const std::string& text) const;

    SampleServers servers;
    FileServer downloads;
};
