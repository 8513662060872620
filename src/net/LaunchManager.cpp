#include "net/LaunchManager.h"

#include "core/DeviceData.h"
#include "core/GameManager.h"
#include "core/Utility.h"
#include "data/GameData.h"
#include "net/NetClients.h"
#include "platform/device/Device.h"
#include "sdk/SDK.h"

LaunchManager::LaunchManager() : NetShortManager(MakeOwned<NetLaunchClient>()) { HOTFIX_CTOR(); }

bool LaunchManager::sendmsg(LAUNCH_MSG_ID id, JsonDoc data) {
    HOTFIX(sendmsg, id, data);
    data = NetTCPClient::WithId(static_cast<int>(id), std::move(data));
    return m_client->sendmsg(data);
}

bool LaunchManager::do_start() {
    HOTFIX(do_start);
    const ::DeviceData& device = *GameManager::DeviceData();
    return sendmsg(LAUNCH_MSG_ID::VERSION, {{"ver", Utility::version()},
                                            {"cid", static_cast<int>(SDK::current()->m_channel)},
                                            {"os", Device::system},
                                            {"macaddr", device.m_MacAddress},
                                            {"idfa", device.m_IDFA},
                                            {"udid", device.m_DeviceId},
                                            {"pc", GameManager::GameData()->m_packageinfo.channel}});
}

void LaunchManager::RegisterAllDelegate() {
    HOTFIX(RegisterAllDelegate);
    static constexpr std::pair<LAUNCH_MSG_ID, const char*> messages[] = {
        {LAUNCH_MSG_ID::VERSION, "GameVersion"}, {LAUNCH_MSG_ID::RECEIPT, "Receipt"}, {LAUNCH_MSG_ID::TRANSLATE, "Translate"}};
    for (const auto& [id, name] : messages) m_client->registerHandler(static_cast<std::uint16_t>(id), name);
}
