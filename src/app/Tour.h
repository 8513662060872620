#pragma once
#include <string>

// Plays the steps of a file as a player would, leaves a picture of each station in the folder, and ends the program. What is
// waited for, pressed or typed into is called by its class, or by its name in the FIELDS of a class.
//
//     { "wait": "UI_LoginPanel" }                  until it is there ("seconds": at most so long)
//     { "press": "UI_LoginPanel.m_EnterGameBtn" }  once it lies still; "which": of several such windows or rows, from 0
//     { "type": "UI_LoginPanel.m_InputAccount", "text": "iris" }
//     { "picture": "login", "after": 0.5 }         so many seconds later: time for everything to come to rest
//
// One step may have several of these. They happen in this order.
void StartTour(const std::string& steps, const std::string& folder);
bool TourFailed();  // a station was not reached
