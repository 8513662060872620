#pragma once
#include "platform/scene/Component.h"
#include "sdk/SDK.h"

// The official channel's side of the phone. It calls nothing there.
class QuarroConnector : public Component {
    FIELDS(QuarroConnector, Component)
public:
    static inline Ref<QuarroConnector> _connector;
    void Pay(std::string productId, std::string orderId, ZF_Type type);

    // ---- Called by the phone
    void PayCallBack(std::string result);  // "0": it is still under way
    void SetScreenAdapter(std::string hasflag);

    void Awake() override;
};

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
    void _Pay(std::string payinfo, std::string sid, ZF_Type paytype, std::string uid, std::string ProductID,
              std::string ProductName, double ProductPrice, int payid) override;

private:
    Ref<QuarroConnector> m_connector;
};
