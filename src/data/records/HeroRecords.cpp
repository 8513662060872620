/*
 * Works out the level caps of a hero from its table row and grade, and registers what is emptied
 * when a hero goes back to the object pool.
 */
#include "data/records/HeroRecords.h"

#include "core/ObjectPool.h"
#include "core/Utility.h"
#include "hotpatch/Hotfix.h"

// Removes the equipment and attributes of a hero that returns to the pool.
[[maybe_unused]] static const bool s_emptied = [] {
    ObjectPool<S_Role>::Instance().ResetAction([](S_Role& role) {
        role.m_equipDic.clear();
        role.m_attrVals.clear();
    });
    // The value carries no information; initialising the static is what runs the registration.
    return true;
}();

int S_Role::mRoleGradeMax() const {
    HOTFIX(mRoleGradeMax);
    return m_heroData->MaxAdvLevel;
}

int S_Role::mRoleMaxLevel() const {
    HOTFIX(mRoleMaxLevel);
    return Utility::GetRoleMaxLevelWithGradeLevel(m_roleGradLevel, m_heroData->MaxStar);
}

int S_Role::mRoleMaxLevel4Mirror() const {
    HOTFIX(mRoleMaxLevel4Mirror);
    return Utility::GetRoleMaxLevelWithGradeLevel(mRoleGradeMax(), m_heroData->MaxStar);
}
