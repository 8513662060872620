#include "platform/assets/Memory.h"

#include <malloc.h>
#include <sys/resource.h>
#include <unistd.h>

#include <fstream>

#include "platform/assets/Bundle.h"
#include "platform/base/Routine.h"
#include "platform/scene/Frame.h"

// Returns the `self` of each asset that was passed to TakeOwnership. It reads null once the asset is destroyed.
static std::vector<std::shared_ptr<Object*>>& OwnedAssets() {
    static auto& assets = *new std::vector<std::shared_ptr<Object*>>;
    return assets;
}

void Memory::TakeOwnership(Owned<Asset> asset) {
    if (asset) OwnedAssets().push_back(asset->self);
    asset.Release();
}

static bool freeRequested = false;

bool Memory::Freed::Done() const { return !freeRequested; }

Memory::Freed Memory::FreeUnused() {
    freeRequested = true;
    return {};
}

// Runs at the end of the frame: until then an object that has ended may still be executing one of its methods.
static void FreeIfRequested() {
    if (!freeRequested) return;
    auto unused = [](const std::shared_ptr<Object*>& self) {
        if (*self && self.use_count() > 2) return false;  // two: the asset's own `self` and the copy in OwnedAssets()
        if (*self) (*self)->End();
        return true;
    };
    do {  // repeated, since a destroyed template releases its pictures
        Routine::StopOrphans();
        Object::FreeEnded();
    } while (Bundle::DropUnused() || std::erase_if(OwnedAssets(), unused) > 0);
    freeRequested = false;
}

static const bool registered = Frame::Add(Frame::Removals, FreeIfRequested, 20);

std::int64_t Memory::Used() {
    std::int64_t total = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> total >> resident;
    return resident * sysconf(_SC_PAGESIZE);
}

std::int64_t Memory::Heap() { return static_cast<std::int64_t>(mallinfo2().uordblks); }

std::int64_t Memory::Peak() {
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    return usage.ru_maxrss * 1024;
}
