#include "platform/assets/Memory.h"

#include <malloc.h>
#include <sys/resource.h>
#include <unistd.h>

#include <fstream>

static std::vector<Owned<Asset>>& Kept() {
    static auto& kept = *new std::vector<Owned<Asset>>;
    return kept;
}
void Memory::Keep(Owned<Asset> asset) { Kept().push_back(std::move(asset)); }

Memory::Freed Memory::FreeUnused() {
    auto unused = [](const Owned<Asset>& asset) { return !asset || asset->self.use_count() == 1; };
    while (std::erase_if(Kept(), unused) > 0) Object::FreeEnded();  // a template lets go of its pictures
    return {};
}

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
