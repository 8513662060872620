#pragma once
#include <gmock/gmock.h>

#include "core/GameManager.h"
#include "data/TableManager.h"
#include "loading/ABManager.h"
#include "loading/LoadManager.h"
#include "platform/assets/Bundle.h"
#include "platform/assets/Template.h"
#include "platform/device/App.h"
#include "platform/scene/Scenes.h"
#include "support/Paths.h"
#include "support/Screenshots.h"
#include "support/Test.h"
#include "ui/GlobalUI.h"
#include "ui/UIManager.h"

// Loads the sample world's package and the tables that the client needs in the game. There are no servers, and no window is open.
struct WidgetTest : PlayerTest {
    WidgetTest();
    ~WidgetTest() override;
    void RunToEnd(Routine routine);
    void Preload();
};

// A WidgetTest in the main city, where windows can be opened.
struct WindowTest : WidgetTest {
    WindowTest();
    void WaitForWindow(UIFormConst id);
    void Open(UIFormConst id, Args data);
    void Look(const std::string& name);  // saves a screenshot; text faults (see FindTextFaults) fail the test
};
