#include "loading/ABVersionHelper.h"

#include <filesystem>

#include "core/Global.h"
#include "core/PlayerPrefsKeys.h"
#include "hotpatch/Hotfix.h"
#include "loading/ABManager.h"
#include "loading/BundleName.h"
#include "platform/base/Md5.h"
#include "platform/files/Files.h"
#include "platform/prefs/Prefs.h"

struct ABVersionData {
    FIELDS(ABVersionData, void, _name, _md5)
    std::string _name, _md5;
};

struct ABVersion {  // the content of the file
    FIELDS(ABVersion, void, tvq)
    std::vector<ABVersionData> tvq;
};

// ---- The lists of versions
ABVersionHelper::Versions ABVersionHelper::ReadList(const std::string& folder) {
    HOTFIX_STATIC(ABVersionHelper, ReadList, folder);
    Versions versions;
    auto text = Files::Read(folder + "/" + verFile);
    if (!text) return versions;
    try {
        for (const ABVersionData& bundle : Json::To<ABVersion>(*text).tvq) versions[bundle._name] = bundle._md5;
    } catch (const std::exception& error) {
        Log::Warning(folder + "/" + verFile + " is damaged and will be replaced: " + error.what());
    }
    return versions;
}

void ABVersionHelper::Init() {
    HOTFIX_STATIC(ABVersionHelper, Init);
    if (std::exchange(init, true)) return;
    s_streamingVer = ReadList(ABManager::StreamingPath());
    s_downloadVer = ReadList(ABManager::DownloadPath());
}

bool ABVersionHelper::SaveDownload() {
    HOTFIX_STATIC(ABVersionHelper, SaveDownload);
    ABVersion list;
    for (const auto& [name, md5] : s_downloadVer) list.tvq.push_back({name, md5});
    return Global::SaveFile(ABManager::DownloadPath() + "/" + verFile, Json::From(list));
}

// ---- Single bundles
bool ABVersionHelper::CheckUpdate(const std::string& bundle, const std::string& md5) {
    HOTFIX_STATIC(ABVersionHelper, CheckUpdate, bundle, md5);
    auto has = [&](const Versions& versions) {
        auto found = versions.find(bundle);
        return found != versions.end() && found->second == md5;
    };
    if (!has(s_streamingVer)) return !has(s_downloadVer) || !Files::Exists(DownloadFile(bundle));
    RemoveFromDownload(bundle);  // the package contains this version
    return false;
}

bool ABVersionHelper::Save(const std::string& bundle, const std::string& md5) {
    HOTFIX_STATIC(ABVersionHelper, Save, bundle, md5);
    s_downloadVer[bundle] = md5;
    return SaveDownload();
}

static void DeleteDownload(const std::string& bundle) {
    Guarded([&] {
        const std::string file = ABVersionHelper::DownloadFile(bundle);
        if (Files::Exists(file)) Files::Delete(file);
    });
}

void ABVersionHelper::RemoveFromDownload(const std::string& bundle) {
    HOTFIX_STATIC(ABVersionHelper, RemoveFromDownload, bundle);
    DeleteDownload(bundle);  // even if it is not listed: on a full disk, saving the list may have failed
    if (s_downloadVer.erase(bundle)) SaveDownload();
}

bool ABVersionHelper::RemoveAll() {
    HOTFIX_STATIC(ABVersionHelper, RemoveAll);
    if (!Files::Exists(ABManager::DownloadPath())) return false;  // the list may be damaged, so check the folder
    s_downloadVer.clear();
    return Files::Delete(ABManager::DownloadPath());
}

std::string ABVersionHelper::DownloadFile(const std::string& bundle) {
    HOTFIX_STATIC(ABVersionHelper, DownloadFile, bundle);
    const auto path = std::filesystem::path(LowerCase(bundle)).lexically_normal();
    const std::string first = path.empty() ? "" : path.begin()->string();  // the file, or the folder that contains it
    const bool isList = first == ABManager::manifest || first == ABManager::pendingFolder || first == LowerCase(verFile);
    if (path.empty() || path == "." || isList) throw std::invalid_argument("invalid name of a bundle: " + bundle);
    return Files::SafePath(ABManager::DownloadPath(), bundle);
}

// ---- A new package
Ref<Manifest> ABVersionHelper::CheckNewPackage() {
    HOTFIX_STATIC(ABVersionHelper, CheckNewPackage);
    if (std::exchange(checkNew, true)) return {};
    auto bytes = Files::Read(ABManager::StreamingPath() + "/" + ABManager::manifest);
    if (!bytes) return {};
    std::string digest = Md5(*bytes);
    if (digest == Prefs::Text(PlayerPrefsKeys::abMD5)) return {};
    Ref<Manifest> packaged = ABManager::OpenManifest(std::move(*bytes), "the package's manifest");
    if (!packaged) return {};
    for (const std::string& bundle : packaged->Names()) DeleteDownload(bundle);
    for (const char* list : {ABManager::manifest, ABManager::pendingFolder, verFile})
        Files::Delete(ABManager::DownloadPath() + "/" + list);
    Prefs::SetText(PlayerPrefsKeys::abMD5, digest);
    Prefs::Save();
    return packaged;
}
