#pragma once
#include "hotpatch/ILHotPatchManager.h"

// Loads the patch as an asset, so that it can be updated by a download.
struct HotPatchLoader {
    static Owned<ILHotPatchManager> MakeManager();
};
