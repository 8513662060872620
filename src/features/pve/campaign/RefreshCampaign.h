#pragma once

// What the campaign's window is to do: the first argument of UIManager::RefreshUIForms for Battle.
enum class RefreshCampaign {
    HookAward,
    Stage,  // its id
    Reset,
    NewStage,
    Ranks,
    Taken = 88,
    CatchUp = 98,
    SpedUp = 99  // what the time has brought: experience, gold, the heroes' experience, items, their amounts
};
