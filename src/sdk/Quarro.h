#pragma once
#include "platform/scene/Component.h"
#include "sdk/SDK.h"

// Receives the phone's callbacks for the official channel, but does not call the phone.
class QuarroConnector : public Component {
    FIELDS(QuarroConnector, Component)
public:
    static inline Ref<QuarroConnector> _connector;
    void Pay(std::string productId, std::string orderId, ZF_Type type);

    // ---- Called by the phone
    void PayCallBack(std::string result);  // "0": the payment is still in progress
    void SetScreenAdapter(std::string hasflag);

    void Awake() override;
};

// The official channel. It uses the game's own accounts, stored on the device. It has no shop, so payments are impossible.
class Quarro : public SDK {
    FIELDS(Quarro, SDK)
public:
    bool IsGuest() override;  // the account has no e-mail address yet
    void ChangeAccount(std::string acc, std::string pwd) override;
    void SwitchAccount(std::string acc, std::string pwd) override;

    void _Init() override;
    void _Login() override;
    bool _IsSameAccount() override;
    void _Pay(std::string payinfo, std::string sid, ZF_Type paytype, std::string uid, std::string ProductID,
              std::string ProductName, double ProductPrice, int payid) override;

private:
    Ref<QuarroConnector> m_connector;
};
