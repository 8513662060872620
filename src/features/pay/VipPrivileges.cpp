/*
 * Finds what a VIP level offers and writes it into text lines and reward cells. Rewards come from
 * two tables, the achievements for reaching a level and the VIP levels themselves, and are
 * returned as two parallel lists, the form in which the reward line takes them. A plain privilege
 * line instead looks up its level's row and appends the one value that belongs to its text id.
 */
#include "features/pay/VipPrivileges.h"

#include "core/Global.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ActivityTables.h"
#include "data/tables/TaskTables.h"
#include "platform/base/Format.h"
#include "platform/ui/Text.h"
#include "ui/cells/ItemCells.h"
#include "ui/tips/DetailsTips.h"

Ptr<const AchievementData> PlayerData::GetAchievementDataByVip(int vipLevel) const {
    HOTFIX(GetAchievementDataByVip, vipLevel);
    auto& table = *TableWrapper<AchievementData>::Instance;
    constexpr int kVipLevelReached = 2;  // a type of achievement
    // Searches the whole table, as achievements are not indexed by VIP level. The first match
    // wins, and a level without an achievement gives an empty pointer.
    for (const AchievementData& row : table.GetDictionary())
        if (row.Type == kVipLevelReached && row.Number == vipLevel) return table.GetData(row._id);
    return {};
}

VipAwards VipAwards::Find(int line, int vipLevel) {
    HOTFIX_STATIC(VipAwards, Find, line, vipLevel);
    VipAwards awards;
    auto add = [&](int id, int amount) {
        // An id of 0 or less marks an unused reward slot. Skipping id and amount together keeps
        // both lists equally long, so that the same index fits both.
        if (id <= 0) return;
        awards.ids.push_back(id);
        awards.amounts.push_back(amount);
    };
    // Every other value of the parameter, not just kAchievementRewardsText, leads to the
    // achievement rewards. A level that is missing in the table gives empty lists.
    if (line == kLevelRewardsText) {
        if (auto row = TableWrapper<VipData>::Instance->GetData(vipLevel))
            for (const VipData::VipReward& reward : row->VipRewards) add(reward.VipRewards, reward.Num);
    } else if (auto row = Player().GetAchievementDataByVip(vipLevel)) {
        add(row->ItemId1, row->Number1);
        add(row->ItemId2, row->Number2);
    }
    return awards;
}

static std::string Percent(float share) {
    constexpr float kRoundingError = 0.001F;  // a share such as 0.07 is not exact as a float
    // Fractions of a percent are cut off, not rounded: 0.125 becomes 12.501 and then "12%". The
    // small addition keeps a result just below a whole number from losing a full percent.
    return std::to_string(static_cast<int>(std::floor(share * 100 + kRoundingError))) + "%";
}

// Returns the value that follows the text of a privilege. Each privilege is identified by the id of its text.
static std::string PrivilegeValue(int languageId, const VipData& row) {
    enum {
        RoomForHeroes = 504,
        GoldFingerBonus = 505,
        CampaignBonus = 506,
        TavernTasks = 507,
        BattleSpeed = 508,
        Challenges = 509,
        NeededExperience = 512,
        CampaignSpeedUps = 513
    };
    switch (languageId) {
        case RoomForHeroes: return std::to_string(row.HeroBag);
        case GoldFingerBonus: return Percent(row.GoldValue);
        case CampaignBonus: return Percent(row.MapValue);
        case TavernTasks: return std::to_string(row.HeroTask);
        case BattleSpeed: return "X" + std::to_string(row.Speed);
        case Challenges: return std::to_string(row.Active);
        case NeededExperience: return std::to_string(row.Exp);
        case CampaignSpeedUps: return std::to_string(row.InstanceSpeedNum);
        // A text without a value of its own is shown alone.
        default: return {};
    }
}

void UI_VIPDescItem::SetUI(int languageId, int vipLevel) {
    HOTFIX(SetUI, languageId, vipLevel);
    const std::string text = Global::TextOf(languageId);
    auto row = TableWrapper<VipData>::Instance->GetData(vipLevel);
    const std::string value = row ? PrivilegeValue(languageId, *row) : "";
    mDesc->text = text;
    // The value is added only to an existing text, so a missing text leaves the line blank instead
    // of showing a number without meaning.
    if (!text.empty()) mDesc->text += Format("<color=#FF2D2DFF>{0}</color>", value);
}

void UI_VIPDescWithAwardItem::Awake() {
    HOTFIX(Awake);
    // Done once, as SetUI changes only the content of the cells and never replaces them.
    for (const auto& cell : mItems) cell->OnSelectedItem = Slot<int>(&ShowItemTip);
}

void UI_VIPDescWithAwardItem::SetUI(int languageId, std::vector<int> ids, std::vector<int> nums) {
    HOTFIX(SetUI, languageId, ids, nums);
    mDesc->text = Global::TextOf(languageId);
    // Visits all cells, not just the needed ones, so that a reused line hides the rewards it
    // showed before. With three rewards, cells 0 to 2 are filled and 3 and 4 hidden; rewards
    // beyond the fifth are not shown.
    for (std::size_t i = 0; i < mItems.size(); ++i) {
        // The shorter list decides, which keeps both accesses below in range if the lists differ
        // in length.
        const bool shown = i < std::min(ids.size(), nums.size());
        mItems[i]->SetShowState(shown);
        if (shown) mItems[i]->SetItemUI(ids[i], nums[i]);
    }
}
