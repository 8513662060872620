/*
 * Plays through the team arena as a player would and checks the windows, the requests sent and the
 * state kept in PlayerData. Snippets of Lua passed to Run stand for the server: they call its
 * handlers, replace them to refuse or delay an answer, or push updates that the client did not ask
 * for. Time passes through t.Run, so a test has to run on before it can see a delayed answer, an
 * application or the end of a countdown. Tests of plain data use TeamArenaTest, while those of the
 * hall use TeamHallTest, whose helpers build on each other from a defence to an open hall to a
 * founded team.
 */
#include "features/arena/TeamArenaTest.h"
#include "battle/BattleController.h"
#include "features/formation/FormationWindow.h"
#include "platform/base/Format.h"
#include "platform/ui/InputField.h"
#include "platform/ui/LoopList.h"
#include "ui/refresh/RefreshArenas.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {
// Adds the steps that lead into the hall. The tests start without a team, so each one chooses its
// own start: Defend for a player without a team, FoundTeam for a new team with one member, or the
// inherited RegisterTeam for a full one.
struct TeamHallTest : TeamArenaTest {
    bool Shown(UIFormConst window) { return UIManager::isUIActive(window); }
    // Calls the server's handler directly, so neither the formation window nor a request by the
    // client is involved. The list has six places, and 0 marks an empty one.
    void Defend() { Run("game.ARENATEAMFORMATION { heroidlist = { 9007, 9008, 0, 0, 0, 0 }, petTabId = 0 }"); }

    void OpenHall() {
        Open(UIFormConst::Team3v3MainWin);
        // Opening the hall causes requests, and their answers need this time to arrive.
        t.Run(1);
    }

    // Goes through the windows instead of sending ARENATEAMCREATE, and so ends with Team3v3MyTeam
    // open above the hall. Defend has to come first, because without a defence the formation
    // window would open in place of the hall.
    void FoundTeam() {
        Defend();
        OpenHall();
        Press("UI_Team3v3HallPanel", "mHallBtn");
        Press("UI_Team3v3HallTeamListPanel", "mCreateBtn");
        t.Type(t.Find<Component>("UI_Team3v3CreateTeamPanel", "mBuildTeamName"), "Early Birds");
        Press("UI_Team3v3CreateTeamPanel", "mBuildBtn");
        t.Run(1);
    }

    struct ListWindow {  // a window that requests its list
        UIFormConst window;
        // Empties the list in PlayerData, so that a filled list afterwards proves that a new
        // answer has arrived.
        std::function<void()> clear;
        std::function<bool()> isLoaded;
    };

    // The lambdas outlive this call but refer to the caller's vector, not to a copy. The vector
    // therefore has to live as long as the returned ListWindow; the non-const reference already
    // rules out temporaries.
    template <class T>
    static ListWindow For(UIFormConst window, std::vector<T>& list) {
        return {window, [&] { list.clear(); }, [&] { return !list.empty(); }};
    }

    // The order matters: the loops over this list dissolve the team when they reach Team3v3Invite,
    // so windows that need a team have to stand before it.
    std::vector<ListWindow> ListWindows() {  // the last two are only for players without a team
        PlayerData& player = Player();
        return {For(UIFormConst::Team3v3FriendInvite, player.mTeamFriendDatas),
                For(UIFormConst::Team3v3ReceiveQuestList, player.mTeamReceiveQuestDatas),
                For(UIFormConst::Team3v3Invite, player.mReceiveQuestDatas),
                For(UIFormConst::Team3v3HallTeams, player.mAllTeamDatas)};
    }
};
}  // namespace

// ---- State from the server
TEST_F(TeamArenaTest, ArenaStateIsKnownAfterLogin) {
    // The test opens no window and sends no request itself, so these values have to be there from
    // the login.
    EXPECT_EQ(Base().mCurState, 1);
    EXPECT_EQ(Base().mTeamGid, 0);
    EXPECT_GT(Player().m_TimerManager.GetTime(GameConfigData::ArenaTeam3v3Time), 0);
}

// The arena is open after login, which gives text 5479; opentype 0 gives 5478. The update is
// pushed while the window is open, so the text has to change without reopening it. The 1 is an
// index from 0 and selects the second door.
TEST_F(TeamArenaTest, DoorSaysWhetherTheArenaOpensOrCloses) {
    Open(UIFormConst::ArenaChoosePanel);
    EXPECT_EQ(t.Find<Text>("UI_ArenaDoorItem", "mDesc", 1)->text, Global::GetString(5479));
    Run("push('ARENATEAMBASEINFO', { code = 0, baseinfo = { opentype = 0, time = 600 } })");
    EXPECT_EQ(t.Find<Text>("UI_ArenaDoorItem", "mDesc", 1)->text, Global::GetString(5478));
}

