/*
 * Runs the same login, payment and exit through each distribution channel, with the phone's side
 * played by the test. A Partner describes one channel: how to create its SDK, which node gets the
 * callbacks, what the phone answers and what the servers should then receive. Use installs the
 * channel and starts the game, StartLogin begins a login, and Answer delivers a callback as the
 * phone would. The tests then compare the messages that reach the sample servers and the calls
 * that reach the phone. The last test does the same for the official channel.
 */
#include <gmock/gmock.h>

#include "core/Global.h"
#include "core/NetWait.h"
#include "core/Utility.h"
#include "data/tables/StageTables.h"
#include "platform/device/App.h"
#include "platform/device/Phone.h"
#include "sdk/Brannoc.h"
#include "sdk/Dorreth.h"
#include "sdk/DrChannel.h"
#include "sdk/Lumbry.h"
#include "sdk/Morvash.h"
#include "sdk/Telvin.h"
#include "sdk/Vantor.h"
#include "support/CityTest.h"
#include "support/SampleTables.h"
#include "support/SampleTest.h"

using testing::HasSubstr;

// A distribution channel, with the calls and responses of its phone for login and payment.
struct Partner {
    // Also becomes the last part of the test's name, so it has to be unique and made of letters
    // and digits.
    const char* name;
    // A function rather than an object, so that each test starts with a new SDK.
    Owned<SDK> (*make)();
    int cid, ctype;  // SDK_Channel and SDK_ChannelType
    const char* node;  // receives the phone's callbacks

    // The phone's callback after a login, and what the login server gets as "other".
    const char* loginCallback = "LoginResultCallBack";
    // The defaults from here on are those shared by several channels; an entry in kPartners names
    // only what differs.
    const char* loginResult = R"({"loginRes":"1","userId":"ab12","token":"fresh","time":42,"sessid":"s7"})";
    // Channels that pass it on join the time and the session of the login result, as in "42##s7".
    const char* other = "";

    // The call with which the client starts a payment, and the phone's callback after it.
    const char* payCall = R"(pay("order-1", "gem", "12", 6.99, "Dawn", "1", "Iris", "1001", "40", "order-1", 1))";
    const char* payCallback;
    // The parts are separated by "#". Some channels append the price as a third part, but the
    // server gets the same message either way.
    const char* payResult = "1#1";

    // GoogleTest finds this by the argument's type and prints the name. Without it a failure would
    // show the parameter as raw bytes.
    friend void PrintTo(const Partner& partner, std::ostream* to) { *to << partner.name; }
};

// Gives every channel a plain function of the same type, which the table can store as a pointer.
template <class Channel>
static Owned<SDK> Make() {
    return MakeOwned<Channel>();
}

