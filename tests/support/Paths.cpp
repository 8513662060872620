#include "support/Paths.h"

const char* const kSourceFolder = SOURCE_FOLDER;
const char* const kBuildFolder = BUILD_FOLDER;
