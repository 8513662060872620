#include "platform/base/ClassInfo.h"

#include <algorithm>
#include <cstring>
#include <typeindex>
#include <unordered_map>

static constinit ClassInfo* g_first = nullptr;  // of a linked list of all classes

ClassInfo* ClassInfo::Link(ClassInfo* info) {
    ClassInfo* next = g_first;
    g_first = info;
    return next;
}

const ClassInfo* ClassInfo::First() { return g_first; }

bool ClassInfo::Is(const ClassInfo& other) const {
    const ClassInfo* c = this;
    while (c && c != &other) c = c->base;
    return c != nullptr;
}

namespace {
struct ClassTable {
    std::unordered_map<std::string_view, const ClassInfo*> byName;
    std::unordered_map<std::type_index, const ClassInfo*> byType, byPointer;

    ClassTable() {
        for (const ClassInfo* c = g_first; c; c = c->next) {
            byName.emplace(c->name, c);
            byType.emplace(c->object, c);
            byPointer.emplace(c->pointer, c);
        }
    }
};

template <class Map, class K>
const ClassInfo* FindIn(const Map& map, const K& key) {
    auto found = map.find(key);
    return found == map.end() ? nullptr : found->second;
}
}  // namespace

static const ClassTable& Classes() {
    static const ClassTable table;
    return table;
}

const ClassInfo* FindClass(std::string_view name) { return FindIn(Classes().byName, name); }
const ClassInfo* FindClass(const std::type_info& object) { return FindIn(Classes().byType, std::type_index(object)); }

const ClassInfo* FindClassByPointer(const std::type_info& pointer) {
    return FindIn(Classes().byPointer, std::type_index(pointer));
}

// The fields of a class and its bases, with their offsets in its objects.
struct FieldTable {
    struct Entry {
        std::string_view name;
        std::ptrdiff_t offset;
        const Type* type;
        bool optional;
        const ClassInfo* owner;

        NamedField In(void* object) const { return {{static_cast<std::byte*>(object) + offset, type}, name, optional, owner}; }
    };

    std::vector<Entry> entries;
    std::unordered_map<std::string_view, std::size_t> byName;
};

std::vector<std::string_view> FieldNames(std::string_view list) {
    std::vector<std::string_view> names;
    while (!list.empty()) {
        std::size_t comma = std::min(list.find(','), list.size());
        names.push_back(list.substr(0, comma));
        list.remove_prefix(std::min(list.find_first_not_of(" \n\t", comma + 1), list.size()));
    }
    return names;
}

// Returns the offsets of the fields. Only the first call for a class uses `object`, to compute them from the fields' addresses.
static const FieldTable& TableOf(const ClassInfo& info, void* object) {
    if (info.table) return *info.table;
    auto* table = new FieldTable;  // never freed, like the ClassInfo
    if (info.base) table->entries = TableOf(*info.base, object).entries;
    const auto names = FieldNames(info.fields);
    const auto optionalNames = FieldNames(info.optional);
    std::vector<Field> fields(names.size() + 1);
    std::vector<Field> optionalFields(optionalNames.size() + 1);
    info.locate(object, fields.data(), optionalFields.data());
    auto add = [&](std::string_view name, const Field& field, bool isOptional) {
        const auto offset = static_cast<std::byte*>(field.address) - static_cast<std::byte*>(object);
        table->entries.push_back({name, offset, field.type, isOptional, &info});
    };
    for (std::size_t i = 0; i < names.size(); ++i) add(names[i], fields[i], false);
    for (std::size_t i = 0; i < optionalNames.size(); ++i) add(optionalNames[i], optionalFields[i], true);
    // Later entries replace earlier ones: the field of a derived class hides one of its base.
    for (std::size_t i = 0; i < table->entries.size(); ++i) table->byName[table->entries[i].name] = i;
    info.table = table;
    return *table;
}

void EachField(const ClassInfo& info, void* object, FunctionRef<void(const NamedField&)> visit) {
    for (const auto& entry : TableOf(info, object).entries) visit(entry.In(object));
}

