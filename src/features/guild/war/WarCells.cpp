/*
 * Holds the drawing code that the war's views share: heads, the sides of a fight and line-ups. The
 * functions set each state both ways, on and off, so an element can be filled again for another
 * guild or team. SetPlayerInfo decides whether a team is covered and leaves the drawing to
 * ShowLineup.
 */
#include "features/guild/war/WarCells.h"

#include "data/records/GuildWarRecords.h"
#include "features/guild/GuildFlags.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/cells/UI_PlayerFormationCell.h"

// ---- Heads
template struct Registered<UI_GuildBattleTeamHead>;

void UI_GuildBattleHeroHead::SetItemUI(int _heroTabId, int _roleLevel, int _Death) {
    HOTFIX(SetItemUI, _heroTabId, _roleLevel, _Death);
    UI_Team3v3MemberHead::SetItemUI(_heroTabId, _roleLevel, false);
    // Runs for living heroes too, which removes the grey left by a dead one.
    for (const Ref<Image>& image : {m_HeroIcon, m_HeroCampIcon, m_FrameBK}) SetGrey(image, _Death == 1);
    for (const Ref<Image>& star : m_HeroStars) SetGrey(star, _Death == 1);
}

void UI_GuildBattlePetHead::SetPetHead(int _PetTabId) {
    HOTFIX(SetPetHead, _PetTabId);
    UI_Team3v3PetHead::SetPetHead(_PetTabId, false);
}

// ---- Guilds
bool IsGuild(const recordInfo& side) { return side.m_guildid > 0; }

void ShowGuildSide(UIBaseElement& row, const recordInfo& guild, const GuildSide& side) {
    const bool exists = IsGuild(guild);
    // A value other than 1 counts as a loss, but a missing guild gets neither mark.
    const bool won = guild.m_win == 1;
    side.flag->SetActive(exists);
    for (const Ref<Text>& text : {side.name, side.server}) text->SetActive(exists);
    side.won->SetActive(exists && won);
    side.lost->SetActive(exists && !won);
    ShowGuildFlag(row, side.flag, guild.m_icon);
    side.name->text = guild.m_name;
    side.server->text = guild.m_sname;
}

// ---- Line-ups
void ShowLineup(const LineupCells& heroes, const Ref<UI_PlayerFormationCell>& pet, const Teamlist& team, bool hidden) {
    for (std::size_t i = 0; i < heroes.size(); ++i) {
        heroes[i]->SetHideState(hidden);
        // A covered hero gets id 0 instead of the real one. NumberAt fills gaps the same way: with
        // 4 ids, the cells at index 4 and 5 get 0.
        heroes[i]->SetHead(hidden ? 0 : NumberAt(team.m_heroIdList, i), NumberAt(team.m_HeroLvList, i));
    }
    pet->SetHideState(hidden);
    pet->SetPetHead(hidden ? 0 : team.m_PetTabId);
}

void UI_GuildBattleItem::SetPlayerInfo(int _Rank, const Teamlist& _TeamList, bool _IsShow) {
    HOTFIX(SetPlayerInfo, _Rank, _TeamList, _IsShow);
    constexpr int kRankLimit = 20;
    // The place is shown up to 20: rank 19 reads 20, and rank 20 is hidden.
    m_Rank->SetActive(_Rank < kRankLimit);
    m_Rank->text = std::to_string(_Rank + 1);
    // A team with m_hide 1 is covered in the enemy's list but not in the player's own, where
    // _IsShow is true.
    ShowLineup(m_HeadCells, mPetHead, _TeamList, _TeamList.m_hide == 1 && !_IsShow);
}
