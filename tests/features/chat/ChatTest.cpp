/*
 * Plays a user of the public chat against a scripted server and checks three places: the request
 * as sent, the player's m_ChatList and the text on the screen. Lua passed to Run replaces the
 * functions that answer requests, so a test can delay, refuse or drop an answer, push messages or
 * cut the connection. Such a replacement has to be in place before the request it should affect.
 * Time passes only as the test runs it, which lets a step fall between a request and its answer.
 */
#include "features/chat/ChatTest.h"

#include "platform/ui/FindElement.h"
#include "platform/ui/Layout.h"
#include "ui/input/UWPInput.h"

using namespace ChatChannels;
using testing::IsEmpty;

// ---- Messages
TEST_F(ChatTest, SentMessageAppearsInTheWorldChat) {
    OpenChat();
    Look("ChatWorld");
    Write("Good evening!");
    // The request is compared as printed text, so the order of its fields counts as well as their
    // values.
    EXPECT_EQ(Sent(GAME_MSG_ID::ADDCHAT), R"({"type":0,"chatText":"Good evening!"})");
    EXPECT_TRUE(HasText("Good evening!"));
    EXPECT_EQ(InputText(), "");
    t.Run(3);
    EXPECT_TRUE(HasText("Well said, Iris."));
    SaveScreenshot("ChatAnswered");
    // An empty text must add nothing, or the count below would be higher than 7.
    Write("");
    EXPECT_EQ(MessageCount(World), 7U);
}

TEST_F(ChatTest, ReturnKeySendsTheMessageAndKeepsTheFocus) {
    OpenChat();
    // The field is clicked only once, before the loop. The second line can therefore arrive only
    // if Return has left the focus in the field.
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
    // The answer takes half a second, so the second tap comes while the first message is still
    // unanswered.
    Run(R"(
        local handler = game.ADDCHAT
        game.ADDCHAT = function(msg)
            wait(0.5)
            return handler(msg)
        end
    )");
    // Write would press the button only once, so the text is set here and the two clicks follow
    // without time between them.
    t.Find<InputField>("UI_ChatPanel", "m_InputUI")->SetValue("Good evening!");
    for (int tap = 0; tap < 2; ++tap) t.Click(t.Find<Button>("UI_ChatPanel", "m_SendBtn"));
    t.Run(2);
    EXPECT_EQ(std::ranges::count(Player().m_ChatList, "Good evening!", [](const auto& chat) { return chat->m_chatText; }), 1);
}

// As when the player changes networks: nothing arrives any more, and only later does the connection end.
TEST_F(ChatTest, MessageCanBeSentAgainAfterALostConnection) {
    OpenChat();
    // The first request gets no answer for 5 seconds and then loses its connection. The normal
    // handler is put back before the cut, because the second attempt has to succeed.
    Run(R"(
        local handler = game.ADDCHAT
        function game.ADDCHAT()
            wait(5)
            game.ADDCHAT = handler
            cut()
        end
    )");
    Write("Hello?");
    EXPECT_TRUE(t.Until([this] { return HasText(Global::GetString(1100105)); }));
    EXPECT_EQ(InputText(), "Hello?");
    // The text is still in the field, so pressing the button is enough to send it again. The field
    // becoming empty shows that the server has accepted it.
    Press("UI_ChatPanel", "m_SendBtn");
    EXPECT_TRUE(t.Until([this] { return InputText().empty(); }));
}

TEST_F(ChatTest, MessageCanBeTypedInTheDevicesInputDialog) {
    MethodStub own("Global", "NeedSpecInput", [](std::span<Value>) -> Value { return true; });
    // Stands in for the device's dialog: as soon as it is asked to open, it closes with a finished
    // text.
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
    // Sends the complete list again while its messages are already known. The count below stays at
    // 1 only if known messages are not added a second time.
    Run("push('CHATLIST', game.CHATLIST())");
    t.Run(40);
    EXPECT_EQ(std::ranges::count_if(Player().m_ChatList,
                                    [](const auto& one) { return one->m_chatText.starts_with("The marketplace has moonlight"); }),
              1);
}

