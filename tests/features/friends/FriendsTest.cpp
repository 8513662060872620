/*
 * Drives the friend window as a player would and checks both the messages that leave the client
 * and what the screen and the player data show afterwards. The fixture opens the window, so each
 * test starts on the list of friends. The tests press buttons, compare the sent message as JSON
 * text and let game time run so that answers can arrive. Where a test needs a special answer, it
 * replaces a handler in the Lua table game or pushes a message from the server side. Row numbers
 * count from the current top of a list, so they shift when an entry leaves it.
 */
#include "battle/BattleController.h"
#include "platform/ui/InputField.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Toggle.h"
#include "support/CityTest.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

namespace {
struct FriendsTest : CityTest {
    FriendsTest() { Open(UIFormConst::FriendPanel); }

    void Tab(const char* field) {
        t.Click(t.Find<Node>("UI_FriendPanel", field));
        t.Run(0.5);
    }

    // Dereferences the lookup without a check, so it is only for players known to be in the list.
    // IsFriend is the test for that.
    const S_FriendListData& Friend(std::int64_t guid) { return *Player().GetFriendData(guid); }
    bool IsFriend(std::int64_t guid) { return Player().GetFriendData(guid) != nullptr; }

    // Asks for the card directly instead of clicking a row, so a test can name any calling window.
    // The window goes along as type, and the second of run time lets the answer open the card.
    void OpenCard(std::int64_t gid, UIFormConst from) {
        NetGameManager::sendmsg(GAME_MSG_ID::InquirePlayer, {{"gid", gid}, {"fcttype", 0}, {"type", static_cast<int>(from)}});
        t.Run(1);
    }

    std::vector<std::string> ShownButtons() {
        std::vector<std::string> shown;
        // The result keeps the order of this list, and the tests compare in order. A card with
        // both buttons must therefore be expected as m_AddBtn, m_ShieldBtn.
        for (const char* button : {"m_DelBtn", "m_AddBtn", "m_ShieldBtn", "mSetMemberBtn", "mTickOutBtn", "mQuitTeamBtn"})
            if (IsVisible("PlayerFormationTip", button)) shown.emplace_back(button);
        return shown;
    }
};
}  // namespace

TEST_F(FriendsTest, HeartsCanBeCollectedAndSent) {
    Look("Friends");
    // Copied before the first press, as the later totals are relative to it.
    const int points = Player().m_friendPoint;
    Press("UI_MyFriendItem", "mGetGiftBtn", 0);
    EXPECT_EQ(Sent(GAME_MSG_ID::FRIENDGETHEART), R"({"gid":4001})");
    EXPECT_EQ(Player().m_friendPoint, points + 1);
    EXPECT_EQ(t.Find<Text>("UI_MyFriendInfos", "m_friendPoint")->text, std::to_string(points + 1));
    Press("UI_MyFriendItem", "m_SendGiftBtn", 1);
    EXPECT_EQ(Sent(GAME_MSG_ID::FRIENDGIVEHEART), "") << "a second heart on the same day should not be sent";
    Press("UI_MyFriendItem", "m_SendGiftBtn", 3);
    EXPECT_EQ(Sent(GAME_MSG_ID::FRIENDGIVEHEART), R"({"gid":4004})");
    EXPECT_FALSE(IsVisible("UI_MyFriendItem", "mGetUI", 3));
    // mGetUI is hidden right after sending, so seeing it three seconds later shows that a heart
    // came back.
    t.Run(3);
    EXPECT_TRUE(IsVisible("UI_MyFriendItem", "mGetUI", 3)) << "the friend should have sent a heart back";
    Press("UI_MyFriendInfos", "mOnekeyGetSend");
    t.Run(1);
    for (const auto& one : Player().m_FriendListInfo.m_FriendListData) EXPECT_EQ(one->m_giveHeart, 1) << one->m_name;
    // One heart was collected at the top, so the button for the whole list must have added two
    // more.
    EXPECT_EQ(Player().m_friendPoint, points + 3);
    Press("UI_MyFriendInfos", "mOnekeyGetSend");
    EXPECT_TRUE(HasText("No hearts to send or to collect right now"));
}

