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

static constexpr int kNoAnswer = 1099, kCannotSave = 1095;  // texts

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
        m_problem = 0;
        co_await UpdateOnce();
        if (!m_problem) co_return;
        co_await AskAndWait(Format(Global::GetString(m_problem), m_missing), this);
    }
}
// The server may have changed since the last try, so that each begins with its manifest.
Routine UpdateDowload::UpdateOnce() {
    HOTFIX_ROUTINE(UpdateOnce);
    UpdateAB list{ABManager::manifest, "", {}};
    Ref<Manifest> manifest;
    Take open = [&](const std::string& body) {
        manifest = ABManager::OpenManifest(body, "the server's manifest");
        return static_cast<bool>(manifest);
    };
    co_await Fetch(&list, open);
    if (m_problem) co_return;

    const std::string folder = ABManager::DownloadPath() + "/";
    const std::string& body = list.m_www.Body();
    FindChanged(*manifest);
    if (!m_updateList.empty()) {  // its list first: if the update is broken off, the next start knows what was fetched
        if (Global::SaveFile(folder + ABManager::coming + "/" + Hash128(body).Text(), body)) co_await DownloadBundles();
        else m_problem = kCannotSave;
    }
    if (m_problem) co_return;
    Ref<Manifest> present = ABManager::Active->Manifest();
    if (!m_NeedCheckChangeServer && present && present->bundles == manifest->bundles) co_return;
    // Fetched by an update that was broken off, the login on the screen lacks the pictures that only the new list gives it.
    for (const Manifest::Entry& entry : manifest->bundles)
        if (IsLogin(entry.name) && present && present->Hash(entry.name) != Hash128::Parse(entry.hash)) m_UpdateLoginPanel = true;
    if (Global::SaveFile(folder + ABManager::manifest, body)) {
        ABManager::ForgetComing();
        ABManager::UpdateManifest(manifest);
    } else m_problem = kCannotSave;  // not installed, or the next try would take it for done
}
void UpdateDowload::FindChanged(const Manifest& manifest) {
    HOTFIX(FindChanged, manifest);
    m_updateList.clear();
    m_curindex = m_finishCount = 0;
    m_curProgress = 0;
    for (const Manifest::Entry& entry : manifest.bundles) {
        std::string file, hash = Hash128::Parse(entry.hash).Text();
        if (!Guarded([&] { file = ABVersionHelper::DownloadFile(entry.name); })) continue;
        const bool downloaded = Files::Exists(file);
        if (ABVersionHelper::CheckUpdate(entry.name, hash)) m_updateList.push_back({entry.name, hash, {}});
        if (downloaded && !Files::Exists(file)) NoteChange(entry.name);  // withdrawn: the package's own counts again
    }
}
void UpdateDowload::NoteChange(const std::string& bundle) {
    HOTFIX(NoteChange, bundle);
    TableManager::s_bFinish = false;  // those in memory are old, also when this launch is broken off
    m_NeedCheckChangeServer = true;
    if (IsLogin(bundle)) m_UpdateLoginPanel = true;
}

// ---- The bundles
Routine UpdateDowload::DownloadBundles() {
    HOTFIX_ROUTINE(DownloadBundles);
    LoadScene::Active->ShowProgressBar(true);
    LoadScene::Active->SetProgressText(1094);
    std::vector<RoutineRef> running;
    for (int i = 0; i < maxWWWCount; ++i) running.push_back(StartRoutine(DownloadNext()));
    for (const RoutineRef& one : running) co_await one;
    if (!m_problem) LoadScene::Active->SetProgress(1);
}
Routine UpdateDowload::DownloadNext() {
    HOTFIX_ROUTINE(DownloadNext);
    while (m_curindex < m_updateList.size() && !m_problem) {
        UpdateAB* bundle = &m_updateList[m_curindex++];
        Take save = [this, bundle](const std::string& body) { return SaveBundle(*bundle, body); };
        co_await Fetch(bundle, save);
        bundle->m_www = {};
    }
}
bool UpdateDowload::SaveBundle(const UpdateAB& bundle, const std::string& body) {
    HOTFIX(SaveBundle, bundle, body);
    if (Hash128(body).Text() != bundle.m_md5) {
        Log::Warning(bundle.m_name + " was damaged on its way");
        return false;
    }
    if (!Global::SaveFile(ABVersionHelper::DownloadFile(bundle.m_name), body) ||
        !ABVersionHelper::Save(bundle.m_name, bundle.m_md5)) {
        m_problem = kCannotSave;
        return false;
    }
    NoteChange(bundle.m_name);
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

// ---- One file
Routine UpdateDowload::Fetch(UpdateAB* file, Take take) {
    HOTFIX_ROUTINE(Fetch, file, take);
    constexpr int kTries = 5;
    double pause = 1;
    bool answered = false;
    for (int i = 0; i < kTries && !m_problem; ++i, pause *= 2) {
        if (i > 0) co_await RealSeconds(pause / 2);
        file->m_www = HttpGet(geturl(file->m_name));
        co_await file->m_www;
        const HttpGet& answer = file->m_www;
        bool kept = false;
        answered = !answer.Failed() && answer.Code() < 400;
        if (answered) Guarded([&] { kept = take(answer.Body()); });
        else
            Log::Warning(file->m_name +
                         " cannot be fetched: " + (answer.Failed() ? answer.Error() : std::to_string(answer.Code())));
        if (kept) co_return;
    }
    if (m_problem) co_return;
    m_problem = answered ? kUnusableFile : kNoAnswer;  // damaged each time, or signed by somebody else
    m_missing = file->m_name;
    // Errors, so that their publisher hears of them.
    if (answered) Log::Error(m_missing + " comes damaged each time");
    else if (!file->m_www.Failed()) Log::Error(m_missing + " is not to be had at " + geturl(m_missing));
}
