#include "loading/ABOperations.h"

#include "hotpatch/Hotfix.h"
#include "loading/ABManager.h"

ABLoadOperation::ABLoadOperation(std::string assetBundleName) : m_AssetBundleName(std::move(assetBundleName)) {
    HOTFIX_CTOR(assetBundleName);
}

bool ABLoadOperation::Update() {
    HOTFIX(Update);
    if (m_started || m_ForceDone) return false;
    const LoadedAB* loaded = ABManager::Active->GetLoadedAB(m_AssetBundleName);
    if (!loaded) return true;
    m_started = true;
    if (loaded->m_AssetBundle) Start(*loaded->m_AssetBundle);
    else Dispose();
    return false;
}

bool ABLoadOperation::IsDone() const {
    HOTFIX(IsDone);
    return m_ForceDone;
}

float ABLoadOperation::Progress() const {
    HOTFIX(Progress);
    return m_ForceDone ? 1.0F : 0.0F;
}

void ABLoadOperation::Dispose() {
    HOTFIX(Dispose);
    m_ForceDone = true;
}

// ---- An asset
ABLoadAssetOperation::ABLoadAssetOperation(std::string assetBundleName, std::string assetName, const std::type_info& type)
    : ABLoadOperation(std::move(assetBundleName)), m_AssetName(std::move(assetName)), m_Type(type) {
    HOTFIX_CTOR(assetBundleName, assetName, type);
}

void ABLoadAssetOperation::Start(Bundle& bundle) {
    HOTFIX(Start, bundle);
    m_Request = bundle.LoadAsync(m_Type, m_AssetName);
}

bool ABLoadAssetOperation::IsDone() const {
    HOTFIX(IsDone);
    return ABLoadOperation::IsDone() || (m_Request && m_Request->Done());
}

float ABLoadAssetOperation::Progress() const {
    HOTFIX(Progress);
    return m_Request ? m_Request->Progress() : ABLoadOperation::Progress();
}

Ref<Asset> ABLoadAssetOperation::GetAsset() const {
    HOTFIX(GetAsset);
    return m_Request ? m_Request->Result() : Ref<Asset>();
}

// ---- A scene
ABLoadSceneOperation::ABLoadSceneOperation(std::string assetBundleName, std::string sceneName, bool isAdditive)
    : ABLoadOperation(std::move(assetBundleName)), m_SceneName(std::move(sceneName)), m_IsAdditive(isAdditive) {
    HOTFIX_CTOR(assetBundleName, sceneName, isAdditive);
}

void ABLoadSceneOperation::Start(Bundle& bundle) {
    HOTFIX(Start, bundle);
    m_Request = bundle.LoadScene(m_SceneName, m_IsAdditive);
}

bool ABLoadSceneOperation::IsDone() const {
    HOTFIX(IsDone);
    return ABLoadOperation::IsDone() || (m_Request && m_Request->Done());
}

float ABLoadSceneOperation::Progress() const {
    HOTFIX(Progress);
    return m_Request ? m_Request->Progress() : ABLoadOperation::Progress();
}

// ---- Only the bundle
void ABPreLoadAssetOperation::Start(Bundle& bundle) {
    HOTFIX(Start, bundle);
    Dispose();
}
