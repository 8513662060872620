// The channels of the public chat: who can use them, how they are hidden, and how unread messages are marked.
#include "features/chat/ChatTest.h"

using namespace ChatChannels;
using testing::Contains;

using ChatChannelsTest = ChatTest;

TEST_F(ChatChannelsTest, WorldChatRequiresAMinimumSpend) {
    JoinGuild();
    // One below the limit of 30, the highest amount that must still be refused.
    Player().rechargeRmb = 29;
    OpenChat();
    Write("Hello?");
    EXPECT_TRUE(HasText("Spend ¥30 in all to write here"));
    EXPECT_EQ(Sent(GAME_MSG_ID::ADDCHAT), "");
    // The refused text stays in the input field, so the guild tab can send it without writing it
    // again. Type 1 in the request is the guild channel.
    Tab("mGuildChatTog");
    Press("UI_ChatPanel", "m_SendBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::ADDCHAT), R"({"type":1,"chatText":"Hello?"})") << "the guild chat should be open to every member";
}

TEST_F(ChatChannelsTest, GuildMessagesAppearInTheGuildTab) {
    JoinGuild();
    OpenChat();
    Tab("mGuildChatTog");
    EXPECT_TRUE(HasText("I have put in twenty."));
    Write("I bring wood tonight.");
    t.Run(3);
    EXPECT_THAT(t.Texts(), Contains("Aye, Iris!"));
    Look("ChatGuild");
    // Leaving the guild must delete its messages only; the world chat keeps its own.
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDOUT);
    t.Run(0.5);
    EXPECT_EQ(MessageCount(Guild), 0U) << "the guild's messages should have been deleted";
    EXPECT_GT(MessageCount(World), 0U);
}

TEST_F(ChatChannelsTest, GuildTabIsShownOnlyToGuildMembers) {
    // The chat is opened before the guild is joined, so the tab has to appear in a window that is
    // already open. When the guild is left with its tab selected, the world chat must take its
    // place.
    OpenChat();
    JoinGuild();
    EXPECT_TRUE(IsVisible("mGuildChatTog"));
    Tab("mGuildChatTog");
    EXPECT_TRUE(HasText("I have put in twenty."));
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDOUT);
    t.Run(0.5);
    EXPECT_FALSE(IsVisible("mGuildChatTog"));
    EXPECT_TRUE(WorldList()->node().ActiveInScene());
}

TEST_F(ChatChannelsTest, TabsDependOnLevelAndGuildMembership) {
    struct Case {
        int guildLevel;  // the level that unlocks guilds
        bool member;
        bool recruits, guild;  // whether these tabs are shown
    };

    // The recruit tab depends on the level alone, while the guild tab needs both the level and a
    // guild. With guilds unlocked at 99, even a member sees neither.
    for (const Case& row : std::vector<Case>{{99, true, false, false}, {1, false, true, false}, {1, true, true, true}}) {
        GameConfigData::GuildOpenLevel = row.guildLevel;
        // A guild number of 0 means that the player is in no guild.
        Player().mPlayerGuildInfo.mGuildGid = row.member ? 301 : 0;
        OpenChat();
        EXPECT_EQ(IsVisible("mRecuritTog"), row.recruits);
        EXPECT_EQ(IsVisible("mGuildChatTog"), row.guild);
        Close(UIFormConst::ChatPanel);
    }
}

TEST_F(ChatChannelsTest, GuildCanBeJoinedFromTheRecruitTab) {
    OpenChat();
    Tab("mRecuritTog");
    EXPECT_FALSE(IsVisible("m_InputRootObj"));
    Look("ChatRecruits");
    Press("UI_ChatRecuritItem", "m_AddGuildBtn", 0);
    EXPECT_EQ(Sent(GAME_MSG_ID::GUILDJOIN), R"({"guildgid":301})");
    EXPECT_EQ(Player().mPlayerGuildInfo.mGuildGid, 301);
    // The first press has already made the player a member of guild 301, so a second guild must be
    // turned down with a message.
    Press("UI_ChatRecuritItem", "m_AddGuildBtn", 1);
    EXPECT_TRUE(HasText("You are in a guild already"));
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDSENDRecruit, {{"text", "We have a chair for you, too."}});
    t.Run(1);
    EXPECT_TRUE(HasText("We have a chair for you, too."));
    Look("ChatOwnRecruits");
}

