#pragma once
#include "net/NetShortManager.h"

enum class LAUNCH_MSG_ID : int { Null, VERSION, LOG, RECEIPT, TRANSLATE };

// The session with the launch server, which tells a starting client where everything else is. Afterwards it takes error
// reports and pay receipts, and translates chat.
class LaunchManager : public NetShortManager {
    FIELDS(LaunchManager, NetShortManager)
public:
    LaunchManager();
    bool sendmsg(LAUNCH_MSG_ID id, JsonDoc data);  // whether it is on its way

protected:
    bool do_start() override;
    void RegisterAllDelegate() override;
};
