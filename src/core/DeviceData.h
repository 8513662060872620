#pragma once
#include "platform/base/Fields.h"

// Describes the device to the launch server.
class DeviceData : public Object {
    FIELDS(DeviceData, void)
    OPTIONAL_FIELDS(DeviceData, m_DeviceId, m_OS, m_IDFA, m_MacAddress)
public:
    // Every device reports these two values: the real ones are never read.
    static constexpr const char* DEFAULT_MACADDR = "02:00:00:00:00:00";
    static constexpr const char* DEFAULT_IDFA = "00000000-0000-0000-0000-000000000000";

    DeviceData();
    std::string m_DeviceId, m_OS;
    std::string m_IDFA;  // advertising id
    std::string m_MacAddress;
};
