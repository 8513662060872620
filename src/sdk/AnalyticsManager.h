#pragma once
#include "platform/base/Fields.h"

// Hears of each registration, login and payment. No service is connected: whoever has one forwards them from here.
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
