// Daily rewards, and gift codes.
#include "features/activities/ActivitiesTest.h"
#include "platform/base/Format.h"
#include "platform/ui/InputField.h"
#include "platform/ui/LoopList.h"

using testing::Contains;
using testing::HasSubstr;

namespace {
struct SignInTest : CityTest {
    // Shows the days collected in the current round of 30, for example "1/30".
    std::string SignedIn() { return t.Find<Text>("SignInCalendar", "mSignInNum")->text; }
    bool CanSignIn() { return t.Find<Button>("SignInCalendar", "mSignInBtn")->interactable; }
    // Days count from 1 and the items from 0, so day 3 is item 2.
    bool Has(const char* part, int day) { return t.Find<Node>("UI_EveryDayLoginAwardItem", part, day - 1)->Active(); }

    // The tests below show how the fields work together. With status 1 the reward of the position
    // can be collected, so 30 counts as 29 days. With status 2 it has been collected and 30 counts
    // as 30. Status 0 waits for the next day, which begins after the given seconds.
    void SendSignInfo(int position, int status, int seconds = 0) {
        // Format fills in only the numbered placeholders; the other braces belong to the Lua
        // tables.
        Run(Format("push('SIGNINFO', { code = 0, signInInfo = { signInPos = {0}, signInStatus = {1}, timeSec = {2} } })",
                   position, status, seconds));
    }
};

struct CodesTest : ActivitiesTest {
    // Runs before each test body, so the tests start with the code page open.
    CodesTest() { Hub()->Select(GameConfigData::mCdKeyPayGuid); }

    // Types the code and sends it, then leaves 0.3 s for the answer.
    void Enter(const std::string& code) {
        t.Find<InputField>(kPage, "mCdKeyInput")->SetValue(code);
        Press(kPage, "mBtn");
        t.Run(0.3);
    }

    // Gives the label of the button, which is a countdown such as "(5)" while the button is
    // blocked. The method hides the class of the same name, so the tests have to write ::Button
    // for the type.
    std::string Button() { return t.Find<Text>(kPage, "mBtnDesc")->text; }
    static constexpr const char* kPage = "UI_WonderfulActivityCdKeyWin";
};
}  // namespace

TEST_F(SignInTest, DailyRewardCanBeCollectedOncePerDay) {
    EXPECT_TRUE(Main<Image>("mSignRedPoint")->Enabled());
    Press("UI_Main", "m_signBtn");
    EXPECT_EQ(SignedIn(), "1/30");
    EXPECT_TRUE(Has("m_CurDay", 2));
    const int before = Player().GetItemCount(6);
    Press("SignInCalendar", "mSignInBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::RECEIVELOGINAWARD), "{}");
    EXPECT_EQ(Player().GetItemCount(6), before + 200);
    EXPECT_EQ(SignedIn(), "2/30");
    EXPECT_TRUE(Has("mMaskObj", 2));
    EXPECT_TRUE(Has("m_Time", 3));
    EXPECT_FALSE(CanSignIn());
    EXPECT_FALSE(Main<Image>("mSignRedPoint")->Enabled());
    t.Run(3);
    Look("SignIn");
    // The next day begins 12 hours after the start of the test. The seconds that have passed since
    // then bring the countdown just below 12:00:00.
    EXPECT_THAT(t.Find<Text>("UI_EveryDayLoginAwardItem", "m_Time", 2)->text, testing::StartsWith("11:59:"));
    // Moves the clock to the next day while the window stays open; the 2 s after it let the
    // countdown notice.
    Clock::Advance(12 * 3600);
    t.Run(2);
    EXPECT_TRUE(CanSignIn()) << "the new day should begin in the open window";
}

TEST_F(SignInTest, CalendarStartsAgainAfterThirtyDays) {
    Open(UIFormConst::SignPanel);
    SendSignInfo(0, 0);
    EXPECT_EQ(SignedIn(), "0/30");
    SendSignInfo(30, 1);
    EXPECT_EQ(SignedIn(), "29/30");
    // With five rewards in a row of the list, day 30 is in row (30 - 1) / 5 = 5, so the list has
    // to scroll there by itself.
    EXPECT_TRUE(t.Find<LoopList>("SignInCalendar", "mLoopListView")->Row(5)) << "today's reward should be visible";
    SendSignInfo(30, 2);
    EXPECT_EQ(SignedIn(), "30/30");
    EXPECT_FALSE(CanSignIn());
    // Position 31 is the first day of the second round, so the count starts again and day 1 shows
    // the countdown.
    SendSignInfo(31, 0, 5);
    EXPECT_EQ(SignedIn(), "0/30");
    EXPECT_TRUE(Has("m_Time", 1));
    // Two rounds of 30 rewards end with position 60, so 61 has nothing to show.
    SendSignInfo(61, 1);
    EXPECT_THAT(t.Texts(t.Find<Node>("SignInCalendar", "mLoopListView")), testing::IsEmpty())
        << "there should be no rewards after the table's second round";
}

TEST_F(SignInTest, SignInCanBeRetriedAfterARefusedOrLostResponse) {
    Open(UIFormConst::SignPanel);
    // The handler is stored in a global because a later script calls it; a local would end with
    // this script.
    Run(R"(
        handler = game.RECEIVELOGINAWARD
        game.RECEIVELOGINAWARD = function() return refuse() end
    )");
    Press("SignInCalendar", "mSignInBtn");
    EXPECT_TRUE(HasText(Global::GetString(1017)));
    EXPECT_EQ(SignedIn(), "1/30");
    // Without a return value there is no response at all. The button must not stay blocked by the
    // request that got none.
    Run("game.RECEIVELOGINAWARD = function() end");
    Press("SignInCalendar", "mSignInBtn");
    EXPECT_TRUE(CanSignIn());
    // The reward is given while push does nothing, so the client cannot learn of it. The real push
    // and the handler are put back before cut(), as the client needs them once it has reconnected.
    Run(R"(
        function game.RECEIVELOGINAWARD()  -- gives the reward, but sends nothing and closes the connection
            local original_push = push
            push = function() end
            handler()
            push = original_push
            game.RECEIVELOGINAWARD = handler
            cut()
        end
    )");
    Press("SignInCalendar", "mSignInBtn");
    EXPECT_TRUE(t.Until([&] { return SignedIn() == "2/30"; })) << "the client should reconnect by itself";
    t.Run(1);
    t.ExpectError("timeSec");
    // The first message lacks timeSec and the second is a refusal. Neither may change the
    // calendar, although the first one names position 9.
    Run(R"(
        push('SIGNINFO', { code = 0, signInInfo = { signInPos = 9, signInStatus = 1 } })
        push('SIGNINFO', refuse())
    )");
    EXPECT_EQ(SignedIn(), "2/30");
}

TEST_F(SignInTest, AnnouncementOpensTheSignInCalendar) {
    Press("UI_Main", "m_signInfoBtn");
    Look("SignInfo");
    Press("UI_SignInfoPanel", "m_SignBtn");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::SignInfoPanel));
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::SignPanel));
}

