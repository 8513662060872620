#include "features/main/CityTest.h"

using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;

namespace {
struct GuildApplicationsTest : CityTest {
    GuildApplicationsTest() {
        UIManager::ShowUIForms(UIFormConst::GuildMemberList);
        t.Run(0.5);
    }
    void Press(const char* button, int row) {
        t.Click(t.Find<Button>("UI_GuildQuestListItem", button, row));
        t.Run(0.5);
    }
};
}  // namespace

TEST_F(GuildApplicationsTest, WhoeverIsLetInLeavesTheList) {
    EXPECT_THAT(t.Texts(), IsSupersetOf({"Waiting: 2", "Juno", "Mira"}));
    SaveLook("GuildApplications");
    Press("mAgreeBtn", 1);
    EXPECT_EQ(Sent(GAME_MSG_ID::GUILDAGREE), R"({"gid":2002})");
    EXPECT_THAT(t.Texts(), Not(Contains("Mira")));
    Press("mNoBtn", 0);
    EXPECT_THAT(t.Texts(), Contains("Waiting: 0"));
}

TEST_F(GuildApplicationsTest, AMemberDoesNotDecide) {
    Player().mPlayerGuildInfo.mPlayerIdentity = 3;
    Press("mAgreeBtn", 0);
    EXPECT_EQ(Sent(GAME_MSG_ID::GUILDAGREE), "");
}