TEST_F(ChatTest, HeroCanBeSharedInTheWorldChat) {
    const auto ada = Player().GetRole(9001);
    Open(UIFormConst::Role, CampTypeEnum::None, ada, std::vector{ada});
    Press("UI_RolePanel", "mShareBtn");
    Look("ChatShare");
    // Without a guild the attempt must only show a notice and leave the window open, so that the
    // world can still be chosen afterwards.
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
    // A click on the bubble of a shared hero opens the hero's details, which shows that the
    // message carries more than the name in brackets.
    PressElement("m_ChatMsgBK");
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::RoleInfoTip));
}

TEST_F(ChatTest, UnsupportedMessageIsShownAsPlainText) {
    OpenChat();

    // otherFields is Lua source that goes into the message's table, while shown is the text
    // expected on the screen.
    struct Case {
        std::string text, otherFields, shown;
    };

    // The cases are markup that must not be applied, a textType of 7, a hero whose tabId is
    // 987654, and a hero message without heroInfo. In the last three the text itself has to remain
    // readable.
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
    // This message uses the default headId. If a reused row kept the hidden state of the message
    // before, its icon would be missing here.
    ReceiveMessage(World, 77, "!");
    EXPECT_TRUE(MessageElement("m_HeadIcon")->ActiveInScene());
}

TEST_F(ChatTest, ALongMessageWrapsInItsBubble) {
    OpenChat();
    ReceiveMessage(World, 77, "Oh");
    ReceiveMessage(World, 77,
                   "I have walked around the whole island twice, and there is neither a boat nor a bridge nor anybody who would "
                   "know where they went.");
    // Counted from the end, 1 is the short message and 0 the long one. The short bubble shrinks to
    // its text, while the long one stops at a width of 652 and grows in height instead.
    const Vec2 brief = MessageElement("m_ChatMsgBK", 1)->Get<Layout>()->Size();
    const Vec2 wide = MessageElement("m_ChatMsgBK")->Get<Layout>()->Size();
    EXPECT_LT(brief.x, 120);
    EXPECT_EQ(wide.x, 652);
    EXPECT_GT(wide.y, brief.y + 30);
    SaveScreenshot("ChatLong");
}

TEST_F(ChatTest, TranslateButtonTogglesTheTranslation) {
    SDK::current()->m_selectlanguage = true;
    OpenChat();
    ReceiveMessage(World, 77, "À demain, mes amis.");
    // Starts with the original text, so the first and third press show the translation and the
    // second brings the original back. Only one of the two may be visible at a time.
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
    // The position is taken once, so both taps hit the same point of the screen even though the
    // row changes in between.
    const Vec2 button = *ScreenCenterOf(*MessageElement("m_TranslateBtn"));
    for (int tap = 0; tap < 2; ++tap) {
        t.Press(button);
        t.Release();
        t.Run(0.2);  // the translation arrives between the taps
    }
    // Two separate presses would switch back to the original. The second tap of a double tap must
    // not do that.
    EXPECT_TRUE(HasText("on top"));
}

TEST_F(ChatTest, LateTranslationChangesOnlyItsOwnMessage) {
    SDK::current()->m_selectlanguage = true;
    // The answer takes 2 seconds and PressElement uses only half of one, so the list can change
    // while a translation is under way.
    Run(R"(
        launch.TRANSLATE = function(msg)
            wait(2)
            return { code = 0, id = msg.id, ret = 'Good luck!' }
        end
    )");
    OpenChat();
    ReceiveMessage(World, 77, "Bonne chance !");
    PressElement("m_TranslateBtn");
    ReceiveMessage(World, 77, "Another one");
    EXPECT_TRUE(HasText("Good luck!"));
    // Now the newest message waits for its translation, is removed, and another takes its index in
    // the list. The late answer must not be written over the newcomer, as it would be if it were
    // matched by position.
    PressElement("m_TranslateBtn");
    Player().m_ChatList.pop_back();
    ReceiveMessage(World, 77, "It took that place");
    EXPECT_TRUE(HasText("It took that place"));
}

