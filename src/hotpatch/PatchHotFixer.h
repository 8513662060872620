#pragma once
#include "hotpatch/PatchInvokers.h"

// Puts the replacements that a patch declares into the client's slots, and takes them out again.
struct PatchHotFixer {
    static void Use(const std::shared_ptr<ScriptDomain>& domain);  // before it is loaded: its text may already fill slots
    static void Init(const std::shared_ptr<ScriptDomain>& domain);
    static void Release();
    static void TakeBack();  // also what the patch has replaced by itself: it could not be loaded

    // For patches, at any time: PatchHotFixer.ReplaceFunc(UI_BagPanel, "Refresh", function(window, tab) … end)
    // What they put here stays after Release, and works: it keeps its script alive.
    static bool ReplaceFunc(const TypeInfo& type, const std::string& functionName, const MethodInfo* info);
    static bool ReplaceField(const TypeInfo& type, const std::string& fieldName,
                             const MethodInfo* info);  // no method: the slot becomes empty
    static void FindAttribute(const std::string& attribute, const std::function<void(TypeInfo&)>& on);
    static TypeInfo* GetTypeByName(std::string fullName);  // "Outer/Inner" too
};
