#pragma once
#include <functional>
#include <string>

// Calls a static method of the loaded patch by the names of its class and itself.
struct PatchInvoker {
    static void TryInvokeMethod(const std::string& typeName, const std::string& methodName);
    static inline std::function<void(const std::string& typeName, const std::string& methodName)>
        invoke;  // set while a patch is loaded
};
