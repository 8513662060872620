/*
 * Lists the servers and changes to the one the player picks. Opening the tab sorts the server IDs
 * if that has not been done, and the loop list then asks ShowServer to fill each cell. A cell
 * reports a click with its server's ID to ClickItem, which asks the player before ChangeServer
 * hands the ID to GameManager.
 */
#include "features/login/settings/ServerPage.h"

#include <algorithm>

#include "core/GameManager.h"
#include "data/PlayerData.h"
#include "features/login/settings/SettingsWindow.h"
#include "hotpatch/Hotfix.h"
#include "ui/boxes/MsgBox.h"

void UI_ServerWin::Awake() {
    HOTFIX(Awake);
    UI_OptionHelpPanel::m_Instance->OnClickTag.Subscribe(this, &UI_ServerWin::InitServerWin);
}

void UI_ServerWin::InitServerWin(int idx) {
    HOTFIX(InitServerWin, idx);
    if (idx != UI_OptionHelpPanel::Server) return;
    // The order is kept for the life of the page. An empty list is sorted again at the next
    // opening, so servers that arrive later still appear.
    if (m_sortlist.empty()) SortServerList();
    mLoopListView->InitCells<UI_ServerItem>(static_cast<int>(m_sortlist.size()), 2, "ServerInfoItemPrefab",
                                            {this, &UI_ServerWin::ShowServer});
}

void UI_ServerWin::SortServerList() {
    HOTFIX(SortServerList);
    const GameData& data = *GameManager::GameData();
    std::map<int, std::int64_t> played;
    // If a server occurs twice, the later entry's time counts.
    for (const RoleInfo& role : data.m_roleinfo) played[role.sid] = role.time;
    // Sorted in descending order: the current server, servers with a character by the last time played, the newest server.
    auto sortKey = [&](int sid) {
        auto role = played.find(sid);
        const bool hasRole = role != played.end();
        // Tuples compare from left to right, so a later part matters only when the earlier ones
        // are equal. Say 3 is the current server, 5 and 2 have characters last played at 200 and
        // 100, and 7 and 9 have none. The order is then 3, 5, 2, 9, 7.
        return std::tuple(sid == data.m_sid, hasRole, hasRole ? role->second : 0, hasRole ? 0 : sid);
    };
    for (const auto& [sid, server] : data.m_serverinfo) m_sortlist.push_back(sid);
    std::ranges::stable_sort(m_sortlist, std::greater(), sortKey);
}

void UI_ServerWin::ShowServer(UI_ServerItem& cell, int index) {
    HOTFIX(ShowServer, cell, index);
    cell.OnSelectedItem = {this, &UI_ServerWin::ClickItem};
    const auto& servers = GameManager::GameData()->m_serverinfo;
    const auto server = servers.find(m_sortlist.at(static_cast<std::size_t>(index)));
    // The sorted IDs can outlive an entry of m_serverinfo. The cell of such a server is hidden.
    cell.SetActive(server != servers.end());
    if (server != servers.end()) cell.SetItemUI(server->second);
}

// ---- Changing the server
void UI_ServerWin::ClickItem(int serverId) {
    HOTFIX(ClickItem, serverId);
    // The question's callback takes no argument, so the choice is kept in a member until
    // ChangeServer reads it.
    id = serverId;
    if (id == GameManager::GameData()->m_sid) return;
    Ask(1082, {this, &UI_ServerWin::ChangeServer});
}

void UI_ServerWin::ChangeServer() {
    HOTFIX(ChangeServer);
    UI_OptionHelpPanel::m_Instance->SelectedServerId = id;
    GameManager::Manager()->ChangeServer(id);
}

// ---- A cell
void UI_ServerItem::Awake() {
    HOTFIX(Awake);
    m_SelectedBtn->onClick.Subscribe(this, &UI_ServerItem::SelectedItem);
}

void UI_ServerItem::SetItemUI(const ServerInfo& data) {
    HOTFIX(SetItemUI, data);
    constexpr int kNewServer = 2;
    m_id = data.id;
    node().name = std::to_string(data.id);
    m_ServerName->text = data.name;
    m_ServerNewSign->SetEnabled(data.status == kNewServer);

    const bool isCurrent = data.id == GameManager::GameData()->m_sid;
    m_Light->SetEnabled(isCurrent);
    const PlayerData& player = Player();
    const RoleInfo* role = player.GetRoleInfo(data.id);
    // The current server's character comes from the live PlayerData, so it is shown even without a
    // RoleInfo. Other servers need a RoleInfo, or the character's part is hidden.
    m_AccObj->SetActive(isCurrent || role);
    if (isCurrent) ShowRole(player.m_headTabId, player.m_level, player.m_name);
    else if (role) ShowRole(role->hid, role->level, role->name);
}

void UI_ServerItem::ShowRole(int head, int level, const std::string& name) {
    HOTFIX(ShowRole, head, level, name);
    SetHeroHeadIcon(m_AccountHead, head);
    m_AccountLevel->text = std::to_string(level);
    m_AccountName->text = name;
}

void UI_ServerItem::SelectedItem() {
    HOTFIX(SelectedItem);
    OnSelectedItem.Call(m_id);
}
