#pragma once
#include "platform/assets/Bundle.h"
#include "platform/base/Json.h"

// What this package sets for one place of its look: "Logo", "Text". Empty when it leaves that as it is laid out.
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
