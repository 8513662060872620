#include "platform/base/Object.h"

#include <backtrace.h>
#include <cxxabi.h>

#include <cstdlib>
#include <vector>

static std::vector<Object*>& EndedObjects() {
    static auto& all = *new std::vector<Object*>;  // still there for what ends while the program closes
    return all;
}

void Object::End() {
    if (Ended()) return;
    OnEnd();
    if (Ended()) return;  // it ended itself once more in its own hook
    *self = nullptr;
    EndedObjects().push_back(this);
}
void Object::FreeEnded() {
    // What is freed may end others; these are freed in the same go.
    while (!EndedObjects().empty())
        for (Object* object : std::exchange(EndedObjects(), {})) delete object;
}

std::string Readable(const std::type_info& type) {
    char* text = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
    std::string result = text ? text : type.name();
    std::free(text);
    return result;
}
// " (BagDetails.cpp:63)": the client's own line that is running, for whoever reads the log.
static std::string Here() {
    static backtrace_state* const state = backtrace_create_state(nullptr, 0, nullptr, nullptr);
    std::string place;
    auto take = [](void* to, std::uintptr_t, const char* file, int line, const char*) {
        std::string_view path = file ? file : "";
        if (path.empty() || path.find("platform/base/") != path.npos || path.starts_with("/usr/")) return 0;
        *static_cast<std::string*>(to) = " (" + std::string(path.substr(path.rfind('/') + 1)) + ":" + std::to_string(line) + ")";
        return 1;
    };
    backtrace_full(state, 1, take, [](void*, const char*, int) {}, &place);
    return place;
}
void ThrowMissing(const std::type_info& type) { throw Missing("use of a missing " + Readable(type) + Here()); }
