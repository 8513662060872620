/*
 * Lets the player put together the team for the dungeon and sends it to the server.
 * CurFormationList and mCells share their positions, from 0, and UpdateFormationCells redraws the
 * cells and the team's power from the current team.
 */
#include "features/pve/dungeon/DungeonFormationWindow.h"

#include "data/PlayerData.h"
#include "features/pve/dungeon/DungeonWindow.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/team/TeamHeroes.h"
#include "ui/team/TeamPosition.h"

void UI_DungeonFormationPanel::OnAwake() {
    HOTFIX(OnAwake);
    // One entry for each cell, so a position is valid in both lists.
    CurFormationList.resize(mCells.size());
    PrepareTeam();
    for (int position = 0; const Ref<UI_TeamPosition>& cell : mCells) cell->mCellIndex = position++;
    m_CloseBtn->onClick.Subscribe(this, &UI_DungeonFormationPanel::CloseUI);
    m_SavaFormationBtn->onClick.Subscribe(this, &UI_DungeonFormationPanel::SavaFormation);
    SetCaptions({{m_Title, 5088}, {m_SavaText, 5286}});
}

void UI_DungeonFormationPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // Ends a move left over from the last time, and the camp filter is cleared before the heroes
    // are listed.
    StopMoving();
    mCurCamp = CampTypeEnum::None;
    mFilter->CloseFilter();
    ShowHeroes();
}

void UI_DungeonFormationPanel::OnReconnect() {  // the server has sent all heroes again
    HOTFIX(OnReconnect);
    if (!Player().mDungeoninfo.heroList.empty()) return CloseUIForm();  // the team was accepted, only the response was lost
    ShowHeroes();
}

void UI_DungeonFormationPanel::UpdateFormationCells() {
    HOTFIX(UpdateFormationCells);
    for (const Ref<UI_TeamPosition>& cell : mCells) cell->InitCell();
    mPowerContent->text = std::to_string(Power());
}

Ref<Node> UI_DungeonFormationPanel::CellAt(int position) const {
    HOTFIX(CellAt, position);
    return mCells.at(static_cast<std::size_t>(position))->node();
}

void UI_DungeonFormationPanel::CloseUI() {
    HOTFIX(CloseUI);
    CloseUIForm();
    // Leaving without a saved team also steps back in the dungeon window behind.
    if (UI_DungeonPanel::mInstance) UI_DungeonPanel::mInstance->BackBtn();
}

void UI_DungeonFormationPanel::SavaFormation() {
    HOTFIX(SavaFormation);
    // Sends one entry per position. The window stays open here.
    NetGameManager::sendmsg(GAME_MSG_ID::DUNGEONHEROLIST, {{"heroIdList", CurFormationList}});
}
