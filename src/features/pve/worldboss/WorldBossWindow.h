#pragma once
#include "battle/result/FightResultPart.h"
#include "ui/UIBaseForm.h"

class UI_Team3v3Item;

// What the world bosses' window has to update: the first argument of UIManager::RefreshUIForms for WorldBossPanel.
enum class RefreshWorldBoss {
    Clear,  // shows the rewards of a sweep
    RefreshCostNum,  // the number of tickets
    RefreshUI
};

// The window with the three world bosses.
class UI_WorldBossPanel : public UIBaseForm {
    FIELDS(UI_WorldBossPanel, UIBaseForm, m_Title, m_Time, m_CostNum, m_HelpBtn, m_CloseBtn, m_AddBtn, m_CostIcon)
public:
    void ShowWorldBossInfo();
    void SendBuyMsg(int count);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
    void OnDisplay() override;
    void OnReconnect() override;

private:
    void ShowTime(std::int64_t seconds);
    void ShowTickets();
    void AddBtn();
    void HelpBtn();

    Ref<Text> m_Title, m_Time, m_CostNum;
    Ref<Button> m_HelpBtn, m_CloseBtn, m_AddBtn;
    Ref<Image> m_CostIcon;
};

// The buttons for one of the bosses.
class UI_WorldBossType : public Component {
    FIELDS(UI_WorldBossType, Component, m_ChallengeBtn, m_TitleText, m_AwardBtn)
    OPTIONAL_FIELDS(UI_WorldBossType, index)
public:
    int index = 0;  // 0 to 2

    void Awake() override;

private:
    void ChallengeBtn();
    void ShowAwardBtn();

    Ref<Button> m_ChallengeBtn, m_AwardBtn;
    Ref<Text> m_TitleText;
};

// The window with the rewards for each stage of a boss. The argument is the boss's index from 0.
class UI_WorldBossAwardPanel : public UIBaseForm {
    FIELDS(UI_WorldBossAwardPanel, UIBaseForm, mTitleDesc, mLoopListView, CloseBtn)
    OPTIONAL_FIELDS(UI_WorldBossAwardPanel, ShowType, awardShowTableKeys)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    void InitTableData();
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    Ref<Text> mTitleDesc;
    Ref<LoopList> mLoopListView;
    Ref<Button> CloseBtn;
    std::vector<int> awardShowTableKeys;  // the listed stages: ids in WorldBossData
    int ShowType = 1;  // WorldBossData::Type, from 1
};

// The rewards for one stage.
class UI_WorldBossAwardItem : public UIBaseItem {
    FIELDS(UI_WorldBossAwardItem, UIBaseItem, mRank, mItems)
public:
    void SetItem(int rank, std::vector<int> itemIds, std::vector<int> counts);

private:
    Ref<Text> mRank;
    std::array<Ref<UI_Team3v3Item>, 5> mItems;
};

// Shows the damage in the result of a fight against a boss.
class UI_WorldBossUI : public UI_FightResultPart {
    FIELDS(UI_WorldBossUI, UI_FightResultPart, m_damagenum)
public:
    void ShowUI(std::int64_t damage);
    void ShowFight(const FightResult& last) override;

private:
    Ref<Text> m_damagenum;
};
