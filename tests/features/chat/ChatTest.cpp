#include "features/chat/ChatChannels.h"
#include "features/chat/ChatWindow.h"
#include "platform/ui/FindElement.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Layout.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Toggle.h"
#include "support/CityTest.h"
#include "ui/input/UWPInput.h"

using namespace ChatChannels;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {
struct ChatTest : CityTest {
    void OpenChat() { Open(UIFormConst::ChatPanel); }

    void JoinGuild() {  // a guild with earlier messages
        NetGameManager::sendmsg(GAME_MSG_ID::GUILDJOIN, {{"guildgid", std::int64_t{301}}});
        t.Run(0.5);
    }

    void Tab(const char* field) {
        t.Click(t.Find<Node>("UI_ChatPanel", field));
        t.Run(0.5);
    }

    bool IsVisible(const char* field, const char* className = "UI_ChatPanel") {
        return t.Find<Node>(className, field)->ActiveInScene();
    }

    std::string InputText() { return t.Find<InputField>("UI_ChatPanel", "m_InputUI")->Value(); }

    void Write(const std::string& text) {
        t.Find<InputField>("UI_ChatPanel", "m_InputUI")->SetValue(text);
        Press("UI_ChatPanel", "m_SendBtn");
    }

    // Makes the server send another player's message.
    void ReceiveMessage(int channel, std::int64_t gid, const std::string& text, const std::string& otherFields = "textType = 0") {
        Run("push('CHATONE', { chatInfo = { gid = " + std::to_string(gid) + ", type = " + std::to_string(channel) +
            ", name = 'Nobody', level = 9, vip = 0, headId = 1001, chatText = '" + text + "', time = '09:00', guildid = 0, " +
            otherFields + " } })");
    }

    Ref<LoopList> WorldList() { return t.Find<LoopList>("UI_WorldChatWin", "mLoopListView"); }

    Ref<Node> MessageElement(const std::string& field, int fromTheEnd = 0) {  // of a message in the world chat
        Ref<ListRow> row = WorldList()->Row(WorldList()->Count() - 1 - fromTheEnd);
        for (int i = 0;; ++i)
            if (auto element = t.Find<Node>("UI_ChatItem", field, i); !element || element->IsBelow(row->node())) return element;
    }

    void PressElement(const std::string& field, int fromTheEnd = 0) {
        t.Click(MessageElement(field, fromTheEnd));
        t.Run(0.5);
    }

    std::size_t MessageCount(int channel) {
        return static_cast<std::size_t>(
            std::ranges::count(Player().m_ChatList, channel, [](const auto& chat) { return chat->m_type; }));
    }
};
}  // namespace

// ---- Messages
TEST_F(ChatTest, SentMessageAppearsInTheWorldChat) {
    OpenChat();
    Look("ChatWorld");
    Write("Good evening!");
    EXPECT_EQ(Sent(GAME_MSG_ID::ADDCHAT), R"({"type":0,"chatText":"Good evening!"})");
    EXPECT_TRUE(HasText("Good evening!"));
    EXPECT_EQ(InputText(), "");
    t.Run(3);
    EXPECT_TRUE(HasText("Well said, Iris."));
    SaveScreenshot("ChatAnswered");
    Write("");
    EXPECT_EQ(MessageCount(World), 7U);
}

TEST_F(ChatTest, ReturnKeySendsTheMessageAndKeepsTheFocus) {
    OpenChat();
    t.Click(t.Find<Node>("UI_ChatPanel", "m_InputUI"));
    for (const char* line : {"One", "Two"}) {
        Input::FeedText(line);
        t.Key(Keys::Return);
        t.Run(0.5);
        EXPECT_TRUE(HasText(line));
        EXPECT_EQ(InputText(), "");
    }
}

TEST_F(ChatTest, DoubleTapSendsTheMessageOnce) {
    OpenChat();
    Run("local say = game.ADDCHAT game.ADDCHAT = function(msg) wait(0.5) return say(msg) end");
    t.Find<InputField>("UI_ChatPanel", "m_InputUI")->SetValue("Good evening!");
    for (int tap = 0; tap < 2; ++tap) t.Click(t.Find<Button>("UI_ChatPanel", "m_SendBtn"));
    t.Run(2);
    EXPECT_EQ(std::ranges::count(Player().m_ChatList, "Good evening!", [](const auto& chat) { return chat->m_chatText; }), 1);
}

