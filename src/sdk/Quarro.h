#pragma once
#include "sdk/SDK.h"

// The official channel: the game's own accounts, kept on the device. It has no shop, so nothing can be paid for.
class Quarro : public SDK {
    FIELDS(Quarro, SDK)
public:
    bool IsGuest() override;  // has no mail address yet
    void ChangeAccount(std::string acc, std::string pwd) override;
    void SwitchAccount(std::string acc, std::string pwd) override;

    void _Init() override;
    void _Login() override;
    bool _IsSameAccount() override;
};