TEST_F(SignInTest, SignInIsAlsoAvailableInTheActivityWindow) {
    Open(UIFormConst::Activity);
    EXPECT_TRUE(t.Find<Node>("UI_SignInBtn", "mRedPoint")->Active());
    Press("UI_SignInBtn", "mBtn");
    Look("ActivitySignIn");
    Press("SignInCalendar", "mSignInBtn");
    t.Run(0.5);
    // The calendar here shares its data with the separate window, so the same count is expected
    // and the red point of the tab has to go out.
    EXPECT_EQ(SignedIn(), "2/30");
    EXPECT_FALSE(t.Find<Node>("UI_SignInBtn", "mRedPoint")->Active());
    t.Click(t.Find<Node>("UI_WonderfulActivityPanel", "mTags[1]"));  // already selected
    EXPECT_TRUE(HasText("The city hangs out its lanterns. Take part, and take something home."));
}

// ---- Codes
TEST_F(CodesTest, GiftCodeCanBeRedeemedOnlyOnce) {
    Look("ActivityCode");
    const auto letters = Player().m_MailList.size();
    Enter("LANTERN");
    // Only the beginning is compared, since the player's id follows.
    EXPECT_THAT(Sent(GAME_MSG_ID::REDEEM), HasSubstr(R"({"redeemcode":"LANTERN","cid":)"));
    EXPECT_TRUE(HasText("A gift is in your mail"));
    EXPECT_EQ(Player().m_MailList.size(), letters + 1);
    EXPECT_EQ(Button(), "(5)");
    EXPECT_FALSE(t.Find<::Button>(kPage, "mBtn")->interactable);
    t.Run(2);
    EXPECT_EQ(Button(), "(3)");
    // The other page is open for 4 s, longer than the 3 s left, so the countdown has to end while
    // its label is hidden. The typed code must still be there on return, as the next press sends
    // it again.
    Hub()->Select(101);
    t.Run(4);
    Hub()->Select(GameConfigData::mCdKeyPayGuid);
    EXPECT_EQ(Button(), "Redeem") << "the countdown should go on while another page is open";
    EXPECT_EQ(t.Find<InputField>(kPage, "mCdKeyInput")->Value(), "LANTERN");
    Press(kPage, "mBtn");
    EXPECT_TRUE(HasText("This code has been used"));
}

TEST_F(CodesTest, TheLongestCodeStillFitsIntoAMessage) {
    std::string code;
    // Each lantern takes four bytes in UTF-8, so this makes 12000 bytes. Two lanterns side by side
    // in the request show that the characters arrive whole.
    for (int i = 0; i < 3000; ++i) code += "🏮";
    Enter(code);
    EXPECT_THAT(Sent(GAME_MSG_ID::REDEEM), HasSubstr("🏮🏮"));
    EXPECT_TRUE(HasText("Nobody knows this code"));
}

TEST_F(CodesTest, CodePageIsHiddenWhenGiftCodesAreDisabled) {
    // Builds the list of activities anew with each call, so the second call sees the stub.
    const auto isAsked = [] {
        return std::ranges::count(ActivityEntries(ActivityType::Wonderful), GameConfigData::mCdKeyPayGuid) > 0;
    };
    EXPECT_TRUE(isAsked());
    // The named object lives until the end of the test and so covers the call below; a temporary
    // would be destroyed at the end of its statement.
    MethodStub closed{"GameManager", "OpenCdkey", [](std::span<Value>) -> Value { return false; }};
    EXPECT_FALSE(isAsked());
}
