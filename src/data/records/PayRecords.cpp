#include "data/records/PayRecords.h"

#include "hotpatch/Hotfix.h"

bool UnlimitChargeDatas::CheckNeedShowRedPoint() const {
    HOTFIX(CheckNeedShowRedPoint);
    return std::ranges::any_of(ChargeList, [](const auto& goal) { return goal->Status == 1; });
}
