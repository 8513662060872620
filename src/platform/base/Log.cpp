#include "platform/base/Log.h"

#include <cstdio>

#include "platform/trace/Trace.h"

static void Write(const std::string& text, Log::Level level, const std::string& stack = "") {
    static const char* const names[] = {"error", "assert", "warning", "info", "exception"};
    if (Log::output) std::fprintf(stderr, "%s: %s%s\n", names[level], text.c_str(), stack.c_str());
    if (Log::record) Log::record(text + stack, level);
    static bool inside = false;
    if (inside || !Log::onMessage) return;
    inside = true;
    try {
        Log::onMessage(text, stack.substr(stack.empty() ? 0 : 1), level);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "error: Log::onMessage has thrown: %s\n", error.what());
    }
    inside = false;
}

void Log::Info(const std::string& text, Ref<Node>) { Write(text, LevelInfo); }
void Log::Warning(const std::string& text, Ref<Node>) { Write(text, LevelWarning); }
void Log::Error(const std::string& text, Ref<Node>) { Write(text, LevelError, Trace::Here()); }
void Log::Assert(const std::string& text, Ref<Node>) { Write(text, LevelAssert, Trace::Here()); }
void Log::Exception(const std::string& text, Ref<Node>) { Write(text, LevelException, Trace::Here()); }
void Log::Exception(const std::exception& error, Ref<Node>) { Write(error.what(), LevelException, Trace::Of(error)); }
