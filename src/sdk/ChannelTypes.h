#pragma once
#include <cstdint>

// Numbers by which the servers identify channels, payment methods and events.

// clang-format off
enum class SDK_ChannelType : std::int32_t {  // a group of channels, sent as "ctype"
    Invalid = -1, Quarro = 1, Dorreth = 2, Morvash = 4, Telvin = 5, DrChannel = 6, Vantor = 7, Lumbry = 8, Brannoc = 9,
};

enum class SDK_Channel : std::int16_t {  // sent as "cid"
    RW_Ios = 8001, RW_Android, RW_Uwp_en, RW_Uwp_other,
    Quarro_Ios = 9001, Quarro_Android, Quarro_Uwp,
    Dorreth_Ios = 9101, Dorreth_Android, Dorreth_Uwp,
    Morvash_Ios = 9201, Morvash_Android, Morvash_Uwp,
    Telvin_Ios = 9301, Telvin_Android, Telvin_Uwp,
    VN_Ios = 9401, VN_Android, VN_Uwp,
    DrChannel_Ios = 9501, DrChannel_Android, DrChannel_Uwp,
    LM_Ios = 9601, LM_Android, LM_Uwp,
    BN_Ios = 9701, BN_Android,
};

enum class ZF_Type : std::uint8_t {  // payment methods, sent as "paytype"
    ZF_Apple = 1, ZF_Google = 2, ZF_Microsoft = 3, ZF_Pazzet = 11, ZF_Tl = 12,
    ZF_Cnweb = 100, ZF_Tlweb = 101, ZF_Pazzetweb = 102, ZF_Telvin = 105, ZF_Telvin_Android = 106,
    ZF_Wimbrelweb = 110, ZF_Dunhollowweb = 111, ZF_Moreweb = 120, ZF_Morvash = 130,
    ZF_Dorreth_Android = 140, ZF_Dorreth_Ios = 141,  // Android comes first, unlike for the other channels
    ZF_DrChannel_Ios = 160, ZF_DrChannel_Android = 161,
    ZF_Vantor_Ios = 170, ZF_Vantor_Android = 171,
    ZF_Lumbry_Ios = 180, ZF_Lumbry_Android = 181,
    ZF_Brannoc_Ios = 190, ZF_Brannoc_Android = 191,
};
// clang-format on

enum class LogEventType : int { Enter, Create, Levelup, BuyOK, Level40, Level70, VIP1, VIP6, VIP9 };
