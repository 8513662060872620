#include "hotpatch/MethodSlot.h"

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
    std::string key;  // see MethodKey
    PatchSlot* slot;
    bool SameAs(const Entry& other) const { return slot->ParameterCount() == other.slot->ParameterCount() && key == other.key; }
};
}  // namespace

static std::string WithoutTemplateArguments(const std::string& name) { return name.substr(0, name.find('<')); }

// Groups the slots by the names of their class and method. The class's name includes its template arguments.
static std::map<std::pair<std::string, std::string>, std::vector<Entry>> SlotsByName() {
    std::map<std::pair<std::string, std::string>, std::vector<Entry>> byName;
    for (Method* method = Method::first; method; method = method->next) {
        auto* slot = dynamic_cast<PatchSlot*>(method);
        if (!slot) continue;
        Entry entry{ReadMethodName(slot->nameTag), MethodKey(*slot), slot};
        const bool genericMethod = entry.name.method.find('<') != std::string::npos;
        const bool genericClass = entry.name.owner.find('<') != std::string::npos;
        if (genericMethod) entry.key.clear();  // all its instances share one name
        slot->generic = genericMethod || genericClass;
        byName[{entry.name.owner, WithoutTemplateArguments(entry.name.method)}].push_back(std::move(entry));
    }
    return byName;
}

// Overloads are numbered in the order of their parameters: __Hotfix_Sum_0 has the fewest.
std::vector<NamedSlot> ListSlots() {
    std::vector<NamedSlot> result;
    for (auto& [name, overloads] : SlotsByName()) {
        const auto& [owner, method] = name;
        std::ranges::sort(overloads, {}, [](const Entry& entry) { return std::pair(entry.slot->ParameterCount(), entry.key); });
        const bool isOverloaded = !overloads.front().SameAs(overloads.back());
        const std::string slotName = method == ".ctor" ? "_c__Hotfix_ctor" : "__Hotfix_" + method;
        int number = 0;
        for (std::size_t i = 0; i < overloads.size(); ++i) {
            if (i > 0 && !overloads[i - 1].SameAs(overloads[i])) ++number;
            const std::string suffix = isOverloaded ? "_" + std::to_string(number) : "";
            result.push_back({WithoutTemplateArguments(owner), slotName + suffix, overloads[i].slot});
        }
    }
    return result;
}
