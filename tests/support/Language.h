#pragma once
#include <string>

inline std::string deviceLanguage = "en";  // the device's language in every `Test` created from now on
