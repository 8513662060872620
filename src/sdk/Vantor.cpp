/*
 * Sets up a partner's channel from a table of constants and routes two callbacks of the phone to
 * shared functions: a login response is parsed and completed, and a payment result is reported as
 * a success. Leaving the login asks the game manager to switch the account.
 */
#include "sdk/Vantor.h"

#include "core/GameManager.h"
#include "hotpatch/Hotfix.h"

// A field that is left out here, such as alwaysChinese, keeps the default of PartnerTraits.
static const PartnerTraits kVantor = {.name = "Vantor",
                                      .type = SDK_ChannelType::Vantor,
                                      .channel = SDK_Channel::VN_Android,
                                      .payment = ZF_Type::ZF_Vantor_Android,
                                      .node = "VNSDK Connector",
                                      .connect = Connect<VantorConnector>,
                                      .sendsSession = true,
                                      .createdSceneId = "createRole",
                                      .enteredSceneId = "enterServer",
                                      .levelUpSceneId = "levelUp"};

Vantor::Vantor() : PartnerChannel(kVantor) { HOTFIX_CTOR(); }

void Vantor::ExitLogin() {
    HOTFIX(ExitLogin);
    GameManager::Manager()->SwitchAccount("", "");
}

void VantorConnector::IosLoginResultCallBack(std::string jsonResult) {
    HOTFIX(IosLoginResultCallBack, jsonResult);
    CompleteLogin(ParseLoginResponse(jsonResult), "uid");
}

void VantorConnector::VantorPayCallBack(std::string result) {
    // The call itself means success, so the text is handed on unread.
    HOTFIX(VantorPayCallBack, result);
    PaySucceeded(result);
}
