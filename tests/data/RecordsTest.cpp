#include <gtest/gtest.h>

#include "core/ObjectPool.h"
#include "data/records/HeroRecords.h"

TEST(Records, ReusedHeroRecordHasNoOldEquipment) {
    auto& pool = ObjectPool<S_Role>::Instance();
    auto role = pool.New();
    S_Role* before = role.get();
    role->m_equipDic[enumWearEquipPosType::Weapon] = 20101;
    role->m_attrVals[HeroAttrType::Hp] = 100;
    role = nullptr;
    role = pool.New();
    EXPECT_EQ(role.get(), before);
    EXPECT_TRUE(role->m_equipDic.empty() && role->m_attrVals.empty());
}
