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

// Groups the slots by the names of their class and method. The class's name includes its template arguments.
static std::map<std::pair<std::string, std::string>, std::vector<Entry>> SlotsByName() {
    std::map<std::pair<std::string, std::string>, std::vector<Entry>> byName;
    for (Method* method = Method::first; method; method = method->next) {
        auto* slot = dynamic_cast<PatchSlot*>(method);
        if (!slot) continue;
        Entry entry{ReadMethodName(slot->nameTag), MethodKey(*slot), slot};
        bool genericMethod = entry.name.method.find('<') != std::string::npos;
        if (genericMethod) entry.key.clear();  // all its instances share one name
        slot->generic = genericMethod || entry.name.owner.find('<') != std::string::npos;
        byName[{entry.name.owner, entry.name.method.substr(0, entry.name.method.find('<'))}].push_back(std::move(entry));
    }
    return byName;
}

// Overloads are numbered in the order of their parameters: __Hotfix_Sum_0 has the fewest.
std::vector<NamedSlot> ListSlots() {
    std::vector<NamedSlot> result;
    for (auto& [name, all] : SlotsByName()) {
        std::sort(all.begin(), all.end(), [](const Entry& a, const Entry& b) {
            return std::pair(a.slot->ParameterCount(), a.key) < std::pair(b.slot->ParameterCount(), b.key);
        });
        bool overloaded = !all.front().SameAs(all.back());
        int number = 0;
        std::string slotName = name.second == ".ctor" ? "_c__Hotfix_ctor" : "__Hotfix_" + name.second;
        for (std::size_t i = 0; i < all.size(); ++i) {
            if (i > 0 && !all[i - 1].SameAs(all[i])) ++number;
            result.push_back({name.first.substr(0, name.first.find('<')),
                              slotName + (overloaded ? "_" + std::to_string(number) : ""), all[i].slot});
        }
    }
    return result;
}
