#pragma once

struct S_Role;

// Who must not be given away. Where heroes are released, fused, exchanged or become others by the tree, a team arena that rests
// protects nobody. For another star, or another hero of ten stars, its team is kept also then: the player would miss the hero
// when that arena begins again.

// Why: the player locked it, or it stands in a defence. The id of the text that says so; 0 when nothing speaks against it.
int WhyProtected(const S_Role& hero);

// Whether a hero who was chosen to be given away must be let go again: the player has it no more, or must keep it by now.
bool IsGoneOrProtected(std::int64_t guid);

// In a team that defends in an arena, locked or not, and also while that arena rests.
bool IsInDefence(const S_Role& hero);