std::optional<NamedField> FindField(const ClassInfo& info, void* object, std::string_view name) {
    const FieldTable& table = TableOf(info, object);
    auto found = table.byName.find(name);
    if (found == table.byName.end()) return std::nullopt;
    return table.entries[found->second].In(object);
}

static void CollectTypes(const Type& type, std::unordered_map<std::type_index, const Type*>& to) {
    if ((type.item || type.kind == Type::Record) && !to.emplace(type.pointer, &type).second) return;
    if (type.item) CollectTypes(*type.item, to);
}

const Type* FindType(const std::type_info& pointer) {
    static const auto& types = *[] {
        auto* all = new std::unordered_map<std::type_index, const Type*>;
        alignas(64) static std::byte dummy[1 << 16];  // only the addresses of its fields are used
        for (const ClassInfo* c = g_first; c; c = c->next)
            EachField(*c, dummy, [&](const NamedField& field) { CollectTypes(*field.type, *all); });
        for (const KnownType* known = KnownType::first; known; known = known->next) CollectTypes(known->type, *all);
        for (const StaticFields* s = StaticFields::first; s; s = s->next)
            for (const StaticField& field : s->locate()) CollectTypes(*field.type, *all);
        return all;
    }();
    auto found = types.find(pointer);
    return found == types.end() ? nullptr : found->second;
}

// ---- Reading
void ReadRecord(const ClassInfo& info, void* record, const JsonView& from) {
    ReadRecord(info, record, from, [](const std::string& error) { throw std::runtime_error(error); });
}

// Compares two names without a library call, which would cost more than the comparison: most names are short and equal.
static bool AreEqual(std::string_view a, std::string_view b) {
    const std::size_t size = a.size();
    if (size != b.size()) return false;
    auto same = [&]<class Word>(std::size_t i, Word) { return std::memcmp(&a[i], &b[i], sizeof(Word)) == 0; };
    if (size >= 8) {  // eight bytes at a time; the last eight may overlap the ones before
        for (std::size_t i = 0; i + 8 < size; i += 8)
            if (!same(i, std::uint64_t())) return false;
        return same(size - 8, std::uint64_t());
    }
    if (size >= 4) return same(0, std::uint32_t()) && same(size - 4, std::uint32_t());
    for (std::size_t i = 0; i < size; ++i)
        if (a[i] != b[i]) return false;
    return true;
}

static void ReadParts(Field field, const JsonView& from);

static inline void Read(Field field, const JsonView& from) {  // inlined for plain fields, which are the most frequent
    if (field.type->kind == Type::Plain) field.type->read(field.address, from);
    else ReadParts(field, from);
}

static void ReadItems(Field list, const JsonView& from) {
    const Type& type = *list.type;
    const bool isArray = type.kind == Type::Array;
    std::size_t count = from.Count();
    if (!isArray) type.resize(list.address, 0);  // removes the old items
    // An array has a fixed length, which `items` returns in `count`.
    auto* first = static_cast<std::byte*>(isArray ? type.items(list.address, count) : type.resize(list.address, count));
    std::size_t i = 0;
    from.Items([&](JsonView item) {
        if (i >= count) return;
        if (item.GetKind() != JsonView::Null) Read({first + i * type.item->size, type.item}, item);
        ++i;
    });
}

static void ReadParts(Field field, const JsonView& from) {
    const Type& type = *field.type;
    if (type.item && (type.item->kind == Type::Opaque || type.item->kind == Type::Nullable)) return;
    if (type.kind == Type::Record) ReadRecord(*type.record, field.address, from);
    else if (type.kind == Type::Map)
        from.Members(
            [&](std::string_view key, JsonView value) { ReadField({type.getOrAdd(field.address, key), type.item}, value); });
    else if (type.kind == Type::List || type.kind == Type::Array) ReadItems(field, from);
}

