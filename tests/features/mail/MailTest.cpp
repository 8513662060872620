/*
 * Plays the mail window against the scripted servers and compares what it shows, what it sends and
 * what the player's data holds. The fixture opens the window once the city is up, so a test begins
 * with the first letter selected and already reported as read. Tests then change the mailbox with
 * Lua on the servers or with presses in the window. Row numbers count from 0 at the top of the
 * list, while letters in Lua count from 1.
 */
#include "platform/ui/LoopList.h"
#include "support/CityTest.h"

using testing::Contains;
using testing::HasSubstr;

namespace {
struct MailTest : CityTest {
    MailTest() { Open(UIFormConst::MailPanel); }
    std::string ButtonText() { return t.Find<Text>("UI_MailPanel", "m_ReceiveBtnDesc")->text; }
    std::size_t MailCount() { return Player().m_MailList.size(); }
};
}  // namespace

TEST_F(MailTest, LetterCanBeDeletedOnceItsGiftsAreCollected) {
    EXPECT_EQ(Sent(GAME_MSG_ID::MAILREAD), R"({"mailId":1})") << "the first letter should be marked as read at once";
    Look("Mail");
    // The amount is read before the press, so the check measures the gain and does not depend on
    // the sample player's gold.
    const auto gold = Player().m_gold;
    Press("UI_MailPanel", "m_ReceivedBtn");
    t.Run(0.5);
    EXPECT_EQ(Player().m_gold, gold + 10000);
    EXPECT_EQ(ButtonText(), Global::GetString(1021));
    t.Run(3);
    // The button that collected the gifts has changed its caption, and a second press on it now
    // has to delete the letter.
    Press("UI_MailPanel", "m_ReceivedBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::MAILDEL), R"({"mailId":1})");
    // The sample mailbox holds four letters, three from the system and one from a player, so one
    // deletion leaves three.
    EXPECT_EQ(MailCount(), 3U);
    EXPECT_THAT(t.Texts(), Contains(HasSubstr("<color=#FD0000>")))
        << "the next letter should be shown, with a hero's name in colour";
}

TEST_F(MailTest, UpdateOfAnotherLetterKeepsTheSelection) {
    Press("UI_MailItem", "m_SelectedBtn", 1);
    const std::string shown = t.Find<Text>("UI_MailPanel", "m_MailContentTitle")->text;
    // The update changes the title to 'Other', so a window that jumped to the updated letter would
    // show that title below.
    Run(R"(local letter = game.MAILLIST().mailList[3]
           letter.mailTitle = 'Other'
           letter.state = 1
           push('MAILONE', { mailInfo = letter }))");
    EXPECT_EQ(t.Find<Text>("UI_MailPanel", "m_MailContentTitle")->text, shown);
}

TEST_F(MailTest, NewLetterKeepsTheSelection) {
    Press("UI_MailItem", "m_SelectedBtn", 1);
    const std::string shown = t.Find<Text>("UI_MailPanel", "m_MailContentTitle")->text;
    // The new letter takes row 0 and moves the selected one from row 1 to row 2. A selection
    // remembered as a row number would now show another letter.
    Run("send_letter('News', '', 'The Council')");
    EXPECT_EQ(t.Find<Text>("UI_MailPanel", "m_MailContentTitle")->text, shown);
    EXPECT_TRUE(t.Find<Node>("UI_MailItem", "m_MailUnRead", 0)->ActiveInScene())
        << "the new letter should be unread, at the top of the list";
}

TEST_F(MailTest, SelectingALetterScrollsItsTextToTheTop) {
    // Sixty repeats of 35 characters make 2100, enough to need scrolling. Both letters have the
    // same text, so a change of height cannot reset the position by itself.
    Run(R"(local story = string.rep('Once upon a time there was a town. ', 60)
           for _, title in ipairs { 'One', 'Two' } do send_letter(title, story, 'The Council') end)");
    Ref<ScrollView> text = t.Find<Node>("UI_MailPanel", "m_ScrollRectContent")->Above<ScrollView>();
    // A vertical position of 0 is the bottom and 1 is the top, so the text starts out fully
    // scrolled down.
    text->SetPosition({0, 0});
    Press("UI_MailItem", "m_SelectedBtn", 1);
    EXPECT_NEAR(text->Position().y, 1, 0.01);
}

TEST_F(MailTest, OpeningTheWindowScrollsToTheSelectedLetter) {
    Run("for i = 1, 12 do send_letter('Letter ' .. i, '', 'The Council') end");
    Ref<LoopList> list = t.Find<LoopList>("UI_MailPanel", "mLoopListViewSys");
    // Three system letters and twelve new ones fill rows 0 to 14, so this moves to the last row.
    list->MoveTo(14);
    // A row outside the view has no item, which proves that the list really was scrolled away
    // before the window closes.
    EXPECT_FALSE(list->Row(0));
    Close(UIFormConst::MailPanel);
    Open(UIFormConst::MailPanel);
    EXPECT_TRUE(list->Row(0));
}

TEST_F(MailTest, PlayerMailIsListedAndDeletedSeparately) {
    t.Click(t.Find<Node>("UI_MailPanel", "m_PlayerMailTog"));
    t.Run(0.5);
    EXPECT_THAT(t.Texts(), Contains("Willow"));
    // Switching to the players' letters selects the first of them, which reports it as read
    // without a further press.
    EXPECT_EQ(Sent(GAME_MSG_ID::MAILREAD), R"({"mailId":4})");
    Look("MailPlayers");
    Press("UI_MailPanel", "m_OneKeyDelBtn");
    Press("MsgBox", "m_OkBtn");
    // Type 1 limits the deletion to players' letters, so the three system letters must survive.
    EXPECT_EQ(Sent(GAME_MSG_ID::MAILALLDEL), R"({"mailType":1})");
    EXPECT_EQ(MailCount(), 3U);
    EXPECT_THAT(t.Texts(), Contains(Global::GetString(5060)).Times(1));
}

TEST_F(MailTest, CollectAllTakesTheGiftsOfAllSystemMail) {
    const auto gold = Player().m_gold;
    const auto petFood = Player().GetItemCount(24);
    Press("UI_MailPanel", "m_OneKeyReceivedBtn");
    EXPECT_EQ(Player().m_gold, gold + 10000) << "should come from the first letter";
    EXPECT_EQ(Player().GetItemCount(24), petFood + 10) << "should come from the second letter";
    // Collecting everything must leave the player's letter untouched, even its unread state.
    for (const auto& letter : Player().m_MailList)
        EXPECT_EQ(letter->state, letter->mailType == MailInfo::FromSystem ? MailInfo::Received : MailInfo::Unread);
    // The box opened by collecting lies over the mail window and has to go before the button can
    // be pressed again.
    Close(UIFormConst::MsgBox);
    Press("UI_MailPanel", "m_OneKeyReceivedBtn");
    EXPECT_TRUE(HasText(Global::TextOf(5541)));
}

TEST_F(MailTest, NewLetterBehindAnotherWindowKeepsTheSelection) {
    Press("UI_MailItem", "m_SelectedBtn", 1);
    const std::string shown = t.Find<Text>("UI_MailPanel", "m_MailContentTitle")->text;
    Open(UIFormConst::Bag);
    Run("send_letter('News', 'The bridge is gone again.', 'The Council')");
    Close(UIFormConst::Bag);
    // Three system letters and the new one make four, so the list did take in the letter that came
    // while it was covered.
    EXPECT_EQ(t.Find<LoopList>("UI_MailPanel", "mLoopListViewSys")->Count(), 4);
    EXPECT_EQ(t.Find<Text>("UI_MailPanel", "m_MailContentTitle")->text, shown);
}

TEST_F(MailTest, LateReadResponseClearsTheRedPoint) {
    DelayRequests("MAILREAD", 3);
    // With the gifts of the older letters marked as collected, the new letter is what keeps the
    // red point lit.
    Run(R"(for _, letter in ipairs(game.MAILLIST().mailList) do letter.state = 2 end -- all gifts are collected
           push('MAILLIST', game.MAILLIST())
           send_letter('News', 'The bridge is gone again.', 'The Council'))");
    Press("UI_MailItem", "m_SelectedBtn", 0);
    Close(UIFormConst::MailPanel);
    // The response is still on its way here. Without this check the test would also pass if the
    // point had never been lit.
    ASSERT_TRUE(Main<Node>("m_MailRedPoint")->ActiveInScene());
    t.Run(3);
    EXPECT_FALSE(Main<Node>("m_MailRedPoint")->ActiveInScene());
}

TEST_F(MailTest, GiftsCanBeCollectedAfterOpeningDuringARequest) {
    Close(UIFormConst::MailPanel);
    // The guild request stays unanswered for two seconds and is then refused, so the mail window
    // opens while it is pending. The three seconds below outlast it.
    Run(R"(send_letter('News', '', 'The Council', { { 1, 5 } })
           game.GUILDLIST = function() wait(2) return refuse() end)");
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDLIST);
    Open(UIFormConst::MailPanel);
    t.Run(3);
    Press("UI_MailPanel", "m_ReceivedBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::MAILRECEIVE), R"({"mailId":5})") << "the gifts should be collected";
}