// As when the player changes networks: nothing arrives any more, and only later does the connection end.
TEST_F(ChatTest, MessageCanBeSentAgainAfterALostConnection) {
    OpenChat();
    Run("local say = game.ADDCHAT function game.ADDCHAT() wait(5) game.ADDCHAT = say cut() end");
    Write("Hello?");
    EXPECT_TRUE(t.Until([this] { return HasText(Global::GetString(1100105)); }));
    EXPECT_EQ(InputText(), "Hello?");
    Press("UI_ChatPanel", "m_SendBtn");
    EXPECT_TRUE(t.Until([this] { return InputText().empty(); }));
}

TEST_F(ChatTest, MessageCanBeTypedInTheDevicesInputDialog) {
    MethodStub own("Global", "NeedSpecInput", [](std::span<Value>) -> Value { return true; });
    UWPInput::OnOpen.Subscribe(UIManager::GetInstance(), [](const std::string&) { UWPInput::CloseInput("Hello!"); });
    OpenChat();
    t.Press(t.Find("UI_ChatPanel", "m_InputUI"));
    t.Release();
    Press("UI_ChatPanel", "m_SendBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::ADDCHAT), R"({"type":0,"chatText":"Hello!"})");
}

TEST_F(ChatTest, OtherPlayersChatWithoutRepeatingMessages) {
    OpenChat();
    const std::size_t before = MessageCount(World);
    t.Run(40);
    EXPECT_GE(MessageCount(World), before + 2);
    Run("push('CHATLIST', game.CHATLIST())");
    t.Run(40);
    EXPECT_EQ(std::ranges::count_if(Player().m_ChatList,
                                    [](const auto& one) { return one->m_chatText.starts_with("The marketplace has moonlight"); }),
              1);
}

TEST_F(ChatTest, WorldChatRequiresAMinimumSpend) {
    JoinGuild();
    Player().rechargeRmb = 29;
    OpenChat();
    Write("Hello?");
    EXPECT_TRUE(HasText("Spend ¥30 in all to write here"));
    EXPECT_EQ(Sent(GAME_MSG_ID::ADDCHAT), "");
    Tab("mGuildChatTog");
    Press("UI_ChatPanel", "m_SendBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::ADDCHAT), R"({"type":1,"chatText":"Hello?"})") << "the guild chat should be open to every member";
}

TEST_F(ChatTest, GuildMessagesAppearInTheGuildTab) {
    JoinGuild();
    OpenChat();
    Tab("mGuildChatTog");
    EXPECT_TRUE(HasText("I have put in twenty."));
    Write("I bring wood tonight.");
    t.Run(3);
    EXPECT_THAT(t.Texts(), Contains("Aye, Iris!"));
    Look("ChatGuild");
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDOUT);
    t.Run(0.5);
    EXPECT_EQ(MessageCount(Guild), 0U) << "the guild's messages should have been deleted";
    EXPECT_GT(MessageCount(World), 0U);
}

TEST_F(ChatTest, GuildTabIsShownOnlyToGuildMembers) {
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

TEST_F(ChatTest, TabsDependOnLevelAndGuildMembership) {
    struct Case {
        int guildLevel;
        bool member, recruits, guild;
    };

    for (const Case& row : std::vector<Case>{{99, true, false, false}, {1, false, true, false}, {1, true, true, true}}) {
        GameConfigData::GuildOpenLevel = row.guildLevel;
        Player().mPlayerGuildInfo.mGuildGid = row.member ? 301 : 0;
        OpenChat();
        EXPECT_EQ(IsVisible("mRecuritTog"), row.recruits);
        EXPECT_EQ(IsVisible("mGuildChatTog"), row.guild);
        Close(UIFormConst::ChatPanel);
    }
}

TEST_F(ChatTest, GuildCanBeJoinedFromTheRecruitTab) {
    OpenChat();
    Tab("mRecuritTog");
    EXPECT_FALSE(IsVisible("m_InputRootObj"));
    Look("ChatRecruits");
    Press("UI_ChatRecuritItem", "m_AddGuildBtn", 0);
    EXPECT_EQ(Sent(GAME_MSG_ID::GUILDJOIN), R"({"guildgid":301})");
    EXPECT_EQ(Player().mPlayerGuildInfo.mGuildGid, 301);
    Press("UI_ChatRecuritItem", "m_AddGuildBtn", 1);
    EXPECT_TRUE(HasText("You are in a guild already"));
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDSENDRecruit, {{"text", "We have a chair for you, too."}});
    t.Run(1);
    EXPECT_TRUE(HasText("We have a chair for you, too."));
    Look("ChatOwnRecruits");
}

TEST_F(ChatTest, HeroCanBeSharedInTheWorldChat) {
    const auto ada = Player().GetRole(9001);
    Open(UIFormConst::Role, CampTypeEnum::None, ada, std::vector{ada});
    Press("UI_RolePanel", "mShareBtn");
    Look("ChatShare");
    Press("ChatShare", "mGuildBtn");
    EXPECT_TRUE(HasText(Global::GetString(337))) << "the player has no guild to share with";
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::ChatShare));
    Press("ChatShare", "mWorldBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::CHATSHAREHERO), R"({"type":0,"heroId":9001})");
    EXPECT_TRUE(HasText(Global::GetString(5477)));
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::ChatShare));
    OpenChat();
    EXPECT_TRUE(HasText("[Ada Ironvow]"));
    t.Run(3);
    SaveScreenshot("ChatHero");
    PressElement("m_ChatMsgBK");
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::RoleInfoTip));
}

