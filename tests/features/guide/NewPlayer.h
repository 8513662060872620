#pragma once
#include "features/guide/StepGuide.h"
#include "support/CityTest.h"

// Does what the guide asks for.
struct Follower {
    explicit Follower(::Test& player) : m_player(player) {}
    static bool IsGuided() { return static_cast<bool>(UI_GuidPanel::mInstance); }
    void HearStory();
    void FollowOnce();  // one press: on what the finger points at, to go on reading, or to end what holds the way up
    void FollowTo(int step);  // until the guide shows all of that step
    void FollowUntil(const std::function<bool()>& over);

private:
    ::Test& m_player;
};

// A player who has just made an account.
struct NewPlayer : CityTest, Follower {
    explicit NewPlayer(const std::string& account = "newcomer") : CityTest(account), Follower(t) {}
};
