#pragma once
#include "hotpatch/PatchHotFixer.h"
#include "hotpatch/PatchRegister.h"
#include "hotpatch/RefHelp.h"
#include "platform/script/ScriptDomain.h"

// A patch's text with all that a patch may use of the client, without the download. Its classes can be found by name.
struct PatchScript {
    explicit PatchScript(const std::string& text = "") {
        PatchHotFixer::Use(domain);
        PatchBindingRegister::RegisterBindings(*domain);
        PatchAdapterRegister::RegisterAdapters(*domain);
        PatchDelegateRegister::Register(*domain);
        domain->Load(text, "patch");
        RefHelp::Init(*domain);
    }
    ~PatchScript() { RefHelp::ReleaseAll(); }
    void Do(const std::string& code) { domain->Load(code, "patch"); }
    std::string Say(const std::string& expression) {  // what it is, or what is wrong with it
        try {
            return domain->Load("return tostring(" + expression + ")", "patch").As<std::string>();
        } catch (const std::exception& error) {
            return std::string(error.what()).substr(0, 200);
        }
    }
    std::shared_ptr<ScriptDomain> domain = std::make_shared<ScriptDomain>();
};
