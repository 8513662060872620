/*
 * Small helpers that pass their work on to the file, template and log functions of the platform
 * and tell the player when a file could not be saved.
 */
#include "core/Global.h"

#include "core/SysDialog.h"
#include "hotpatch/Hotfix.h"
#include "platform/assets/Template.h"
#include "platform/base/Format.h"
#include "platform/files/Files.h"

STATIC_FIELDS(Global, CurrLanguage)

bool Global::SaveFile(const std::string& path, std::string_view bytes) {
    HOTFIX_STATIC(Global, SaveFile, path, bytes);
    auto slash = path.rfind('/');
    // Stops at the first step that fails, and the folder has to exist before the file is written.
    // A path without a slash, such as "a.json", counts as a failure too.
    if (slash != path.npos && Files::MakeFolders(path.substr(0, slash)) && Files::Write(path, bytes)) return true;
    SysDialog::ShowMsgBox1(1095);  // "Files cannot be saved. Please check the free space."
    return false;
}

Ref<Node> Global::AddChildUI(const Ref<Node>& parent, const Ref<Template>& prefab) {
    HOTFIX_STATIC(Global, AddChildUI, parent, prefab);
    return prefab->Make(parent);
}

bool Global::NeedSpecInput() {
    HOTFIX_STATIC(Global, NeedSpecInput);
    return false;
}

// ---- Logging
void Global::Log(std::string message) { HOTFIX_STATIC(Global, Log, message); }

void Global::Log(std::string message, Ref<Node> context) {
    HOTFIX_STATIC(Global, Log, message, context);
    Log::Info(message, context);
}

void Global::ErrorLog(std::string message) {
    HOTFIX_STATIC(Global, ErrorLog, message);
    Log::Error(message);
}

void Global::LogErrorFormat(std::string format, Args args) {
    HOTFIX_STATIC(Global, LogErrorFormat, format, args);
    // Fills in the arguments first, because Log::Error gets the finished text.
    Log::Error(Format(format, args));
}
