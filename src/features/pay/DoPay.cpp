#include "core/Global.h"
#include "hotpatch/Hotfix.h"
#include "net/NetGameManager.h"
#include "sdk/SDK.h"
#include "ui/UIManager.h"

void Global::DoPay(std::string productID) {
    HOTFIX_STATIC(Global, DoPay, productID);
    const std::vector<ZF_Type> types = SDK::current()->GetZFType();
    if (types.size() == 1)
        DoPay(productID, types.front());
    else if (!types.empty())
        UIManager::ShowUIForms(UIFormConst::ChooseType, {productID, types});
}
void Global::DoPay(std::string productID, ZF_Type type) {
    HOTFIX_STATIC(Global, DoPay, productID, type);
    NetGameManager::sendmsg(GAME_MSG_ID::GET_PAYINFO, {{"paytype", static_cast<int>(type)},
                                                       {"goodsid", productID},
                                                       {"goodsname", productID},
                                                       {"cid", static_cast<int>(SDK::current()->m_channel)}});
}