TEST_F(ChatChannelsTest, GuildTabStaysSelectedAfterAReconnect) {
    JoinGuild();
    OpenChat();
    Tab("mGuildChatTog");
    // The text is typed but not sent, so the test can also tell whether it survives the reconnect.
    t.Find<InputField>("UI_ChatPanel", "m_InputUI")->SetValue("our secret");
    Run("cut()");
    // Any request will do here: it runs into the cut connection and makes the client reconnect
    // during the eight seconds below.
    NetGameManager::sendmsg(GAME_MSG_ID::FRIENDBASEINFO);
    t.Run(8);
    Press("UI_ChatPanel", "m_SendBtn");
    // Type 1 shows that the guild tab is still selected. Falling back to the world chat would show
    // the secret to everyone.
    EXPECT_EQ(Sent(GAME_MSG_ID::ADDCHAT), R"({"type":1,"chatText":"our secret"})");
}

// ---- Blocked players and channels
TEST_F(ChatChannelsTest, MessagesOfBlockedPlayersAreHidden) {
    OpenChat();
    // The message gives the player a head to press, which leads to the window with the block
    // button.
    ReceiveMessage(World, 4204, "one");
    PressElement("m_HeadBtn");
    t.Run(1);
    EXPECT_EQ(Sent(GAME_MSG_ID::InquirePlayer), R"({"gid":4204,"fcttype":0,"type":4})");
    Press("PlayerFormationTip", "m_ShieldBtn");
    Press("MsgBox", "m_OkBtn");
    Close(UIFormConst::PlayerFormationTip);
    ReceiveMessage(World, 4204, "two");
    EXPECT_FALSE(HasText("two"));
    ReceiveMessage(Recruit, 77, "join us");
    EXPECT_TRUE(IsVisible("m_RecruitRedPoint"));
    ReceiveMessage(Recruit, 4204, "join me");
    EXPECT_FALSE(IsVisible("m_RecruitRedPoint"));
    // Sends the whole list again. Blocked players must be filtered out of it too, not only out of
    // single new messages.
    Run("push('CHATLIST', game.CHATLIST())");
    EXPECT_TRUE(std::ranges::none_of(Player().m_ChatList, [](const auto& chat) { return chat->m_gid == 4204; }));
}

TEST_F(ChatChannelsTest, ChannelCanBeMutedAndUnmuted) {
    OpenChat();
    Press("UI_ChatPanel", "mSettingBtn");
    SaveScreenshot("ChatSettings");
    Press("UI_ChatSettingWin", "mWorldChatTog");
    Press("UI_ChatSettingWin", "mCloseBtn");
    // The switch is on while the channel is muted, as the check after reopening the settings
    // confirms.
    EXPECT_TRUE(IsShielded(World));
    const std::size_t before = MessageCount(World);
    ReceiveMessage(World, 77, "unheard");
    // A message that arrives during the mute is not stored, so it does not turn up later either.
    EXPECT_EQ(MessageCount(World), before);
    Tab("mRecuritTog");
    Tab("mWorldChatTog");
    EXPECT_EQ(WorldList()->Count(), 0);
    Press("UI_ChatPanel", "mSettingBtn");
    EXPECT_TRUE(t.Find<Toggle>("UI_ChatSettingWin", "mWorldChatTog")->On());
    Press("UI_ChatSettingWin", "mWorldChatTog");
    // Muting hid the older messages without deleting them, so unmuting brings back exactly the
    // earlier number.
    EXPECT_EQ(WorldList()->Count(), static_cast<int>(before)) << "the list below the settings should be updated";
    Tab("mRecuritTog");
    EXPECT_FALSE(IsVisible("mChildWinObj", "UI_ChatSettingWin")) << "another tab should close the settings";
}

