#pragma once
#include "platform/assets/Asset.h"

struct Memory {
    struct Freed {
        bool Done() const;
    };
    static Freed FreeUnused();  // assets without bundle and without Ref, at the end of the frame; can be waited on
    static void Collect() { ++collected; }  // only counted: nothing here waits to be collected
    static inline int collected = 0;

    static std::int64_t Used();  // bytes that the program holds in memory now
    static std::int64_t Heap();  // of these, what it has asked for itself
    static std::int64_t Peak();

    static void Keep(Owned<Asset> asset);  // its bundle is gone; it stays while somebody refers to it
    template <class T>
    static Ref<T> Make() {  // made by code, kept like that
        Owned<T> asset = MakeOwned<T>();
        Ref<T> made = asset;
        Keep(std::move(asset));
        return made;
    }
};

// The engine's own cache of downloaded bundles: there is none, the client keeps its files itself.
struct BundleCache {
    static inline std::int64_t limit = 0;
    static void Clear() {}
};
