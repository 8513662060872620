#pragma once
// The source and build folders. Only Paths.cpp contains their names, so that all other files compile the same in every checkout.
extern const char* const kSourceFolder;
extern const char* const kBuildFolder;
