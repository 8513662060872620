#include "loading/HotPatchLoader.h"

#include "hotpatch/Hotfix.h"
#include "loading/LoadManager.h"
#include "platform/assets/Bundle.h"
#include "platform/base/Bytes.h"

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
