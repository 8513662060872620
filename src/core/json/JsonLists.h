#pragma once
#include "core/json/JsonData.h"

// The elements of an array, each read as a T, or made by a function:
//
//     data.mDoublePayDatas = ReadList<std::string>(pay["doublePay"]);
//     data.m_MailList = ReadList(msg["mailList"], Utility::JsonMailInfoInfo);
template <JsonPlain T>
std::vector<T> ReadList(const JsonData& array) {
    std::vector<T> list;
    list.reserve(static_cast<std::size_t>(array.Count()));  // an error for what is no list
    for (const JsonData& element : array) list.push_back(element.As<T>());
    return list;
}
// A member that may be missing.
template <JsonPlain T>
T ValueOr(const JsonData& object, std::string_view key, T otherwise = {}) {
    const JsonData* value = object.TryGetValue(key);
    return value && !value->IsMissing() ? value->As<T>() : otherwise;
}
// Leaves the value as it is when there is no such member, and says whether there was. One that was written as null throws.
template <JsonPlain T>
bool ReadIfThere(const JsonData& object, std::string_view key, T& value) {
    const JsonData* found = object.TryGetValue(key);
    if (found) value = found->As<T>();
    return found;
}
template <class F>
    requires std::invocable<F, const JsonData&>
auto ReadList(const JsonData& array, F make) {
    std::vector<std::invoke_result_t<F, const JsonData&>> list;
    list.reserve(static_cast<std::size_t>(array.Count()));
    for (const JsonData& element : array) list.push_back(make(element));
    return list;
}
