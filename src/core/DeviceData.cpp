/*
 * Takes the id and system from the device and fills the other two fields with constants.
 */
#include "core/DeviceData.h"

#include "hotpatch/Hotfix.h"
#include "platform/device/Device.h"

DeviceData::DeviceData() : m_DeviceId(Device::id), m_OS(Device::system), m_IDFA(DEFAULT_IDFA), m_MacAddress(DEFAULT_MACADDR) {
    HOTFIX_CTOR();
}
