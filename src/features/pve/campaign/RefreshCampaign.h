#pragma once

// What the campaign's window has to update: the first argument of UIManager::RefreshUIForms for Battle.
enum class RefreshCampaign {
    HookAward,  // the idle rewards have grown
    Stage,  // opens a stage's panel; second argument: the stage's id
    Reset,  // the server has accepted or refused other heroes for the idle rewards
    NewStage,  // the idle stage was changed
    Ranks,  // the ranking has arrived
    Collected = 88,  // the player has collected the idle rewards
    All = 98,
    SpeedUpRewards = 99  // further arguments: experience, gold, the heroes' experience, item ids, item amounts
};
