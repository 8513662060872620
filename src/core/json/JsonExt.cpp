/*
 * Converts JSON text to documents and back. ParseValue chooses a document value for each kind of
 * JsonView and sends lists and objects to ParseItems, which calls it again for their contents.
 * Printing goes the other way, with PrintValue appending to one string as it descends. PrettyPrint
 * builds no document: it passes the characters of its input through a PrettyPrinter, which tracks
 * nesting and quotation marks.
 */
#include "core/json/JsonExt.h"

#include "hotpatch/Hotfix.h"
#include "platform/base/Json.h"

static JsonDoc ParseValue(const JsonView& value, int depth);

static JsonDoc ParseNumber(const JsonView& value) {
    // The size is tested before AsInt is called, so 10000000000000000000, which exceeds 64 bits,
    // is kept as a double.
    if (value.GetKind() == JsonView::Double || std::abs(value.AsReal()) >= 9.3e18) return value.AsReal();
    std::int64_t whole = value.AsInt();
    // The narrower type is used if the cast keeps the value: 5 is stored in 32 bits, 3000000000 in
    // 64.
    if (whole == static_cast<std::int32_t>(whole)) return static_cast<std::int32_t>(whole);
    return whole;
}

static JsonDoc ParseItems(const JsonView& value, int depth) {
    // ParseValue adds one for each level, so a container at the root has depth 1. The limit bounds
    // the recursion and thus the stack.
    if (depth > JsonData::maxDepth) throw JsonError("the JSON text is nested too deep");
    JsonDoc doc = JsonData::Create();
    // The type is set before any item is added, so that [] and {} stay distinct although nothing
    // follows.
    doc->SetType(value.GetKind() == JsonView::List ? JsonType::Array : JsonType::Object);
    if (doc->IsArray()) value.Items([&](JsonView item) { doc->Add(ParseValue(item, depth)); });  // null elements are dropped
    else value.Members([&](std::string_view key, JsonView member) { doc->Set(key, ParseValue(member, depth)); });
    return doc;
}

static JsonDoc ParseValue(const JsonView& value, int depth) {
    switch (value.GetKind()) {
        case JsonView::Null: return {};
        case JsonView::Bool: return value.AsBool();
        case JsonView::Int:
        case JsonView::Double: return ParseNumber(value);
        case JsonView::Text: return value.AsText();
        default: return ParseItems(value, depth + 1);
    }
}

JsonDoc ParseJson(const std::string& json) {
    if (json.find_first_not_of(" \t\r\n") == std::string::npos) return JsonData::Create();
    return ParseValue(JsonText(json).Root(), 0);
}

JsonDoc JsonExt::Parse(const std::string& json) {
    HOTFIX_STATIC(JsonExt, Parse, json);
    return ParseJson(json);
}

static void PrintValue(std::string& to, const JsonData& data) {
    if (data.IsObject() || data.IsArray()) {
        to += data.IsObject() ? '{' : '[';
        const char* comma = "";
        for (const JsonData& item : data) {
            to += std::exchange(comma, ",");
            if (data.IsObject()) {
                PrintJsonText(to, item.Name());
                to += ':';
            }
            PrintValue(to, item);
        }
        to += data.IsObject() ? '}' : ']';
    } else if (data.IsString()) {
        PrintJsonText(to, data.Text());
    } else if (data.IsBoolean()) {
        // Booleans need their own branch, because AsText spells them True and False, which are not
        // JSON.
        to += data.As<bool>() ? "true" : "false";
    } else {
        to += data.Type() == JsonType::None ? "null" : data.As<std::string>();
    }
}

std::string PrintJson(const JsonData& data) {
    std::string text;
    PrintValue(text, data);
    return text;
}

std::string JsonExt::Print(const JsonData& data) {
    HOTFIX_STATIC(JsonExt, Print, data);
    return PrintJson(data);
}

namespace {
struct PrettyPrinter {
    std::string output;
    int depth = 0;
    char quote = 0;  // the quotation mark of the text that is being copied
    bool inVariableAssignment = false;

    void BuildIndents() { output.append(static_cast<std::size_t>(depth) * 4, ' '); }
    void NewLine() {
        output += '\n';
        BuildIndents();
    }

    void Open(char bracket) {
        if (inVariableAssignment || depth) NewLine();
        output += bracket;
        ++depth;
        NewLine();
    }

    void Close(char bracket) {
        // Otherwise the depth would become -1, which BuildIndents would cast to a huge length.
        if (!depth) throw JsonError("the JSON text has an unmatched closing bracket");
        // The depth drops before the line break, so the bracket aligns with its partner: in
        // {"a":1}, the member is indented by 4 and the final bracket by 0.
        --depth;
        NewLine();
        output += bracket;
    }

    void Print(char c) {
        switch (c) {
            case ' ': return;
            case ',':
                output += c;
                BuildIndents();
                NewLine();
                inVariableAssignment = false;
                return;
            case ':':
                inVariableAssignment = true;
                output += " : ";
                return;
            case '{':
            case '[': return Open(c);
            case '}':
            case ']': return Close(c);
            default: output += c;
        }
    }
};
}  // namespace

std::string JsonExt::PrettyPrint(const std::string& input) {
    HOTFIX_STATIC(JsonExt, PrettyPrint, input);
    PrettyPrinter print;
    char prevChar = 0;
    for (char c : input) {
        // Only the kind of mark that opened a text can close it, so the apostrophe in "it's" is
        // copied like a letter.
        bool turns = (c == '"' || c == '\'') && prevChar != '\\' && (!print.quote || print.quote == c);
        if (turns) print.quote = print.quote ? 0 : c;
        if (print.quote || turns) print.output += c;
        else print.Print(c);
        prevChar = c;
    }
    return print.output;
}
