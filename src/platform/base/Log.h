#pragma once
#include <exception>
#include <functional>
#include <string>

#include "platform/base/Object.h"

class Node;

// What a developer reads. No passwords, tokens or personal data.
struct Log {
    enum Level { LevelError, LevelAssert, LevelWarning, LevelInfo, LevelException };
    static void Info(const std::string& text, Ref<Node> node = {});
    static void Warning(const std::string& text, Ref<Node> node = {});
    static void Error(const std::string& text, Ref<Node> node = {});
    static void Assert(const std::string& text, Ref<Node> node = {});
    static void Exception(const std::string& text, Ref<Node> node = {});
    static void Exception(const std::exception& error, Ref<Node> node = {});

    static inline bool output = true;  // off: prints nothing, but onMessage is still called
    static inline std::function<void(const std::string& text, const std::string& stack, Level level)> onMessage;
    // For tests: everything, also from within onMessage.
    static inline std::function<void(const std::string& text, Level level)> record;
};

// Runs f and logs what it throws; false then. Each hook, handler, routine step and event runs inside one.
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
