#pragma once
#include "platform/assets/Asset.h"

// Frees unused assets, and measures the memory in use.
struct Memory {
    struct Freed {
        bool Done() const;
    };
    // Destroys the assets that no Ref refers to, at the end of the frame. Open bundles load them again on demand. Routines can
    // co_await the result.
    static Freed FreeUnused();
    static void Collect() { ++collected; }  // only counts its calls: there is no garbage collector
    static inline int collected = 0;

    static std::int64_t Used();  // the process's resident memory, in bytes
    static std::int64_t Heap();  // allocated on the heap, not counting large blocks such as big pictures
    static std::int64_t Peak();  // the most that Used() has been

    static void TakeOwnership(Owned<Asset> asset);  // of an asset without a bundle, until FreeUnused finds it unused
    template <class T>
    static Ref<T> Make() {  // creates an asset without a file, which is kept in the same way
        Owned<T> asset = MakeOwned<T>();
        Ref<T> made = asset;
        TakeOwnership(std::move(asset));
        return made;
    }
};

// Has no effect: the client stores downloaded bundles itself.
struct BundleCache {
    static inline std::int64_t limit = 0;
    static void Clear() {}
};
