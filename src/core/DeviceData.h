#pragma once
#include "platform/base/Fields.h"

// What the launch server is told about the device.
class DeviceData : public Object {
    FIELDS(DeviceData, void)
    OPTIONAL_FIELDS(DeviceData, m_DeviceId, m_OS, m_IDFA, m_MacAddress)
public:
    // No real address is ever read: every device reports the same.
    static constexpr const char *DEFAULT_MACADDR = "02:00:00:00:00:00", *DEFAULT_IDFA = "00000000-0000-0000-0000-000000000000";

    DeviceData();
    std::string m_DeviceId, m_OS, m_IDFA, m_MacAddress;
};
