#pragma once
#include "core/json/JsonData.h"

// Documents from text, and text for reading.
struct JsonExt {
    static JsonDoc Parse(const std::string& json);  // empty for null; an error where the text is broken
    static std::string Print(const JsonData& data);  // compact, as a log or a test shows a message
    static std::string PrettyPrint(const std::string& input);  // any JSON text, indented
};
// Without a slot: patches see documents by these, also one that replaces those above.
JsonDoc ParseJson(const std::string& json);
std::string PrintJson(const JsonData& data);

// Members that a script writes as numbers.
struct JsonDataHelper {
    static bool GetBoolFromInt(const JsonData& jsonData, const std::string& name) {  // false without such a member
        const JsonData* value = jsonData.TryGetValue(name);
        return value && value->As<int>() != 0;
    }
    template <class T>
    static T GetEnumFromInt(const JsonData& jsonData, const std::string& name) {  // 0 without such a member
        const JsonData* value = jsonData.TryGetValue(name);
        return static_cast<T>(value ? value->As<int>() : 0);
    }
};
