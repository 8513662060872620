#include "platform/assets/Memory.h"

#include "platform/render/Material.h"
#include "support/Test.h"

namespace {
struct Witness : Object {
    explicit Witness(bool& gone) : freed(gone) {}
    ~Witness() override { freed = true; }
    bool& freed;
};
}  // namespace

TEST_F(PlayerTest, FreeUnusedKeepsEndedObjectsUntilTheFrameEnds) {
    bool freed = false;
    auto* window = new Witness(freed);
    Memory::Make<Material>();  // nobody refers to it
    window->End();
    auto done = Memory::FreeUnused();  // as a closing window calls it from its own button
    EXPECT_FALSE(freed);
    t.Step();
    EXPECT_TRUE(freed);
    EXPECT_TRUE(done.Done());
}
