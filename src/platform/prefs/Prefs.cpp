#include "platform/prefs/Prefs.h"

#include <openssl/rand.h>

#include <cstdlib>
#include <map>
#include <variant>

#include "platform/base/Json.h"
#include "platform/base/Log.h"
#include "platform/base/Utf8.h"
#include "platform/device/App.h"
#include "platform/files/Files.h"
#include "platform/prefs/Cipher.h"

namespace {
using Entry = std::variant<int, std::string>;

struct Store {
    std::string folder;  // the data folder from which it was read
    std::map<std::string, Entry> entries;
    bool changed = false;
};
}  // namespace

template <bool Secret>
static std::string PathOf(const Store& store) {
    return store.folder + (Secret ? "/secrets" : "/prefs.json");
}

template <bool Secret>
static void Load(Store& store) {
    auto text = Files::Read(PathOf<Secret>(store));
    if (!text) return;
    if (Secret) text = Decrypt(*text, store.folder);
    if (!text) return Log::Warning("the stored secrets cannot be read and are discarded");
    bool complete = Guarded([&] {
        JsonText(*text).Root().Members([&](std::string_view key, JsonView value) {
            if (value.GetKind() == JsonView::Int) store.entries[std::string(key)] = static_cast<int>(value.AsInt());
            else store.entries[std::string(key)] = std::string(value.AsText());
        });
    });
    if (!complete) Log::Warning(PathOf<Secret>(store) + " is damaged: unreadable entries are discarded");
}

template <bool Secret>
static Store& Open() {
    static Store& store = *[] {  // never destroyed: the exit handler uses it
        if (Secret) RAND_status();  // initialises OpenSSL first, so that it is shut down after the last save
        std::atexit([] {
            if (Files::Exists(App::dataFolder)) PrefsOf<Secret>::Save();
        });
        return new Store;
    }();
    if (store.folder != App::dataFolder) {
        store = {};
        store.folder = App::dataFolder;
        Load<Secret>(store);
    }
    return store;
}

template <bool Secret>
static void Set(const std::string& key, Entry value) {
    Store& store = Open<Secret>();
    auto [found, isNew] = store.entries.try_emplace(key, value);
    store.changed = store.changed || isNew || found->second != value;
    found->second = std::move(value);
}

template <class T>
static const T* Find(const Store& store, const std::string& key) {
    auto found = store.entries.find(key);
    return found == store.entries.end() ? nullptr : std::get_if<T>(&found->second);
}

template <bool Secret>
bool PrefsOf<Secret>::Has(const std::string& key) {
    return Open<Secret>().entries.contains(key);
}

template <bool Secret>
int PrefsOf<Secret>::Int(const std::string& key, int defaultValue) {
    const int* value = Find<int>(Open<Secret>(), key);
    return value ? *value : defaultValue;
}

template <bool Secret>
void PrefsOf<Secret>::SetInt(const std::string& key, int value) {
    Set<Secret>(key, value);
}

template <bool Secret>
std::string PrefsOf<Secret>::Text(const std::string& key, const std::string& defaultValue) {
    const std::string* value = Find<std::string>(Open<Secret>(), key);
    return value ? *value : defaultValue;
}

template <bool Secret>
void PrefsOf<Secret>::SetText(const std::string& key, const std::string& value) {
    Set<Secret>(key, ToUtf8(ToCharacters(value)));  // invalid UTF-8 would make the whole file unreadable
}

template <bool Secret>
void PrefsOf<Secret>::Remove(const std::string& key) {
    Store& store = Open<Secret>();
    if (store.entries.erase(key)) store.changed = true;
}

static std::string Print(const Store& store) {
    std::string text;
    for (const auto& [key, value] : store.entries) {
        text += text.empty() ? "{" : ",\n ";
        PrintJsonText(text, key);
        text += ": ";
        if (auto* number = std::get_if<int>(&value)) text += std::to_string(*number);
        else PrintJsonText(text, std::get<std::string>(value));
    }
    return text.empty() ? "{}\n" : text + "}\n";
}

template <bool Secret>
bool PrefsOf<Secret>::Save() {
    Store& store = Open<Secret>();
    if (!store.changed) return true;
    std::string text = Print(store);
    if (Secret) text = Encrypt(text, store.folder);
    if (text.empty() || !Files::Write(PathOf<Secret>(store), text)) return false;
    store.changed = false;
    return true;
}

template struct PrefsOf<false>;
template struct PrefsOf<true>;
