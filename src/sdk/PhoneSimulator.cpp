#include "sdk/PhoneSimulator.h"

#include "core/PlayerPrefsKeys.h"
#include "core/SysDialog.h"
#include "platform/base/Log.h"
#include "platform/device/Phone.h"
#include "platform/prefs/Prefs.h"

static constexpr const char* kConnector = "BNSDK Connector";  // the node that receives the phone's callbacks

// Makes the phone respond to a call by calling a function of the client with this text.
static void Respond(const std::string& call, const std::string& callback, std::function<std::string()> text) {
    Phone::SetHandler(call, [=](const Args&) {
        Log::Info("the phone simulator responds to " + call);
        Phone::Send(kConnector, callback, text());
        return Value();
    });
}

static constexpr const char* kAccount = "account of the stand-in phone";  // name of the stored value

static std::string CurrentAccount(const std::string& defaultAccount) {
    // The login window's button for new players leaves an empty account in the preferences.
    if (SecretPrefs::Has(PlayerPrefsKeys::account) && SecretPrefs::Text(PlayerPrefsKeys::account).empty()) {
        SecretPrefs::Remove(PlayerPrefsKeys::account);
        Prefs::SetText(kAccount, "newcomer");
    }
    return Prefs::Text(kAccount, defaultAccount);
}

static Value AskBeforeExit(const Args&) {
    auto quit = [] { Phone::Send(kConnector, "ExitGameCallBack", "1"); };
    constexpr int kQuestion = 5074;  // id of the text "Leave the game?"
    if (SysDialog::mInstance) SysDialog::ShowMsgBox2(kQuestion, {SysDialog::mInstance, quit}, {});
    else quit();
    return {};
}

static Value AskForPayment(const Args& order) {
    const std::string payid = std::to_string(order.back().As<int>());
    auto respond = [payid](const std::string& state) {
        return [=] { Phone::Send(kConnector, "BrannocPayCallBack", state + "#" + payid); };
    };
    constexpr int kQuestion = 5075;  // id of the text that asks whether the payment should succeed
    SysDialog::ShowMsgBox2(kQuestion, {SysDialog::mInstance, respond("1")}, {SysDialog::mInstance, respond("2")});
    return {};
}

void InstallPhoneSimulator(const std::string& account) {
    Respond("login", "LoginResultCallBack",
            [account] { return R"({"loginRes":"1","token":"no real one","uid":")" + CurrentAccount(account) + "\"}"; });
    Phone::SetHandler("logout", [account](const Args&) {
        Prefs::SetText(kAccount, CurrentAccount(account) == "iris" ? "newcomer" : "iris");
        Phone::Send(kConnector, "SdkSwitchAccount");
        return Value();
    });
    for (const char* shop : {"OpenItemShop", "OpenResourcesStore"}) Respond(shop, "OpenPay", [] { return "{}"; });
    Phone::SetHandler("exit", AskBeforeExit);
    Phone::SetHandler("pay", AskForPayment);
}
