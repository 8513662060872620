#pragma once
#include "hotpatch/PatchHotFixer.h"
#include "hotpatch/PatchRegister.h"
#include "hotpatch/RefHelp.h"
#include "platform/script/ScriptDomain.h"

// Runs a patch from its source text, without a download. It can use the client in the same way as an installed patch.
struct PatchScript {
    explicit PatchScript(const std::string& text = "") {
        PatchHotFixer::SetDomain(domain);
        PatchBindingRegister::RegisterBindings(*domain);
        PatchAdapterRegister::RegisterAdapters(*domain);
        PatchDelegateRegister::Register(*domain);
        domain->Load(text, "patch");
        RefHelp::Init(*domain);
    }

    ~PatchScript() { RefHelp::ReleaseAll(); }
    void Run(const std::string& code) { domain->Load(code, "patch"); }

    std::string Evaluate(const std::string& expression) {  // returns the expression's value as text, or the error message
        try {
            return domain->Load("return tostring(" + expression + ")", "patch").As<std::string>();
        } catch (const std::exception& error) {
            return std::string(error.what()).substr(0, 200);
        }
    }

    std::shared_ptr<ScriptDomain> domain = std::make_shared<ScriptDomain>();
};