TEST_F(ChatTest, UnsupportedMessageIsShownAsPlainText) {
    OpenChat();

    struct Case {
        std::string text, otherFields, shown;
    };

    for (const Case& message : std::vector<Case>{
             {"<size=90>Big</size> <color=#FF0000>news</color>", "textType = 0", "Big news"},
             {"a riddle", "textType = 7", "a riddle"},
             {"my newest hero", "textType = 1, heroInfo = { tabId = 987654, level = 1, glevel = 0, power = 1, attr = {} }",
              "my newest hero"},
             {"my other one", "textType = 1", "my other one"}}) {
        ReceiveMessage(World, 77, message.text, message.otherFields);
        EXPECT_TRUE(HasText(message.shown)) << message.text;
    }
}

TEST_F(ChatTest, UnknownHeadIconIsHidden) {  // rows are reused
    OpenChat();
    ReceiveMessage(World, 78, "?", "textType = 0, headId = 987654");
    EXPECT_FALSE(MessageElement("m_HeadIcon")->ActiveInScene());
    ReceiveMessage(World, 77, "!");
    EXPECT_TRUE(MessageElement("m_HeadIcon")->ActiveInScene());
}

TEST_F(ChatTest, ALongMessageWrapsInItsBubble) {
    OpenChat();
    ReceiveMessage(World, 77, "Oh");
    ReceiveMessage(World, 77,
                   "I have walked around the whole island twice, and there is neither a boat nor a bridge nor anybody who would "
                   "know where they went.");
    const Vec2 brief = MessageElement("m_ChatMsgBK", 1)->Get<Layout>()->Size(),
               wide = MessageElement("m_ChatMsgBK")->Get<Layout>()->Size();
    EXPECT_LT(brief.x, 120);
    EXPECT_EQ(wide.x, 652);
    EXPECT_GT(wide.y, brief.y + 30);
    SaveScreenshot("ChatLong");
}

TEST_F(ChatTest, TranslateButtonTogglesTheTranslation) {
    SDK::current()->m_selectlanguage = true;
    OpenChat();
    ReceiveMessage(World, 77, "À demain, mes amis.");
    for (bool translated : {true, false, true}) {
        PressElement("m_TranslateBtn");
        EXPECT_EQ(HasText("Until tomorrow, my friends."), translated);
        EXPECT_EQ(HasText("À demain, mes amis."), !translated);
    }
    SaveScreenshot("ChatTranslated");
}

TEST_F(ChatTest, DoubleTapShowsTheTranslation) {
    SDK::current()->m_selectlanguage = true;
    Run("launch.TRANSLATE = function(msg) return { code = 0, id = msg.id, ret = 'on top' } end");
    OpenChat();
    ReceiveMessage(World, 77, "no pot");  // as wide as its translation, so that the button does not move
    const Vec2 button = *ScreenCenterOf(*MessageElement("m_TranslateBtn"));
    for (int tap = 0; tap < 2; ++tap) {
        t.Press(button);
        t.Release();
        t.Run(0.2);  // the translation arrives between the taps
    }
    EXPECT_TRUE(HasText("on top"));
}

TEST_F(ChatTest, LateTranslationChangesOnlyItsOwnMessage) {
    SDK::current()->m_selectlanguage = true;
    Run("launch.TRANSLATE = function(msg) wait(2) return { code = 0, id = msg.id, ret = 'Good luck!' } end");
    OpenChat();
    ReceiveMessage(World, 77, "Bonne chance !");
    PressElement("m_TranslateBtn");
    ReceiveMessage(World, 77, "Another one");
    EXPECT_TRUE(HasText("Good luck!"));
    PressElement("m_TranslateBtn");
    Player().m_ChatList.pop_back();
    ReceiveMessage(World, 77, "It took that place");
    EXPECT_TRUE(HasText("It took that place"));
}

