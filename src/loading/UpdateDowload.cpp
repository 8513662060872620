#include "loading/UpdateDowload.h"

#include "core/Global.h"
#include "core/SysDialog.h"
#include "data/TableManager.h"
#include "hotpatch/Hotfix.h"
#include "loading/ABManager.h"
#include "loading/ABVersionHelper.h"
#include "loading/BundleName.h"
#include "loading/LoadScene.h"
#include "platform/base/Format.h"
#include "platform/files/Files.h"

// Ids of texts.
static constexpr int kNoResponse = 1099;
static constexpr int kCannotSave = 1095;
static constexpr int kDownloading = 1094;

static bool IsLogin(const std::string& bundle) { return LowerCase(bundle).find("loginpanel") != std::string::npos; }

std::string UpdateDowload::geturl(const std::string& abname) const {
    HOTFIX(geturl, abname);
    return m_url + "/" + abname + (m_version > 0 ? "?v=" + std::to_string(m_version) : "");
}

Routine UpdateDowload::StartDowload(std::string url, int version) {
    HOTFIX_ROUTINE(StartDowload, url, version);
    m_url = url;
    m_version = version;
    m_UpdateCount = 0;
    m_NeedCheckChangeServer = m_UpdateLoginPanel = false;
    for (;;) {
        m_errorTextId = 0;
        co_await TryUpdate();
        if (!m_errorTextId) co_return;
        co_await ShowMsgBoxAndWait(Format(Global::GetString(m_errorTextId), m_failedFile), this);
    }
}

// Every attempt begins with the manifest, as the server may have changed since the last one.
Routine UpdateDowload::TryUpdate() {
    HOTFIX_ROUTINE(TryUpdate);
    UpdateAB list{ABManager::manifest, "", {}};
    Ref<Manifest> manifest;
    ContentHandler open = [&](const std::string& body) {
        manifest = ABManager::OpenManifest(body, "the server's manifest");
        return static_cast<bool>(manifest);
    };
    co_await Fetch(&list, open);
    if (m_errorTextId) co_return;

    const std::string& body = list.m_www.Body();
    FindOutdated(*manifest);
    if (!m_updateList.empty()) {  // save its manifest first, so that the bundles can be used even if the update is interrupted
        const std::string pending = ABManager::DownloadPath() + "/" + ABManager::pendingFolder + "/" + Hash128(body).Text();
        if (Global::SaveFile(pending, body)) co_await DownloadBundles();
        else m_errorTextId = kCannotSave;
    }
    if (!m_errorTextId) InstallManifest(manifest, body);
}

// Replaces the manifest on the device, unless it is the same. `body` is the new one's file.
void UpdateDowload::InstallManifest(Ref<Manifest> manifest, const std::string& body) {
    HOTFIX(InstallManifest, manifest, body);
    Ref<Manifest> present = ABManager::Active->Manifest();
    if (!m_NeedCheckChangeServer && present && present->bundles == manifest->bundles) return;
    // An interrupted update may have downloaded the login window that is being shown. It lacks those pictures that are only found
    // through the new manifest, and must be loaded again.
    for (const Manifest::Entry& entry : manifest->bundles)
        if (IsLogin(entry.name) && present && present->Hash(entry.name) != Hash128::Parse(entry.hash)) m_UpdateLoginPanel = true;
    if (Global::SaveFile(ABManager::DownloadPath() + "/" + ABManager::manifest, body)) {
        ABManager::DeletePendingManifests();
        ABManager::UpdateManifest(manifest);
    } else m_errorTextId = kCannotSave;  // without the saved manifest, the next attempt would take the update for complete
}

void UpdateDowload::FindOutdated(const Manifest& manifest) {
    HOTFIX(FindOutdated, manifest);
    m_updateList.clear();
    m_curindex = m_finishCount = 0;
    m_curProgress = 0;
    for (const Manifest::Entry& entry : manifest.bundles) {
        std::string file, hash = Hash128::Parse(entry.hash).Text();
        if (!Guarded([&] { file = ABVersionHelper::DownloadFile(entry.name); })) continue;
        const bool downloaded = Files::Exists(file);
        if (ABVersionHelper::CheckUpdate(entry.name, hash)) m_updateList.push_back({entry.name, hash, {}});
        if (downloaded && !Files::Exists(file)) MarkChanged(entry.name);  // withdrawn: the packaged version is used again
    }
}

