/*
 * Adapts the shared partner channel to Lumbry, whose two login callbacks fill the SDK's login
 * fields differently. The Android one writes them itself, and the iOS one leaves that to
 * CompleteLogin.
 */
#include "sdk/Lumbry.h"

#include "core/json/JsonData.h"
#include "hotpatch/Hotfix.h"

static const PartnerTraits kLumbry = {.name = "Lumbry",
                                      .type = SDK_ChannelType::Lumbry,
                                      .channel = SDK_Channel::LM_Android,
                                      .payment = ZF_Type::ZF_Lumbry_Android,
                                      .node = "L9SDK Connector",
                                      .connect = Connect<LumbryConnector>,
                                      .sendsSession = true};

Lumbry::Lumbry() : PartnerChannel(kLumbry) { HOTFIX_CTOR(); }

void LumbryConnector::LoginResultCallBack(std::string jsonResult) {
    HOTFIX(LoginResultCallBack, jsonResult);
    JsonDoc response = ParseLoginResponse(jsonResult);
    const std::string token = TextOf(response, "token");
    const std::string sign = TextOf(response, "sign");
    SDK& sdk = *SDK::current();
    // All checks come before the first write, so a failed login leaves the earlier account's
    // fields unchanged.
    if (TextOf(response, "loginRes") != "1" || token.empty() || sign.empty()) return sdk.LoginFailed();
    sdk.m_account = "-1";
    sdk.m_token.clear();  // may belong to another player
    sdk.m_sdkToken = token;
    // Here m_other carries the signature. After an iOS login it holds the time and session id
    // instead, because sendsSession is set.
    sdk.m_other = sign;
    sdk.LoginCallback();
}

// This response names the player's id "uid", so the default "userId" from the traits is not used.
void LumbryConnector::IosLoginResultCallBack(std::string jsonResult) {
    HOTFIX(IosLoginResultCallBack, jsonResult);
    CompleteLogin(ParseLoginResponse(jsonResult), "uid");
}

void LumbryConnector::LumbryPayCallBack(std::string result) {
    HOTFIX(LumbryPayCallBack, result);
    ReportPayState(result);
}
