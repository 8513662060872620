#pragma once

#include <string>

// What the client says in words of its own: the text of that id in the player's language, or the words as they stand.
std::string OwnText(int id, const std::string& words);
