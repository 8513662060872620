#pragma once
#include "core/json/JsonData.h"

// Converts the elements of an array to T, or with a function:
//
//     data.mDoublePayDatas = ReadList<std::string>(pay["doublePay"]);
//     data.m_MailList = ReadList(msg["mailList"], Utility::JsonMailInfoInfo);
template <JsonScalar T>
std::vector<T> ReadList(const JsonData& array) {
    std::vector<T> list;
    list.reserve(static_cast<std::size_t>(array.Count()));  // throws for a single value
    for (const JsonData& element : array) list.push_back(element.As<T>());
    return list;
}

template <class F>
    requires std::invocable<F, const JsonData&>
auto ReadList(const JsonData& array, F make) {
    std::vector<std::invoke_result_t<F, const JsonData&>> list;
    list.reserve(static_cast<std::size_t>(array.Count()));
    for (const JsonData& element : array) list.push_back(make(element));
    return list;
}

// Returns an optional member, or `defaultValue` if it is missing or null.
template <JsonScalar T>
T ValueOr(const JsonData& object, std::string_view key, T defaultValue = {}) {
    const JsonData* value = object.TryGetValue(key);
    return value && !value->IsNull() ? value->As<T>() : defaultValue;
}

// Reads an optional member. Returns false and leaves `value` unchanged if the member is missing. A null member throws, except
// that it makes a std::string empty.
template <JsonScalar T>
bool ReadOptional(const JsonData& object, std::string_view key, T& value) {
    const JsonData* found = object.TryGetValue(key);
    if (found) value = found->As<T>();
    return found;
}
