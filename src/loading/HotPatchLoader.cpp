#include "loading/HotPatchLoader.h"

#include "hotpatch/Hotfix.h"
#include "loading/LoadManager.h"
#include "platform/assets/Bundle.h"
#include "platform/assets/Manifest.h"
#include "platform/base/Bytes.h"

static Routine ReadAsset(std::string path, std::shared_ptr<std::optional<std::string>> bytes) {
    auto load = LoadManager::LoadAsset<TextAsset>(path);
    co_await load;
    if (Ref<TextAsset> file = load.Result()) *bytes = file->text;
    LoadManager::UnLoadAsset(path);
}
static std::string Setting(std::string_view name) {
    Ref<TextAsset> file = BuiltIn::Files() ? BuiltIn::Load<TextAsset>("Settings") : Ref<TextAsset>();
    if (!file) return "";
    JsonText text(file->text);
    auto value = text.Root().Find(name);
    return value ? std::string(value->AsText()) : "";
}
bool HotPatchLoader::IsFromOwner(std::string_view bytes, std::string_view signature) {
    HOTFIX_STATIC(HotPatchLoader, IsFromOwner, bytes, signature);
    return Signed(bytes, signature, Setting("patchKey"));
}
Owned<ILHotPatchManager> HotPatchLoader::MakeManager() {
    HOTFIX_STATIC(HotPatchLoader, MakeManager);
    return MakeOwned<ILHotPatchManager>(
        HotPatchSettings{.publicKey = Setting("patchKey"), .cipherKey = FromHex(Setting("tableKey")), .load = &ReadAsset});
}
