#pragma once
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "loading/LoadScene.h"
#include "platform/assets/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "support/Watched.h"
#include "support/WayIn.h"
#include "support/WidgetTest.h"

// A player who has just come into the main city of the sample world, between its servers.
struct CityTest : WidgetTest, WayIn {
    CityTest() : WayIn(t) { Enter(); }
    static PlayerData& Player();
    void Run(const std::string& lua);  // in the servers, which then have two seconds
    // From now on the servers answer first, and tell what has changed afterwards. With LATE_NEWS=1 they do so in every test.
    void TellLate();
    template <class T = Component>
    Ref<T> Main(const std::string& field) {
        return t.Find<T>("UI_Main", field);
    }
    bool Reads(const std::string& text) const { return t.Reads(text); }
    std::string Says(std::string_view ofClass, std::string_view field, int which = 0);  // what that text says
    // Leaves pictures of all kinds of screens. What a player would see as a fault there fails the test.
    void Look(const std::string& name);
    template <class... A>
    void Open(UIFormConst window, A&&... arguments) {
        OpenWith(window, Args{Value(std::forward<A>(arguments))...});
    }
    void OpenWith(UIFormConst window, Args arguments);
    // A button by its field: Press("UI_GuildQuestListItem", "mAgreeBtn", 1) presses that of the second row.
    void Press(std::string_view ofClass, std::string_view field, int which = 0);
    void Close(UIFormConst window);

protected:
    explicit CityTest(const std::string& account);  // who may be led by a guide
    void Enter();
};
