#pragma once
#include "features/pve/island/IslandForm.h"
#include "ui/UIBaseItem.h"

class UI_IsleItem;
struct IslandData;

// The window with the isles around the player's island, and their boss.
class UI_HomelandChallengePanel : public IslandForm {
    FIELDS(UI_HomelandChallengePanel, IslandForm, m_IsleItemList, m_IsleBossItem, m_Boss1Btn, m_Boss2Btn, m_MainIsleBtn,
           m_BackBtn, m_ClearAllBtn, m_HelpBtn, m_BossTime, m_GoldNum, m_DiamonNum, m_FightCostNum, m_BuildCostNum,
           m_GoldRedpoint, dieTx, idleTx)
    OPTIONAL_FIELDS(UI_HomelandChallengePanel, BossAni, m_CurrentIsleItem)
public:
    static inline Ref<UI_HomelandChallengePanel> mInstance;

    Ref<UI_IsleItem> m_CurrentIsleItem;  // the isle that was clicked last

    void ShowHomelandUI();
    void ShowOpenedChest();
    void ShowIsleTime(int pos, Ref<Text> text);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
    void OnDisplay() override;
    void OnReconnect() override;

private:
    void RequestIsles();
    Routine RequestExpiredIsles();
    void RefreshOneItem(int pos);
    void ShowBoss();
    void UpdateCostNum();
    void BossBtn();
    void ClearAllBtn();
    void SweepAll();
    void ClickHelp();
    void ClickBack();

    std::array<Ref<UI_IsleItem>, 10> m_IsleItemList;  // by position, from 1
    Ref<Node> m_IsleBossItem, dieTx, idleTx;
    Ref<Button> m_Boss1Btn, m_Boss2Btn, m_MainIsleBtn, m_BackBtn, m_ClearAllBtn, m_HelpBtn;
    Ref<Text> m_BossTime, m_GoldNum, m_DiamonNum, m_FightCostNum, m_BuildCostNum;
    Ref<Image> m_GoldRedpoint;
    Ref<ClipPlayer> BossAni;
    std::vector<int> m_expiredIsles;  // to be requested
};

// An isle with enemies or a chest.
class UI_IsleItem : public UIBaseItem {
    FIELDS(UI_IsleItem, UIBaseItem, m_GoldIcon, m_GoldIcon1, m_IsleIcon, m_IsleIcon1)
    OPTIONAL_FIELDS(UI_IsleItem, m_Time)
public:
    int m_Pos = 0;

    void ShowInfo(const IslandData& isle);
    void ShowOpened();

    void Awake() override;

private:
    void GoldIconBtn();
    void IsleIconBtn();

    Ref<Image> m_GoldIcon;  // a closed chest
    Ref<Image> m_GoldIcon1;  // an open chest
    Ref<Image> m_IsleIcon;  // an undefeated isle
    Ref<Image> m_IsleIcon1;  // a defeated isle
    Ref<Text> m_Time;
};
