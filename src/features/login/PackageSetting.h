#pragma once
#include "platform/assets/Bundle.h"
#include "platform/base/Json.h"

// Returns a member of the package settings, such as "Logo" or "Text". Empty if the package keeps the default look.
template <class T>
std::optional<T> PackageSetting(std::string_view member) {
    Ref<TextAsset> settings = BuiltIn::Load<TextAsset>("PackageSettingInfo");
    JsonText read(settings ? settings->text : "{}");
    auto found = read.Root().Find(member);
    if (!found) return {};
    T value;
    ReadRecord(value, *found);
    return value;
}
