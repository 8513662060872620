/*
 * Tests the private chat that opens from the list of friends, again with Lua handlers in place of
 * a server. Two friends with different histories are used, so that messages, typed text or late
 * answers of one would be noticed in the window of the other. The message list is requested when a
 * chat opens, and closing it reports the time of reading. Handlers for the list therefore have to
 * be replaced before OpenChat.
 */
#include "platform/ui/InputField.h"
#include "platform/ui/LoopList.h"
#include "support/CityTest.h"

namespace {
constexpr int kWillow = 0, kMarlow = 1;  // rows in the list of friends

struct FriendChatTest : CityTest {
    FriendChatTest() { Open(UIFormConst::FriendPanel); }

    // The row selects the friend, since every entry of the list has a button of the same name. The
    // half second leaves time for the message list to arrive.
    void OpenChat(int row) {
        Press("UI_MyFriendItem", "m_FriendChatBtn", row);
        t.Run(0.5);
    }

    void CloseChat() { Press("UI_FriendChat", "m_CloseBtn"); }

    void Write(const std::string& text) {
        t.Find<InputField>("UI_FriendChat", "m_InputUI")->SetValue(text);
        Press("UI_FriendChat", "m_SendBtn");
    }

    std::string InputText() { return t.Find<InputField>("UI_FriendChat", "m_InputUI")->Value(); }
    bool HasRedPoint(int row) { return t.Find<Node>("UI_MyFriendItem", "m_ChatRedPoint", row)->ActiveInScene(); }

    static std::string MessageFromWillow(const std::string& text) {  // a Lua table
        // The text stands between single quotes, so it must not contain an apostrophe. Both ids
        // are 4001, the one that the requests for Willow's chat carry.
        return "{ gid = 4001, fgid = 4001, name = 'Willow', level = 46, vip = 0, headId = 2001, time = '', teamgid = 0, "
               "chatText = '" +
               text + "' }";
    }

    int MessageCount() { return t.Find<LoopList>("UI_FriendChat", "mLoopListView")->Count(); }
};
}  // namespace

TEST_F(FriendChatTest, MessagesOfTwoFriendsAreKeptApart) {
    OpenChat(kWillow);
    EXPECT_EQ(Sent(GAME_MSG_ID::FRIENDCHATLIST), R"({"fgid":4001})");
    EXPECT_TRUE(HasText("If the boat is still afloat."));
    Write("Save me a seat.");
    EXPECT_EQ(Sent(GAME_MSG_ID::ADDFRIENDCHAT), R"({"fgid":4001,"chatText":"Save me a seat."})");
    EXPECT_EQ(InputText(), "");
    t.Run(3);
    Look("FriendChat");
    // Three earlier messages, the player's own and the answer to it make five.
    EXPECT_EQ(MessageCount(), 5) << "the messages of both players should be shown";
    EXPECT_FALSE(HasText("Are you there? I have found something odd in the dungeon."));
    // Closing is what tells the server that the messages were read, so the request can be checked
    // only afterwards.
    CloseChat();
    EXPECT_EQ(Sent(GAME_MSG_ID::FRIENDCHATTIME), R"({"fgid":4001})");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::FriendChatPanel));
    EXPECT_FALSE(HasRedPoint(kWillow));
    EXPECT_TRUE(HasRedPoint(kMarlow)) << "there should be a point for his new message";
    OpenChat(kMarlow);
    EXPECT_TRUE(HasText("Are you there? I have found something odd in the dungeon."));
    EXPECT_FALSE(HasText("Save me a seat."));
}

TEST_F(FriendChatTest, DoubleTapSendsTheMessageOnce) {
    OpenChat(kWillow);
    const int before = MessageCount();
    // Keeps the first message unanswered for half a second, long enough for the second tap to meet
    // it.
    Run(R"(
        local handler = game.ADDFRIENDCHAT
        game.ADDFRIENDCHAT = function(msg)
            wait(0.5)
            return handler(msg)
        end
    )");
    t.Find<InputField>("UI_FriendChat", "m_InputUI")->SetValue("Save me a seat.");
    for (int tap = 0; tap < 2; ++tap) t.Click(t.Find<Button>("UI_FriendChat", "m_SendBtn"));
    t.Run(1.5);
    EXPECT_EQ(MessageCount(), before + 1);
}

