#pragma once

// Plays the partner's side of the phone where there is none, so that the game can be entered: a login with the device's own
// id, the way out, the partner's pages. It says so in the log, and never pays for anything.
void AnswerInPlaceOfThePhone();
