#include "platform/base/Object.h"

#include <cxxabi.h>

#include <cstdlib>
#include <vector>

static std::vector<Object*>& EndedObjects() {
    static auto& all = *new std::vector<Object*>;  // never destroyed: objects still end while the program exits
    return all;
}

void Object::End() {
    if (Ended()) return;
    OnEnd();
    if (Ended()) return;  // OnEnd has called End again
    *self = nullptr;
    EndedObjects().push_back(this);
}

void Object::FreeEnded() {
    // Deleting an object may end others; the loop frees these too.
    while (!EndedObjects().empty())
        for (Object* object : std::exchange(EndedObjects(), {})) delete object;
}

std::string Demangle(const std::type_info& type) {
    char* text = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
    std::string result = text ? text : type.name();
    std::free(text);
    return result;
}

void ThrowNullReference(const std::type_info& type) { throw NullReferenceError("use of a missing " + Demangle(type)); }
