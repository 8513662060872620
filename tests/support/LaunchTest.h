#pragma once
#include "platform/device/App.h"
#include "support/ClientTest.h"

// Starts the client from its first scene, as on a device, with the sample world as its package.
struct LaunchTest : ClientTest {
    LaunchTest() {
        App::packageFolder = std::string(kBuildFolder) + "/sample";
        GameManager::Manager()->node().Destroy();
        TableManager::s_bFinish = false;
        t.BeforeFrame([this] {
            if (GameManager::GameData() && !GameManager::GameData()->m_gconfig) UseSampleServers();
        });
        Scenes::Load("Update");
    }
};
