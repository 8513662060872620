#include "sdk/PhoneSimulator.h"

#include "core/PlayerPrefsKeys.h"
#include "core/SysDialog.h"
#include "platform/base/Log.h"
#include "platform/device/Phone.h"
#include "platform/prefs/Prefs.h"

static void Respond(const std::string& call, const std::string& callback, std::function<std::string()> text) {
    Phone::SetHandler(call, [=](const Args&) {
        Log::Info("the phone simulator responds to " + call);
        Phone::Send("BNSDK Connector", callback, text());
        return Value();
    });
}

static constexpr const char* kAccount = "account of the stand-in phone";

static std::string CurrentAccount(const std::string& defaultAccount) {
    // The login window's button for new players leaves an empty account in the preferences.
    if (SecretPrefs::Has(PlayerPrefsKeys::account) && SecretPrefs::Text(PlayerPrefsKeys::account).empty()) {
        SecretPrefs::Remove(PlayerPrefsKeys::account);
        Prefs::SetText(kAccount, "newcomer");
    }
    return Prefs::Text(kAccount, defaultAccount);
}

void InstallPhoneSimulator(const std::string& account) {
    Respond("login", "LoginResultCallBack",
            [account] { return R"({"loginRes":"1","token":"no real one","uid":")" + CurrentAccount(account) + "\"}"; });
    Phone::SetHandler("exit", [](const Args&) {
        auto quit = [] { Phone::Send("BNSDK Connector", "ExitGameCallBack", "1"); };
        if (SysDialog::mInstance) SysDialog::ShowMsgBox2(5074, {SysDialog::mInstance, quit}, {});
        else quit();
        return Value();
    });
    for (const char* shop : {"OpenItemShop", "OpenResourcesStore"}) Respond(shop, "OpenPay", [] { return "{}"; });
    Phone::SetHandler("logout", [account](const Args&) {
        Prefs::SetText(kAccount, CurrentAccount(account) == "iris" ? "newcomer" : "iris");
        Phone::Send("BNSDK Connector", "SdkSwitchAccount");
        return Value();
    });
    Phone::SetHandler("pay", [](const Args& order) {
        const std::string payid = std::to_string(order.back().As<int>());
        auto respond = [payid](const char* state) {
            return [=] { Phone::Send("BNSDK Connector", "BrannocPayCallBack", state + ("#" + payid)); };
        };
        SysDialog::ShowMsgBox2(5075, {SysDialog::mInstance, respond("1")}, {SysDialog::mInstance, respond("2")});
        return Value();
    });
}
