#include "core/ObjectPool.h"

#include <gtest/gtest.h>

namespace {
struct Hero {
    int id = 0;
    std::map<int, int> equipment;
};
}  // namespace

TEST(ObjectPoolTest, LastReturnedObjectIsReusedFirst) {
    int made = 0;
    ObjectPool<Hero> pool(1, {}, [&](Hero&) { ++made; });
    std::vector<Shared<Hero>> list;
    for (int id = 1; id <= 7; ++id) {
        list.push_back(pool.New());
        list.back()->id = id;
    }
    list.insert(list.begin() + 2, nullptr);
    pool.Clear(list);
    EXPECT_TRUE(list.empty());
    auto first = pool.New();
    auto second = pool.New();
    EXPECT_EQ(first->id, 7);
    EXPECT_EQ(second->id, 6);
    EXPECT_EQ(made, 7);
}

TEST(ObjectPoolTest, ReferencedObjectIsNotReused) {
    auto& pool = ObjectPool<Hero>::Instance();
    std::array<Shared<Hero>, 2> team{pool.New(), pool.New()};
    team[0]->id = 5;
    Shared<Hero> shownInWindow = team[0];
    pool.Clear(team);
    EXPECT_FALSE(team[0] || team[1]);
    for (int i = 0; i < 3; ++i) pool.New()->id = 9;
    EXPECT_EQ(shownInWindow->id, 5);
}

TEST(ObjectPoolTest, ReturnedObjectIsResetEvenWithoutItsPool) {
    int resets = 0;
    std::map<std::string, Shared<Hero>> kept;
    {
        ObjectPool<Hero> pool(5);
        pool.ResetAction([&](Hero& hero) {
            ++resets;
            hero.equipment.clear();
        });
        pool.New()->equipment[1] = 2;
        EXPECT_EQ(resets, 1);
        kept["a"] = pool.New();
        EXPECT_TRUE(kept["a"]->equipment.empty());
    }
    kept.clear();
    EXPECT_EQ(resets, 2);
}
