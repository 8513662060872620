#include "platform/trace/Trace.h"

#include <backtrace.h>
#include <cxxabi.h>
#include <dlfcn.h>

#include <array>
#include <cstdlib>
#include <span>

namespace {
struct Addresses {  // a plain array, as a vector would already be destroyed when something is thrown while the program exits
    std::array<std::uintptr_t, 60> at;
    std::size_t count;
};
}  // namespace

static backtrace_state* State() {
    static backtrace_state* const state = backtrace_create_state(nullptr, 1, nullptr, nullptr);
    return state;
}

static void IgnoreError(void*, const char*, int) {}

static Addresses CaptureStack(int skip) {
    Addresses addresses{};
    auto add = [](void* to, std::uintptr_t at) {
        Addresses& all = *static_cast<Addresses*>(to);
        all.at[all.count++] = at;
        return all.count < all.at.size() ? 0 : 1;
    };
    backtrace_simple(State(), skip + 1, add, IgnoreError, &addresses);
    return addresses;
}

// ---- As text
static std::string NameOf(std::uintptr_t address) {
    std::string name;
    auto add = [](void* to, std::uintptr_t, const char* symbol, std::uintptr_t, std::uintptr_t) {
        if (!symbol) return;
        char* text = abi::__cxa_demangle(symbol, nullptr, nullptr, nullptr);
        *static_cast<std::string*>(to) = text ? text : symbol;
        std::free(text);
    };
    backtrace_syminfo(State(), address, add, IgnoreError, &name);
    return name.substr(0, name.find('('));
}

static std::string Describe(const Addresses& addresses) {
    struct Line {
        std::string file;
        int number = 0;
    };

    constexpr int kMaxLines = 8;
    std::string text;
    int lines = 0;
    for (std::uintptr_t address : std::span(addresses.at).first(addresses.count)) {
        Line line;
        auto add = [](void* to, std::uintptr_t, const char* file, int number, const char*) {
            if (file) *static_cast<Line*>(to) = {file, number};
            return 0;  // the last entry is the function itself, those before it are functions inlined into it
        };
        backtrace_pcinfo(State(), address, add, IgnoreError, &line);
        if (line.file.find("src/") == line.file.npos || line.file.find("src/platform/") != line.file.npos) continue;
        if (line.file.ends_with("/MethodSlot.h")) continue;  // the functions that call a method by its name
        text += "\n    at " + NameOf(address) + " (" + line.file.substr(line.file.rfind('/') + 1) + ":" +
                std::to_string(line.number) + ")";
        if (++lines == kMaxLines) break;
    }
    return text;
}

std::string Trace::Here() { return Describe(CaptureStack(1)); }

// ---- Thrown exceptions. When one is caught, the stack has already been unwound, so it is recorded when the exception is thrown.
namespace {
struct Thrown {
    const void* object = nullptr;
    Addresses addresses;
};
}  // namespace

static thread_local std::array<Thrown, 8> g_thrown;  // several, as others may be thrown before the first one is logged
static thread_local std::size_t g_next = 0;

// Replaces __cxa_throw of the C++ runtime library, which every "throw" calls.
extern "C" [[noreturn]] void RecordThrow(void* object, std::type_info* type, void (*destroy)(void*)) asm("__cxa_throw");

extern "C" void RecordThrow(void* object, std::type_info* type, void (*destroy)(void*)) {
    using Throw = void (*)(void*, std::type_info*, void (*)(void*));
    static const Throw rethrow = reinterpret_cast<Throw>(dlsym(RTLD_NEXT, "__cxa_throw"));
    g_thrown[g_next++ % g_thrown.size()] = {object, CaptureStack(1)};
    rethrow(object, type, destroy);
    std::abort();
}

std::string Trace::Of(const std::exception& error) {
    for (std::size_t i = 1; i <= g_thrown.size(); ++i) {
        const Thrown& thrown = g_thrown[(g_next - i) % g_thrown.size()];
        if (thrown.object == dynamic_cast<const void*>(&error)) return Describe(thrown.addresses);
    }
    return "";
}
