/*
 * Registers replies to the calls that the game makes to the phone and sends the matching callbacks
 * to the node "BNSDK Connector", so that login, exit, item shop and logout work without a phone. A
 * payment only writes a warning, and no callback follows.
 */
#include "sdk/StandInPhone.h"

#include "platform/base/Log.h"
#include "platform/device/Device.h"
#include "platform/device/Phone.h"
#include "ui/boxes/SysDialog.h"

// The text comes from a function so that it is built at each call: Device::id is read at the
// login, not at registration.
static void Answer(const std::string& call, const std::string& callback, std::function<std::string()> text) {
    Phone::Answer(call, [=](const Args&) {
        Log::Info("there is no phone: a stand-in answers " + call);
        Phone::Send("BNSDK Connector", callback, text());
        return Value();
    });
}
void AnswerInPlaceOfThePhone() {
    Answer("login", "LoginResultCallBack",
           [] { return R"({"loginRes":"1","token":"no real one","uid":")" + Device::id + "\"}"; });
    Phone::Answer("exit", [](const Args&) {
        auto leave = [] { Phone::Send("BNSDK Connector", "ExitGameCallBack", "1"); };
        // Without an instance of the dialog there is nothing to confirm with, so the callback is
        // sent at once.
        if (SysDialog::mInstance) SysDialog::ShowMsgBox2(5074, {SysDialog::mInstance, leave}, {});
        else leave();
        return Value();
    });
    Answer("OpenItemShop", "OpenPay", [] { return "{}"; });
    Phone::Answer("logout", [](const Args&) {
        Phone::Send("BNSDK Connector", "SdkSwitchAccount");
        return Value();
    });
    Phone::Answer("pay", [](const Args&) {
        Log::Warning("there is no phone: nothing was paid");
        return Value();
    });
}
