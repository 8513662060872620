#pragma once
#include "ui/team/TeamWindow.h"

class UI_CampFilter;
class UI_TeamPosition;

// The window to choose five heroes for the dungeon. The choice is kept while the window exists. Closing the window without
// confirming the team also closes the dungeon's window.
class UI_DungeonFormationPanel : public UI_TeamWindow {
    FIELDS(UI_DungeonFormationPanel, UI_TeamWindow, mCells, mFilter, mPowerContent, m_Title, m_SavaText, m_CloseBtn,
           m_SavaFormationBtn)
public:
    void UpdateFormationCells() override;
    Ref<Node> CellAt(int position) const override;
    Ref<Node> GetDownFormationPos(std::int64_t) const override { return {}; }

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnReconnect() override;

private:
    void CloseUI();
    void SavaFormation();

    std::array<Ref<UI_TeamPosition>, 5> mCells;
    Ref<UI_CampFilter> mFilter;
    Ref<Text> mPowerContent, m_Title, m_SavaText;
    Ref<Button> m_CloseBtn, m_SavaFormationBtn;
};
