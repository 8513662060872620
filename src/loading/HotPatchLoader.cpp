#include "loading/HotPatchLoader.h"

#include "core/PackageKeys.h"
#include "hotpatch/Hotfix.h"
#include "loading/LoadManager.h"

static Routine ReadAsset(std::string path, std::shared_ptr<std::optional<std::string>> bytes) {
    auto load = LoadManager::LoadAsset<TextAsset>(path);
    co_await load;
    if (Ref<TextAsset> file = load.Result()) *bytes = file->text;
    LoadManager::UnLoadAsset(path);
}

Owned<ILHotPatchManager> HotPatchLoader::MakeManager() {
    HOTFIX_STATIC(HotPatchLoader, MakeManager);
    return MakeOwned<ILHotPatchManager>(
        HotPatchSettings{.publicKey = OwnerPublicKey(), .cipherKey = TableKey(), .load = &ReadAsset});
}
