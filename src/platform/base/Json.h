#pragma once
#include <cstddef>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "platform/base/FunctionRef.h"

// A node of a read text; valid as long as its JsonText. Json.cpp alone knows the parser.
class JsonView {
public:
    enum Kind { Null, Bool, Int, Double, Text, List, Record };
    Kind GetKind() const;
    // The value as that kind, or an error that names what was found instead.
    bool AsBool() const;
    std::int64_t AsInt() const;  // a number with a fraction is cut
    double AsReal() const;
    std::string_view AsText() const;

    std::size_t Count() const;  // of a list or record; 0 for anything else
    void Items(FunctionRef<void(JsonView)> each) const;
    void Members(FunctionRef<void(std::string_view key, JsonView value)> each) const;  // in the order written
    void SetMembers(FunctionRef<void(std::string_view key, JsonView value)> each) const;  // those that are not null
    std::optional<JsonView> Find(std::string_view key) const;
    std::string Print() const;  // compact

private:
    friend class JsonText;
    alignas(8) std::byte m_node[16];
};

// A whole text, read at once. Throws where it breaks off.
class JsonText {
public:
    explicit JsonText(std::string_view text) : JsonText(text, 0) {}
    // `behind`: how many bytes behind the text may be read too. With 64 or more it need not be copied first.
    JsonText(std::string_view text, std::size_t behind);
    JsonText(JsonText&&) noexcept;
    JsonText& operator=(JsonText&&) noexcept;
    ~JsonText();
    JsonView Root() const { return m_root; }

private:
    struct Parser;
    std::unique_ptr<Parser> m_parser;
    JsonView m_root;
};

void PrintJsonText(std::string& to, std::string_view text);  // quoted and escaped
void PrintJsonNumber(std::string& to, double number);  // as short as it reads back the same

// What a text consists of, in its order.
struct JsonVisitor {
    virtual ~JsonVisitor() = default;
    virtual void OnNull() = 0;
    virtual void OnBool(bool value) = 0;
    virtual void OnInt(std::int32_t value) = 0;
    virtual void OnLong(std::int64_t value) = 0;  // only what OnInt cannot hold
    virtual void OnDouble(double value) = 0;  // written with a fraction or exponent, or too large for OnLong
    virtual void OnText(std::string_view value) = 0;
    virtual void OnBeginList() = 0;
    virtual void OnEndList() = 0;
    virtual void OnBeginRecord() = 0;
    virtual void OnKey(std::string_view key) = 0;  // its value follows
    virtual void OnEndRecord() = 0;
};
namespace Json {
void Read(std::string_view text, JsonVisitor& visitor);  // throws on a broken text, before the first call
void Walk(const JsonView& value, JsonVisitor& visitor);
}  // namespace Json