TEST_F(FriendsTest, StaminaTipShowsTheTimeToTheNextPoint) {
    // With 10 points and no time left the tip shows m_TiliText, with 9 points and 600 seconds to
    // go m_TimeText. The check comes between Press and Release, while the button is held down.
    for (const auto& [values, field] :
         {std::pair("tili = 10, m_TIliTime = 0", "m_TiliText"), {"tili = 9, m_TIliTime = 600", "m_TimeText"}}) {
        Run("push('UPDATE_PLAYER_INFO', { " + std::string(values) + " })");
        t.Press(t.Find("UI_MyFriendInfos", "m_TiliBtn"));
        t.Run(0.2);
        EXPECT_TRUE(IsVisible("UI_MyFriendInfos", field)) << values;
        t.Release();
    }
    // The last case set 600 seconds, which is 00:10:00. A little time has passed since, so the
    // prefix accepts 00:09:50 to 00:09:59.
    EXPECT_THAT(t.Find<Text>("UI_MyFriendInfos", "m_TiliTime")->text, HasSubstr("00:09:5"));
}

TEST_F(FriendsTest, StaminaUpdatesWhenItsCountdownEnds) {
    auto stamina = [&] { return t.Find<Text>("UI_MyFriendInfos", "m_Tili")->text; };
    // The push starts at 5 points with five seconds to go, while a new FRIENDBASEINFO answer
    // reports 6. Wrapping the old handler keeps the other fields of that answer as they were.
    Run(R"(
        local handler = game.FRIENDBASEINFO
        game.FRIENDBASEINFO = function()
            local new = handler()
            new.tili = 6
            new.tiliTime = 600
            return new
        end
        push('UPDATE_PLAYER_INFO', { tili = 5, m_TIliTime = 5 })
    )");
    EXPECT_THAT(stamina(), StartsWith("5/"));
    t.Run(5);
    EXPECT_THAT(stamina(), StartsWith("6/"));
}

TEST_F(FriendsTest, PlayerCardUpdatesWhenTheRequestIsAccepted) {
    OpenCard(4201, UIFormConst::FriendPanel);
    Press("PlayerFormationTip", "m_AddBtn");
    t.Run(3);
    // The card is not opened again. The one on screen has to swap its buttons once the other
    // player has accepted.
    EXPECT_THAT(ShownButtons(), ElementsAre("m_DelBtn"));
}

TEST_F(FriendsTest, FriendRequestsCanBeAcceptedOrIgnored) {
    EXPECT_TRUE(IsVisible("UI_FriendPanel", "m_AddFriendRedPoint"));
    Tab("mApplyListTog");
    Look("FriendApplications");
    Press("UI_ReceivedFriendQuestItem", "mAcceptBtn", 0);
    EXPECT_EQ(Sent(GAME_MSG_ID::FRIENDACCEPT), R"({"gid":4101})");
    EXPECT_TRUE(IsFriend(4101));
    EXPECT_TRUE(HasText(Global::GetString(5078) + "  1"));
    // Row 0 again, but another request: 4101 has left the list and 4102 has moved up.
    Press("UI_ReceivedFriendQuestItem", "mIgnoreBtn", 0);
    EXPECT_EQ(Sent(GAME_MSG_ID::FRIENDREFUSE), R"({"gid":4102})");
    EXPECT_FALSE(IsFriend(4102));
    EXPECT_FALSE(IsVisible("UI_FriendPanel", "m_AddFriendRedPoint"));
}