void ReadRecord(const ClassInfo& info, void* record, const JsonView& from, FunctionRef<void(const std::string&)> onError) {
    const FieldTable& table = TableOf(info, record);
    // Files mostly list the members in the order of the fields, so the next field is tried before the key is looked up.
    const FieldTable::Entry* next = table.entries.data();
    const FieldTable::Entry* end = next + table.entries.size();
    from.NonNullMembers([&](std::string_view key, JsonView value) {
        if (next == end || !AreEqual(next->name, key)) {
            auto found = table.byName.find(key);
            if (found == table.byName.end()) return;
            next = &table.entries[found->second];
        }
        const auto& entry = *next++;
        try {
            Read({static_cast<std::byte*>(record) + entry.offset, entry.type}, value);
        } catch (const std::exception& error) {
            onError(std::string(key) + ": " + error.what());
        }
    });
}

void ReadField(Field field, const JsonView& from) {
    if (from.GetKind() != JsonView::Null) Read(field, from);
}

// ---- Printing
static bool Printable(const Type& type) {
    if (type.item) return Printable(*type.item);
    return type.kind == Type::Plain || type.kind == Type::Record;
}

static void PrintField(Field field, std::string& to) {
    const Type& type = *field.type;
    if (type.kind == Type::Plain) type.print(field.address, to);
    else if (type.kind == Type::Record) PrintRecord(*type.record, field.address, to);
    else if (type.kind == Type::Map) {
        to += '{';
        const std::size_t start = to.size();
        type.each(field.address, [&](const std::string& key, void* item) {
            if (to.size() > start) to += ',';
            PrintJsonText(to, key);
            to += ':';
            PrintField({item, type.item}, to);
        });
        to += '}';
    } else {
        std::size_t count = 0;
        auto* at = static_cast<std::byte*>(type.items(field.address, count));
        to += '[';
        for (std::size_t i = 0; i < count; ++i, at += type.item->size) {
            if (i) to += ',';
            PrintField({at, type.item}, to);
        }
        to += ']';
    }
}

void PrintRecord(const ClassInfo& info, const void* record, std::string& to) {
    to += '{';
    std::size_t start = to.size();
    EachField(info, const_cast<void*>(record), [&](const NamedField& field) {
        if (!Printable(*field.type)) return;
        if (to.size() > start) to += ',';
        PrintJsonText(to, field.name);
        to += ':';
        PrintField(field, to);
    });
    to += '}';
}

// ---- Copying
using RedirectRef = FunctionRef<RefBase(const RefBase&)>;

static void CopyItems(Field to, Field from, RedirectRef handle) {
    const Type& type = *to.type;
    std::size_t count = 0;
    auto* source = static_cast<std::byte*>(type.items(from.address, count));
    auto* target =
        static_cast<std::byte*>(type.kind == Type::List ? type.resize(to.address, count) : type.items(to.address, count));
    for (std::size_t i = 0; i < count; ++i) {
        const std::size_t offset = i * type.item->size;
        CopyField({target + offset, type.item}, {source + offset, type.item}, handle);
    }
}

void CopyField(Field to, Field from, RedirectRef handle) {
    const Type& type = *to.type;
    if (type.kind == Type::Plain) type.assign(to.address, from.address);
    else if (type.kind == Type::Handle) *static_cast<RefBase*>(to.address) = handle(*static_cast<const RefBase*>(from.address));
    else if (type.kind == Type::Callbacks) {
        Bindings bindings;  // assigned at the end, as `to` and `from` may be the same field
        for (const auto& binding : *type.bindings(from.address)) bindings.push_back(binding->For(handle));
        *type.bindings(to.address) = std::move(bindings);
    } else if (type.kind == Type::Record)
        EachField(*type.record, from.address, [&](const NamedField& field) {
            auto offset = static_cast<std::byte*>(field.address) - static_cast<std::byte*>(from.address);
            CopyField({static_cast<std::byte*>(to.address) + offset, field.type}, field, handle);
        });
    else if (type.kind == Type::Map)
        type.each(from.address, [&](const std::string& key, void* item) {
            CopyField({type.getOrAdd(to.address, key), type.item}, {item, type.item}, handle);
        });
    else if (type.kind == Type::List || type.kind == Type::Array) CopyItems(to, from, handle);
}
