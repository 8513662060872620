#include "hotpatch/Hotfix.h"

#include <algorithm>
#include <cstring>

RefObjects::RefObjects(const PatchSlot& slot, This me) {
    int length = slot.Parameters() + (me.plain ? 1 : 0);
    if (length > 0) objs = RefObjectArrayPools::New(length);
    if (me.object) Add(Value::Refer(slot.self, RefBase{me.object->self}));
    else if (me.plain) Add(Value::Refer(slot.self, me.plain));
}
void RefObjects::Add(Value value) {
    if (value.IsBorrowed()) {
        if (!m_over) m_over = std::make_shared<bool>(false);
        value.Until(m_over);
    }
    objs[m_count++] = std::move(value);
}
RefObjects::~RefObjects() {
    if (m_over) *m_over = true;
    if (!objs.empty()) RefObjectArrayPools::Delete(std::move(objs));
}

// The full names by which overloads are ordered: "System.Int32(System.Int32,Bag)"
static std::string FullName(const std::type_info& pointer) {
    static const std::pair<const char*, const char*> names[] = {
        {"std::__cxx11::basic_string<char, std::char_traits<char>, std::allocator<char> >", "System.String"},
        {"unsigned long", "System.UInt64"}, {"unsigned int", "System.UInt32"}, {"unsigned short", "System.UInt16"},
        {"unsigned char", "System.Byte"}, {"signed char", "System.SByte"}, {"long", "System.Int64"}, {"int", "System.Int32"},
        {"short", "System.Int16"}, {"bool", "System.Boolean"}, {"float", "System.Single"}, {"double", "System.Double"},
        {"void", "System.Void"}, {"Value", "System.Object"}, {"std::vector", "System.Collections.Generic.List`1"}};
    auto word = [](char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_' || c == ':' || c == '.'; };
    std::string text = Readable(pointer);
    text.pop_back();  // the '*'
    if (text.starts_with("RefOutParam<")) text = text.substr(12, text.size() - 13) + '&';
    for (auto [from, to] : names)
        for (std::size_t at = 0, n = std::strlen(from); (at = text.find(from, at)) != std::string::npos;) {
            bool whole = (at == 0 || !word(text[at - 1])) && (at + n == text.size() || !word(text[at + n]));
            if (whole) text.replace(at, n, to), at += std::strlen(to);
            else at += n;
        }
    return text;
}
static std::string MethodKey(const PatchSlot& slot) {
    std::string key = FullName(*slot.types[0]) + '(';
    for (const std::type_info* t : slot.types.subspan(1)) key += FullName(*t) + ',';
    return key;
}

namespace {
struct Entry {
    SiteName name;
    std::string key;
    PatchSlot* slot;
    bool SameAs(const Entry& other) const { return slot->Parameters() == other.slot->Parameters() && key == other.key; }
};
}  // namespace

std::vector<NamedSlot> NameSlots() {
    std::map<std::pair<std::string, std::string>, std::vector<Entry>> byName;  // class with its arguments, method without
    for (Method* m = Method::first; m; m = m->next) {
        auto* slot = dynamic_cast<PatchSlot*>(m);
        if (!slot) continue;
        Entry e{ReadSite(slot->site), MethodKey(*slot), slot};
        bool genericMethod = e.name.method.find('<') != std::string::npos;
        if (genericMethod) e.key.clear();  // one slot for all instantiations
        slot->generic = genericMethod || e.name.owner.find('<') != std::string::npos;
        byName[{e.name.owner, e.name.method.substr(0, e.name.method.find('<'))}].push_back(std::move(e));
    }
    std::vector<NamedSlot> result;
    for (auto& [name, all] : byName) {
        std::sort(all.begin(), all.end(), [](const Entry& a, const Entry& b) { return std::pair(a.slot->Parameters(), a.key) < std::pair(b.slot->Parameters(), b.key); });
        bool overloaded = !all.front().SameAs(all.back());
        int number = 0;
        std::string slotName = name.second == ".ctor" ? "_c__Hotfix_ctor" : "__Hotfix_" + name.second;
        for (std::size_t i = 0; i < all.size(); ++i) {
            number += i && !all[i - 1].SameAs(all[i]);
            result.push_back({name.first.substr(0, name.first.find('<')), slotName + (overloaded ? "_" + std::to_string(number) : ""), all[i].slot});
        }
    }
    return result;
}