TEST_F(ChatChannelsTest, VipLevelCanBeHiddenInTheSettings) {
    OpenChat();
    // Set before the settings open, so the switch has to take on this value without treating it as
    // a change by the player.
    Player().chatVipShow = 1;  // sent by the server
    Press("UI_ChatPanel", "mSettingBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::CHATVIPSHOW), "") << "showing the server's value should not send it back";
    Press("UI_ChatSettingWin", "mHideVipTog");
    EXPECT_EQ(Sent(GAME_MSG_ID::CHATVIPSHOW), R"({"chatVipShow":0})");
    EXPECT_EQ(Player().chatVipShow, 0);
    Press("UI_ChatSettingWin", "mHideVipTog");
    EXPECT_EQ(Player().chatVipShow, 1);
    Run("game.CHATVIPSHOW = function() return refuse() end");
    Press("UI_ChatSettingWin", "mHideVipTog");
    // The switch is on while the VIP level is shown, so value 1 means on. After the refusal it
    // must return there, in line with the stored value.
    EXPECT_TRUE(t.Find<Toggle>("UI_ChatSettingWin", "mHideVipTog")->On()) << "a refused change should be undone";
}

TEST_F(ChatChannelsTest, DoubleTapChangesASetting) {
    OpenChat();
    Press("UI_ChatPanel", "mSettingBtn");
    for (const char* setting : {"mHideVipTog", "mWorldChatTog"}) {
        const Ref<Toggle> toggle = t.Find<Toggle>("UI_ChatSettingWin", setting);
        const bool before = toggle->On();
        // No time passes between the two taps. The second must not undo the first, so the setting
        // ends up changed once.
        for (int tap = 0; tap < 2; ++tap) t.Click(toggle);
        t.Run(0.5);
        EXPECT_NE(toggle->On(), before) << setting;
    }
}

// ---- Red points
TEST_F(ChatChannelsTest, RedPointsMarkChannelsWithUnreadMessages) {
    JoinGuild();
    // Looks the point up at each call, so every check sees its current state.
    auto hasRedPoint = [&] { return Main<Node>("m_ChatRedPoint")->ActiveInScene(); };
    EXPECT_TRUE(hasRedPoint()) << "there should be a point for unread messages";
    OpenChat();
    EXPECT_FALSE(hasRedPoint());
    EXPECT_FALSE(IsVisible("m_GuildRedPoint"));
    ReceiveMessage(Guild, 2101, "boss!");
    EXPECT_TRUE(IsVisible("m_GuildRedPoint"));
    // Reading the only unread channel clears both its own point and the one on the main window.
    Tab("mGuildChatTog");
    EXPECT_FALSE(IsVisible("m_GuildRedPoint"));
    EXPECT_FALSE(hasRedPoint());
    Press("UI_ChatPanel", "m_HideChatBtn");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::ChatPanel)) << "the window should have closed";
    // Arrives while the chat is closed, so the main window has to show the point, and the recruit
    // tab must still have it when the chat opens.
    ReceiveMessage(Recruit, 2101, "join us");
    EXPECT_TRUE(hasRedPoint());
    OpenChat();
    EXPECT_TRUE(IsVisible("m_RecruitRedPoint"));
    EXPECT_TRUE(WorldList()->node().ActiveInScene()) << "the world chat should be open first";
}

TEST_F(ChatChannelsTest, RedPointAppearsAfterTheWindowWasDestroyed) {
    OpenChat();
    Press("UI_ChatPanel", "m_HideChatBtn");
    // Opening and closing four other windows gets the hidden chat window destroyed. The assertion
    // below makes sure of it, as the test would otherwise prove nothing.
    for (UIFormConst window : {UIFormConst::Bag, UIFormConst::MailPanel, UIFormConst::FriendPanel, UIFormConst::PetPanel}) {
        Open(window);
        Close(window);
        t.Run(0.5);
    }
    ASSERT_FALSE(UI_ChatPanel::Instance);
    // With no chat window left to handle the message, the point on the main window must still
    // appear.
    ReceiveMessage(World, 77, "news");
    EXPECT_TRUE(Main<Node>("m_ChatRedPoint")->ActiveInScene());
    UIManager::RefreshUIForms(UIFormConst::MainUIPanel, {0});
    EXPECT_TRUE(Main<Node>("m_ChatRedPoint")->ActiveInScene()) << "a refresh, as after a fight, should keep the point";
}
