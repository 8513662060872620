#include "data/records/HeroRecords.h"

#include "core/ObjectPool.h"

// A hero comes out of the pool without the equipment and attributes of the one before.
[[maybe_unused]] static const bool s_emptied = [] {
    ObjectPool<S_Role>::Instance().ResetAction([](S_Role& role) {
        role.m_equipDic.clear();
        role.m_attrVals.clear();
    });
    return true;
}();
