#pragma once
#include <string>

// The keys that are built into the package; empty where it has none.
std::string TableKey();  // deciphers tables and patches
std::string OwnerKey();  // checks what the game's owner has signed: the list of all files, and patches
