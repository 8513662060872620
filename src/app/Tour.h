#pragma once
#include <string>

// Plays the steps of a file as a player would, leaves a picture of each station in the folder, and ends the program.
//
//     { "wait": "UI_LoginPanel" }                  until a window of that class is there ("seconds": at most so long)
//     { "picture": "login", "after": 0.5 }         once everything has come to rest
//     { "press": "UI_LoginPanel.m_EnterGameBtn" }  once it lies still; "which": of several such windows or rows
//     { "type": "UI_LoginPanel.m_InputAccount", "text": "iris" }
void StartTour(const std::string& steps, const std::string& folder);
bool TourFailed();  // a station was not reached
