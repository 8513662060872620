#pragma once
#include <exception>
#include <string>

// Stack traces for the log, one function per line, the innermost first. Functions of the platform and of libraries are omitted.
//
//     at UI_BagPanel::ShowIcon (BagWindow.cpp:63)
struct Trace {
    static std::string Here();
    static std::string Of(const std::exception& error);  // from where it was thrown
};
