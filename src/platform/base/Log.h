#pragma once
#include <exception>
#include <functional>
#include <string>

#include "platform/base/Object.h"

class Node;

// The log, written for developers. Never log passwords, tokens or personal data. A problem that occurs again and again is printed
// only once, and then summarised (see LogLines.h).
struct Log {
    enum Level { LevelError, LevelAssert, LevelWarning, LevelInfo, LevelException };
    static void Info(const std::string& text, Ref<Node> node = {});
    static void Warning(const std::string& text, Ref<Node> node = {});
    static void Error(const std::string& text, Ref<Node> node = {});
    static void Assert(const std::string& text, Ref<Node> node = {});
    static void Exception(const std::string& text, Ref<Node> node = {});
    static void Exception(const std::exception& error, Ref<Node> node = {});

    static inline bool output = true;  // whether messages are printed to stderr; does not affect the log file and onMessage
    static inline std::function<void(const std::string& text, const std::string& stack, Level level)> onMessage;
    // For tests: receives every message, including those that onMessage itself logs.
    static inline std::function<void(const std::string& text, Level level)> record;
};

// Runs f. Logs any exception and returns false. Hooks, message handlers, routine steps and event callbacks all run inside a
// Guarded call.
template <class F>
bool Guarded(F&& f) {
    try {
        f();
        return true;
    } catch (const std::exception& error) {
        Log::Exception(error);
    } catch (...) {
        Log::Exception(std::string("unknown exception"));
    }
    return false;
}
