#pragma once
#include <string>

// Performs the steps of a file like a player, saves screenshots in the folder, and quits. The elements to wait for, to press or
// to type into are specified by their class, or by their name in the FIELDS of a class.
//
//     { "wait": "UI_LoginPanel" }                  until it is shown ("seconds": timeout)
//     { "press": "UI_LoginPanel.m_EnterGameBtn" }  once it has stopped moving ("which": index among several windows or rows)
//     { "type": "UI_LoginPanel.m_InputAccount", "text": "iris" }
//     { "picture": "login", "after": 0.5 }         after this many seconds, in which animations can end
//
// A step can contain several of these, which are performed in this order.
void StartTour(const std::string& steps, const std::string& folder);
bool TourFailed();  // a step could not be performed