// This form of the login result names the user "uid" instead of "userId".
static constexpr const char* kIosLogin = R"({"uid":"ab12","token":"fresh","time":42,"sessid":"s7"})";
// Designated initialisers must keep the order in which Partner declares its fields. One SDK class
// can have two entries: Vantor is listed once for each form of the login callback, while the
// messages expected by the server stay the same.
static const Partner kPartners[] = {
    {.name = "Brannoc",
     .make = Make<Brannoc>,
     .cid = 9702,
     .ctype = 9,
     .node = "BNSDK Connector",
     .loginResult = R"({"loginRes":"1","uid":"ab12","token":"fresh"})",
     .payCall = R"(pay("gem", "gem", "12", 6.99, "Dawn", "1", "Iris", "1001", "40", "order-1", 1))",
     .payCallback = "BrannocPayCallBack"},
    {.name = "Telvin",
     .make = Make<Telvin>,
     .cid = 9302,
     .ctype = 5,
     .node = "TLSDK Connector",
     .other = "42##s7",
     .payCall = R"(Pay("gem", "order-1", 6.99, "order-1", 1, "1001", "Iris", "40", "1"))",
     .payCallback = "TelvinPaySuccessCallBack",
     .payResult = "1#1#6.99"},
    {.name = "Vantor",
     .make = Make<Vantor>,
     .cid = 9402,
     .ctype = 7,
     .node = "VNSDK Connector",
     .other = "42##s7",
     .payCallback = "VantorPayCallBack",
     .payResult = "1#1#6.99"},
    {.name = "VantorIos",
     .make = Make<Vantor>,
     .cid = 9402,
     .ctype = 7,
     .node = "VNSDK Connector",
     .loginCallback = "IosLoginResultCallBack",
     .loginResult = kIosLogin,
     .other = "42##s7",
     .payCallback = "VantorPayCallBack",
     .payResult = "1#1#6.99"},
    {.name = "Dorreth",
     .make = Make<Dorreth>,
     .cid = 9102,
     .ctype = 2,
     .node = "SDK Connector",
     .payCallback = "DRPaySuccessCallBack",
     .payResult = "1#1#6.99"},
    {.name = "DrChannel",
     .make = Make<DrChannel>,
     .cid = 9502,
     .ctype = 6,
     .node = "SDK Connector",
     .payCall = R"(pay("order-1", "6", "12", 6.99, "Dawn", "1", "Iris", "1001", "40", "order-1", 1))",
     .payCallback = "DRPaySuccessCallBack"},
    {.name = "Morvash",
     .make = Make<Morvash>,
     .cid = 9202,
     .ctype = 4,
     .node = "SDK Connector",
     .payCall = R"(gamePay("order-1", "gem", "gem", 1, 6.99, "Dawn", "1", "Iris", "1001", "40", "order-1", 1))",
     .payCallback = "MorvashPayFailedCallBack"},
    {.name = "Lumbry",
     .make = Make<Lumbry>,
     .cid = 9602,
     .ctype = 8,
     .node = "L9SDK Connector",
     .loginCallback = "IosLoginResultCallBack",
     .loginResult = kIosLogin,
     .other = "42##s7",
     .payCallback = "LumbryPayCallBack"},
};

struct ChannelsTest : SampleTest, testing::WithParamInterface<Partner> {
    // The payment and login tests start the real game flow, which needs this table in addition to
    // those of the base class.
    ChannelsTest() { tables.Load<ChallengeData>("Challenge"); }
    SampleTables tables;

    // Puts the channel in place of the current SDK and then starts the game with it. The SDK has
    // to be set and initialised before Launch, so that the start already runs on this channel.
    void Use(Owned<SDK> (*make)()) {
        // Channels other than the official one are used only while this flag is off.
        GameManager::GameData()->m_IsDisableThirdSDK = false;
        // Brannoc receives its callbacks on a node of this name, so the one already in the scene
        // has to go before the new SDK is initialised.
        Scenes::Find("BNSDK Connector")->Destroy();
        SDK::thirdSDK = make();
        SDK::thirdSDK->_Init();
        Launch();
        GameManager::Login()->connectLogin("127.0.0.1", GameManager::GameData()->m_loginport);
    }

    void StartLogin() {
        // Clears an earlier result, so that a value in login can only come from the login started
        // here.
        login.reset();
        SDK::current()->Login({GameManager::Manager(), [this](bool result) { login = result; }});
    }

    // Sends to the node of the current parameter; the callback's name selects the method there.
    void Answer(const std::string& callback, const std::string& result) { Phone::Send(GetParam().node, callback, result); }
};

