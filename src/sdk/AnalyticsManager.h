#pragma once
#include "platform/base/Fields.h"

// Is notified of registrations, logins and payments, so that they can be forwarded to an analytics service. None is connected.
class AnalyticsManager : public Object {
    FIELDS(AnalyticsManager, void)
    OPTIONAL_FIELDS(AnalyticsManager, m_Init)
public:
    static Ref<AnalyticsManager> Instance();

    void Init();
    void Register(std::string account);
    void Login(std::string account);
    void PayStart(std::string transactionId, std::string ryzfType, std::string currencyType, float currencyAmount);
    void PayOrder(std::string transactionId, std::string currencyType, float currencyAmount);
    void PaySuccess(std::string transactionId, std::string ryzfType, std::string currencyType, float currencyAmount);
    bool m_Init = false;
};
