#include "sdk/Vantor.h"

#include "core/GameManager.h"
#include "hotpatch/Hotfix.h"

static const PartnerTraits kVantor = {.name = "Vantor",
                                      .type = SDK_ChannelType::Vantor,
                                      .channel = SDK_Channel::VN_Android,
                                      .payment = ZF_Type::ZF_Vantor_Android,
                                      .node = "VNSDK Connector",
                                      .connect = Connect<VantorConnector>,
                                      .session = true,
                                      .created = "createRole",
                                      .entered = "enterServer",
                                      .levelUp = "levelUp"};

Vantor::Vantor() : PartnerChannel(kVantor) { HOTFIX_CTOR(); }
void Vantor::ExitLogin() {
    HOTFIX(ExitLogin);
    GameManager::Manager()->SwitchAccount("", "");
}

void VantorConnector::IosLoginResultCallBack(std::string jsonResult) {
    HOTFIX(IosLoginResultCallBack, jsonResult);
    TakeLogin(ReadAnswer(jsonResult), "uid");
}
void VantorConnector::VantorPayCallBack(std::string result) {
    HOTFIX(VantorPayCallBack, result);
    PaySucceeded(result);
}
