#include "core/PackageKeys.h"

#include "platform/assets/Bundle.h"
#include "platform/base/Bytes.h"
#include "platform/base/Json.h"

static std::string Setting(std::string_view name) {
    Ref<TextAsset> file = BuiltIn::Load<TextAsset>("Settings");
    if (!file) return "";
    JsonText text(file->text);
    auto value = text.Root().Find(name);
    return value ? std::string(value->AsText()) : "";
}

std::string TableKey() { return FromHex(Setting("tableKey")); }
std::string OwnerPublicKey() { return Setting("patchKey"); }
