#pragma once
#include "hotpatch/ILHotPatchManager.h"

// Reads the patch like every other asset, so that a download brings a newer one.
struct HotPatchLoader {
    static Owned<ILHotPatchManager> MakeManager();
};
