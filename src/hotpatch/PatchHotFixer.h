#pragma once
#include "hotpatch/PatchInvokers.h"

// Replaces methods of the client as declared by a patch, and restores them.
struct PatchHotFixer {
    static void SetDomain(const std::shared_ptr<ScriptDomain>& domain);  // before loading it, as its code may call ReplaceFunc
    static void Init(const std::shared_ptr<ScriptDomain>& domain);
    static void Release();
    static void RestoreMethods();  // after a failed load: those that the patch has replaced with ReplaceFunc

    // Patches can call these at any time: PatchHotFixer.ReplaceFunc(UI_BagPanel, "Refresh", function(window, tab) … end)
    // These replacements stay in use after Release, and keep their script alive. A null `info` restores the client's method.
    static bool ReplaceFunc(const TypeInfo& type, const std::string& functionName, const MethodInfo* info);
    static bool ReplaceField(const TypeInfo& type, const std::string& fieldName, const MethodInfo* info);
    static void FindAttribute(const std::string& attribute, const std::function<void(TypeInfo&)>& visit);
    static TypeInfo* GetTypeByName(std::string fullName);  // also accepts "Outer/Inner"
};
