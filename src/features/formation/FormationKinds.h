#pragma once
#include <functional>

#include "core/json/JsonData.h"
#include "data/Formations.h"
#include "net/GameMessages.h"

class PlayerData;

// The team that the player has chosen, and the arguments of the formation window.
struct ChosenTeam {
    const std::vector<std::int64_t>& heroes;  // six, 0 for an empty position
    int pet;  // 0: none
    const Args& args;
};

// Describes what the formation window does for one FormationType: which request it sends to start the fight or to save the team,
// and where it remembers the choice. To add a kind, add a row to the table in FormationKinds.cpp. The window needs no change.
struct FormationKind {
    struct Member {
        const char* name;
        std::function<JsonDoc(const ChosenTeam&)> value;
    };
    FormationType type;
    GAME_MSG_ID request;
    std::vector<Member> body;  // in the order that the servers expect
    bool savesOnly = false;  // the request saves the team, no fight begins

    // ---- Where the team and the pet are remembered for the next time
    const char* savedTeam = nullptr;  // a preference; null: the team is read from the player's state instead
    const char* savedPet = nullptr;  // a preference; null: `pet` is used
    int& (*pet)(PlayerData&) = nullptr;  // a field of the player's state
    std::size_t petMinArgs = 0;  // the remembered pet is used only if the window has this many arguments

    // ---- Steps before the request is sent
    int (*map)(const ChosenTeam&) = nullptr;  // the fight's map; null: set by the response
    std::vector<std::int64_t>& (*lastTeam)(PlayerData&) = nullptr;  // keeps the team for a rematch, or until it is accepted
    void (*beforeSend)(PlayerData&, const ChosenTeam&) = nullptr;
    bool (*allowed)(const PlayerData&, const ChosenTeam&) = nullptr;  // false: has shown the reason; nothing is sent

    static const FormationKind* Find(FormationType type);  // null if there is no request for this type
    int LastPet(const Args& args) const;  // the pet chosen last time; 0: none
    void Send(const ChosenTeam& team) const;
};

// Refreshes the power in the crystal arena's windows, if the formation window was opened for the defence since the last call.
void RefreshArenaWindows();
