#pragma once
#include "data/GameData.h"
#include "platform/ui/Controls.h"
#include "ui/UIBaseItem.h"

// A server, with the player's character on it.
class UI_ServerItem : public UIBaseItem {
    FIELDS(UI_ServerItem, UIBaseItem, m_SelectedBtn, m_ServerName, m_ServerNewSign, m_Light, m_AccObj, m_AccountHead,
           m_AccountLevel, m_AccountName)
public:
    Slot<int> OnSelectedItem;
    void SetItemUI(const ServerInfo& data);
    void Awake() override;

private:
    void SelectedItem();
    void ShowRole(int head, int level, const std::string& name);

    int m_id = 0;
    Ref<Button> m_SelectedBtn;
    Ref<Text> m_ServerName;
    Ref<Image> m_ServerNewSign, m_Light;
    Ref<Node> m_AccObj;
    Ref<Image> m_AccountHead;
    Ref<Text> m_AccountLevel, m_AccountName;
};

// Lists the servers, two in a row: the current one, then those on which the player has a character, then the others. A click on
// another server changes to it.
class UI_ServerWin : public Component {
    FIELDS(UI_ServerWin, Component, mLoopListView)
public:
    void Awake() override;

private:
    void InitServerWin(int idx);
    void SortServerList();
    void ShowServer(UI_ServerItem& cell, int index);
    void ClickItem(int serverId);
    void ChangeServer();

    Ref<LoopList> mLoopListView;
    std::vector<int> m_sortlist;  // sorted once, when the list is first opened
    int id = 0;  // the server that was clicked last
};
