#pragma once
#include <string>

#include "platform/base/FunctionRef.h"
#include "platform/base/Value.h"

// How scripts see a thing that finds its parts by itself, like a message: msg.name, msg.list[1], #msg.list. There is one for
// each such class, linked before main().
struct Document {
    const std::type_info& pointer;  // PointerTo the class
    const Document* part;  // what its parts are
    void* (*find)(void* document, const std::string& key, std::size_t item);  // by its key, or from 1; null: there is none
    int (*count)(const void* document);  // of its parts; -1: it is a number or text
    void (*each)(void* document, FunctionRef<void(const std::string& key)> visit);  // "" in a list
    void (*print)(const void* document, std::string& to);  // as JSON
    void (*set)(void* document, const std::string& key, std::size_t item, const std::string& json);
    Value (*read)(const std::string& json);  // a new one; tables serve wherever one is wanted
    void (*replace)(void* document, const std::string& json) = nullptr;  // all of it; null: it is only set by what it lies in

    const Document* next = Link(this);
    static const Document* Link(const Document* document);
    static const Document* Find(const std::type_info& pointer);
};
