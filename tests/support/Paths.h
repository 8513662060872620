#pragma once
// Where the sources and the build lie. Only Paths.cpp knows, so that the other tests compile the same in every folder.
extern const char* const kSourceFolder;
extern const char* const kBuildFolder;
