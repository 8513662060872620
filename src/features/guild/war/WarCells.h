#pragma once
#include "ui/cells/UI_Team3v3MemberHead.h"
#include "ui/cells/UI_Team3v3TeamHead.h"

class UI_PlayerFormationCell;
struct Teamlist;
struct recordInfo;

// The heads in the lists of the war. Their templates use MemberHeadParts and similar parts from Prefabs/UI/Common.
class UI_GuildBattleHeroHead : public UI_Team3v3MemberHead {  // grey if the hero has died
    FIELDS(UI_GuildBattleHeroHead, UI_Team3v3MemberHead)
public:
    void SetItemUI(int _heroTabId, int _roleLevel, int _Death);  // _Death: 1 if dead. Empty for an unknown hero
};

class UI_GuildBattlePetHead : public UI_Team3v3PetHead {
    FIELDS(UI_GuildBattlePetHead, UI_Team3v3PetHead)
public:
    void SetPetHead(int _PetTabId);
};

class UI_GuildBattleTeamHead : public UI_Team3v3TeamHead {  // a player
    FIELDS(UI_GuildBattleTeamHead, UI_Team3v3TeamHead)
};

// Returns an entry of a list with one number for each hero; 0 if the server has sent too few.
inline int NumberAt(const std::vector<int>& list, std::size_t index) { return index < list.size() ? list[index] : 0; }

// The elements that show one of the two guilds of a finished fight. ShowGuildSide hides them if there was no such guild.
struct GuildSide {
    const Ref<Image>& flag;
    const Ref<Text>& name;
    const Ref<Text>& server;
    const Ref<Node>& won;
    const Ref<Node>& lost;
};

bool IsGuild(const recordInfo& side);
void ShowGuildSide(UIBaseElement& row, const recordInfo& guild, const GuildSide& side);

// Shows the heroes and the pet of a team, or covers if the team is hidden.
using LineupCells = std::array<Ref<UI_PlayerFormationCell>, 6>;
void ShowLineup(const LineupCells& heroes, const Ref<UI_PlayerFormationCell>& pet, const Teamlist& team, bool hidden);

// A team of one of the armies in the points race.
class UI_GuildBattleItem : public UIBaseItem {
    FIELDS(UI_GuildBattleItem, UIBaseItem, m_Rank, m_HeadCells, mPetHead)
public:
    // _Rank starts at 0. _IsShow shows the team even if it is hidden from enemies.
    void SetPlayerInfo(int _Rank, const Teamlist& _TeamList, bool _IsShow);

private:
    Ref<Text> m_Rank;
    LineupCells m_HeadCells;
    Ref<UI_PlayerFormationCell> mPetHead;
};
