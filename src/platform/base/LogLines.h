#pragma once
#include "platform/base/Log.h"

// The log as it is printed and written to a file. The same problem may occur in every frame and would fill the disk. So an error
// or warning is written only once, and then once a minute how often it has been repeated.
struct LogLines {
    static inline std::function<void(const std::string& text, Log::Level level)> write;  // to the log file
    static void ReportRepeats();  // writes these numbers at once; call it before the log file is closed
};
