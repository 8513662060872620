#pragma once
#include "platform/base/Routine.h"
#include "platform/script/ScriptDomain.h"

struct HotPatchSettings {
    std::string publicKey;  // of those who may write patches; without it none is loaded
    std::string cipherKey;  // the repeating key over the patch file
    // Gives an asset's bytes, or leaves them empty. The game's loader goes here.
    std::function<Routine(std::string path, std::shared_ptr<std::optional<std::string>> bytes)> load;
};

// Loads the patch, keeps it running and takes it out again. When any step of that fails, or there is no patch, the client
// runs its own code, and the log says why.
class ILHotPatchManager : public Object {
public:
    explicit ILHotPatchManager(HotPatchSettings settings);
    ~ILHotPatchManager() override { Release(); }

    Routine Init();  // at each start of the launch sequence, after the download
    void Update(unsigned uDeltaTime);  // once per frame, milliseconds
    void Release();

    bool IsInited() const;
    const std::shared_ptr<ScriptDomain>& PatchDomain() const;

    static constexpr const char* m_HotPatchFilePath = "Assets/HotPatchBytes/HotPatchDll.bytes";
    static constexpr const char* m_SignatureFilePath =
        "Assets/HotPatchBytes/HotPatchDll.sig.bytes";  // over the file as it is stored

protected:
    void OnEnd() override;

private:
    void LoadPatchDomain(const std::string& file, const std::optional<std::string>& signature);
    void RequirePatch() const;  // its own code has run, and may have ended it
    void InitPatchBinding();
    void InitPatchRegister();
    void InitPatchHotFixer();
    void InitPatchInvoker();

    HotPatchSettings m_settings;
    std::shared_ptr<ScriptDomain> m_PatchDomain;
    bool m_IsInited = false;
};
