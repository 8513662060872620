#pragma once
#include "ui/UIBaseItem.h"

class UI_AwardItemCell;

// The rewards among the privileges of a VIP level. Each line of privileges is identified by the id of its text.
struct VipAwards {
    static constexpr int kAchievementRewardsText = 501;
    static constexpr int kLevelRewardsText = 502;

    static VipAwards Find(int line, int vipLevel);  // `line` is one of these texts

    std::vector<int> ids;
    std::vector<int> amounts;
};

// A line with a privilege and its value.
class UI_VIPDescItem : public UIBaseItem {
    FIELDS(UI_VIPDescItem, UIBaseItem, mDesc)
public:
    void SetUI(int languageId, int vipLevel);

private:
    Ref<Text> mDesc;
};

// A line with rewards.
class UI_VIPDescWithAwardItem : public UIBaseItem {
    FIELDS(UI_VIPDescWithAwardItem, UIBaseItem, mDesc, mItems)
public:
    void SetUI(int languageId, std::vector<int> ids, std::vector<int> nums);

    void Awake() override;

private:
    Ref<Text> mDesc;
    std::array<Ref<UI_AwardItemCell>, 5> mItems;
};
