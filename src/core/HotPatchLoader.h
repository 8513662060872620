#pragma once
#include "hotpatch/ILHotPatchManager.h"

// Reads the patch like every other asset, so that a download brings a newer one.
struct HotPatchLoader {
    static Owned<ILHotPatchManager> MakeManager();
    static Routine Load(Ref<ILHotPatchManager> manager);  // and lets the sessions and tables call it
    static void Release(Ref<ILHotPatchManager> manager);
};
