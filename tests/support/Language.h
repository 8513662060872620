#pragma once
#include <string>

inline std::string phonesLanguage = "en";  // of the phone that the next player holds
