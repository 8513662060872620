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
#include "support/MethodStub.h"
#include "support/SampleServerLogin.h"
#include "support/WidgetTest.h"

// Starts the sample world's servers and takes a player into the main city.
struct CityTest : WidgetTest, SampleServerLogin {
    CityTest() : SampleServerLogin(t) { Enter(); }
    static PlayerData& Player();
    void Run(const std::string& lua);  // runs Lua code in the servers, then two seconds of the game
    // Makes the servers send each response at once and the changes that belong to it 0.1 seconds later. The environment variable
    // DELAY_UPDATES=1 turns this on in every test.
    void DelayUpdates();
    // Makes the servers handle requests of this kind only after a delay: DelayRequests("HEROLEVELUP", 2).
    void DelayRequests(const std::string& request, double seconds);
    // Makes the servers handle requests of this kind at once, but respond only after a delay.
    void DelayResponses(const std::string& request, double seconds);
    void RemoveWaitingOverlay();  // by an unrelated message; the player can then use other buttons during a request
    template <class T = Component>
    Ref<T> Main(const std::string& field) {
        return t.Find<T>("UI_Main", field);
    }

    bool HasText(const std::string& text) const { return t.HasText(text); }
    std::string TextOf(std::string_view className, std::string_view field, int index = 0);  // the content of a Text
    bool IsVisible(std::string_view className, std::string_view field, int index = 0);  // false if there is no such row or window
    // Saves screenshots in several screen sizes. Text faults (see FindTextFaults) and missing images fail the test.
    void Look(const std::string& name);
    template <class... A>
    void Open(UIFormConst window, A&&... arguments) {
        OpenWith(window, Args{Value(std::forward<A>(arguments))...});
    }

    void OpenWith(UIFormConst window, Args arguments);
    // Clicks a button, given by its field: Press("UI_GuildQuestListItem", "mAgreeBtn", 1) clicks the one in the second row.
    void Press(std::string_view className, std::string_view field, int index = 0);
    void Close(UIFormConst window);

protected:
    explicit CityTest(const std::string& account);  // logs in to this account, with the guides for new players enabled
    void Enter();
};
