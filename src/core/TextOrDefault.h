#pragma once
#include <string>

// Returns the text with this id in the current language, or `words` if the text table does not contain it.
std::string TextOrDefault(int id, const std::string& words);