TEST_F(TeamArenaTest, PartialUpdateChangesOnlyWhatItContains) {
    RegisterTeam();
    const std::int64_t team = Base().mTeamGid;
    ASSERT_GT(team, 0);
    ASSERT_EQ(Base().mHeadDatas.size(), 3u);
    // An update with neither baseinfo nor teaminfo must not be taken for the loss of the team.
    Run("push('ARENATEAMBASEINFO', { code = 0 })");
    EXPECT_EQ(Base().mTeamGid, team);
    // Without baseinfo the team itself stays as it is, and just the values in teaminfo are taken
    // over.
    Run(R"(local update = game.ARENATEAMBASEINFO()
           update.baseinfo = nil
           update.teaminfo.integral = 777
           push('ARENATEAMBASEINFO', update))");
    EXPECT_EQ(Base().mPoint, 777);
    // A baseinfo without teambase does mean that there is no team, so mTeamGid becomes 0. The
    // integral of 1 in the same update then has no team to belong to, and mPoint stays at 777. The
    // defence belongs to the player and survives.
    Run("push('ARENATEAMBASEINFO', { code = 0, baseinfo = { opentype = 0, time = 60 }, teaminfo = { integral = 1 } })");
    EXPECT_EQ(Base().mTeamGid, 0);
    EXPECT_EQ(Base().mPoint, 777) << "team data should be ignored without a team";
    EXPECT_EQ(Base().mDefFormationGids[0], 9007);
}

// An update is applied as a whole or not at all. The new teamgid 5 and the 777 points are valid by
// themselves, but because teampower is missing neither may reach the stored state, which would
// otherwise mix two teams.
TEST_F(TeamArenaTest, IncompleteTeamUpdateKeepsTheOldTeam) {
    RegisterTeam();
    t.ExpectError("teampower");
    Run(R"(local update = game.ARENATEAMBASEINFO()
           update.baseinfo.teambase.teamgid = 5
           update.teaminfo.integral = 777
           update.teaminfo.teampower = nil
           push('ARENATEAMBASEINFO', update))");
    EXPECT_NE(Base().mTeamGid, 5);
    EXPECT_NE(Base().mPoint, 777);
}

// ---- A match
TEST_F(TeamArenaTest, MatchWithoutABattleReportStillShowsItsScore) {
    RegisterTeam();
    // Kept as a global because the functions defined by later calls of Run need it. Each pass
    // wraps this first handler, not the wrapper of the pass before.
    Run("original = game.ARENATEAMFIGHT");
    // Four forms of a missing report: no list, an empty list, an entry without a report, and a
    // report that is the number 0.
    for (const char* change : {"match.battleInfoList = nil", "match.battleInfoList = {}",
                               "match.battleInfoList[1].battleInfo = nil", "match.battleInfoList[1].battleInfo = 0"}) {
        SCOPED_TRACE(change);
        Run(Format(R"(function game.ARENATEAMFIGHT(msg)
                          local response = original(msg)
                          local match = response.fightInfo
                          {0}
                          return response
                      end)",
                   change));
        // A replay sets this flag, and a value left over from it must not keep the result of a new
        // match from being shown.
        Player().mIsOnceBattle = true;  // as if the player had left a replay
        SendRequest(GAME_MSG_ID::ARENATEAMFIGHT, {{"teamgid", 8115}});
        t.Run(3);
        ASSERT_TRUE(UIManager::isUIActive(UIFormConst::BattleResultPanel));
        // No battle may start, since there is nothing to play back; the result window has to
        // appear directly.
        EXPECT_FALSE(BattleController::Active);
        const ArenaTeam3v3Result& result = Player().mTeamArenaResult;
        // One text has to match as a whole: 2 wins and 1 loss are shown as "2:1".
        EXPECT_THAT(t.Texts(), Contains(std::to_string(result.mWinNum) + ":" + std::to_string(result.mFailNum)));
        Close(UIFormConst::BattleResultPanel);
    }
}

TEST_F(TeamArenaTest, RecordedFightCanBeReplayed) {
    RegisterTeam();
    SendRequest(GAME_MSG_ID::ARENATEAMRECORD);
    ASSERT_EQ(Player().mArenaTeamRecords.size(), 1u);
    ASSERT_EQ(Player().mArenaTeamRecords[0]->mHistoryDatas.size(), 3u);
    // A match consists of three fights with an id each. The second is chosen, so a replay does not
    // depend on being the first of its match.
    SendRequest(GAME_MSG_ID::ARENATEAMVIDEO, {{"battleId", Player().mArenaTeamRecords[0]->mHistoryDatas[1]->mBattleId}});
    // Active is null until the battle exists, so it is tested before the list of actors is read.
    // Waiting for the first actor shows that the report was really loaded, not just that a battle
    // began.
    EXPECT_TRUE(t.Until([] { return BattleController::Active && !BattleController::Active->OurArmyActorList.empty(); }, 30));
    EXPECT_TRUE(Player().mIsOnceBattle);
}

