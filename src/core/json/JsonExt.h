#pragma once
#include "core/json/JsonData.h"

// Converts between documents and JSON text.
struct JsonExt {
    static JsonDoc Parse(const std::string& json);  // empty for null; None for a blank text; throws if invalid
    static std::string Print(const JsonData& data);  // without blanks and line breaks
    static std::string PrettyPrint(const std::string& input);  // indents any JSON text
};

// The same, but not replaceable by patches: the script interface relies on them even if a patch replaces the functions above.
JsonDoc ParseJson(const std::string& json);
std::string PrintJson(const JsonData& data);

// Reads flags and enumerations, which battle reports and skill scripts contain as numbers.
struct JsonDataHelper {
    static bool GetBoolFromInt(const JsonData& jsonData, const std::string& name) {  // false if the member is missing
        const JsonData* value = jsonData.TryGetValue(name);
        return value && value->As<int>() != 0;
    }
    template <class T>
    static T GetEnumFromInt(const JsonData& jsonData, const std::string& name) {  // 0 if the member is missing
        const JsonData* value = jsonData.TryGetValue(name);
        return static_cast<T>(value ? value->As<int>() : 0);
    }
};