TEST_F(FriendsTest, DoubleTapShowsNoError) {
    // The answers take half a second, so the second tap, 0.2 seconds after the first, comes while
    // the first request is still open.
    Run(R"(
        for _, name in ipairs { 'FRIENDACCEPT', 'FRIENDGIVEHEART' } do
            local handler = game[name]
            game[name] = function(msg)
                wait(0.5)
                return handler(msg)
            end
        end
    )");
    auto tapTwice = [&](const char* row, const char* button, int index) {
        // Looked up once, so that both taps go to the same component even if the rows change in
        // between.
        const Ref<Component> pressed = t.Find(row, button, index);
        t.Click(pressed);
        t.Run(0.2);
        t.Click(pressed);
        // Looks at each of 60 frames, because a message could be gone again by the end. A failed
        // ASSERT leaves only the lambda, and the test itself goes on.
        for (int frames = 0; frames < 60; ++frames, t.Step()) ASSERT_FALSE(HasText(Global::GetString(1017))) << row;
    };
    tapTwice("UI_MyFriendItem", "m_SendGiftBtn", 3);
    EXPECT_EQ(Friend(4004).m_giveHeart, 1);
    Tab("mApplyListTog");
    tapTwice("UI_ReceivedFriendQuestItem", "mAcceptBtn", 0);
    EXPECT_TRUE(IsFriend(4101));
}

TEST_F(FriendsTest, FriendRequestCanBeSentFromTheListOrById) {
    Tab("mAddFriendTog");
    Look("FriendSearch");
    Press("UI_ApplyAddFriendItem", "mRequestBtn", 0);
    EXPECT_EQ(Sent(GAME_MSG_ID::FRIENDAPPLY), R"({"gid":4201})");
    t.Run(3);
    EXPECT_TRUE(IsFriend(4201)) << "the other player should have accepted";
    // Nothing has been typed yet, so this press has to bring up a hint.
    Press("UI_ApplyAddFriendInfos", "mQuestBtnWithInputIdBtn");
    EXPECT_TRUE(HasText(Global::GetString(1081)));
    // Pairs of the typed text and the gid that should be sent. The twelve-digit number does not
    // fit into 32 bits and must arrive whole, while "4-2" and the sixteen digits both become 0. Of
    // these four, only 4203 belongs to a player.
    for (auto [typed, sent] : std::vector<std::pair<std::string, std::string>>{
             {"300000000001", "300000000001"}, {"4-2", "0"}, {"9999999999999999", "0"}, {"4203", "4203"}}) {
        t.Find<InputField>("UI_ApplyAddFriendInfos", "mInput")->SetValue(typed);
        Press("UI_ApplyAddFriendInfos", "mQuestBtnWithInputIdBtn");
        EXPECT_EQ(Sent(GAME_MSG_ID::FRIENDAPPLY), "{\"gid\":" + sent + "}");
        EXPECT_EQ(HasText("Nobody has this ID"), sent != "4203") << sent;
        // The message about an unknown ID must be gone before 4203 is tried, because that entry
        // expects none.
        t.Run(3);
    }
    t.Run(3);
    EXPECT_TRUE(IsFriend(4203));
}

TEST_F(FriendsTest, FriendCanBeRemovedFromThePlayerCard) {
    Press("UI_MyFriendItem", "m_HeadBtn", 0);
    t.Run(1);
    EXPECT_EQ(Sent(GAME_MSG_ID::InquirePlayer), R"({"gid":4001,"fcttype":0,"type":4})");
    Look("PlayerCard");
    EXPECT_THAT(ShownButtons(), ElementsAre("m_DelBtn"));
    Press("PlayerFormationTip", "m_DelBtn");
    // Opens another card while the question about 4001 is still on screen. The confirmation below
    // must delete 4001, for whom it was asked, and not 4002, who is shown by then.
    OpenCard(4002, UIFormConst::FriendPanel);
    EXPECT_EQ(t.Find<Text>("PlayerFormationTip", "mName")->text, "Marlow")
        << "the card should show the player who was opened last";
    Press("MsgBox", "m_OkBtn");
    t.Run(1);
    EXPECT_EQ(Sent(GAME_MSG_ID::FRIENDDELETE), R"({"gid":4001})");
    EXPECT_FALSE(IsFriend(4001));
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::PlayerFormationTip));
    EXPECT_THAT(t.Texts(), Not(Contains("Willow")));
}

