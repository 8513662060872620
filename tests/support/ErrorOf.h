#pragma once
#include <exception>
#include <string>

// What f throws; "none" when it does not.
inline std::string ErrorOf(auto&& f) {
    try {
        f();
    } catch (const std::exception& e) {
        return e.what();
    }
    return "none";
}
