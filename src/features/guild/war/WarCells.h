#pragma once
#include "ui/cells/UI_Team3v3MemberHead.h"
#include "ui/cells/UI_Team3v3TeamHead.h"

class UI_PlayerFormationCell;
struct Teamlist;
struct recordInfo;

// The heads in the lists of the war. Looks: Prefabs/UI/Common, MemberHeadParts and its like.
class UI_GuildBattleHeroHead : public UI_Team3v3MemberHead {  // grey once it has died
    FIELDS(UI_GuildBattleHeroHead, UI_Team3v3MemberHead)
public:
    void SetItemUI(int _heroTabId, int _roleLevel, int _Death);  // 1: died. An unknown hero: an empty place
};
class UI_GuildBattlePetHead : public UI_Team3v3PetHead {
    FIELDS(UI_GuildBattlePetHead, UI_Team3v3PetHead)
public:
    void SetPetHead(int _PetTabId);
};
class UI_GuildBattleTeamHead : public UI_Team3v3TeamHead {  // a player
    FIELDS(UI_GuildBattleTeamHead, UI_Team3v3TeamHead)
};

// The numbers of heroes come in lists that should be equally long: what is missing is 0.
inline int NumberAt(const std::vector<int>& list, std::size_t place) { return place < list.size() ? list[place] : 0; }

// One of the two guilds in a fight that is over. Nothing of it shows where there was none.
struct GuildSide {
    const Ref<Image>& flag;
    const Ref<Text>&name, &server;
    const Ref<Node>&won, &lost;
};
bool IsGuild(const recordInfo& side);
void ShowGuildSide(UIBaseElement& row, const recordInfo& guild, const GuildSide& side);

// A line-up: heroes and a pet, or covers over all its places.
using LineupCells = std::array<Ref<UI_PlayerFormationCell>, 6>;
void ShowLineup(const LineupCells& heroes, const Ref<UI_PlayerFormationCell>& pet, const Teamlist& team, bool hidden);

// One in the armies that meet in the points race.
class UI_GuildBattleItem : public UIBaseItem {
    FIELDS(UI_GuildBattleItem, UIBaseItem, m_Rank, m_HeadCells, mPetHead)
public:
    // From 0; _IsShow: also when it is hidden from enemies.
    void SetPlayerInfo(int _Rank, const Teamlist& _TeamList, bool _IsShow);

private:
    Ref<Text> m_Rank;
    LineupCells m_HeadCells;
    Ref<UI_PlayerFormationCell> mPetHead;
};
