#include "core/Global.h"

#include "hotpatch/Hotfix.h"
#include "platform/assets/Template.h"
#include "platform/files/Files.h"

bool Global::SaveFile(const std::string& path, std::string_view bytes) {
    HOTFIX_STATIC(Global, SaveFile, path, bytes);
    auto slash = path.rfind('/');
    return slash != path.npos && Files::MakeFolders(path.substr(0, slash)) && Files::Write(path, bytes);
}
Ref<Node> Global::AddChildUI(const Ref<Node>& parent, const Ref<Template>& what) {
    HOTFIX_STATIC(Global, AddChildUI, parent, what);
    return what->Make(parent);
}
