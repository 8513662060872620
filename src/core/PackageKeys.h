#pragma once
#include <string>

// Keys that are built into the package; empty if it has none.
std::string TableKey();  // decrypts tables and patches
std::string OwnerPublicKey();  // verifies the game owner's signatures on the file list and on patches