// ---- The hall
TEST_F(TeamHallTest, HallOpensOnlyWithADefenceTeam) {
    // The replaced handler confirms a formation without storing it or sending a new state. What
    // the client knows about its defence later in this test can therefore only come from the
    // client itself.
    Run(R"(push('ARENATEAMBASEINFO', { code = 0, baseinfo = { opentype = 1, time = 60 } })
           function game.ARENATEAMFORMATION() return { code = 0 } end  -- the new state arrives later)");
    Open(UIFormConst::Bag);  // hides the city, which would reset isJumpMainUI
    Open(UIFormConst::ArenaChoosePanel);
    // Without a defence the door leads to the formation window first.
    Press("UI_ArenaDoorItem", "mBtn", 1);
    t.Run(1);
    ASSERT_TRUE(Shown(UIFormConst::Formation));
    Press("UI_BattleFormationWin", "m_CloseBtn");
    EXPECT_FALSE(Shown(UIFormConst::Team3v3MainWin)) << "the hall should not open without a defence";
    EXPECT_FALSE(UIManager::isJumpMainUI) << "the city should introduce new features again";
    // Asks for the hall again, which brings back the formation window, as there is still no
    // defence.
    OpenHall();
    // The heroes stand in the first and the last place. The zeros between them have to be sent
    // too, or 9008 would move to another place.
    t.Find<UI_FormationPanel>("UI_FormationPanel")->CurFormationList = {9007, 0, 0, 0, 0, 9008};
    Press("UI_BattleFormationWin", "m_BattleBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::ARENATEAMFORMATION), R"({"heroidlist":[9007,0,0,0,0,9008],"petTabId":0})");
    ASSERT_FALSE(Shown(UIFormConst::Formation));
    Press("UI_Team3v3HallPanel", "mFormationBtn");
    // The server has returned nothing but a code, so these places show that the client keeps the
    // formation it has saved.
    EXPECT_THAT(t.Find<UI_FormationPanel>("UI_FormationPanel")->CurFormationList, ElementsAre(9007, 0, 0, 0, 0, 9008));
    // The same button led away from the hall before; now that a defence exists, it leads back to
    // it.
    Press("UI_BattleFormationWin", "m_CloseBtn");
    EXPECT_TRUE(Shown(UIFormConst::Team3v3MainWin));
}

TEST_F(TeamHallTest, HallShowsTheTeamOnceItIsRegistered) {
    Defend();
    OpenHall();
    Look("TeamHallWithoutTeam");
    // Without a team these buttons answer with a notice instead of a match or records.
    Press("UI_Team3v3HallPanel", "mBattleBtn");
    EXPECT_TRUE(HasText(Global::GetString(298)));
    Press("UI_Team3v3HallPanel", "mRecordBtn");
    EXPECT_TRUE(HasText(Global::GetString(376)));
    // The hall is open at this point and has to show the new team by itself.
    RegisterTeam();
    EXPECT_TRUE(HasText("Early Birds"));
    Look("TeamHall");
    Press("UI_Team3v3HallItem", "mHeadBtn", 0);
    ASSERT_TRUE(Shown(UIFormConst::Team3v3LookTeam));
    Look("TeamLook");
    Close(UIFormConst::Team3v3LookTeam);
    Press("UI_Team3v3HeadSignalWithCaptainIcon", "mBtn", 1);
    EXPECT_TRUE(Shown(UIFormConst::PlayerFormationTip));
    Close(UIFormConst::PlayerFormationTip);
    // Called on the server's side, so the client learns of the end of the team from an update and
    // not from an answer to its own request.
    Run("game.ARENATEAMDISMISS()");
    EXPECT_FALSE(HasText("Early Birds")) << "a dissolved team should not be shown";
}

TEST_F(TeamHallTest, TheCountdownSaysWhetherTheArenaOpensOrCloses) {
    Defend();
    OpenHall();
    // The hall uses another text than the door while the arena is open, 5151 instead of 5479, but
    // the same one, 5478, while it is closed.
    EXPECT_EQ(t.Find<Text>("UI_Team3v3HallPanel", "mTimeDesc")->text, Global::GetString(5151));
    Run("push('ARENATEAMBASEINFO', { code = 0, baseinfo = { opentype = 0, time = 600 } })");
    EXPECT_EQ(t.Find<Text>("UI_Team3v3HallPanel", "mTimeDesc")->text, Global::GetString(5478));
}

TEST_F(TeamHallTest, ArenaStateIsRequestedOnceAfterACountdown) {
    Defend();
    OpenHall();
    // The counter starts at 1, the state known from the login, and grows by one with each request,
    // so mCurState tells how many requests were made. The handler is replaced after the hall has
    // opened, which keeps that request out of the count. The time of 0 in the answer must not
    // cause another request.
    Run(R"(requests = 1
           function game.ARENATEAMBASEINFO()  -- counts the requests in opentype
               requests = requests + 1
               return { code = 0, baseinfo = { opentype = requests, time = 0 } }
           end)");
    Player().m_TimerManager.SetTimer(GameConfigData::ArenaTeam3v3Time, 2);
    // The countdown takes 2 and the rest of the 6 leaves room for surplus requests: a second one
    // would turn the expected 2 into a 3.
    t.Run(6);
    EXPECT_EQ(Base().mCurState, 2);
    Player().m_TimerManager.SetTimer(GameConfigData::ArenaTeam3v3Time, 2);
    t.Run(6);
    EXPECT_EQ(Base().mCurState, 3) << "a new countdown should cause a new request at its end";
    Close(UIFormConst::Team3v3MainWin);
    OpenHall();
    t.Run(3);
    EXPECT_EQ(Base().mCurState, 4) << "opening the hall should cause a request";
    // Wraps the counting handler so that the answer takes 2. A time of 60 keeps the next countdown
    // from ending within the test.
    Run(R"(local original = game.ARENATEAMBASEINFO
           function game.ARENATEAMBASEINFO()
               wait(2)
               local response = original()
               response.baseinfo.time = 60
               return response
           end)");
    Close(UIFormConst::Team3v3MainWin);
    // Opening the hall sends a request, the countdown ends after 1 and the answer comes after 2.
    // As the request is still pending when the countdown ends, the state goes from 4 to 5 and not
    // to 6.
    Player().m_TimerManager.SetTimer(GameConfigData::ArenaTeam3v3Time, 1);
    OpenHall();
    t.Run(6);
    EXPECT_EQ(Base().mCurState, 5) << "a countdown that ends during a request should not cause another one";
}

TEST_F(TeamHallTest, ChatLinkOpensTheTeamListOnce) {
    Defend();
    // The argument 1 makes the hall open the list of teams above itself. It has to be used up by
    // this, or the next update of the state would open the list again.
    Open(UIFormConst::Team3v3MainWin, 1);
    t.Run(1);
    ASSERT_TRUE(Shown(UIFormConst::Team3v3HallTeams));
    Close(UIFormConst::Team3v3HallTeams);
    Run("push('ARENATEAMBASEINFO', game.ARENATEAMBASEINFO())");
    EXPECT_FALSE(Shown(UIFormConst::Team3v3HallTeams));
}

// With a team there is nothing to choose, so the argument has no effect. It must be dropped as
// well, since dissolving the team would otherwise fulfil it belatedly.
TEST_F(TeamHallTest, ChatLinkOpensOnlyTheHallForARegisteredTeam) {
    RegisterTeam();
    Open(UIFormConst::Team3v3MainWin, 1);
    t.Run(1);
    EXPECT_FALSE(Shown(UIFormConst::Team3v3MyTeam));
    Run("game.ARENATEAMDISMISS()");
    EXPECT_FALSE(Shown(UIFormConst::Team3v3HallTeams)) << "the list of teams should not open later either";
}

// ---- The player's own team
TEST_F(TeamHallTest, TeamCanBeFoundedFilledRegisteredAndDissolved) {
    FoundTeam();
    // The power field was left empty, and an empty limit is sent as 1.
    EXPECT_EQ(Sent(GAME_MSG_ID::ARENATEAMCREATE), R"({"name":"Early Birds","power":1})");
    ASSERT_TRUE(Shown(UIFormConst::Team3v3MyTeam));
    EXPECT_FALSE(IsVisible("UI_Team3v3AddTeamPanel", "mMore3Obj"));
    Look("TeamMyNew");
    // Players apply one after another; by now all three have done so, which the "3" below
    // confirms.
    t.Run(9);
    Press("UI_Team3v3AddTeamPanel", "mQuestBtn");
    Look("TeamApplications");
    EXPECT_TRUE(HasText("3"));
    // An answered application leaves the list, so index 0 reaches the next player each time: 3 are
    // left, then 2, 1 and 0. One refusal and two acceptances bring the team from one member to
    // three.
    Press("UI_Team3v3ReceiveQuestListItem", "mDefuseBtn", 0);
    Press("UI_Team3v3ReceiveQuestListItem", "mAgreeBtn", 0);
    Press("UI_Team3v3ReceiveQuestListItem", "mAgreeBtn", 0);
    EXPECT_THAT(Player().mTeamReceiveQuestDatas, IsEmpty());
    Press("UI_Team3v3ReceiveQuestListPanel", "CloseBtn");
    // This part of the panel was hidden while the team was incomplete, and it holds the state in
    // which the team can be registered.
    ASSERT_TRUE(IsVisible("UI_Team3v3AddTeamPanel", "mMore3Obj"));
    Look("TeamMy");
    Press("UI_Team3v3AddTeamPanel", "mSubmissBtn");
    EXPECT_FALSE(Shown(UIFormConst::Team3v3MyTeam));
    EXPECT_TRUE(Base().mIsHasInBattle);
    // The same button opened the list of teams before; for a player with a team it opens that
    // team.
    Press("UI_Team3v3HallPanel", "mHallBtn");
    Press("UI_Team3v3AddTeamPanel", "mDismissBtn");
    // Dissolving needs a confirmation; nothing is sent for it to work without this press.
    Press("MsgBox", "m_OkBtn");
    t.Run(1);
    EXPECT_EQ(Base().mTeamGid, 0);
    EXPECT_FALSE(Shown(UIFormConst::Team3v3MyTeam));
}

// Applications still due for the first team must not reach the second. If they did, the players
// would be listed twice and the count would exceed 3.
TEST_F(TeamHallTest, EachPlayerAppliesOnceToATeamThatWasFoundedAgain) {
    const auto found = [&] { SendRequest(GAME_MSG_ID::ARENATEAMCREATE, {{"name", "Early Birds"}, {"power", 1}}); };
    found();
    t.Run(2);
    ASSERT_EQ(Player().mTeamReceiveQuestDatas.size(), 1u) << "the first of three players should have applied";
    SendRequest(GAME_MSG_ID::ARENATEAMDISMISS);
    found();
    t.Run(12);
    EXPECT_EQ(Player().mTeamReceiveQuestDatas.size(), 3u);
}

// The friend accepts after a delay, and by then the team of the invitation is gone. The new team
// has the same name and captain, so the invitation must be tied to the team itself; just the
// captain may be in it.
TEST_F(TeamHallTest, InvitedFriendDoesNotJoinATeamThatWasFoundedLater) {
    const auto found = [&] { SendRequest(GAME_MSG_ID::ARENATEAMCREATE, {{"name", "Early Birds"}, {"power", 1}}); };
    found();
    SendRequest(GAME_MSG_ID::ARENATEAMSENDINVITE, {{"gid", 4001}, {"teamgid", Base().mTeamGid}});
    SendRequest(GAME_MSG_ID::ARENATEAMDISMISS);
    found();
    t.Run(4);
    EXPECT_EQ(Base().mHeadDatas.size(), 1u);
}

// The answer to the founding arrives before the state that contains the team. The window has to
// wait for that state and open then, but a later push of the same state must not open it again.
TEST_F(TeamHallTest, NewTeamIsShownEvenIfItsDataArrivesLate) {
    DelayUpdates();
    FoundTeam();
    EXPECT_TRUE(Shown(UIFormConst::Team3v3MyTeam));
    Close(UIFormConst::Team3v3MyTeam);
    Run("push('ARENATEAMBASEINFO', game.ARENATEAMBASEINFO())");
    EXPECT_FALSE(Shown(UIFormConst::Team3v3MyTeam)) << "the window should open only once";
}

TEST_F(TeamHallTest, NewTeamNeedsANameButNoPowerLimit) {
    Defend();
    // A refusal leaves the window open, so one window can serve for all the inputs below.
    Run("function game.ARENATEAMCREATE() return refuse(364) end");
    Open(UIFormConst::Team3v3CreateTeam, 1);
    Press("UI_Team3v3CreateTeamPanel", "mBuildBtn");
    EXPECT_TRUE(HasText(Global::GetString(5438)));
    // An empty name is stopped by the client, before any request is sent.
    EXPECT_EQ(Sent(GAME_MSG_ID::ARENATEAMCREATE), "");
    Look("TeamFounding");
    const auto name = t.Find<InputField>("UI_Team3v3CreateTeamPanel", "mBuildTeamName");
    const auto power = t.Find<InputField>("UI_Team3v3CreateTeamPanel", "mNeedPowerLimit");
    // Two blanks do count as a name and are sent unchanged.
    name->SetValue("  ");
    // Input that is no positive number falls back to 1, so "0", "-5", "some" and "" all send 1. A
    // blank within a number is ignored: "1 500" sends 1500. The first pair sets the type to which
    // the others are converted.
    for (auto [typed, sent] : {std::pair("0", 1), {"-5", 1}, {"some", 1}, {"", 1}, {"1500", 1500}, {"1 500", 1500}}) {
        power->SetValue(typed);
        Press("UI_Team3v3CreateTeamPanel", "mBuildBtn");
        EXPECT_EQ(Sent(GAME_MSG_ID::ARENATEAMCREATE), R"({"name":"  ","power":)" + std::to_string(sent) + "}") << typed;
    }
    EXPECT_TRUE(Shown(UIFormConst::Team3v3CreateTeam)) << "should be possible again after a refusal";
}

TEST_F(TeamHallTest, InvitedFriendJoinsTheTeamLater) {
    FoundTeam();
    // Place 0 belongs to the captain, so index 1 is the first free place, the one the friend takes
    // later.
    Press("UI_Team3v3AddTeamItem", "mAddBtn", 1);
    Look("TeamFriends");
    // Saved as a global, because a later call of Run puts the handler back.
    Run(R"(original = game.ARENATEAMSENDINVITE
           function game.ARENATEAMSENDINVITE() return refuse(5201) end)");
    Press("UI_Team3v3FriendInviteItem", "mInviteBtn", 0);
    EXPECT_THAT(Player().mHadInvitedGids, IsEmpty()) << "should be possible again after a refusal";
    Run("game.ARENATEAMSENDINVITE = original");
    Press("UI_Team3v3FriendInviteItem", "mInviteBtn", 0);
    // The connection is renewed right after the invitation, which must neither be lost nor become
    // possible again.
    GameManager::Manager()->TriggerReconnect();
    t.Run(0.5);
    EXPECT_THAT(Player().mHadInvitedGids, ElementsAre(4001));
    EXPECT_TRUE(IsVisible("UI_Team3v3FriendInviteItem", "mGrayObj", 0));
    SaveScreenshot("TeamFriendInvited");
    // The friend accepts only after some time, which runs out here.
    t.Run(4);
    Close(UIFormConst::Team3v3FriendInvite);
    EXPECT_TRUE(HasText("Willow"));
    Press("UI_Team3v3AddTeamItem", "mHeadBtn", 1);
    Press("PlayerFormationTip", "mTickOutBtn");
    t.Run(1);
    EXPECT_EQ(Sent(GAME_MSG_ID::ARENATEAMKICKOUT), R"({"gid":4001})");
    EXPECT_FALSE(HasText("Willow"));
}

TEST_F(TeamHallTest, AnotherPlayerIsMadeTheCaptain) {
    RegisterTeam();
    OpenHall();
    Press("UI_Team3v3HallPanel", "mHallBtn");
    Press("UI_Team3v3AddTeamItem", "mHeadBtn", 1);
    Press("PlayerFormationTip", "mSetTeamLeaderBtn");
    t.Run(1);
    EXPECT_FALSE(IsVisible("UI_Team3v3AddTeamPanel", "mLess3Obj"));
    Press("UI_Team3v3AddTeamPanel", "CloseBtn");
    Press("UI_Team3v3HallPanel", "mBattleBtn");
    // The player is still in the team but no longer its captain, and gets the same notice as a
    // player without a team.
    EXPECT_TRUE(HasText(Global::GetString(298)));
}

// ---- Another player's team
TEST_F(TeamHallTest, PlayerCanApplyToATeamJoinAndLeaveIt) {
    Defend();
    OpenHall();
    Press("UI_Team3v3HallPanel", "mHallBtn");
    EXPECT_TRUE(HasText("1/3"));
    Look("TeamList");
    // The last page is expected twice, because pressing on at the end must stay there.
    for (const char* page : {"2/3", "3/3", "3/3"}) {
        Press("UI_Team3v3HallTeamListPanel", "mNextPageBtn");
        EXPECT_TRUE(HasText(page)) << page;
    }
    EXPECT_EQ(t.Find<LoopList>("UI_Team3v3HallTeamListPanel", "mLoopListView")->Count(), 5);
    // A refused application must not be marked, or the player could not see that it failed.
    Press("UI_Team3v3HallTeamListItem", "mQuestBtn", 0);  // a full team
    EXPECT_TRUE(HasText(Global::GetString(5201)));
    EXPECT_THAT(Player().mHopeAddTeamGids, IsEmpty());
    // Two presses would do from page 3; the third checks that the first page is the limit.
    for (int page = 0; page < 3; ++page) Press("UI_Team3v3HallTeamListPanel", "mPrePageBtn");
    EXPECT_TRUE(HasText("1/3"));
    Press("UI_Team3v3HallTeamListItem", "mQuestBtn", 0);
    EXPECT_TRUE(IsVisible("UI_Team3v3HallTeamListItem", "mGrayObj", 0));
    // Applying does not mean joining: the captain accepts later, during the t.Run(8) below.
    EXPECT_EQ(Base().mTeamGid, 0);
    Press("UI_Team3v3HallTeamListItem", "mHeadBtn", 1);  // opens another team meanwhile
    t.Run(8);
    ASSERT_GT(Base().mTeamGid, 0);
    // The list lay below this window when the player joined. It may close only once it is on top
    // again, and then makes way for the player's own team.
    Press("UI_Team3v3TeamContentPanel", "mCloseBtn");
    t.Run(0.3);
    EXPECT_FALSE(Shown(UIFormConst::Team3v3HallTeams)) << "the list of teams should close for a player who has a team";
    ASSERT_TRUE(Shown(UIFormConst::Team3v3MyTeam));
    Press("UI_Team3v3AddTeamPanel", "CloseBtn");
    EXPECT_TRUE(HasText("Three Lanterns")) << "the team should take part, as its captain has registered it";
    Press("UI_Team3v3HallPanel", "mSettingBtn");
    EXPECT_TRUE(HasText(Global::GetString(298)));
    Press("UI_Team3v3HallPanel", "mHallBtn");
    Look("TeamMyAsMember");
    // The player joined last and so has index 2. The tip offers to leave the team here, whereas a
    // captain who opens it for another member can remove that member.
    Press("UI_Team3v3AddTeamItem", "mHeadBtn", 2);
    // The power of the defence.
    EXPECT_EQ(t.Find<Text>("PlayerFormationTip", "mPower")->text, t.Find<Text>("UI_Team3v3AddTeamItem", "mPower", 2)->text);
    Press("PlayerFormationTip", "mQuitTeamBtn");
    t.Run(1);
    EXPECT_EQ(Base().mTeamGid, 0);
    EXPECT_FALSE(Shown(UIFormConst::Team3v3MyTeam));
}

TEST_F(TeamHallTest, AnotherCaptainCompletesAndRegistersTheTeam) {
    Defend();
    SendRequest(GAME_MSG_ID::ARENATEAMAPPLY, {{"teamgid", 8102}});  // a team of one player
    // The first wait covers the acceptance of the player, the second the arrival of a third member
    // and the registration, which the other captain does without any action here.
    t.Run(4);
    ASSERT_EQ(Base().mHeadDatas.size(), 2u);
    t.Run(10);
    EXPECT_EQ(Base().mHeadDatas.size(), 3u);
    EXPECT_TRUE(Base().mIsHasInBattle);
}

TEST_F(TeamHallTest, ApplicationStaysMarkedDespiteRefusalOrReconnect) {
    Defend();
    // This handler confirms the application but never lets the player join, so the list stays open
    // and its mark can be observed.
    Run("function game.ARENATEAMAPPLY() return { code = 0 } end");
    Open(UIFormConst::Team3v3HallTeams);
    Press("UI_Team3v3HallTeamListItem", "mQuestBtn", 0);
    Run("function game.ARENATEAMAPPLY() return refuse(364) end");
    Press("UI_Team3v3HallTeamListItem", "mQuestBtn", 0);
    GameManager::Manager()->TriggerReconnect();
    t.Run(1);
    EXPECT_TRUE(IsVisible("UI_Team3v3HallTeamListItem", "mGrayObj", 0));
}

TEST_F(TeamHallTest, InvitationsCanBeDeclinedOrAccepted) {
    Defend();
    OpenHall();
    Press("UI_Team3v3HallPanel", "mHallBtn");
    Press("UI_Team3v3HallTeamListPanel", "mInviteBtn");
    Look("TeamInvitations");
    // A copy of the vector, because the entry at index 1 is still needed after the declined one
    // has left the player's list.
    const auto invitations = Player().mReceiveQuestDatas;
    ASSERT_EQ(invitations.size(), 2u);
    Press("UI_Team3v3InviteItem", "mHeadBtn", 0);
    ASSERT_TRUE(Shown(UIFormConst::Team3v3LookTeam));
    Press("UI_Team3v3TeamContentPanel", "mCloseBtn");
    Press("UI_Team3v3InviteItem", "mDefuseBtn", 0);
    EXPECT_EQ(Player().mReceiveQuestDatas.size(), 1u);
    // The second invitation has moved up to index 0, so the joined team has to be invitations[1].
    Press("UI_Team3v3InviteItem", "mAgreeBtn", 0);
    t.Run(1);
    EXPECT_EQ(Base().mTeamGid, invitations[1]->mTeamGid);
    EXPECT_TRUE(Shown(UIFormConst::Team3v3MyTeam));
    EXPECT_FALSE(Shown(UIFormConst::Team3v3HallTeams));
}

TEST_F(TeamHallTest, JoiningATeamClosesTheWindowsForFindingOne) {
    Defend();
    OpenHall();
    // Either window may cover the list of teams at the moment the application is accepted, and
    // both it and the list have to close.
    for (const char* opens : {"mInviteBtn", "mCreateBtn"}) {
        SCOPED_TRACE(opens);
        Press("UI_Team3v3HallPanel", "mHallBtn");
        Press("UI_Team3v3HallTeamListItem", "mQuestBtn", 0);
        Press("UI_Team3v3HallTeamListPanel", opens);
        t.Run(4);
        EXPECT_FALSE(Shown(UIFormConst::Team3v3Invite) || Shown(UIFormConst::Team3v3CreateTeam) ||
                     Shown(UIFormConst::Team3v3HallTeams));
        EXPECT_TRUE(Shown(UIFormConst::Team3v3MyTeam));
        // Leaves the team, so that the next pass starts again as a player who is looking for one.
        Run("game.ARENATEAMOUT()");
    }
}

// The acceptance is confirmed before the state shows the team, yet the windows still have to
// change once the state arrives.
TEST_F(TeamHallTest, InvitationIsAcceptedEvenIfTheTeamDataIsLate) {
    Defend();
    DelayUpdates();
    OpenHall();
    Press("UI_Team3v3HallPanel", "mHallBtn");
    Press("UI_Team3v3HallTeamListPanel", "mInviteBtn");
    Press("UI_Team3v3InviteItem", "mAgreeBtn", 0);
    t.Run(1);
    EXPECT_FALSE(Shown(UIFormConst::Team3v3Invite) || Shown(UIFormConst::Team3v3HallTeams));
    EXPECT_TRUE(Shown(UIFormConst::Team3v3MyTeam));
}

TEST_F(TeamHallTest, AllInvitationsCanBeDeclinedAtOnce) {
    Open(UIFormConst::Team3v3Invite);
    Press("UI_Team3v3InvitePanel", "mDelBtn");
    EXPECT_TRUE(HasText("0"));
    EXPECT_THAT(Player().mReceiveQuestDatas, IsEmpty());
}

TEST_F(TeamHallTest, TheLastLineUpOfAnotherTeamStaysHidden) {
    Run("push('ARENATEAMTEAMINFO', game.ARENATEAMTEAMINFO { teamgid = 8115, type = 1 })");
    ASSERT_TRUE(Shown(UIFormConst::Team3v3LookTeam));
    // Each player has six places in a row: 0 to 5, 6 to 11 and 12 to 17. The first two line-ups
    // are visible, so 11 is the last hero shown, and the third is replaced by a mark.
    auto hero = [&](int place) { return IsVisible("UI_Team3v3MemberHead", "mChildRoot", place); };
    EXPECT_TRUE(hero(0) && hero(11));
    EXPECT_FALSE(hero(12) || hero(17));
    EXPECT_TRUE(IsVisible("UI_Team3v3MemberHead", "mSignal", 17));
    Close(UIFormConst::Team3v3LookTeam);
    Run("push('ARENATEAMTEAMINFO', game.ARENATEAMTEAMINFO { teamgid = 8101, type = 1 })");  // a team of two players
    EXPECT_FALSE(IsVisible("UI_Team3v3MemberHead", "mSignal", 17)) << "an empty position should not be marked as hidden";
    Close(UIFormConst::Team3v3LookTeam);
    // Lua counts from 1, so this is the third player, whose line-up is the hidden one. A headId of
    // 0 must not make the player pass for an empty position.
    Run(R"(local response = game.ARENATEAMTEAMINFO { teamgid = 8115, type = 1 }
           response.teamInfo.teamplayer[3].headId = 0
           push('ARENATEAMTEAMINFO', response))");
    EXPECT_FALSE(hero(12)) << "heroes should stay hidden if the player has no head icon";
}

TEST_F(TeamHallTest, TeamMemberWithoutALevelShowsZero) {
    // The levels are a list of their own and may be shorter than the list of members. With just {
    // 44 }, the member at index 2 has no entry and is shown with 0.
    Run(R"(local team = game.ARENATEAMALLTEAM().teamList[20]
           team.level = { 44 }
           function game.ARENATEAMALLTEAM() return { code = 0, teamList = { team } } end)");
    Open(UIFormConst::Team3v3HallTeams);
    t.Run(1);
    EXPECT_TRUE(HasText("1/1"));
    EXPECT_EQ(t.Find<Text>("UI_Team3V3CamptainHead", "mLevel", 0)->text, "44");
    EXPECT_EQ(t.Find<Text>("UI_Team3V3CamptainHead", "mLevel", 2)->text, "0");
}

// ---- Lost responses
TEST_F(TeamHallTest, OpenWindowsReloadTheirDataAfterAReconnect) {
    FoundTeam();
    // Gives the first player time to apply, since the list of applications would otherwise stay
    // empty even after a successful reload.
    t.Run(3);
    for (const ListWindow& list : ListWindows()) {
        if (list.window == UIFormConst::Team3v3Invite) Run("game.ARENATEAMDISMISS()");
        Open(list.window);
        // Cleared after the window has opened, so its first request cannot fill the list; only the
        // one after the reconnect can.
        list.clear();
        Player().mArenaTeamRankDatas.clear();
        GameManager::Manager()->TriggerReconnect();
        t.Run(1);
        EXPECT_TRUE(list.isLoaded()) << static_cast<int>(list.window);
        EXPECT_FALSE(Player().mArenaTeamRankDatas.empty()) << "the hall below should request its data, too";
        Close(list.window);
    }
}

TEST_F(TeamHallTest, WindowOpenedDuringAPendingRequestStillLoads) {
    FoundTeam();
    t.Run(3);
    Close(UIFormConst::Team3v3MyTeam);
    // Makes the request for the ranking last long enough for a window to open in the meantime.
    Run(R"(local original = game.ARENATEAMRANKLIST
           function game.ARENATEAMRANKLIST(msg)
               wait(1)
               return original(msg)
           end)");
    for (const ListWindow& list : ListWindows()) {
        if (list.window == UIFormConst::Team3v3Invite) Run("game.ARENATEAMDISMISS()");
        list.clear();
        // The refresh makes the hall request its data, and one step is enough to send that but not
        // to answer it. The assertion ensures that a request is really pending, without which the
        // test would prove nothing.
        UIManager::RefreshUIForms(UIFormConst::Team3v3MainWin, {RefreshTeamHall::Team});
        t.Step();
        ASSERT_TRUE(GameManager::GameNet()->iswaiting());
        Open(list.window);
        // Longer than the delay of 1, so the pending request ends and the window's own request can
        // follow.
        t.Run(2);
        EXPECT_TRUE(list.isLoaded()) << static_cast<int>(list.window);
        Close(list.window);
    }
}

// Team3v3MyTeam is covered when its team ends. The window above stays until the player closes it,
// and the outdated one must then not reappear but give way to the hall.
TEST_F(TeamHallTest, DissolvedTeamClosesWithTheWindowAboveIt) {
    FoundTeam();
    Press("UI_Team3v3AddTeamItem", "mAddBtn", 1);
    Run("game.ARENATEAMDISMISS()");
    EXPECT_TRUE(Shown(UIFormConst::Team3v3FriendInvite));
    Press("UI_Team3v3FriendInvitePanel", "CloseBtn");
    EXPECT_FALSE(Shown(UIFormConst::Team3v3MyTeam));
    EXPECT_TRUE(Shown(UIFormConst::Team3v3MainWin));
}

TEST_F(TeamHallTest, RefusedRequestsLeaveTheTeamUnchanged) {
    RegisterTeam();
    OpenHall();
    Press("UI_Team3v3HallPanel", "mHallBtn");
    // The names here and the requests below have to match: one missing here would reach the real
    // handler and change the team.
    for (const char* request : {"DISMISS", "OUT", "KICKOUT", "CAPTAIN", "JOIN", "ACPAPPLY"})
        Run("function game.ARENATEAM" + std::string(request) + "() return refuse(366) end");
    using enum GAME_MSG_ID;
    for (GAME_MSG_ID request :
         {ARENATEAMDISMISS, ARENATEAMOUT, ARENATEAMKICKOUT, ARENATEAMCAPTAIN, ARENATEAMJOIN, ARENATEAMACPAPPLY}) {
        SendRequest(request, {{"gid", 700101}});
        EXPECT_TRUE(HasText(Global::GetString(366))) << static_cast<int>(request);
        EXPECT_TRUE(Shown(UIFormConst::Team3v3MyTeam)) << static_cast<int>(request);
        t.Run(2);
    }
    EXPECT_EQ(Base().mHeadDatas.size(), 3u);
}

TEST_F(TeamHallTest, ApplicantStaysListedUntilTheResponseArrives) {
    FoundTeam();
    t.Run(3);
    Press("UI_Team3v3AddTeamPanel", "mQuestBtn");
    // Delays the answer by 3 but leaves its content alone, so the state before and after it can be
    // compared.
    Run(R"(local original = game.ARENATEAMACPAPPLY
           function game.ARENATEAMACPAPPLY(msg)
               wait(3)
               return original(msg)
           end)");
    const std::size_t before = Player().mTeamReceiveQuestDatas.size();
    Press("UI_Team3v3ReceiveQuestListItem", "mAgreeBtn", 0);
    // Nothing may change on the mere press, because the server could still refuse. The applicant
    // joins the team when the answer is there: one member before, two after.
    EXPECT_EQ(Player().mTeamReceiveQuestDatas.size(), before);
    EXPECT_EQ(Base().mHeadDatas.size(), 1u);
    t.Run(4);
    EXPECT_EQ(Base().mHeadDatas.size(), 2u);
}
