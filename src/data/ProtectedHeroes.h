#pragma once

struct S_Role;

// Two rules prevent heroes from being given away. Only ProtectionReason considers whether a hero is locked. While the team arena
// is closed, it ignores the teams of that arena. DefenceReason still counts them, because the player would miss the hero when the
// arena reopens.

// Returns the id of a text that says why the hero cannot be given away: it is locked, or part of a defence. 0 if it can be.
int ProtectionReason(const S_Role& hero);

// Whether a selected hero must be deselected, because the player has lost it or it has become protected.
bool IsGoneOrProtected(std::int64_t guid);

// Returns the id of a text that says which arena the hero defends, whether or not the hero is locked. 0 if it defends none.
int DefenceReason(const S_Role& hero);
