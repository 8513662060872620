#include "platform/base/Json.h"

#include <simdjson.h>

#include <charconv>
#include <cmath>
#include <cstring>
#include <stdexcept>

using simdjson::dom::element;
using simdjson::dom::element_type;
static_assert(sizeof(element) <= sizeof(JsonView) && std::is_trivially_copyable_v<element>);

static element Node(const JsonView& view) {
    element e;
    std::memcpy(static_cast<void*>(&e), static_cast<const void*>(&view), sizeof e);
    return e;
}

static JsonView Wrap(element e) {
    JsonView view;
    std::memcpy(static_cast<void*>(&view), static_cast<const void*>(&e), sizeof e);
    return view;
}

JsonView::Kind JsonView::GetKind() const {
    switch (Node(*this).type()) {
        case element_type::BOOL: return Bool;
        case element_type::INT64:
        case element_type::UINT64: return Int;
        case element_type::DOUBLE: return Double;
        case element_type::STRING: return Text;
        case element_type::ARRAY: return List;
        case element_type::OBJECT: return Record;
        default: return Null;
    }
}

[[noreturn]] static void ThrowMismatch(const JsonView& view, const char* wanted) {
    std::string found = view.Print();
    if (found.size() > 60) found = found.substr(0, 57) + "...";
    throw std::runtime_error(std::string(wanted) + " expected, found " + found);
}

bool JsonView::AsBool() const {
    if (GetKind() == Bool) return Node(*this).get_bool().value_unsafe();
    if (GetKind() == Int) return AsInt() != 0;
    ThrowMismatch(*this, "true or false");
}

std::int64_t JsonView::AsInt() const {
    element e = Node(*this);
    if (e.is_int64()) return e.get_int64().value_unsafe();
    if (e.is_uint64()) return static_cast<std::int64_t>(e.get_uint64().value_unsafe());
    if (e.is_double()) {
        double number = e.get_double().value_unsafe();
        if (std::abs(number) < 9.2e18) return static_cast<std::int64_t>(number);
    }
    if (e.is_bool()) return e.get_bool().value_unsafe();
    ThrowMismatch(*this, "a number");
}

double JsonView::AsReal() const {
    if (GetKind() == Double || GetKind() == Int) return Node(*this).get_double().value_unsafe();
    ThrowMismatch(*this, "a number");
}

std::string_view JsonView::AsText() const {
    if (GetKind() == Text) return Node(*this).get_string().value_unsafe();
    ThrowMismatch(*this, "a text");
}

std::size_t JsonView::Count() const {
    element e = Node(*this);
    if (e.is_array()) return simdjson::dom::array(e).size();
    if (e.is_object()) return simdjson::dom::object(e).size();
    return 0;
}

void JsonView::Items(FunctionRef<void(JsonView)> each) const {
    if (GetKind() != List) ThrowMismatch(*this, "a list");
    for (element e : simdjson::dom::array(Node(*this))) each(Wrap(e));
}

void JsonView::Members(FunctionRef<void(std::string_view, JsonView)> each) const {
    if (GetKind() != Record) ThrowMismatch(*this, "an object");
    for (auto [key, value] : simdjson::dom::object(Node(*this))) each(key, Wrap(value));
}

void JsonView::NonNullMembers(FunctionRef<void(std::string_view, JsonView)> each) const {
    if (GetKind() != Record) ThrowMismatch(*this, "an object");
    for (auto [key, value] : simdjson::dom::object(Node(*this)))
        if (!value.is_null()) each(key, Wrap(value));
}

std::optional<JsonView> JsonView::Find(std::string_view key) const {
    element e = Node(*this), found;
    if (!e.is_object() || simdjson::dom::object(e).at_key(key).get(found)) return std::nullopt;
    return Wrap(found);
}

std::string JsonView::Print() const { return simdjson::to_string(Node(*this)); }

struct JsonText::Parser {
    simdjson::dom::parser parser;
};

JsonText::JsonText(std::string_view text, std::size_t padding) : m_parser(std::make_unique<Parser>()) {
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    element root;
    if (auto error = m_parser->parser.parse(text.data(), text.size(), padding < simdjson::SIMDJSON_PADDING).get(root); error)
        throw std::runtime_error(std::string("invalid JSON: ") + simdjson::error_message(error));
    m_root = Wrap(root);
}

JsonText::JsonText(JsonText&&) noexcept = default;
JsonText& JsonText::operator=(JsonText&&) noexcept = default;
JsonText::~JsonText() = default;

void PrintJsonText(std::string& to, std::string_view text) {
    to += '"';
    for (char c : text) {
        if (c == '"' || c == '\\') {
            to += '\\';
            to += c;
        } else if (c == '\n') to += "\\n";
        else if (c == '\r') to += "\\r";
        else if (c == '\t') to += "\\t";
        else if (static_cast<unsigned char>(c) < 0x20) {
            char code[7];
            std::snprintf(code, sizeof code, "\\u%04x", static_cast<unsigned>(c));
            to += code;
        } else to += c;
    }
    to += '"';
}

void PrintJsonNumber(std::string& to, double number) {
    if (!std::isfinite(number)) {
        to += "null";
        return;
    }
    char text[32];
    auto end = std::to_chars(text, text + sizeof text, number).ptr;
    to.append(text, end);
}

void Json::Read(std::string_view text, JsonVisitor& visitor) {
    JsonText read(text);
    Walk(read.Root(), visitor);
}

static void WalkWhole(element number, JsonVisitor& visitor) {
    if (number.is_uint64() && !number.is_int64()) return visitor.OnDouble(number.get_double().value_unsafe());
    std::int64_t value = number.get_int64().value_unsafe();
    if (value == static_cast<std::int32_t>(value)) visitor.OnInt(static_cast<std::int32_t>(value));
    else visitor.OnLong(value);
}

void Json::Walk(const JsonView& value, JsonVisitor& visitor) {
    switch (value.GetKind()) {
        case JsonView::Null: return visitor.OnNull();
        case JsonView::Bool: return visitor.OnBool(value.AsBool());
        case JsonView::Int: return WalkWhole(Node(value), visitor);
        case JsonView::Double: return visitor.OnDouble(value.AsReal());
        case JsonView::Text: return visitor.OnText(value.AsText());
        case JsonView::List:
            visitor.OnBeginList();
            value.Items([&](JsonView item) { Walk(item, visitor); });
            return visitor.OnEndList();
        case JsonView::Record:
            visitor.OnBeginRecord();
            value.Members([&](std::string_view key, JsonView member) {
                visitor.OnKey(key);
                Walk(member, visitor);
            });
            return visitor.OnEndRecord();
    }
}
