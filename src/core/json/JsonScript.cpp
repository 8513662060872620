/*
 * Provides two tables of functions through which scripts reach documents: kData for a value inside
 * a document, and kDoc for a JsonDoc, which may be empty. Both rely on the same static helpers,
 * and whatever either table finds is handled by kData again, which makes chained access work. New
 * values arrive as JSON text and go through ParseJson.
 */
#include "core/json/JsonExt.h"
#include "hotpatch/PatchRegister.h"
#include "platform/script/Document.h"

// Gives patches access to documents: a handler can read msg.list[1].name, and pass a Lua table where a document is expected.

// In these functions, `item` is a position in an array, from 1. If it is 0, `key` is the name of a member.
static JsonData* Find(JsonData& data, const std::string& key, std::size_t item) {
    if (item == 0) return data.IsObject() ? data.TryGetValue(key) : nullptr;
    // With 3 elements, item 3 gives index 2 and item 4 gives nullptr, so a script sees a missing
    // element instead of an error.
    bool inRange = data.IsArray() && item <= static_cast<std::size_t>(data.Count());
    return inRange ? &data[static_cast<int>(item) - 1] : nullptr;
}

// The result -1 marks a value that can't have parts, as opposed to 0 for an empty container.
static int Count(const JsonData& data) { return data.IsObject() || data.IsArray() ? data.Count() : -1; }

static void Each(JsonData& data, FunctionRef<void(const std::string&)> visit) {
    for (JsonData& part : data) visit(std::string(part.Name()));
}

// An item one past the end appends: with 2 elements, item 3 is added, while item 2 replaces index
// 1. A document of type None has no count yet, so it needs its own test and takes its first
// element under any item number.
static void Set(JsonData& data, const std::string& key, std::size_t item, const std::string& json) {
    if (item == 0) data.Set(key, ParseJson(json));
    else if (data.Type() == JsonType::None || item == static_cast<std::size_t>(Count(data)) + 1) data.Add(ParseJson(json));
    else data.Set(static_cast<int>(item) - 1, ParseJson(json));
}

// The cast is unchecked: kData's functions must get a JsonData, and kDoc's a JsonDoc.
static JsonData& Data(void* document) { return *static_cast<JsonData*>(document); }

static const Document kData{
    .pointer = PointerTo<JsonData>,
    .part = &kData,
    .find = [](void* data, const std::string& key, std::size_t item) -> void* { return Find(Data(data), key, item); },
    .count = [](const void* data) { return Count(*static_cast<const JsonData*>(data)); },
    .each = [](void* data, FunctionRef<void(const std::string&)> visit) { Each(Data(data), visit); },
    .print = [](const void* data, std::string& to) { to += PrintJson(*static_cast<const JsonData*>(data)); },
    .set = [](void* data, const std::string& key, std::size_t item,
              const std::string& json) { Set(Data(data), key, item, json); },
    .read =
        [](const std::string& json) {
            auto whole = std::make_shared<JsonDoc>(JsonDoc{{"", ParseJson(json)}});  // in an object, as the value may be null
            // The pointer refers to the member but shares ownership of the wrapping object, which
            // therefore lives as long as the script holds the value.
            return Value(Ptr<JsonData>(std::shared_ptr<JsonData>(whole, &(*whole)[""])));
        },
};

static JsonDoc& Doc(void* document) { return *static_cast<JsonDoc*>(document); }

static const Document kDoc{
    .pointer = PointerTo<JsonDoc>,
    .part = &kData,
    .find = [](void* doc, const std::string& key, std::size_t item) -> void* {
        return Doc(doc) ? Find(*Doc(doc), key, item) : nullptr;
    },
    .count =
        [](const void* doc) {
            const auto& whole = *static_cast<const JsonDoc*>(doc);
            if (!whole) return -1;
            return whole->Type() == JsonType::None ? 0 : Count(*whole);  // a new document counts as an empty container
        },
    .each =
        [](void* doc, FunctionRef<void(const std::string&)> visit) {
            if (Doc(doc)) Each(*Doc(doc), visit);
        },
    .print =
        [](const void* doc, std::string& to) {
            const auto& whole = *static_cast<const JsonDoc*>(doc);
            // ParseJson turns this null into an empty document again, so the state survives a
            // round trip.
            to += whole ? PrintJson(*whole) : "null";
        },
    .set = [](void* doc, const std::string& key, std::size_t item, const std::string& json) { Set(*Doc(doc), key, item, json); },
    .read = [](const std::string& json) { return Value::Own(ParseJson(json)); },
    .replace = [](void* doc, const std::string& json) { Doc(doc) = ParseJson(json); },
};

static const PatchDelegateRegister::Signatures kShapes([](ScriptDomain& domain) { domain.RegisterCallback<void(JsonData&)>(); });
