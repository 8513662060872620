#pragma once
#include <cstddef>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "platform/base/FunctionRef.h"

// A value in a parsed JSON text; valid as long as its JsonText exists. Only Json.cpp depends on the parser library.
class JsonView {
public:
    enum Kind { Null, Bool, Int, Double, Text, List, Record };
    Kind GetKind() const;
    // These throw if the value cannot be converted; the error quotes the value.
    bool AsBool() const;
    std::int64_t AsInt() const;  // truncates fractions
    double AsReal() const;
    std::string_view AsText() const;

    std::size_t Count() const;  // the number of items or members; 0 for other kinds
    void Items(FunctionRef<void(JsonView)> each) const;
    void Members(FunctionRef<void(std::string_view key, JsonView value)> each) const;  // in the order of the text
    void NonNullMembers(FunctionRef<void(std::string_view key, JsonView value)> each) const;
    std::optional<JsonView> Find(std::string_view key) const;
    std::string Print() const;  // as JSON without white space

private:
    friend class JsonText;
    alignas(8) std::byte m_node[16];
};

// A parsed JSON text. The constructor throws if the text is invalid.
class JsonText {
public:
    explicit JsonText(std::string_view text) : JsonText(text, 0) {}
    // `padding`: how many bytes after the end of the text are readable. From 64 on, the parser need not copy the text.
    JsonText(std::string_view text, std::size_t padding);
    JsonText(JsonText&&) noexcept;
    JsonText& operator=(JsonText&&) noexcept;
    ~JsonText();
    JsonView Root() const { return m_root; }

private:
    struct Parser;
    std::unique_ptr<Parser> m_parser;
    JsonView m_root;
};

void PrintJsonText(std::string& to, std::string_view text);  // appends the text, quoted and escaped
// Appends the shortest text that reads back as the same number, or "null" if the number is infinite or NaN.
void PrintJsonNumber(std::string& to, double number);

// Receives the parts of a JSON text in their order.
struct JsonVisitor {
    virtual ~JsonVisitor() = default;
    virtual void OnNull() = 0;
    virtual void OnBool(bool value) = 0;
    virtual void OnInt(std::int32_t value) = 0;
    virtual void OnLong(std::int64_t value) = 0;  // whole numbers that do not fit OnInt
    virtual void OnDouble(double value) = 0;  // numbers with a fraction or exponent, or too large for OnLong
    virtual void OnText(std::string_view value) = 0;
    virtual void OnBeginList() = 0;
    virtual void OnEndList() = 0;
    virtual void OnBeginRecord() = 0;
    virtual void OnKey(std::string_view key) = 0;  // its value follows
    virtual void OnEndRecord() = 0;
};

namespace Json {
void Read(std::string_view text, JsonVisitor& visitor);  // throws on an invalid text, before it calls the visitor
void Walk(const JsonView& value, JsonVisitor& visitor);
}  // namespace Json