TEST_F(FriendChatTest, TeamInvitationOpensTheTeamArena) {
    OpenChat(kMarlow);
    Look("FriendInvitation");
    // The conditions are met one after the other: first the level is too high, then it suffices
    // but the state is 0, and only a state of 1 opens the arena.
    GameConfigData::Team3v3OpenLevel = 90;
    Press("UI_ChatItem", "m_TeamBtn");
    EXPECT_TRUE(HasText("Opens at level 90"));
    GameConfigData::Team3v3OpenLevel = 1;
    Player().mArenaTeamBaseData.mCurState = 0;
    Press("UI_ChatItem", "m_TeamBtn");
    EXPECT_TRUE(HasText(Global::GetString(5417)));
    Player().mArenaTeamBaseData.mCurState = 1;
    Press("UI_ChatItem", "m_TeamBtn");
    t.Run(1);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::FriendPanel));
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::Team3v3MainWin));
}

TEST_F(FriendChatTest, RedPointMarksANewMessageFromAFriend) {
    // Long enough for the friend to write without being asked.
    t.Run(50);
    EXPECT_TRUE(HasRedPoint(kWillow));
    OpenChat(kWillow);
    EXPECT_TRUE(HasText("The boat has sunk. Come anyway!"));
    EXPECT_FALSE(HasRedPoint(kWillow));
}

TEST_F(FriendChatTest, MessagesBehindAnotherWindowAreShownWhenItCloses) {
    OpenChat(kWillow);
    Open(UIFormConst::Bag);
    // The chat is covered at this moment, so the message has to be stored and shown later.
    Run("push('FRIENDCHATONE', { chatInfo = " + MessageFromWillow("Psst!") + " })");
    Close(UIFormConst::Bag);
    EXPECT_TRUE(HasText("Psst!"));
}

// ---- A bad connection
TEST_F(FriendChatTest, LateMessageListIsNotShownForAnotherFriend) {
    // Only Willow's list is held back for 3 seconds; Marlow's comes at once.
    Run(R"(
        local handler = game.FRIENDCHATLIST
        game.FRIENDCHATLIST = function(msg)
            if msg.fgid == 4001 then wait(3) end
            return handler(msg)
        end
    )");
    OpenChat(kWillow);
    EXPECT_EQ(MessageCount(), 0);
    t.Find<InputField>("UI_FriendChat", "m_InputUI")->SetValue("Dear Willow");
    CloseChat();
    OpenChat(kMarlow);
    EXPECT_EQ(InputText(), "") << "the text for another friend should not be kept";
    // Waits past the 3 seconds, so Willow's list has arrived while Marlow's chat is open. His
    // single message must still be the only one shown.
    t.Run(4);
    EXPECT_EQ(MessageCount(), 1);
    EXPECT_TRUE(HasText("We need a third one for the team arena."));
}

TEST_F(FriendChatTest, ChatWorksWithoutTheMessageList) {
    Run("game.FRIENDCHATLIST = function() end");
    OpenChat(kWillow);
    Write("Are you there?");
    t.Run(2);
    // The earlier messages never came, so only the player's own and the friend's answer are there.
    EXPECT_EQ(MessageCount(), 2);
}

TEST_F(FriendChatTest, RefusedMessageStaysInTheInputField) {
    OpenChat(kWillow);
    Run("game.ADDFRIENDCHAT = function() return refuse() end");
    Write("Hello?");
    EXPECT_EQ(InputText(), "Hello?");
    t.ExpectError("the document has no");
    // An entry without the needed fields makes the list unusable, and the three messages already
    // shown must survive it.
    Run("push('FRIENDCHATLIST', { code = 0, chatList = { { gid = 4001 } } })");
    EXPECT_EQ(MessageCount(), 3);
    // When the list for the next friend is refused, the window has to be empty instead of keeping
    // the messages of the previous one.
    Run("game.FRIENDCHATLIST = function() return refuse() end");
    CloseChat();
    OpenChat(kMarlow);
    EXPECT_EQ(MessageCount(), 0);
}

TEST_F(FriendChatTest, MessagesMissedOfflineAppearAfterAReconnect) {
    OpenChat(kWillow);
    // The message is added to the server's own list and not pushed, and the connection is cut at
    // once. The player can learn of it only by asking for the list again.
    Run("table.insert(game.FRIENDCHATLIST({ fgid = 4001 }).chatList, " + MessageFromWillow("Where did you go?") + ") cut()");
    // Sending needs a connection and so starts the reconnect.
    Write("Back again.");
    t.Until([&] { return HasText("Where did you go?") && HasText("Back again."); });
}
