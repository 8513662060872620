#pragma once
#include "data/records/GuildWarRecords.h"
#include "ui/UIBaseItem.h"

class UI_GuildBattleFinalItem;

// The results of the last war's finals. A button for each round opens its pairs.
class UI_GuildBattleFinalPanel : public UIBaseItem {
    FIELDS(UI_GuildBattleFinalPanel, UIBaseItem, m_ItemBtn0, m_ItemBtn1, m_ItemBtn2, m_ItemBtn3, m_ItemObj0, m_ItemObj1,
           m_ItemObj2, m_ItemObj3, m_Title, m_Text1, m_Text2, m_Text3, m_Text4)
public:
    void Awake() override;
    void OnEnable() override;

private:
    Ref<Button> m_ItemBtn0, m_ItemBtn1, m_ItemBtn2, m_ItemBtn3;  // from the final to the round of sixteen
    Ref<UI_GuildBattleFinalItem> m_ItemObj0, m_ItemObj1, m_ItemObj2, m_ItemObj3;
    Ref<Text> m_Title, m_Text1, m_Text2, m_Text3, m_Text4;
};

// A guild of a pair, or the pair's winner, whose button opens the pair's battles.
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
    Slot<> m_openBattles;
};

// The results of a round. The round of sixteen is shown as a list, the last three rounds as a tree with the winner of each pair.
class UI_GuildBattleFinalItem : public UIBaseItem {
    FIELDS(UI_GuildBattleFinalItem, UIBaseItem, m_CloseBtn, m_Title)
    OPTIONAL_FIELDS(UI_GuildBattleFinalItem, m_OneWinItem, m_WinItem, m_LoseItem, m_LoopListView)
public:
    void ShowRound(int stage);  // from 0, the round of sixteen, to 3, the final

    void Awake() override;

private:
    void Showinfo();
    void ShowRecordSixteen();
    Ref<Component> GetPair(LoopList& list, int index);
    void OpenBattles(std::int64_t attacker);

    std::vector<Ref<UI_GuildBattleFinalItemInfo>> m_OneWinItem;  // the winner of each pair
    std::vector<Ref<UI_GuildBattleFinalItemInfo>> m_WinItem;  // the attacker of each pair
    std::vector<Ref<UI_GuildBattleFinalItemInfo>> m_LoseItem;  // the defender of each pair
    Ref<LoopList> m_LoopListView;
    Ref<Button> m_CloseBtn;
    Ref<Text> m_Title;
    int m_stage = 0;  // the round, as in ShowRound
    std::vector<recordinfoOne> m_MyRecordInfoList;
};

// A pair of the round of sixteen, with a button to its battles.
class UI_GuildBattleRecordSixteenItem : public UIBaseItem {
    FIELDS(UI_GuildBattleRecordSixteenItem, UIBaseItem, m_AtkGuildIcon, m_DefGuildIcon, m_AtkGuildName, m_AtkServer,
           m_DefGuildName, m_DefServer, m_AtkWin, m_AtkLose, m_DefWin, m_DefLose, m_VideoBtn)
public:
    Slot<std::int64_t> OnSelectItem;  // called with the attacker's guild id

    void ShowInfo(const recordinfoOne& pair);

    void Awake() override;

private:
    Ref<Image> m_AtkGuildIcon, m_DefGuildIcon;
    Ref<Text> m_AtkGuildName, m_AtkServer, m_DefGuildName, m_DefServer;
    Ref<Node> m_AtkWin, m_AtkLose, m_DefWin, m_DefLose;
    Ref<Button> m_VideoBtn;
    std::int64_t m_attacker = 0;
};
