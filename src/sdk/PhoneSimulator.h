#pragma once
#include <string>

// Simulates the partner's SDK where there is no phone, so that the game can be played: login, logout, exit, payments and the
// partner's pages. Every simulated call is logged. No money is transferred: the player chooses whether a payment succeeds. There
// are two accounts, "newcomer" and "iris". A logout changes to the other one, and the current one is stored on the device.
// `account` is used until then.
void InstallPhoneSimulator(const std::string& account = "iris");