TEST_F(FriendsTest, PlayerCardActionsDependOnTheCallingWindow) {
    Player().m_CurSlectedGuildMemberType = 3;

    struct Case {
        std::int64_t gid;
        UIFormConst from;
        std::vector<std::string> actions;
    };

    const std::int64_t self = Player().m_gid;
    // The cards are opened one after another without being closed, so each must also clear the
    // buttons of the one before: the last case expects none right after mQuitTeamBtn was shown.
    // Player 4201 is opened from three windows and gets different buttons each time.
    for (const Case& one : std::vector<Case>{{4001, UIFormConst::FriendPanel, {"m_DelBtn"}},
                                             {4201, UIFormConst::FriendPanel, {"m_AddBtn", "m_ShieldBtn"}},
                                             {500003, UIFormConst::CrystalArena, {"m_AddBtn"}},
                                             {self, UIFormConst::GuildMainPanel, {}},
                                             {4201, UIFormConst::GuildMemberManager, {"mSetMemberBtn"}},
                                             {self, UIFormConst::Team3v3MyTeam, {"mQuitTeamBtn"}},
                                             {4201, UIFormConst::Team3v3MyTeam, {}}}) {
        OpenCard(one.gid, one.from);
        EXPECT_EQ(ShownButtons(), one.actions) << one.gid << " from " << static_cast<int>(one.from);
    }
}

TEST_F(FriendsTest, BlockedPlayersStayBlockedAfterARestart) {
    for (std::int64_t gid : {4201, 4202}) {
        OpenCard(gid, UIFormConst::FriendPanel);
        Press("PlayerFormationTip", "m_ShieldBtn");
        Press("MsgBox", "m_OkBtn");
    }
    // Forces the next lookup to fetch the list anew. Otherwise the answers could come from memory
    // and would say nothing about what was stored.
    Player().mShieldFriendGuids.reset();  // as after a restart
    EXPECT_TRUE(Player().isShieldGid(4201));
    EXPECT_TRUE(Player().isShieldGid(4202));
    EXPECT_FALSE(Player().isShieldGid(4203));
}

TEST_F(FriendsTest, FriendlyFightReturnsToTheFriendList) {
    // The zero in the third place must reach the message unchanged, so that the heroes behind it
    // keep their places.
    Player().m_FriendListInfo.m_FriendFormation = {9007, 9008, 0, 9004, 9005, 9006};
    // Holds back the card for four seconds, so that its answer comes when the player has already
    // gone on towards the fight. That late answer must not leave a card open at the end.
    Run(R"(
        local handler = game.InquirePlayer
        function game.InquirePlayer(msg)
            wait(4)
            return handler(msg)
        end
    )");
    Press("UI_MyFriendItem", "m_HeadBtn", 1);
    Press("UI_MyFriendItem", "mVSBtn", 1);
    Press("UI_BattleFormationWin", "m_BattleBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::FRIENDFIGHT), R"({"gid":4002,"heroIdList":[9007,9008,0,9004,9005,9006],"petTabId":0})");
    // Allows up to 300 seconds for the fight. It is an ASSERT because the steps below need the
    // result window.
    ASSERT_TRUE(t.Until([&] { return HasText("Marlow") && IsVisible("UI_FriendHeroHead", "m_defName"); }, 300));
    t.Run(1);
    EXPECT_EQ(BattleController::FightType, FightType::FRIEND);
    SaveScreenshot("FriendFightResult");
    Press("UI_BattleResultPanel", "m_close");
    EXPECT_TRUE(t.Until([] { return !BattleController::Active && UIManager::isUIActive(UIFormConst::FriendPanel); }, 30));
    t.Run(1);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::PlayerFormationTip)) << "the card should stay closed after the fight";
}

