#include "hotpatch/ILHotPatchManager.h"

#include "hotpatch/PatchHotFixer.h"
#include "hotpatch/PatchRegister.h"
#include "platform/assets/Manifest.h"
#include "platform/base/Bytes.h"
#include "platform/base/Log.h"

// Runs a step of loading the patch. If it fails, logs the reason and returns false.
static bool Step(const char* name, FunctionRef<void()> step) {
    try {
        step();
        return true;
    } catch (const std::exception& error) {
        Log::Error(std::string(name) + " failed for exception : " + error.what());
    }
    return false;
}

ILHotPatchManager::ILHotPatchManager(HotPatchSettings settings) : m_settings(std::move(settings)) { HOTFIX_CTOR(); }

void ILHotPatchManager::OnEnd() {
    HOTFIX(OnEnd);
    Release();
}

// ---- Loading
Routine ILHotPatchManager::Init() {
    HOTFIX_ROUTINE(Init);
    Release();
    auto file = std::make_shared<std::optional<std::string>>();
    auto signature = std::make_shared<std::optional<std::string>>();
    if (m_settings.load) {
        co_await m_settings.load(m_HotPatchFilePath, file);
        co_await m_settings.load(m_SignatureFilePath, signature);
    }
    Release();  // another Init may have loaded a patch meanwhile
    if (!*file) {
        Log::Info("there is no patch");
        co_return;
    }
    m_IsInited = Step("InitPatchDomain", [&] { LoadPatchDomain(**file, *signature); }) &&
                 Step("InitPatchHotFixer", [&] { InitPatchHotFixer(); }) && Step("InitPatchInvoker", [&] { InitPatchInvoker(); });
    if (m_IsInited) co_return;
    PatchHotFixer::RestoreMethods();
    Release();
}

void ILHotPatchManager::LoadPatchDomain(const std::string& file, const std::optional<std::string>& signature) {
    HOTFIX(LoadPatchDomain, file, signature);
    if (m_settings.publicKey.empty()) throw std::runtime_error("no public key is set to verify patches");
    if (!signature || !VerifySignature(file, *signature, m_settings.publicKey))
        throw std::runtime_error("the patch is not signed by its owner");
    m_PatchDomain = std::make_shared<ScriptDomain>();
    PatchHotFixer::SetDomain(m_PatchDomain);
    InitPatchBinding();  // before Load, which runs the patch's code: it may use the client's classes
    InitPatchRegister();
    std::string text = file;
    Xor(text, m_settings.cipherKey);
    auto domain = m_PatchDomain;
    domain->Load(text, "HotPatchDll");
    RequirePatch();
}

void ILHotPatchManager::RequirePatch() const {
    HOTFIX(RequirePatch);
    if (!m_PatchDomain) throw std::runtime_error("the patch has released itself");
}

void ILHotPatchManager::InitPatchBinding() {
    HOTFIX(InitPatchBinding);
    PatchBindingRegister::RegisterBindings(*m_PatchDomain);
}

void ILHotPatchManager::InitPatchRegister() {
    HOTFIX(InitPatchRegister);
    PatchAdapterRegister::RegisterAdapters(*m_PatchDomain);
    PatchDelegateRegister::Register(*m_PatchDomain);
}

void ILHotPatchManager::InitPatchHotFixer() {
    HOTFIX(InitPatchHotFixer);
    PatchHotFixer::Init(m_PatchDomain);
}

void ILHotPatchManager::InitPatchInvoker() {
    HOTFIX(InitPatchInvoker);
    GameToPatchInvoker::Init();
    RequirePatch();
}

// ---- Running
bool ILHotPatchManager::IsInited() const {
    HOTFIX(IsInited);
    return m_IsInited;
}

const std::shared_ptr<ScriptDomain>& ILHotPatchManager::PatchDomain() const {
    HOTFIX(PatchDomain);
    return m_PatchDomain;
}

void ILHotPatchManager::Update(unsigned uDeltaTime) {
    HOTFIX(Update, uDeltaTime);
    if (m_IsInited) GameToPatchInvoker::Update(uDeltaTime);
}

void ILHotPatchManager::Release() {
    HOTFIX(Release);
    auto domain = std::exchange(m_PatchDomain, nullptr);  // first, as the patch may call Release again when it is notified
    if (!domain) return;
    m_IsInited = false;
    GameToPatchInvoker::Release();  // also after a failed Init, which may have left something to undo
    PatchHotFixer::Release();
}
