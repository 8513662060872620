#include "platform/device/Device.h"

#include <sys/utsname.h>

#include <cstdlib>
#include <random>

#include "platform/base/Log.h"
#include "platform/device/App.h"
#include "platform/files/Files.h"

static std::string NewId() {
    std::random_device random;  // not Random, which may be seeded: ids must be unique
    std::string id;
    for (int i = 0; i < 32; ++i) id += "0123456789abcdef"[random() % 16];
    return id;
}

static bool IsId(const std::string& text) { return text.size() == 32 && text.find_first_not_of("0123456789abcdef") == text.npos; }

static std::string LoadOrCreateId() {
    std::string path = App::dataFolder + "/device-id";
    if (auto stored = Files::Read(path); stored && IsId(*stored)) return *stored;
    std::string id = NewId();
    if (!Files::Write(path, id)) Log::Warning("the device's id could not be saved and will change with the next start");
    return id;
}

// Converts a locale such as "zh_TW.UTF-8" to a language such as "zh-TW". Without a locale, or for "C" and "POSIX", it is English.
static std::string LanguageOf(const char* locale) {
    std::string text = locale ? locale : "";
    text = text.substr(0, text.find_first_of(".@"));
    if (text.size() < 2 || text == "POSIX") return "en";
    if (auto line = text.find('_'); line != text.npos) text[line] = '-';
    return text;
}

static const char* Locale() {
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(name); value && *value) return value;
    return nullptr;
}

void Device::Load() {
    id = LoadOrCreateId();
    utsname about{};
    uname(&about);
    system = std::string(about.sysname) + " " + about.release;
    model = std::string("PC ") + about.machine;
    language = LanguageOf(Locale());
}
