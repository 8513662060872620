#pragma once
#include "net/NetShortManager.h"

enum class LAUNCH_MSG_ID : int { Null, VERSION, LOG, RECEIPT, TRANSLATE };

// The session with the launch server, which provides the addresses and settings that a starting client needs. Later it receives
// error reports and payment receipts, and translates chat messages.
class LaunchManager : public NetShortManager {
    FIELDS(LaunchManager, NetShortManager)
public:
    LaunchManager();
    bool sendmsg(LAUNCH_MSG_ID id, JsonDoc data);  // returns false if the message cannot be sent

protected:
    bool do_start() override;
    void RegisterAllDelegate() override;
};
