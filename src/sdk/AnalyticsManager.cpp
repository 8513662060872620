#include "sdk/AnalyticsManager.h"

#include "hotpatch/Hotfix.h"

Ref<AnalyticsManager> AnalyticsManager::Instance() {
    HOTFIX_STATIC(AnalyticsManager, Instance);
    static auto& m_Instance = *new AnalyticsManager;
    return m_Instance;
}

void AnalyticsManager::Init() {
    HOTFIX(Init);
    m_Init = true;
}

void AnalyticsManager::Register(std::string account) { HOTFIX(Register, account); }
void AnalyticsManager::Login(std::string account) { HOTFIX(Login, account); }

void AnalyticsManager::PayStart(std::string transactionId, std::string ryzfType, std::string currencyType, float currencyAmount) {
    HOTFIX(PayStart, transactionId, ryzfType, currencyType, currencyAmount);
}

void AnalyticsManager::PayOrder(std::string transactionId, std::string currencyType, float currencyAmount) {
    HOTFIX(PayOrder, transactionId, currencyType, currencyAmount);
}

void AnalyticsManager::PaySuccess(std::string transactionId, std::string ryzfType, std::string currencyType,
                                  float currencyAmount) {
    HOTFIX(PaySuccess, transactionId, ryzfType, currencyType, currencyAmount);
}