TEST_F(ChatTest, NewMessageDoesNotScrollAwayFromOlderOnes) {
    OpenChat();
    // Fifteen lines are more than the window can show, which the check for the missing newest text
    // below depends on.
    for (int i = 0; i < 15; ++i) ReceiveMessage(World, 77, "line");
    // Row gives a result only for a message that currently has a row, so this tells that the list
    // has followed to its end.
    EXPECT_TRUE(WorldList()->Row(WorldList()->Count() - 1));
    WorldList()->MoveTo(0);
    ReceiveMessage(World, 77, "the newest");
    EXPECT_TRUE(WorldList()->Row(0));
    EXPECT_FALSE(HasText("the newest"));
    // The player's own message is the exception: it scrolls the list to the end.
    Write("my own");
    EXPECT_TRUE(HasText("my own"));
}

TEST_F(ChatTest, ChatCanBeClosedAfterItsClosingWasInterrupted) {
    OpenChat();
    // No time is run after this click, so the mail window opens while the chat is still closing.
    // The later press must find a window that can be closed again.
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
    // Makes sure that the chat is really hidden; otherwise the message below would arrive in a
    // visible window and prove nothing.
    ASSERT_FALSE(t.Find("UI_ChatPanel", "m_SendBtn"));
    ReceiveMessage(World, 77, "Is anybody listening?");
    Close(UIFormConst::Bag);
    EXPECT_TRUE(HasText("Is anybody listening?"));
    // The message counts as read once the window shows it, so neither the tab nor the main screen
    // may keep a red point.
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
    // This handler returns nothing, which the player sees as a message without an answer.
    Run("game.ADDCHAT = function() end");
    Write("Lost?");
    EXPECT_EQ(InputText(), "Lost?");
    Run(R"(
        game.ADDCHAT = function()
            wait(1)
            return { code = 0 }
        end
    )");
    Write("First");
    // The next text is typed while the first message waits for its answer. That answer must not
    // clear the field, since the text in it is no longer the one sent.
    t.Find<InputField>("UI_ChatPanel", "m_InputUI")->SetValue("Second, half writ");
    t.Run(2);
    EXPECT_EQ(InputText(), "Second, half writ");
}

TEST_F(ChatTest, MessageListReplacesOnlyItsOwnChannels) {
    JoinGuild();
    const std::size_t world = MessageCount(World);
    const std::size_t recruits = MessageCount(Recruit);
    // The error has to be announced before the push that causes it.
    t.ExpectError("the document has no \"type\"");
    // A type of -1 addresses every channel, but one entry lacks its fields. The whole list is then
    // dropped and the old messages stay.
    Run("push('CHATLIST', { type = -1, chatList = { { gid = 5 } } })");
    EXPECT_EQ(MessageCount(World), world);
    EXPECT_EQ(MessageCount(Guild), 3U);
    // A type of 1 empties the guild's channel alone; the other two keep their counts.
    Run("push('CHATLIST', { type = 1, chatList = {} })");
    EXPECT_EQ(MessageCount(Guild), 0U);
    EXPECT_EQ(MessageCount(World), world);
    EXPECT_EQ(MessageCount(Recruit), recruits);
    Run("push('CHATLIST', { type = -1, chatList = {} })");
    EXPECT_THAT(Player().m_ChatList, IsEmpty());
}

TEST_F(ChatTest, ReconnectNeitherLosesNorRepeatsMessages) {
    OpenChat();
    // From now on the list lacks its first message. With n messages before, one is dropped and the
    // new one is added, so the total must be n again. A list that was merged instead of replaced
    // would give more.
    Run(R"(
        local old = game.CHATLIST
        game.CHATLIST = function()
            local all = old()
            table.remove(all.chatList, 1)
            return all
        end
    )");
    const std::size_t all = Player().m_ChatList.size();
    Run("cut()");
    Write("Still there?");  // starts the reconnect
    t.Until([&] { return HasText("Still there?"); });
    EXPECT_EQ(Player().m_ChatList.size(), all);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::ChatPanel));
    EXPECT_EQ(WorldList()->Count(), static_cast<int>(MessageCount(World)));
}
