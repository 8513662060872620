#pragma once

// The numbers are stored on the device and sent to the servers as "lang".
enum class Language : int {
    ChineseSimplified, ChineseTraditional, English, Thai, XinJiang, Korean, Russian, Vietnamese, Indonesia,
    Max
};
