#pragma once
#include "ui/UIBaseItem.h"

class UI_Team3v3TeamHead;
struct ArenaTeam3v3LeaderboradData;

// A team in the season's ranking or in the all-time ranking. While the arena is open, a click shows the team's line-ups.
class UI_Team3v3HallItem : public UIBaseItem {
    FIELDS(UI_Team3v3HallItem, UIBaseItem, mTeamHeads, mRank, mPoint, mTeamName, mPower, mServerName, mPointDesc, mHeadBtn,
           mRank1, mRank2, mRank3)
    OPTIONAL_FIELDS(UI_Team3v3HallItem, mTeamGid)
public:
    std::int64_t mTeamGid = 0;

    void SetItem(const ArenaTeam3v3LeaderboradData& team);

    void Awake() override;

private:
    void OnClickHead();

    std::array<Ref<UI_Team3v3TeamHead>, 3> mTeamHeads;
    Ref<Text> mRank, mPoint, mTeamName, mPower, mServerName, mPointDesc;
    Ref<Button> mHeadBtn;
    Ref<Image> mRank1, mRank2, mRank3;
};
