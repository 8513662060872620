#pragma once
#include <functional>

#include "core/json/JsonData.h"
#include "data/Formations.h"
#include "net/GameMessages.h"

class PlayerData;

// What the player has put together, with the arguments that the window was opened with.
struct ChosenTeam {
    const std::vector<std::int64_t>& heroes;  // six, 0 for an empty place
    int pet;  // 0: none
    const Args& opened;
};

// How a kind of fight begins, or a team is saved for one. A new kind adds a row to the table in FormationKinds.cpp; the window
// needs no change.
struct FormationKind {
    struct Member {
        const char* name;
        std::function<JsonDoc(const ChosenTeam&)> value;
    };
    FormationType type;
    GAME_MSG_ID request;
    std::vector<Member> body;  // in the order that the servers know
    bool saves = false;  // no fight begins

    // ---- What the next opening starts from
    const char* savedTeam = nullptr;  // a preference; without it the opener has the team from the player's state
    const char* savedPet = nullptr;  // a preference, or
    int& (*pet)(PlayerData&) = nullptr;  // a place in the player's state
    std::size_t petNeeds = 0;  // arguments that have to be there for the pet to be remembered

    // ---- What happens as the request is sent
    int (*map)(const ChosenTeam&) = nullptr;  // scenery; without it the answer tells
    std::vector<std::int64_t>& (*lastTeam)(PlayerData&) = nullptr;  // for "once more", or until it is accepted
    void (*begin)(PlayerData&, const ChosenTeam&) = nullptr;
    bool (*allowed)(const PlayerData&, const ChosenTeam&) = nullptr;  // tells the player why not

    static const FormationKind* Find(FormationType type);  // nullptr: there is no fight of that kind
    int Pet(const Args& opened) const;  // of the last time
    void Send(const ChosenTeam& team) const;
};

// The arena's windows show a new opponent or defence when the formation window has been used for them.
void RefreshArenaWindows();
