#pragma once
#include <string>

inline std::string phonesLanguage = "en";  // the device language for the next `Test` that is created
