#pragma once
#include "features/pve/island/Island.h"
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

class UI_ClimbEnemyHead;
class UI_HelpBattleFriendPanel;
struct S_FriendListData;

// The window to fight or sweep the enemies of an isle, the isles' boss, or a world boss. The arguments are a
// RefreshIslandChallenge, and the isle's position or the world boss's index from 0.
class UI_IslandChallengePanel : public UIBaseForm {
    FIELDS(UI_IslandChallengePanel, UIBaseForm, m_Title, m_CostNum, m_Time, m_HelpBattleNum, m_BossSliderValue, m_MopupBtnDes,
           m_BossFightBtnDes, m_AwardDes, m_CostIcon, m_HeroSlider, m_BossSlider, m_ClimbEnemyHeads, m_BossHead, m_AwardItemCells,
           m_MopupBtn, m_HelpBattleBtn, m_BossFightBtn, m_HelpBattleFriendPanelCloseBtn, m_CloseBtn, m_IslandHeadObj,
           m_BossIslandHeadObj, m_HelpBattleFriendPanel)
public:
    static inline Ref<UI_IslandChallengePanel> mInstance;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
    void OnUpdate() override;
    void OnDisplay() override;

private:
    struct Reward {
        int id, amount;
    };

    void Refresh();
    void ShowIsleUIInfo(const IslandData& isle, const HomeBossData& row);
    void ShowWorldBossUIInfo();
    void ShowParts(bool boss, bool world);  // `world`: the boss is a world boss
    void EnableFightButtons(bool enabled);
    void ShowBossHealth(int percent);
    // Shows a row of EnemyGroupData. `percents`: the enemies' hit points, null to show no health bars; `dead`: 1 for dead
    // enemies.
    void ShowEnemies(int group, const std::vector<int>* percents, const std::vector<int>& dead, bool allDead);
    void ShowAwards(const std::vector<Reward>& awards, Reward extra);  // `extra` fills the cells after the other rewards
    void MopupBtn();
    void BossMopupFight(int count);
    void BossFightBtn();
    void HelpBattleBtn();
    void CloseFriends();
    bool HasTickets() const;
    Ptr<const HomeBossData> IsleRow() const;

    Ref<Text> m_Title, m_CostNum, m_Time, m_HelpBattleNum, m_BossSliderValue, m_MopupBtnDes, m_BossFightBtnDes, m_AwardDes;
    Ref<Image> m_CostIcon;
    std::array<Ref<Slider>, 6> m_HeroSlider;
    Ref<Slider> m_BossSlider;
    std::array<Ref<UI_ClimbEnemyHead>, 6> m_ClimbEnemyHeads;
    Ref<UI_ClimbEnemyHead> m_BossHead;
    std::array<Ref<UI_ItemCell>, 5> m_AwardItemCells;
    Ref<Button> m_MopupBtn, m_HelpBattleBtn, m_BossFightBtn, m_HelpBattleFriendPanelCloseBtn, m_CloseBtn;
    Ref<Node> m_IslandHeadObj, m_BossIslandHeadObj;
    Ref<UI_HelpBattleFriendPanel> m_HelpBattleFriendPanel;
    RefreshIslandChallenge m_CurrentChallengeType{};
    int m_index = 0;  // the isle's position, or the world boss's index from 0
};

// The list of friends who can fight the boss for the player.
class UI_HelpBattleFriendPanel : public UIBaseItem {
    FIELDS(UI_HelpBattleFriendPanel, UIBaseItem, m_Title, m_NoFriendDes, mLoopListView, m_HasFriend, m_NoFriend)
public:
    void ShowFriends();

    void Awake() override;

private:
    Ref<Component> GetFriend(LoopList& list, int index);
    void BattleClick(std::int64_t guid);

    Ref<Text> m_Title, m_NoFriendDes;
    Ref<LoopList> mLoopListView;
    Ref<Node> m_HasFriend, m_NoFriend;
};

// A friend in the list.
class UI_HelpBattleFriendItem : public UIBaseItem {
    FIELDS(UI_HelpBattleFriendItem, UIBaseItem, mHeadUI, m_Frame, m_Group, m_PlayerName, m_PlayerLv, m_TimeDesc, m_BtnDes,
           m_BattleBtn)
public:
    Slot<std::int64_t> OnBattle;
    void SetItemData(const S_FriendListData& player);

    void Awake() override;

private:
    void ClickBattle();
    void ClickHead();

    Ref<Image> mHeadUI, m_Frame, m_Group;
    Ref<Text> m_PlayerName, m_PlayerLv, m_TimeDesc, m_BtnDes;
    Ref<Button> m_BattleBtn;
    std::int64_t mCurrentGuild = 0;
};
