#pragma once
#include "data/tables/Tid.h"

// A text of the current language.
struct LanguageData : Tid {
    FIELDS(LanguageData, Tid, txt)
    std::string txt;
};

// A window, by its UIFormConst.
struct UIFormData : Tid {
    FIELDS(UIFormData, Tid, ID, Name, Path)
    int ID = 0;  // a UIFormConst
    std::string Name;
    std::string Path;  // below "Assets/", without its extension
};

// A bundle or window to load ahead.
struct ABData : Tid {
    FIELDS(ABData, Tid, AB, Type, ID, Lv)
    std::string AB;  // lower-cased before use
    std::int16_t Type = 0;  // 1: bundle opened at the start; 2: window preloaded from the player level Lv on
    int ID = 0;  // the window
    int Lv = 0;
};

// A tip of the loading screen.
struct LoadingTipsData : Tid {
    FIELDS(LoadingTipsData, Tid, ID)
    int ID = 0;  // the text
};

// Parts of made-up player names.
struct RandomNameData : Tid {
    FIELDS(RandomNameData, Tid, ID, Note, Type, FirstName, MiddleName, LastName)
    int ID = 0;
    std::string Note;
    int Type = 0;  // 1: a part of names in three parts; 2: of names in two
    std::string FirstName, MiddleName, LastName;
};

// For tries with the table format; no client code reads it.
struct TestData : Tid {
    FIELDS(TestData, Tid, Name, Hp, Atk, Def, leader, skill, test)
    std::string Name;
    float Hp = 0;
    int Atk = 0, Def = 0;
    bool leader = false;
    std::vector<int> skill;
    std::uint8_t test = 0;
};
