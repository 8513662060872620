#pragma once
#include <memory>
#include <unordered_map>

#include "platform/assets/Asset.h"
#include "platform/base/FunctionRef.h"

// What the painter keeps for each asset that it has drawn, such as a texture in the GPU's memory. The map does not count as a use
// of the asset, as a Ref would: Memory::FreeUnused can still free it.
template <class T>
class AssetMap {
public:
    T& operator[](const Ref<const Asset>& asset) {
        Entry& entry = m_entries[asset.self.get()];
        entry.asset = asset.self;
        return entry.value;
    }
    void ForEach(FunctionRef<void(T&)> visit) {
        for (auto& [address, entry] : m_entries) visit(entry.value);
    }
    void RemoveDestroyed() {
        std::erase_if(m_entries, [](const auto& item) {
            const std::shared_ptr<Object*> asset = item.second.asset.lock();
            return !asset || !*asset;
        });
    }

private:
    struct Entry {
        std::weak_ptr<Object*> asset;
        T value;
    };
    // The keys are the addresses in the assets' `self`. The weak pointer keeps a later object from getting the same address.
    std::unordered_map<const Object* const*, Entry> m_entries;
};
