#pragma once
#include "data/tables/Tid.h"

// A text of the current language.
struct LanguageData : Tid {
    FIELDS(LanguageData, Tid, txt)
    std::string txt;
};

// The template of a window.
struct UIFormData : Tid {
    FIELDS(UIFormData, Tid, ID, Name, Path)
    int ID = 0;  // the window's UIFormConst
    std::string Name;
    std::string Path;  // asset path below "Assets/", without the extension
};

// A bundle or window that is loaded in advance.
struct ABData : Tid {
    FIELDS(ABData, Tid, AB, Type, ID, Lv)
    std::string AB;  // converted to lower case before use
    std::int16_t Type = 0;  // 1: bundle that is opened at the start; 2: window that is preloaded from player level Lv on
    int ID = 0;  // the window
    int Lv = 0;
};

// A tip of the loading screen.
struct LoadingTipsData : Tid {
    FIELDS(LoadingTipsData, Tid, ID)
    int ID = 0;  // id of the text
};

// Parts of generated player names.
struct RandomNameData : Tid {
    FIELDS(RandomNameData, Tid, ID, Note, Type, FirstName, MiddleName, LastName)
    int ID = 0;
    std::string Note;
    int Type = 0;  // 1: for names with three parts; 2: for names with two parts
    std::string FirstName, MiddleName, LastName;
};

// For testing the table format. Not used by the client.
struct TestData : Tid {
    FIELDS(TestData, Tid, Name, Hp, Atk, Def, leader, skill, test)
    std::string Name;
    float Hp = 0;
    int Atk = 0, Def = 0;
    bool leader = false;
    std::vector<int> skill;
    std::uint8_t test = 0;
};
