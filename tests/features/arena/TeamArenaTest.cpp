#include "battle/BattleController.h"
#include "support/CityTest.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {
struct TeamArenaTest : CityTest {
    ArenaTeamBaseData& Base() { return Player().mArenaTeamBaseData; }
    void Ask(GAME_MSG_ID request, JsonDoc body = JsonDoc(std::initializer_list<JsonMember>{})) {
        NetGameManager::sendmsg(request, std::move(body));
        t.Run(0.5);
    }
    // A team of three that takes part, with a defence. Whoever thinks about something for a moment is told to go on.
    void TakePart() {
        Run("game.ARENATEAMFORMATION { heroidlist = { 9007, 9008, 0, 0, 0, 0 }, petTabId = 0 } "
            "local founding = coroutine.wrap(game.ARENATEAMCREATE) founding { name = 'Early Birds', power = 1 } "
            "for i = 1, 3 do founding() end "
            "for _, one in ipairs(game.ARENATEAMAPPLYLIST().applyList) do game.ARENATEAMACPAPPLY { gid = one.gid } end "
            "game.ARENATEAMJOIN {}");
        Close(UIFormConst::Team3v3MyTeam);
    }
};
}  // namespace

// ---- What the server tells
TEST_F(TeamArenaTest, ItIsKnownFromTheStartWhetherTheArenaIsOpen) {
    EXPECT_EQ(Base().mCurState, 1);
    EXPECT_EQ(Base().mTeamGid, 0);
    EXPECT_GT(Player().m_TimerManager.GetTime(GameConfigData::ArenaTeam3v3Time), 0);
}
TEST_F(TeamArenaTest, OnlyWhatIsInTheInformationChanges) {
    TakePart();
    const std::int64_t team = Base().mTeamGid;
    ASSERT_GT(team, 0);
    ASSERT_EQ(Base().mHeadDatas.size(), 3u);
    Run("now_mine = game.ARENATEAMBASEINFO() push('ARENATEAMBASEINFO', { code = 0 })");
    EXPECT_EQ(Base().mTeamGid, team);
    Run("now_mine.baseinfo, now_mine.teaminfo.integral = nil, 777 push('ARENATEAMBASEINFO', now_mine)");
    EXPECT_EQ(Base().mPoint, 777);
    Run("push('ARENATEAMBASEINFO', { code = 0, baseinfo = { opentype = 0, time = 60 }, teaminfo = { integral = 1 } })");
    EXPECT_EQ(Base().mTeamGid, 0);
    EXPECT_EQ(Base().mPoint, 777) << "without a team there is nothing to tell about it";
    EXPECT_EQ(Base().mDefFormationGids[0], 9007);
}
TEST_F(TeamArenaTest, AnIncompleteTeamLeavesTheOldOneAsItWas) {
    TakePart();
    t.Expect("teampower");
    Run("local new = game.ARENATEAMBASEINFO() new.baseinfo.teambase.teamgid, new.teaminfo.integral, new.teaminfo.teampower = 5, 777 "
        "push('ARENATEAMBASEINFO', new)");
    EXPECT_NE(Base().mTeamGid, 5);
    EXPECT_NE(Base().mPoint, 777);
}

// ---- A match
TEST_F(TeamArenaTest, AMatchWithoutFightsOrReportsStillHasItsScore) {
    TakePart();
    Run("whole = game.ARENATEAMFIGHT");
    for (const char* lost : {"fightInfo.battleInfoList = nil", "fightInfo.battleInfoList = {}", "fightInfo.battleInfoList[1].battleInfo = nil"}) {
        SCOPED_TRACE(lost);
        Run(std::string("function game.ARENATEAMFIGHT(msg) local answer = whole(msg) answer.") + lost + " return answer end");
        Player().mIsOnceBattle = true;  // a replay was left before its end
        Ask(GAME_MSG_ID::ARENATEAMFIGHT, {{"teamgid", 8115}});
        t.Run(3);
        ASSERT_TRUE(UIManager::isUIActive(UIFormConst::BattleResultPanel));
        EXPECT_FALSE(BattleController::Active);
        const ArenaTeam3v3Result& result = Player().mTeamArenaResult;
        EXPECT_THAT(t.Texts(), Contains(std::to_string(result.mWinNum) + ":" + std::to_string(result.mFailNum)));
        Close(UIFormConst::BattleResultPanel);
    }
}
TEST_F(TeamArenaTest, AFightIsPlayedAgain) {
    TakePart();
    Ask(GAME_MSG_ID::ARENATEAMRECORD);
    ASSERT_EQ(Player().mArenaTeamRecords.size(), 1u);
    ASSERT_EQ(Player().mArenaTeamRecords[0]->mHistoryDatas.size(), 3u);
    Ask(GAME_MSG_ID::ARENATEAMVIDEO, {{"battleId", Player().mArenaTeamRecords[0]->mHistoryDatas[1]->mBattleId}});
    EXPECT_TRUE(t.Until([] { return BattleController::Active && !BattleController::Active->OurArmyActorList.empty(); }, 30));
    EXPECT_TRUE(Player().mIsOnceBattle);
}
