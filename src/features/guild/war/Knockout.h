#pragma once
#include "data/records/GuildWarRecords.h"
#include "ui/UIBaseItem.h"

class UI_GuildBattleFinalItem;

// How the last war ended: a button for each round leads to its pairs.
class UI_GuildBattleFinalPanel : public UIBaseItem {
    FIELDS(UI_GuildBattleFinalPanel, UIBaseItem, m_ItemBtn0, m_ItemBtn1, m_ItemBtn2, m_ItemBtn3, m_ItemObj0, m_ItemObj1,
           m_ItemObj2, m_ItemObj3, m_Title, m_Text1, m_Text2, m_Text3, m_Text4)
public:
    void Awake() override;
    void OnEnable() override;

private:
    Ref<Button> m_ItemBtn0, m_ItemBtn1, m_ItemBtn2, m_ItemBtn3;  // the final first
    Ref<UI_GuildBattleFinalItem> m_ItemObj0, m_ItemObj1, m_ItemObj2, m_ItemObj3;
    Ref<Text> m_Title, m_Text1, m_Text2, m_Text3, m_Text4;
};

// One side of a pair, or its winner, from whom the pair's battles can be reached.
class UI_GuildBattleFinalItemInfo : public UIBaseItem {
    FIELDS(UI_GuildBattleFinalItemInfo, UIBaseItem, m_Icon, m_LineState, mName, m_Server)
    OPTIONAL_FIELDS(UI_GuildBattleFinalItemInfo, m_VideoBtn)
public:
    void ShowUI(const recordInfo& side);
    void SetVideoState(bool show, Slot<> open);
    void IsShow(bool show);

    void Awake() override;

private:
    Ref<Image> m_Icon, m_LineState;
    Ref<Text> mName, m_Server;
    Ref<Button> m_VideoBtn;
    Slot<> m_open;
};

// A round that is over. The last three are drawn with both guilds of each pair and who went on, the round of sixteen as a list.
class UI_GuildBattleFinalItem : public UIBaseItem {
    FIELDS(UI_GuildBattleFinalItem, UIBaseItem, m_CloseBtn, m_Title)
    OPTIONAL_FIELDS(UI_GuildBattleFinalItem, m_OneWinItem, m_WinItem, m_LoseItem, m_LoopListView)
public:
    void ShowRound(int stage);  // 0: of sixteen, to 3: the final

    void Awake() override;

private:
    void Showinfo();
    void ShowRecordSixteen();
    Ref<Component> GetPair(LoopList& list, int index);
    void OpenBattles(std::int64_t attacker);

    // By pair: the winner, the attacker, the defender.
    std::vector<Ref<UI_GuildBattleFinalItemInfo>> m_OneWinItem, m_WinItem, m_LoseItem;
    Ref<LoopList> m_LoopListView;
    Ref<Button> m_CloseBtn;
    Ref<Text> m_Title;
    int m_stage = 0;
    std::vector<recordinfoOne> m_MyRecordInfoList;
};

class UI_GuildBattleRecordSixteenItem : public UIBaseItem {
    FIELDS(UI_GuildBattleRecordSixteenItem, UIBaseItem, m_AtkGuildIcon, m_DefGuildIcon, m_AtkGuildName, m_AtkServer,
           m_DefGuildName, m_DefServer, m_AtkWin, m_AtkLose, m_DefWin, m_DefLose, m_VideoBtn)
public:
    Slot<std::int64_t> OnSelectItem;  // with the attacker

    void ShowInfo(const recordinfoOne& pair);

    void Awake() override;

private:
    Ref<Image> m_AtkGuildIcon, m_DefGuildIcon;
    Ref<Text> m_AtkGuildName, m_AtkServer, m_DefGuildName, m_DefServer;
    Ref<Node> m_AtkWin, m_AtkLose, m_DefWin, m_DefLose;
    Ref<Button> m_VideoBtn;
    std::int64_t m_attacker = 0;
};
