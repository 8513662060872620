#pragma once
#include "features/guide/StepGuide.h"
#include "support/CityTest.h"

// Follows the guide for new players.
struct GuideFollower {
    explicit GuideFollower(::Test& player) : m_player(player) {}
    static bool IsGuided() { return static_cast<bool>(UI_GuidPanel::mInstance); }
    void WaitForGuide();
    void FollowOnce();  // one click: on the element that the guide points at, on its text, or to close what is in the way
    void FollowTo(int step);  // returns when the guide shows this step completely
    void FollowUntil(const std::function<bool()>& done);

private:
    ::Test& m_player;
};

// Logs in with a new account, with the guides enabled.
struct NewPlayer : CityTest, GuideFollower {
    explicit NewPlayer(const std::string& account = "newcomer") : CityTest(account), GuideFollower(t) {}
};
