#pragma once
#include <string>

#include "platform/base/FunctionRef.h"
#include "platform/base/Value.h"

// Lets scripts use objects that look up their members themselves, such as a message: msg.name, msg.list[1], #msg.list. Each such
// class has one Document, which registers itself before main().
struct Document {
    const std::type_info& pointer;  // PointerTo the class
    const Document* part;  // the Document of its members
    void* (*find)(void* document, const std::string& key, std::size_t item);  // by key, or by index from 1; null if missing
    int (*count)(const void* document);  // the number of members; -1 for a number or text
    void (*each)(void* document, FunctionRef<void(const std::string& key)> visit);  // the key of a list item is ""
    void (*print)(const void* document, std::string& to);  // as JSON
    void (*set)(void* document, const std::string& key, std::size_t item, const std::string& json);
    Value (*read)(const std::string& json);  // creates one, so that scripts can pass a table instead
    void (*replace)(void* document, const std::string& json) = nullptr;  // sets all of it; null if only its parent can do that

    const Document* next = Link(this);
    static const Document* Link(const Document* document);
    static const Document* Find(const std::type_info& pointer);
};
