#pragma once
#include "data/GameData.h"
#include "platform/ui/Controls.h"
#include "ui/UIBaseItem.h"

// A server, and the player's role there.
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

// The servers, two to a row: the present one, then those with a role of the player, then the rest. Choosing one enters it.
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
    std::vector<int> m_sortlist;  // as the list was first opened
    int id = 0;  // clicked last
};
