#pragma once
#include "data/tables/Tid.h"

// An achievement. Those of a group follow each other.
struct AchievementData : Tid {
    FIELDS(AchievementData, Tid, ID, IsStart, Describe, NextId, Type, Number, ItemId1, Number1, ItemId2, Number2, Stage, GroupId)
    int ID = 0, IsStart = 0, Describe = 0, NextId = 0;
    int Type = 0;  // 2: reached with the VIP level in Number
    int Number = 0;
    int ItemId1 = 0, Number1 = 0, ItemId2 = 0, Number2 = 0;  // up to two rewards; 0: none
    int Stage = 0, GroupId = 0;
};

// A daily task.
struct DailyTaskData : Tid {
    FIELDS(DailyTaskData, Tid, ID, Explain, NeedNum, IsLevel, ItemId, Open, Num, FunctionId, Up)
    int ID = 0, Explain = 0, NeedNum = 0, IsLevel = 0, ItemId = 0, Open = 0;
    int Num = 0;  // amount of the reward at player level 1
    int FunctionId = 0;  // the window that the button opens
    int Up = 0;  // increase of the reward per player level
};

// A main task of the first phase, before the chapter tasks.
struct MainTaskPreData : Tid {
    FIELDS(MainTaskPreData, Tid, ID, DescLanguageId, TaskType, NeedNum, AcceptLevel, FunctionId, NextTaskId, Award)
    struct AwardItem {
        FIELDS(AwardItem, void, ItemId, ItemNum)
        int ItemId = 0, ItemNum = 0;
    };
    int ID = 0, DescLanguageId = 0, TaskType = 0, NeedNum = 0;
    int AcceptLevel = 0;  // player level needed
    int FunctionId = 0;  // the window that the button opens
    int NextTaskId = 0;
    std::vector<AwardItem> Award;
};

// A chapter task.
struct MainTaskPostData : Tid {
    FIELDS(MainTaskPostData, Tid, ID, HeroId, Features, DescLaunuageId, NeedPassMapStageId, NextId, Award)
    using AwardItem = MainTaskPreData::AwardItem;
    int ID = 0;
    int HeroId = 0;  // the hero who is shown as the reward
    std::vector<std::string> Features;
    int DescLaunuageId = 0, NeedPassMapStageId = 0, NextId = 0;
    std::vector<AwardItem> Award;
};

// What a step of either guide displays.
struct GuideRow : Tid {
    FIELDS(GuideRow, Tid, ID, Note, CameraPosX, IsAdaptation, TipAreaX, TipAreaY, TipAreaRange, BlackBoard, GuiderPos, GuiderAnim,
           TipsPannel01, TipsPannelDelay01, TipsPannelLast01, TipsPannelText01, TipsPannel02, TipsPannelDelay02, TipsPannelLast02,
           TipsPannelText02, TipsPannel03, TipsPannelDelay03, TipsPannelLast03, TipsPannelText03, MarkPosX, MarkPosY,
           MarkRelateBtn, StepEndType, StepLastTime, NextStepID, MemoryPoint, IsCanJump, DependentStep)
    int ID = 0;
    std::string Note;
    float CameraPosX = 0;  // position to which the main scene scrolls
    int IsAdaptation = 0;  // 1: the mark is adapted to the screen size
    float TipAreaX = 0, TipAreaY = 0;  // TipAreaX not 0: a spotlight around the mark
    int TipAreaRange = 0;  // size of the spotlight
    float BlackBoard = 0;  // opacity of the dark background
    int GuiderPos = 0;  // index of an anchor point
    std::string GuiderAnim;  // animation of the guide character; empty: no character

    // Up to three tips, each with its panel, the delay until it appears (in milliseconds; -1: never) and the id of its text.
    std::string TipsPannel01;
    int TipsPannelDelay01 = 0, TipsPannelLast01 = 0, TipsPannelText01 = 0;
    std::string TipsPannel02;
    int TipsPannelDelay02 = 0, TipsPannelLast02 = 0, TipsPannelText02 = 0;
    std::string TipsPannel03;
    int TipsPannelDelay03 = 0, TipsPannelLast03 = 0, TipsPannelText03 = 0;

    float MarkPosX = 0, MarkPosY = 0;  // where the finger points; MarkPosX 0: no finger
    std::string MarkRelateBtn;  // name of the button that receives the click
    int StepEndType = 0;  // 0: the step ends with a click; otherwise after StepLastTime
    int StepLastTime = 0;  // milliseconds
    int NextStepID = 0;
    int MemoryPoint = 0;  // the step with which an interrupted guide continues
    int IsCanJump = 0, DependentStep = 0;
};

// A step of the beginner's guide.
struct GuidStepData : GuideRow {
    FIELDS(GuidStepData, GuideRow, WaitType, IsSevenDaysSkip, FingerDelayTime, Rank)
    int WaitType = 0;  // condition for showing the step
    int IsSevenDaysSkip = 0;  // 1: depends on the seven-day activity
    float FingerDelayTime = 0;  // seconds
    int Rank = 0;
};

// A guide that introduces a new feature.
struct GuidSystemData : GuideRow {
    FIELDS(GuidSystemData, GuideRow, TriggerLevel)
    int TriggerLevel = 0;
};

// A hint on how to become stronger.
struct BeStrongerData : Tid {
    FIELDS(BeStrongerData, Tid, ID, Type, EntryText, LevelLlimit, IsJump, JumpId)
    int ID = 0;
    int Type = 0;  // the tab
    int EntryText = 0;
    int LevelLlimit = 0;  // player level needed
    int IsJump = 0, JumpId = 0;
};

// A help entry.
struct helpData : Tid {
    FIELDS(helpData, Tid, ID, Type, Text1, Text2)
    int ID = 0;
    int Type = 0;  // below 100 the first list, above 100 the second
    int Text1 = 0, Text2 = 0;
};
