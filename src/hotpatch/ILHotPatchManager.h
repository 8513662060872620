#pragma once
#include "platform/base/Routine.h"
#include "platform/script/ScriptDomain.h"

// Where the patch comes from, and the keys to read it.
struct HotPatchSettings {
    std::string publicKey;  // checks the signature of patches; if empty, no patch is loaded
    std::string cipherKey;  // the patch file is XORed with this key
    // Loads the asset at `path`. Leaves `bytes` empty if there is none.
    std::function<Routine(std::string path, std::shared_ptr<std::optional<std::string>> bytes)> load;
};

// Loads, updates and unloads the patch. If there is no patch or a step fails, the client runs without one, and the reason is
// logged.
class ILHotPatchManager : public Object {
public:
    explicit ILHotPatchManager(HotPatchSettings settings);
    ~ILHotPatchManager() override { Release(); }

    Routine Init();  // call it on each launch, after the download
    void Update(unsigned uDeltaTime);  // call it once per frame; in milliseconds
    void Release();

    bool IsInited() const;
    const std::shared_ptr<ScriptDomain>& PatchDomain() const;

    static constexpr const char* m_HotPatchFilePath = "Assets/HotPatchBytes/HotPatchDll.bytes";
    // The signature of the encrypted file.
    static constexpr const char* m_SignatureFilePath = "Assets/HotPatchBytes/HotPatchDll.sig.bytes";

protected:
    void OnEnd() override;

private:
    void LoadPatchDomain(const std::string& file, const std::optional<std::string>& signature);
    void RequirePatch() const;  // throws if the patch's own code has called Release
    void InitPatchBinding();
    void InitPatchRegister();
    void InitPatchHotFixer();
    void InitPatchInvoker();

    HotPatchSettings m_settings;
    std::shared_ptr<ScriptDomain> m_PatchDomain;
    bool m_IsInited = false;
};
