#include "core/LoadManager.h"

#include "core/BundleName.h"
#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "hotpatch/Hotfix.h"
#include "platform/assets/Bundle.h"
#include "platform/assets/Manifest.h"
#include "platform/assets/Template.h"
#include "platform/base/Json.h"

// ---- Names
std::string LoadManager::GetBundleName(const std::string& path) {
    HOTFIX_STATIC(LoadManager, GetBundleName, path);
    return BundleNameOf(path);
}
std::string LoadManager::GetAssetName(const std::string& path) {
    HOTFIX_STATIC(LoadManager, GetAssetName, path);
    return path;
}
std::string LoadManager::BundleOf(const std::string& path) {
    HOTFIX_STATIC(LoadManager, BundleOf, path);
    std::string name = GetBundleName(path);
    std::transform(name.begin(), name.end(), name.begin(), [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
    return name;
}

// ---- Assets
Routine LoadManager::_LoadAsset(const std::type_info& kind, std::string bundle, std::string path, Arrived arrived) {
    HOTFIX_STATIC(LoadManager, _LoadAsset, kind, bundle, path, arrived);
    return [](const std::type_info& wanted, std::string name, Arrived take) -> Routine {
        Ref<Asset> asset = FindAsset(wanted, name);
        Guarded([&] { take(asset); });
        co_yield Value::Refer(wanted, asset);
    }(kind, GetAssetName(path), std::move(arrived));
}
void LoadManager::Release(const std::string& bundle) { HOTFIX_STATIC(LoadManager, Release, bundle); }
void LoadManager::UnLoadAsset(const std::string& path, float delayTime) {
    HOTFIX_STATIC(LoadManager, UnLoadAsset, path, delayTime);
    if (!path.empty()) Release(BundleOf(path));
}

// ---- Templates
static std::string WindowPath(UIFormConst id) {
    return "Assets/" + TableWrapper<UIFormData>::Instance->GetData(static_cast<int>(id))->Path + ".prefab";
}
Coroutine<Ref<Template>> LoadManager::LoadUIPrefab(UIFormConst id) {
    HOTFIX_STATIC(LoadManager, LoadUIPrefab, id);
    return LoadAsset<Template>(WindowPath(id));
}
void LoadManager::UnLoadUIPrefab(UIFormConst id) {
    HOTFIX_STATIC(LoadManager, UnLoadUIPrefab, id);
    UnLoadAsset(WindowPath(id));
}
Coroutine<Ref<Template>> LoadManager::Load3DPrefab() {
    HOTFIX_STATIC(LoadManager, Load3DPrefab);
    return LoadAsset<Template>("Assets/Prefabs/UI/RP_MainObj.prefab");
}
Ref<Template> LoadManager::LoadLaunchUIPrefab() {
    HOTFIX_STATIC(LoadManager, LoadLaunchUIPrefab);
    return BuiltIn::Load<Template>("LaunchPanel");
}

// ---- Tables
static std::string ReadTableKey() {
    Ref<TextAsset> settings = BuiltIn::Load<TextAsset>("Settings");
    return FromHex(JsonText(settings->text).Root().Find("tableKey").value().AsText());
}
std::string LoadManager::table_d(std::string data) {
    HOTFIX_STATIC(LoadManager, table_d, data);
    static const std::string key = ReadTableKey();
    Utility::XorDecryptBytesByKey(data, key);
    return data;
}
std::string LoadManager::table_e(std::string data) {
    HOTFIX_STATIC(LoadManager, table_e, data);
    return table_d(std::move(data));
}
RoutineRef LoadManager::LoadTable(const std::string& path, Slot<const std::string&> cb) {
    HOTFIX_STATIC(LoadManager, LoadTable, path, cb);
    std::string file = "Assets/" + path + ".bytes";
    return Utility::StartCoroutine(_LoadAsset(PointerTo<TextAsset>, BundleOf(file), file, [file, cb](const Ref<Asset>& asset) {
        if (!asset) throw std::runtime_error(file + ": there is no such table");
        cb.Call(table_d(Ref<TextAsset>(asset)->text));
    }));
}

// ---- Scenes
Routine LoadManager::LoadScene(std::string name, bool additive) {
    HOTFIX_STATIC(LoadManager, LoadScene, name, additive);
    return [](std::string scene, bool added) -> Routine {
        Ref<Bundle> scenes;
        for (const Ref<Bundle>& bundle : Bundle::All())
            if (!bundle->Find(PointerTo<Template>, scene).empty()) scenes = bundle;
        auto load = scenes->LoadScene(scene, added);
        co_await load;
    }(std::move(name), additive);
}

// ---- What a window holds
const std::string Loads::Hold(const std::string& path) {
    HOTFIX(Hold, path);
    return m_held.emplace_back(path, LoadManager::BundleOf(path)).bundle;
}
void Loads::Unload(const std::string& path) {
    HOTFIX(Unload, path);
    auto held = std::find_if(m_held.begin(), m_held.end(), [&](const Held& one) { return one.path == path; });
    if (held == m_held.end()) return;
    std::string bundle = held->bundle;
    m_held.erase(held);
    LoadManager::Release(bundle);
}
void Loads::Clear() {
    HOTFIX(Clear);
    for (const Held& one : std::exchange(m_held, {})) LoadManager::Release(one.bundle);
}
