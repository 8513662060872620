/*
 * Declares a list window that supplies its own request, refresh and rows and leaves the rest to
 * UI_ArenaListPanel.
 */
#pragma once
#include "features/arena/ArenaListWindow.h"

// The all-time ranking of teams.
class UI_Team3v3HistoryRankPanel : public UI_ArenaListPanel {
    FIELDS(UI_Team3v3HistoryRankPanel, UI_ArenaListPanel)
public:
    UI_Team3v3HistoryRankPanel();
    void OnRefreshData(const Args& data) override;

private:
    void QuestList() override;
    Ref<Component> OnGetItemByIndex(LoopList& list, int index) override;
};
