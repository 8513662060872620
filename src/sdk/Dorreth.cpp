/*
 * Adapts the shared partner channel to Dorreth by a table of traits. Login, purchases and role
 * data take the path of PartnerChannel and PartnerConnector, while the two payment callbacks hand
 * the phone's text to the inherited parsers.
 */
#include "sdk/Dorreth.h"

#include "core/GameManager.h"
#include "hotpatch/Hotfix.h"

// The login reads the player's id from "userId", the default. The scene names stay empty, so no
// role data is sent.
static const PartnerTraits kDorreth = {.name = "Dorreth",
                                       .type = SDK_ChannelType::Dorreth,
                                       .channel = SDK_Channel::Dorreth_Android,
                                       .payment = ZF_Type::ZF_Dorreth_Android,
                                       .node = "SDK Connector",
                                       .connect = Connect<DorrethConnector>,
                                       .alwaysChinese = true,
                                       .confirmsExit = false};

Dorreth::Dorreth() : PartnerChannel(kDorreth) { HOTFIX_CTOR(); }

// Skips the connector and changes to an empty account directly in GameManager.
void Dorreth::ExitLogin() {
    HOTFIX(ExitLogin);
    GameManager::Manager()->SwitchAccount("", "");
}

void DorrethConnector::SdkSwitchAccount() { HOTFIX(SdkSwitchAccount); }  // does nothing: only the player can change the account

void DorrethConnector::DRPaySuccessCallBack(std::string result) {
    HOTFIX(DRPaySuccessCallBack, result);
    PaySucceeded(result);
}

void DorrethConnector::DRPayFailedCallBack(std::string result) {
    HOTFIX(DRPayFailedCallBack, result);
    PayFailed(result);
}
