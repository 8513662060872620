#include "support/CityTest.h"

using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;

namespace {
constexpr const char* kNobody = "Nobody is waiting for an answer";

struct GuildApplicationsTest : CityTest {
    GuildApplicationsTest() {
        Run("game.GUILDCREATE { name = 'Owls', head = 1, notice = '' }");
        Open(UIFormConst::GuildMemberList);
    }
};
}  // namespace

TEST_F(GuildApplicationsTest, AcceptedApplicantLeavesTheList) {
    t.Run(1);
    EXPECT_THAT(t.Texts(), IsSupersetOf({"Waiting: 2", "Juno", "Mira", "Wants to join"}));
    EXPECT_THAT(t.Texts(), Not(Contains(kNobody)));
    SaveScreenshot("GuildApplications");
    Press("UI_GuildQuestListItem", "mAgreeBtn", 1);
    EXPECT_EQ(Sent(GAME_MSG_ID::GUILDAGREE), R"({"gid":2002})");
    EXPECT_THAT(t.Texts(), Not(Contains("Mira")));
    Press("UI_GuildQuestListItem", "mNoBtn");
    t.Run(1);
    EXPECT_THAT(t.Texts(), IsSupersetOf({"Waiting: 0", kNobody}));
    SaveScreenshot("GuildApplicationsNone");
}

TEST_F(GuildApplicationsTest, EmptyListNoticeWaitsForTheResponse) {
    t.Run(1);
    Close(UIFormConst::GuildMemberList);
    Run(R"(
        local handler = game.GUILDAPPLYLIST
        function game.GUILDAPPLYLIST(msg)
            wait(3)
            return handler(msg)
        end
    )");
    Open(UIFormConst::GuildMemberList);
    t.Run(1.5);
    EXPECT_THAT(t.Texts(), Not(Contains(kNobody)));
    t.Run(3);
    EXPECT_THAT(t.Texts(), IsSupersetOf({"Juno", "Mira"}));
}

TEST_F(GuildApplicationsTest, OrdinaryMemberCannotAcceptApplicants) {
    Player().mPlayerGuildInfo.mPlayerIdentity = 3;
    Press("UI_GuildQuestListItem", "mAgreeBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::GUILDAGREE), "");
    EXPECT_THAT(t.Texts(), Contains(Global::GetString(5410)));
}