// ---- Blocked players and channels
TEST_F(ChatTest, MessagesOfBlockedPlayersAreHidden) {
    OpenChat();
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
    Run("push('CHATLIST', game.CHATLIST())");
    EXPECT_TRUE(std::ranges::none_of(Player().m_ChatList, [](const auto& chat) { return chat->m_gid == 4204; }));
}

TEST_F(ChatTest, ChannelCanBeMutedAndUnmuted) {
    OpenChat();
    Press("UI_ChatPanel", "mSettingBtn");
    SaveScreenshot("ChatSettings");
    Press("UI_ChatSettingWin", "mWorldChatTog");
    Press("UI_ChatSettingWin", "mCloseBtn");
    EXPECT_TRUE(IsShielded(World));
    const std::size_t before = MessageCount(World);
    ReceiveMessage(World, 77, "unheard");
    EXPECT_EQ(MessageCount(World), before);
    Tab("mRecuritTog");
    Tab("mWorldChatTog");
    EXPECT_EQ(WorldList()->Count(), 0);
    Press("UI_ChatPanel", "mSettingBtn");
    EXPECT_TRUE(t.Find<Toggle>("UI_ChatSettingWin", "mWorldChatTog")->On());
    Press("UI_ChatSettingWin", "mWorldChatTog");
    EXPECT_EQ(WorldList()->Count(), static_cast<int>(before)) << "the list below the settings should be updated";
    Tab("mRecuritTog");
    EXPECT_FALSE(IsVisible("mChildWinObj", "UI_ChatSettingWin")) << "another tab should close the settings";
}

TEST_F(ChatTest, VipLevelCanBeHiddenInTheSettings) {
    OpenChat();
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
    EXPECT_TRUE(t.Find<Toggle>("UI_ChatSettingWin", "mHideVipTog")->On()) << "a refused change should be undone";
}

TEST_F(ChatTest, DoubleTapChangesASetting) {
    OpenChat();
    Press("UI_ChatPanel", "mSettingBtn");
    for (const char* setting : {"mHideVipTog", "mWorldChatTog"}) {
        const Ref<Toggle> toggle = t.Find<Toggle>("UI_ChatSettingWin", setting);
        const bool before = toggle->On();
        for (int tap = 0; tap < 2; ++tap) t.Click(toggle);
        t.Run(0.5);
        EXPECT_NE(toggle->On(), before) << setting;
    }
}

// ---- Red points
TEST_F(ChatTest, RedPointsMarkChannelsWithUnreadMessages) {
    JoinGuild();
    auto hasRedPoint = [&] { return Main<Node>("m_ChatRedPoint")->ActiveInScene(); };
    EXPECT_TRUE(hasRedPoint()) << "there should be a point for unread messages";
    OpenChat();
    EXPECT_FALSE(hasRedPoint());
    EXPECT_FALSE(IsVisible("m_GuildRedPoint"));
    ReceiveMessage(Guild, 2101, "boss!");
    EXPECT_TRUE(IsVisible("m_GuildRedPoint"));
    Tab("mGuildChatTog");
    EXPECT_FALSE(IsVisible("m_GuildRedPoint"));
    EXPECT_FALSE(hasRedPoint());
    Press("UI_ChatPanel", "m_HideChatBtn");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::ChatPanel)) << "the window should have closed";
    ReceiveMessage(Recruit, 2101, "join us");
    EXPECT_TRUE(hasRedPoint());
    OpenChat();
    EXPECT_TRUE(IsVisible("m_RecruitRedPoint"));
    EXPECT_TRUE(WorldList()->node().ActiveInScene()) << "the world chat should be open first";
}

TEST_F(ChatTest, RedPointAppearsAfterTheWindowWasDestroyed) {
    OpenChat();
    Press("UI_ChatPanel", "m_HideChatBtn");
    for (UIFormConst window : {UIFormConst::Bag, UIFormConst::MailPanel, UIFormConst::FriendPanel, UIFormConst::PetPanel}) {
        Open(window);
        Close(window);
        t.Run(0.5);
    }
    ASSERT_FALSE(UI_ChatPanel::Instance);
    ReceiveMessage(World, 77, "news");
    EXPECT_TRUE(Main<Node>("m_ChatRedPoint")->ActiveInScene());
    UIManager::RefreshUIForms(UIFormConst::MainUIPanel, {0});
    EXPECT_TRUE(Main<Node>("m_ChatRedPoint")->ActiveInScene()) << "a refresh, as after a fight, should keep the point";
}

