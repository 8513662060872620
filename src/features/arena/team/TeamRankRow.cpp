/*
 * Draws one ranked team and, on a click on its heads, requests that team's line-ups.
 */
#include "features/arena/team/TeamRankRow.h"

#include "data/PlayerData.h"
#include "features/arena/team/TeamArena.h"
#include "features/arena/team/TeamHeads.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/Captions.h"
#include "ui/cells/PlayerRow.h"

void UI_Team3v3HallItem::Awake() {
    HOTFIX(Awake);
    mHeadBtn->onClick.Subscribe(this, &UI_Team3v3HallItem::OnClickHead);
    SetCaptions({{mPointDesc, 5243}});
}

void UI_Team3v3HallItem::SetItem(const ArenaTeam3v3LeaderboradData& team) {
    HOTFIX(SetItem, team);
    // Kept for OnClickHead, which gets no team passed in. SetItem replaces it together with the
    // texts, so a row that is filled again asks for the team it now shows.
    mTeamGid = team.mTeamGid;
    mTeamName->text = team.mTeamName;
    mServerName->text = team.mServerName;
    mPoint->text = std::to_string(team.mPoint);
    mPower->text = std::to_string(team.mPower);
    ShowRank(team.mRank, mRank, {mRank1, mRank2, mRank3});
    ShowHeads(mTeamHeads, team.mHeads, team.mLevels);
}

void UI_Team3v3HallItem::OnClickHead() {
    HOTFIX(OnClickHead);
    if (Player().mArenaTeamBaseData.mCurState > 0) RequestLineUps(mTeamGid);
}
