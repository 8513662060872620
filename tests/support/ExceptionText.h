#pragma once
#include <exception>
#include <string>

// Calls f and returns the message of its exception, or "none" if it does not throw.
inline std::string ExceptionText(auto&& f) {
    try {
        f();
    } catch (const std::exception& e) {
        return e.what();
    }
    return "none";
}
