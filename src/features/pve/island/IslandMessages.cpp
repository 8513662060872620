// Messages about the player's island and its buildings. Whatever a request changes is sent in a separate message, usually before
// the response.
#include "core/ObjectPool.h"
#include "core/json/JsonLists.h"
#include "data/PlayerData.h"
#include "features/pve/island/Island.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/GetTips.h"
#include "ui/tips/TopTips.h"

static IslandBaseData& Base() { return Player().mIslandBaseInfo; }
static void Refresh(RefreshIsland part) { UIManager::RefreshUIForms(UIFormConst::IslandMain, {static_cast<int>(part)}); }

static void Refresh(RefreshIsland part, int pos) {
    UIManager::RefreshUIForms(UIFormConst::IslandMain, {static_cast<int>(part), pos});
}

static void Refresh(RefreshBuilding part, int pos) {
    UIManager::RefreshUIForms(UIFormConst::IslandBuildLevelUp, {static_cast<int>(part), pos});
}

static Shared<IslandBuildItem> ReadBuilding(const JsonData& from) {
    auto building = NewRecord<IslandBuildItem>();
    building->mPos = from["pos"];
    building->mTabId = from["tabId"];
    building->mProduce = from["produce"];
    return building;
}

ON_MESSAGE(IslandBaseInfo) {
    if (ShowError(msg)) return;
    const int type = msg["type"];
    IslandBaseData base = Base();  // a copy, stored once the whole message has been read
    // Each of the three parts is optional; a missing one leaves the copied values as they were.
    const JsonData* info = msg.TryGetValue("baseinfo");
    if (info) {
        base.mHadBuyTimes = (*info)["buyTimes"];
        base.mShowRed = (*info)["point"].As<int>() > 0;
    }
    if (const JsonData* buildings = msg.TryGetValue("buildList")) base.mBuildList = ReadList(*buildings, ReadBuilding);
    if (const JsonData* isles = msg.TryGetValue("isleList")) base.mIslandList = ReadList(*isles, Utility::JsonIslandInfo);
    // Comes before the refreshes, because windows read the player's data when they are refreshed.
    Base() = std::move(base);
    if (info) RefreshMainWindow(RefreshMain::IslandRedPoint);
    if (type == Island::IsleInfo) {
        UIManager::RefreshUIForms(UIFormConst::HomelandChallengePanel, {RefreshHomelandChallenge::RefreshHomeland});
        UIManager::RefreshUIForms(UIFormConst::IslandChallengePanel);
    }
    if (type == Island::BuildingInfo) {
        Refresh(RefreshIsland::All);
        UIManager::RefreshUIForms(UIFormConst::IslandBuildLevelUp, {static_cast<int>(RefreshBuilding::All)});
        UIManager::RefreshUIForms(UIFormConst::IslandBuildChoose);
    }
}

// Stores a building. Returns false if its slot was locked or had another building, or the same one at another level.
static bool StoreBuilding(const Shared<IslandBuildItem>& building) {
    auto& all = Base().mBuildList;
    auto old = std::ranges::find(all, building->mPos, [](const auto& other) { return other->mPos; });
    if (old == all.end()) {
        all.push_back(building);
        return false;
    }
    // Keeps the old record long enough to compare the ids. An id that goes from 2003 to 2004 gives
    // false; a change of the stored amount alone gives true.
    const Shared<IslandBuildItem> previous = std::exchange(*old, building);
    return previous->mTabId == building->mTabId;
}

// Stores the building first and tells the windows afterwards. The result of StoreBuilding decides
// whether slots are redrawn or just the stored amount is updated.
ON_MESSAGE(IslandUpdateOneBuilding) {
    const JsonData* from = msg.TryGetValue("build");
    if (!from) return;
    auto building = ReadBuilding(*from);
    const int pos = building->mPos;
    const bool same = StoreBuilding(building);
    const bool isTower = pos == 0;
    if (!same) {  // the response to the player's request may have arrived earlier
        // The tower's level decides which upgrades the other buildings may get, so all slots are
        // updated and not just this one.
        if (isTower) Refresh(RefreshIsland::Slots);
        else Refresh(RefreshIsland::Slot, pos);
    }
    UIManager::RefreshUIForms(UIFormConst::IslandMain,
                              {static_cast<int>(RefreshIsland::Produce), pos, building->mTabId, building->mProduce});
    // Upgraded makes the window fetch the building's new id; for the same id, Produce redraws it
    // with the one it has.
    Refresh(same ? RefreshBuilding::Produce : RefreshBuilding::Upgraded, pos);
    // The tower's mProduce is the stamina that the isle fights cost.
    if (isTower) UIManager::RefreshUIForms(UIFormConst::HomelandChallengePanel);
}

// No building data is read from this response. IslandUpdateOneBuilding stores the building, and
// refreshes the slot itself if it arrives later.
ON_MESSAGE(IslandCreatBuild) {
    if (ShowErrorWithParam(msg)) return;
    const int pos = msg["pos"];
    UIManager::RefreshUIForms(UIFormConst::IslandBuildChoose, {pos});
    Refresh(RefreshIsland::Slot, pos);
}

// If the new building has not arrived yet, the window still draws the old level here.
// IslandUpdateOneBuilding then sends Upgraded again with the new id stored.
ON_MESSAGE(IslandBuildLevelUp) {
    if (ShowErrorWithParam(msg)) return;
    Refresh(RefreshBuilding::Upgraded, msg["pos"]);
    Refresh(RefreshIsland::Slots);
}

ON_MESSAGE(IslandRemoveBuild) {
    if (ShowError(msg)) return;
    ShowReceivedItems(msg);
    const int pos = msg["pos"];
    // Makes the building's window close if it shows this slot and is on top; a window for another
    // slot ignores it.
    Refresh(RefreshBuilding::Removed, pos);
    Refresh(RefreshIsland::Slot, pos);
}

ON_MESSAGE(IslandGetAward) {
    if (ShowError(msg)) return;
    // The slider is redrawn from the stored building; the item and amount in this message are for
    // the tip alone.
    Refresh(RefreshBuilding::Produce, msg["pos"]);
    Refresh(RefreshIsland::Collected, msg["pos"]);
    GetTips::ShowGetTips(msg["itemId"], msg["itemNum"]);
}

ON_MESSAGE(IslandBuildOneKeyGet) {
    if (ShowError(msg)) return;
    ShowReceivedItems(msg);
    Refresh(RefreshIsland::CollectedAll);
}

ON_MESSAGE(BuyItemMaxMsg) {
    if (ShowError(msg)) return;
    const int item = msg["itemId"];
    const int amount = msg["itemNum"];
    GetTips::ShowGetTips(item, amount);
    Refresh(RefreshIsland::Money);
    UIManager::RefreshUIForms(UIFormConst::HomelandChallengePanel);
    // The dialog still shows the price of the purchase just made, and the next one may have
    // another price, so it is closed. After an error it stays open.
    UIManager::CloseUIForms(UIFormConst::BuyItemMaxTip);
}
