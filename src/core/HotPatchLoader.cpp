#include "core/HotPatchLoader.h"

#include "core/LoadManager.h"
#include "hotpatch/Hotfix.h"
#include "hotpatch/PatchInvoker.h"
#include "hotpatch/PatchInvokers.h"
#include "platform/assets/Bundle.h"
#include "platform/assets/Manifest.h"

static Routine ReadAsset(std::string path, std::shared_ptr<std::optional<std::string>> bytes) {
    auto load = LoadManager::LoadAsset<TextAsset>(path);
    co_await load;
    if (Ref<TextAsset> file = load.Result()) *bytes = file->text;
    LoadManager::UnLoadAsset(path);
}
Owned<ILHotPatchManager> HotPatchLoader::MakeManager() {
    HOTFIX_STATIC(HotPatchLoader, MakeManager);
    HotPatchSettings settings{.publicKey = "", .cipherKey = "", .load = &ReadAsset};
    if (Ref<TextAsset> file = BuiltIn::Files() ? BuiltIn::Load<TextAsset>("Settings") : Ref<TextAsset>()) {
        JsonText text(file->text);
        if (auto key = text.Root().Find("patchKey")) settings.publicKey = key->AsText();
        if (auto key = text.Root().Find("tableKey")) settings.cipherKey = FromHex(key->AsText());
    }
    return MakeOwned<ILHotPatchManager>(std::move(settings));
}

static Routine LoadAndOffer(Ref<ILHotPatchManager> manager) {
    co_await manager->Init();
    if (!manager->IsInited()) co_return;
    PatchInvoker::invoke = [](const std::string& type, const std::string& method) {
        GameToPatchInvoker::TryInvokeMethod(type, method);
    };
}
Routine HotPatchLoader::Load(Ref<ILHotPatchManager> manager) {
    HOTFIX_STATIC(HotPatchLoader, Load, manager);
    return LoadAndOffer(std::move(manager));
}
void HotPatchLoader::Release(Ref<ILHotPatchManager> manager) {
    HOTFIX_STATIC(HotPatchLoader, Release, manager);
    PatchInvoker::invoke = nullptr;
    if (manager) manager->Release();
}
