/*
 * Decides the red point of the camp wheels; a single wheel must be both open and have spins left,
 * so no wheels means false.
 */
#include "data/records/TurntableRecords.h"

#include "data/PlayerData.h"
#include "hotpatch/Hotfix.h"

bool CampTurnTableInfo::CheckNeedShowRedPoint() const {
    HOTFIX(CheckNeedShowRedPoint);
    constexpr int kCoin = 303009;  // the item that pays for a spin
    return Player().GetItemCount(kCoin) > 0 &&
           std::ranges::any_of(TurnInfoDic, [](const auto& wheel) { return wheel.second.IsOpen && wheel.second.UseCount >= 1; });
}
