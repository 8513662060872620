#include "platform/base/Log.h"

#include <cstdio>

static void Write(const std::string& text, Log::Level level) {
    static const char* const names[] = {"error", "assert", "warning", "info", "exception"};
    if (Log::output) std::fprintf(stderr, "%s: %s\n", names[level], text.c_str());
    if (Log::record) Log::record(text, level);
    static bool inside = false;
    if (inside || !Log::onMessage) return;
    inside = true;
    try {
        Log::onMessage(text, "", level);
    } catch (const std::exception& error) { std::fprintf(stderr, "error: in the log's own listener: %s\n", error.what()); }
    inside = false;
}

void Log::Info(const std::string& text, Ref<Node>) { Write(text, LevelInfo); }
void Log::Warning(const std::string& text, Ref<Node>) { Write(text, LevelWarning); }
void Log::Error(const std::string& text, Ref<Node>) { Write(text, LevelError); }
void Log::Assert(const std::string& text, Ref<Node>) { Write(text, LevelAssert); }
void Log::Exception(const std::string& text, Ref<Node>) { Write(text, LevelException); }
void Log::Exception(const std::exception& error, Ref<Node>) { Write(error.what(), LevelException); }
