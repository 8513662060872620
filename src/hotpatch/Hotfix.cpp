#include "hotpatch/Hotfix.h"

#include <algorithm>

RefObjects::RefObjects(const PatchSlot& slot, This me) {
    int length = slot.ParameterCount() + (me.plain ? 1 : 0);
    if (length > 0) objs = RefObjectArrayPools::New(length);
    if (me.object) Add(Value::Refer(slot.self, RefBase{me.object->self}));
    else if (me.plain) Add(Value::Refer(slot.self, me.plain));
}

void RefObjects::Add(Value value) {
    if (value.IsBorrowed()) {
        if (!m_over) m_over = std::make_shared<bool>(false);
        value.ExpireWhen(m_over);
    }
    objs[m_count++] = std::move(value);
}

RefObjects::~RefObjects() {
    if (m_over) *m_over = true;
    if (!objs.empty()) RefObjectArrayPools::Delete(std::move(objs));
}

namespace {
struct Entry {
    MethodName name;
    std::string key;
    PatchSlot* slot;
    bool SameAs(const Entry& other) const { return slot->ParameterCount() == other.slot->ParameterCount() && key == other.key; }
};
}  // namespace

std::vector<NamedSlot> ListSlots() {
    std::map<std::pair<std::string, std::string>, std::vector<Entry>> byName;  // with the template arguments of the class
    for (Method* method = Method::first; method; method = method->next) {
        auto* slot = dynamic_cast<PatchSlot*>(method);
        if (!slot) continue;
        Entry entry{ReadMethodName(slot->nameTag), MethodKey(*slot), slot};
        bool genericMethod = entry.name.method.find('<') != std::string::npos;
        if (genericMethod) entry.key.clear();  // all its instances share one name
        slot->generic = genericMethod || entry.name.owner.find('<') != std::string::npos;
        byName[{entry.name.owner, entry.name.method.substr(0, entry.name.method.find('<'))}].push_back(std::move(entry));
    }
    std::vector<NamedSlot> result;
    for (auto& [name, all] : byName) {
        std::sort(all.begin(), all.end(), [](const Entry& a, const Entry& b) {
            return std::pair(a.slot->ParameterCount(), a.key) < std::pair(b.slot->ParameterCount(), b.key);
        });
        bool overloaded = !all.front().SameAs(all.back());
        int number = 0;
        std::string slotName = name.second == ".ctor" ? "_c__Hotfix_ctor" : "__Hotfix_" + name.second;
        for (std::size_t i = 0; i < all.size(); ++i) {
            number += i && !all[i - 1].SameAs(all[i]);
            result.push_back({name.first.substr(0, name.first.find('<')),
                              slotName + (overloaded ? "_" + std::to_string(number) : ""), all[i].slot});
        }
    }
    return result;
}
