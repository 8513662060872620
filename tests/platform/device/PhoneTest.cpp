/*
 * Tests both directions between the game and the phone: messages sent to a node by name, and calls
 * made on phone objects. Messages and callbacks are held back until the next frame, so the tests
 * check that nothing was heard before Step and everything after it.
 */
#include "platform/device/Phone.h"

#include <gmock/gmock.h>

#include <thread>

#include "platform/base/Event.h"
#include "platform/base/Method.h"
#include "support/Test.h"

namespace {
struct Shop : Component {
    FIELDS(Shop, Component)
    METHODS(Shop, OnPaid, OnClosed)
    std::string heard;
    void OnPaid(const std::string& result) { heard += result + ";"; }
    void OnClosed() { heard += "closed;"; }
};

// A static member of a class template is only instantiated when used, so this reference is what
// brings in the class information of Shop.
[[maybe_unused]] const ClassInfo& g_shop = Registered<Shop>::info;
}  // namespace

TEST_F(PlayerTest, PhoneMessageReachesItsNodeInTheNextFrame) {
    Ref<Shop> shop = Node::Make("SDK Connector")->Add<Shop>();
    std::thread([] {
        Phone::Send("SDK Connector", "OnPaid", "paid");
        Phone::Send("SDK Connector", "OnClosed");
        // The join makes sure that all three messages were sent before the check, so an empty
        // string proves that they wait for the frame.
        Phone::Send("nobody", "OnClosed");
    }).join();
    EXPECT_EQ(shop->heard, "");
    t.Step();
    EXPECT_EQ(shop->heard, "paid;closed;");
    EXPECT_THAT(t.Log(), testing::Contains(testing::HasSubstr("has no receiver on the node nobody")));
}

TEST_F(PlayerTest, PhoneRecordsCallsAndGivesScriptedAnswers) {
    Ref<Shop> shop = Node::Make("shop")->Add<Shop>();
    PhoneObject activity = Phone::Static("Player", "currentActivity");
    EXPECT_FALSE(activity.Call("pay", {"secret \"token\"", 6, 0.5}));
    Phone::SetHandler("version", [](const Args&) { return Value(3); });
    EXPECT_EQ(activity.Call("version").As<int>(), 3);
    activity.Call("runLater", {Slot<>(shop, &Shop::OnClosed)});
    EXPECT_EQ(shop->heard, "");
    t.Step();
    EXPECT_EQ(shop->heard, "closed;");
    EXPECT_THAT(t.PhoneCalls(), testing::ElementsAre(R"(pay("secret \"token\"", 6, 0.5))", "version()", "runLater(function)"));
    // The record of calls holds the arguments, but the log must not, as they may contain secrets.
    EXPECT_THAT(t.Log(), testing::Each(testing::Not(testing::HasSubstr("token"))));
    // An int is accepted as an argument above, whereas a 64-bit integer is refused with an
    // exception.
    EXPECT_THROW(activity.Call("pay", {std::int64_t{6}}), std::invalid_argument);
    EXPECT_THROW(PhoneObject().Call("pay"), std::logic_error);
}
