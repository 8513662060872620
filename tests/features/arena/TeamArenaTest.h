#pragma once
#include "support/CityTest.h"

// Tests the arena for teams of three.
struct TeamArenaTest : CityTest {
    ArenaTeamBaseData& Base() { return Player().mArenaTeamBaseData; }

    void SendRequest(GAME_MSG_ID request, JsonDoc body = JsonDoc(std::initializer_list<JsonMember>{})) {
        NetGameManager::sendmsg(request, std::move(body));
        t.Run(0.5);
    }

    // Registers a team of three with a defence. Skips the time that the other players take to respond.
    void RegisterTeam() {
        Run(R"(game.ARENATEAMFORMATION { heroidlist = { 9007, 9008, 0, 0, 0, 0 }, petTabId = 0 }
               local founding = coroutine.wrap(game.ARENATEAMCREATE)
               founding { name = 'Early Birds', power = 1 }
               for _ = 1, 3 do founding() end  -- another player applies each time
               for _, applicant in ipairs(game.ARENATEAMAPPLYLIST().applyList) do
                   game.ARENATEAMACPAPPLY { gid = applicant.gid }
               end
               game.ARENATEAMJOIN {})");
        Close(UIFormConst::Team3v3MyTeam);
    }
};