void UpdateDowload::MarkChanged(const std::string& bundle) {
    HOTFIX(MarkChanged, bundle);
    TableManager::s_bFinish = false;  // the loaded tables are outdated, even if this launch is interrupted
    m_NeedCheckChangeServer = true;
    if (IsLogin(bundle)) m_UpdateLoginPanel = true;
}

// ---- Bundles
Routine UpdateDowload::DownloadBundles() {
    HOTFIX_ROUTINE(DownloadBundles);
    LoadScene::Active->ShowProgressBar(true);
    LoadScene::Active->SetProgressText(kDownloading);
    std::vector<RoutineRef> running;
    for (int i = 0; i < maxWWWCount; ++i) running.push_back(StartRoutine(DownloadNext()));
    for (const RoutineRef& routine : running) co_await routine;
    if (!m_errorTextId) LoadScene::Active->SetProgress(1);
}

Routine UpdateDowload::DownloadNext() {
    HOTFIX_ROUTINE(DownloadNext);
    while (m_curindex < m_updateList.size() && !m_errorTextId) {
        UpdateAB* bundle = &m_updateList[m_curindex++];
        ContentHandler save = [this, bundle](const std::string& body) { return SaveBundle(*bundle, body); };
        co_await Fetch(bundle, save);
        bundle->m_www = {};
    }
}

bool UpdateDowload::SaveBundle(const UpdateAB& bundle, const std::string& body) {
    HOTFIX(SaveBundle, bundle, body);
    if (Hash128(body).Text() != bundle.m_md5) {
        Log::Warning(bundle.m_name + " was damaged during the download");
        return false;
    }
    if (!Global::SaveFile(ABVersionHelper::DownloadFile(bundle.m_name), body) ||
        !ABVersionHelper::Save(bundle.m_name, bundle.m_md5)) {
        m_errorTextId = kCannotSave;
        return false;
    }
    MarkChanged(bundle.m_name);
    ++m_finishCount;
    ++m_UpdateCount;
    return true;
}

void UpdateDowload::Update() {
    HOTFIX(Update);
    if (m_finishCount >= m_updateList.size()) return;
    float done = static_cast<float>(m_finishCount);
    for (const UpdateAB& bundle : m_updateList)
        if (!bundle.m_www.Done()) done += bundle.m_www.Progress();
    float progress = done / static_cast<float>(m_updateList.size());
    if (progress <= m_curProgress) return;
    m_curProgress = progress;
    LoadScene::Active->SetProgress(progress);
}

// ---- A single file
static bool HasContent(const HttpGet& response) { return !response.Failed() && response.Code() < 400; }

// Downloads the file until the handler accepts it, with increasing pauses between the attempts.
Routine UpdateDowload::Fetch(UpdateAB* file, ContentHandler handler) {
    HOTFIX_ROUTINE(Fetch, file, handler);
    constexpr int kMaxTries = 5;
    double delay = 1;
    for (int i = 0; i < kMaxTries && !m_errorTextId; ++i) {
        if (i > 0) {
            co_await RealSeconds(delay);
            delay *= 2;
        }
        file->m_www = HttpGet(geturl(file->m_name));
        co_await file->m_www;
        const HttpGet& response = file->m_www;
        if (HasContent(response)) {
            bool accepted = false;
            Guarded([&] { accepted = handler(response.Body()); });
            if (accepted) co_return;
        } else {
            const std::string reason = response.Failed() ? response.Error() : std::to_string(response.Code());
            Log::Warning(file->m_name + " cannot be downloaded: " + reason);
        }
    }
    if (!m_errorTextId) ReportFailure(*file);
}

void UpdateDowload::ReportFailure(const UpdateAB& file) {
    HOTFIX(ReportFailure, file);
    m_failedFile = file.m_name;
    const bool damaged = HasContent(file.m_www);  // or not signed by the game's owner
    m_errorTextId = damaged ? kUnusableFileText : kNoResponse;
    // Logged as errors, because these are reported to the launch server.
    if (damaged) Log::Error(m_failedFile + " was damaged in every download");
    else if (!file.m_www.Failed()) Log::Error(m_failedFile + " cannot be downloaded from " + geturl(m_failedFile));
}
