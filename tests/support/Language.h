#pragma once
#include <string>

inline std::string deviceLanguage = "en";  // for the next `Test` that is created
