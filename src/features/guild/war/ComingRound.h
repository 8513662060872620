#pragma once
#include "ui/UIBaseItem.h"

struct BattleGuildList;

// The pairs of the round of sixteen, and the countdown to its start. Shown before and during the finals.
class UI_GuildBattleFinalDetailsPanel : public UIBaseItem {
    FIELDS(UI_GuildBattleFinalDetailsPanel, UIBaseItem, m_CountDownText, m_CountDown, m_TitleDes, m_LoopListView)
public:
    void ShowFinalDetailsInfo();

    void Awake() override;

private:
    Ref<Component> GetPair(LoopList& list, int index);

    Ref<Text> m_CountDownText, m_CountDown, m_TitleDes;
    Ref<LoopList> m_LoopListView;
};

// A pair of guilds that will meet.
class UI_GuildBattleFinalDetailsItem : public UIBaseItem {
    FIELDS(UI_GuildBattleFinalDetailsItem, UIBaseItem, mAtkName, mAtkServer, mDefName, mDefServer, mAtkEmptyTips, mDefEmptyTips,
           mAtkIcon, mDefIcon, mDefObj, mAtkObj)
public:
    void ShowInfo(const BattleGuildList& pair);

    void Awake() override;

private:
    Ref<Text> mAtkName, mAtkServer, mDefName, mDefServer, mAtkEmptyTips, mDefEmptyTips;
    Ref<Image> mAtkIcon, mDefIcon;
    Ref<Node> mDefObj, mAtkObj;
};
