#pragma once

// What the campaign's window has to update: the first argument of UIManager::RefreshUIForms for Battle.
enum class RefreshCampaign {
    HookAward,
    Stage,  // second argument: the stage's id
    Reset,
    NewStage,
    Ranks,
    Collected = 88,
    All = 98,
    SpeedUpRewards = 99  // further arguments: experience, gold, the heroes' experience, item ids, item amounts
};
