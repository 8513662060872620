#pragma once
#include <string>

// Simulates the partner's SDK where there is no phone, so that the game can be played: login, logout, exit, payments and the
// partner's pages. Every simulated call is logged. No money is transferred: the player chooses whether a payment succeeds. There
// are two accounts, "newcomer" and "iris". The first login uses `account`; a logout switches to the other one, which is then
// stored on the device.
void InstallPhoneSimulator(const std::string& account = "iris");