TEST_P(ChannelsTest, PhoneLoginResultIsSentToTheLoginServer) {
    Use(GetParam().make);
    StartLogin();
    // Gives the client a few frames in which it could wrongly finish the login on its own.
    t.Step(5);
    EXPECT_FALSE(login) << "the login should wait for the phone's response";
    Answer(GetParam().loginCallback, GetParam().loginResult);
    t.Until([&] { return login.has_value(); });
    EXPECT_EQ(login, true);
    const std::string sent = servers->Received(SampleServers::Login, 1);
    // The account's password is derived from the user id: the first 12 digits of the MD5 of
    // "sample" followed by "ab12".
    const std::string password = Utility::GetMD5String("sampleab12").substr(0, 12);
    // The token of the phone arrives as "stoken", while "token" holds the derived password. The
    // expected text stops after the channel's number, so further fields may follow.
    EXPECT_THAT(sent, HasSubstr(R"({"account":"ab12","stoken":"fresh","token":")" + password + R"(","ctype":)" +
                                std::to_string(GetParam().ctype) + R"(,"other":")" + GetParam().other + R"(","cid":)" +
                                std::to_string(GetParam().cid)));
    // The phone's token must not appear in any line of the log.
    EXPECT_THAT(t.Log(), testing::Each(testing::Not(HasSubstr("fresh"))));
}

TEST_P(ChannelsTest, PaymentResultOfThePhoneIsSentToTheServer) {
    Use(GetParam().make);
    StartLogin();
    Answer(GetParam().loginCallback, GetParam().loginResult);
    t.Until([&] { return login.has_value(); });
    EnterGame();
    // These values have to match the name, id and level within payCall.
    PlayerData& player = *GameManager::PlayerData();
    player.m_gid = 1001;
    player.m_name = "Iris";
    player.m_level = 40;
    Global::DoPay("gem");
    t.Run(1);
    EXPECT_EQ(t.PhoneCalls().back(), GetParam().payCall);
    t.Run(1);
    EXPECT_EQ(Sent(GAME_MSG_ID::PAYINFOSTATE), "") << "nothing should be sent before the payment";
    // Has to be set before the answer "1", which has too few parts and is logged as an error.
    t.ExpectError("too short");
    Answer(GetParam().payCallback, "1");
    // Only this complete result may lead to a message. Had the short one been sent as well, the
    // comparison at the end would have to deal with it.
    Answer(GetParam().payCallback, GetParam().payResult);
    t.Until([&] { return !Sent(GAME_MSG_ID::PAYINFOSTATE).empty(); });
    EXPECT_EQ(Sent(GAME_MSG_ID::PAYINFOSTATE), R"({"state":"1","payid":"1"})");
}

TEST_P(ChannelsTest, ExitCanBeCancelledOnlyOnChannelsThatAsk) {
    Use(GetParam().make);
    // Channels on the node "SDK Connector" quit at any answer. The others treat "0" as cancelled
    // and "1" as confirmed.
    const bool asks = std::string(GetParam().node) != "SDK Connector";
    Answer("ExitGameCallBack", "0");
    t.Step(2);
    EXPECT_EQ(App::Quitting(), !asks);
    Answer("ExitGameCallBack", "1");
    t.Step(2);
    EXPECT_TRUE(App::Quitting());
}
// Uses the partner's name instead of an index in the test names, so a failure shows its channel.
INSTANTIATE_TEST_SUITE_P(All, ChannelsTest, testing::ValuesIn(kPartners),
                         [](const auto& info) { return std::string(info.param.name); });

TEST_F(CityTest, OfficialChannelHandlesPhoneCallbacks) {
    Phone::Send("SDK Connector", "SetScreenAdapter", "True");
    t.Step(2);
    EXPECT_TRUE(GameManager::FullScreen());
    // The setting is static and would otherwise stay on for the rest of the test.
    GameManager::SetFullScreen(false);
    // Starting a payment shows the waiting sign, which must stay while the phone reports "0" and
    // disappear at "1".
    SDK::current()->Pay("order-1", "1", ZF_Type::ZF_Google, "12", "gem", "Gem", 6.99, 1);
    EXPECT_TRUE(NetWait::Shown());
    for (const char* state : {"0", "1"}) {  // pending, then complete
        Phone::Send("SDK Connector", "PayCallBack", state);
        t.Step(2);
        EXPECT_EQ(NetWait::Shown(), state[0] == '0');
    }
}
