#pragma once
#include <exception>
#include <string>

// Where something went wrong, for the log: the client's functions that were running, a line for each, the innermost first.
//
//     at UI_BagPanel::ShowIcon (BagWindow.cpp:63)
struct Trace {
    static std::string Here();
    static std::string Of(const std::exception& error);  // where it was thrown
};