TEST_F(ChatTest, NewMessageDoesNotScrollAwayFromOlderOnes) {
    OpenChat();
    for (int i = 0; i < 15; ++i) ReceiveMessage(World, 77, "line");
    EXPECT_TRUE(WorldList()->Row(WorldList()->Count() - 1));
    WorldList()->MoveTo(0);
    ReceiveMessage(World, 77, "the newest");
    EXPECT_TRUE(WorldList()->Row(0));
    EXPECT_FALSE(HasText("the newest"));
    Write("my own");
    EXPECT_TRUE(HasText("my own"));
}

TEST_F(ChatTest, ChatCanBeClosedAfterItsClosingWasInterrupted) {
    OpenChat();
    t.Click(t.Find<Button>("UI_ChatPanel", "m_HideChatBtn"));
    Open(UIFormConst::MailPanel);
    Close(UIFormConst::MailPanel);
    t.Run(0.5);
    Press("UI_ChatPanel", "m_HideChatBtn");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::ChatPanel));
}

TEST_F(ChatTest, MessagesBehindAnotherWindowAreShownWhenItCloses) {
    OpenChat();
    Open(UIFormConst::Bag);
    ASSERT_FALSE(t.Find("UI_ChatPanel", "m_SendBtn"));
    ReceiveMessage(World, 77, "Is anybody listening?");
    Close(UIFormConst::Bag);
    EXPECT_TRUE(HasText("Is anybody listening?"));
    EXPECT_FALSE(IsVisible("m_WorldRedPoint"));
    EXPECT_FALSE(Main<Node>("m_ChatRedPoint")->ActiveInScene());
}

// ---- A bad connection
TEST_F(ChatTest, RefusedOrLostMessageStaysInTheInputField) {
    OpenChat();
    Run("game.ADDCHAT = function() return refuse() end");
    Write("Important!");
    EXPECT_TRUE(HasText(Global::GetString(1017)));
    EXPECT_EQ(InputText(), "Important!");
    Run("game.ADDCHAT = function() end");
    Write("Lost?");
    EXPECT_EQ(InputText(), "Lost?");
    Run("game.ADDCHAT = function() wait(1) return { code = 0 } end");
    Write("First");
    t.Find<InputField>("UI_ChatPanel", "m_InputUI")->SetValue("Second, half writ");
    t.Run(2);
    EXPECT_EQ(InputText(), "Second, half writ");
}

TEST_F(ChatTest, MessageListReplacesOnlyItsOwnChannels) {
    JoinGuild();
    const std::size_t world = MessageCount(World), recruits = MessageCount(Recruit);
    t.ExpectError("the document has no \"type\"");
    Run("push('CHATLIST', { type = -1, chatList = { { gid = 5 } } })");
    EXPECT_EQ(MessageCount(World), world);
    EXPECT_EQ(MessageCount(Guild), 3U);
    Run("push('CHATLIST', { type = 1, chatList = {} })");
    EXPECT_EQ(MessageCount(Guild), 0U);
    EXPECT_EQ(MessageCount(World), world);
    EXPECT_EQ(MessageCount(Recruit), recruits);
    Run("push('CHATLIST', { type = -1, chatList = {} })");
    EXPECT_THAT(Player().m_ChatList, IsEmpty());
}

TEST_F(ChatTest, GuildTabStaysSelectedAfterAReconnect) {
    JoinGuild();
    OpenChat();
    Tab("mGuildChatTog");
    t.Find<InputField>("UI_ChatPanel", "m_InputUI")->SetValue("our secret");
    Run("cut()");
    NetGameManager::sendmsg(GAME_MSG_ID::FRIENDBASEINFO);
    t.Run(8);
    Press("UI_ChatPanel", "m_SendBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::ADDCHAT), R"({"type":1,"chatText":"our secret"})");
}

TEST_F(ChatTest, ReconnectNeitherLosesNorRepeatsMessages) {
    OpenChat();
    Run("local old = game.CHATLIST; game.CHATLIST = function() local all = old(); table.remove(all.chatList, 1); return all end");
    const std::size_t all = Player().m_ChatList.size();
    Run("cut()");
    Write("Still there?");  // starts the reconnect
    t.Until([&] { return HasText("Still there?"); });
    EXPECT_EQ(Player().m_ChatList.size(), all);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::ChatPanel));
    EXPECT_EQ(WorldList()->Count(), static_cast<int>(MessageCount(World)));
}
