#pragma once
#include <string>

// Plays the partner's side of the phone where there is none, so that the game can be entered: a login, the way out, the
// partner's pages. It says so in the log. No money flows: it asks whether a payment shall go through. Two accounts are known to
// it, "newcomer" and "iris": a logout changes to the other, and the device keeps the one that it had last.
void AnswerInPlaceOfThePhone(const std::string& account = "iris");