TEST_F(FriendsTest, ArenaOpponentCanBeAddedAsAFriend) {
    OpenCard(500003, UIFormConst::CrystalArena);
    Press("PlayerFormationTip", "m_AddBtn");
    t.Run(3);
    EXPECT_TRUE(IsFriend(500003));
    // Four friends from the start and the new one.
    EXPECT_EQ(t.Find<LoopList>("UI_MyFriendInfos", "mLoopListView")->Count(), 5);
}

TEST_F(FriendsTest, NewFriendRequestsArriveOverTime) {
    Tab("mApplyListTog");
    Press("UI_ReceivedFriendQuestInfos", "mDeleteAllBtn");
    EXPECT_TRUE(HasText(Global::GetString(5078) + "  0"));
    EXPECT_FALSE(IsVisible("UI_FriendPanel", "m_AddFriendRedPoint"));
    // Exactly one request should come in these 95 seconds, and the open window should show it
    // without another click.
    t.Run(95);
    EXPECT_TRUE(HasText(Global::GetString(5078) + "  1"));
    EXPECT_TRUE(IsVisible("UI_FriendPanel", "m_AddFriendRedPoint"));
}

TEST_F(FriendsTest, BossHuntRequiresItsLevel) {
    // The tab has to refuse with a text that names this level, and the list of friends has to stay
    // selected.
    GameConfigData::fseebooslvl = 90;
    Tab("mHelpBattleTog");
    EXPECT_THAT(t.Texts(), Contains(HasSubstr("90")));
    EXPECT_TRUE(t.Find<Toggle>("UI_FriendPanel", "mMyFriendsTog")->On());
}

TEST_F(FriendsTest, UpdateKeepsTheScrollPositionOfTheList) {
    // Twenty copies of one friend, each with its own id and name, make the list so long that row 0
    // does not exist while row 19 is in view. The test reads the scroll position from that.
    Run(R"(
        local many = {}
        for i = 1, 20 do many[i] = copy(friend(4001), { fgid = i, name = 'Friend ' .. i }) end
        game.FRIENDBASEINFO = function() return { tili = 1, tiliTime = 0, bosspoint = 0, friendList = many } end
        push('FRIENDBASEINFO', game.FRIENDBASEINFO())
    )");
    Ref<LoopList> list = t.Find<LoopList>("UI_MyFriendInfos", "mLoopListView");
    list->MoveTo(19);
    Run("push('FRIENDUPDATE', game.FRIENDBASEINFO().friendList[3])");
    // If the update had moved the list back to the top, row 0 would exist again.
    EXPECT_FALSE(list->Row(0));
    Close(UIFormConst::FriendPanel);
    Open(UIFormConst::FriendPanel);
    EXPECT_TRUE(list->Row(0));
}

TEST_F(FriendsTest, PatchCanRefreshTheWindowWithAPlainNumber) {
    // Written straight into the data, so that the text depends on the refresh below.
    Player().m_friendPoint = 4711;
    UIManager::RefreshUIForms(UIFormConst::FriendPanel, {1});
    EXPECT_TRUE(HasText("4711"));
}

TEST_F(FriendsTest, InvalidFriendListKeepsThePreviousOne) {
    // Reading the entry fails because headId is missing, and the four known friends must stay. The
    // valid but empty list further down does replace them.
    t.ExpectError("the document has no \"headId\"");
    Run("push('FRIENDBASEINFO', { tili = 1, tiliTime = 0, bosspoint = 0, friendList = { { fgid = 5 } } })");
    EXPECT_EQ(Player().m_FriendListInfo.m_FriendListData.size(), 4U);
    Run("push('FRIENDBASEINFO', { tili = 10, tiliTime = 0, bosspoint = 0, friendList = {} })");
    EXPECT_TRUE(IsVisible("UI_MyFriendInfos", "m_NohasFrendRoot"));
}
