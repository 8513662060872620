/*
 * Base for the tests of the activities: it opens their window in the constructor and offers
 * helpers that find buttons, lists and texts by class, field and row. Tests normally select a list
 * with ChooseList, then an activity with Choose, and read the result with Column or OnPage.
 */
#pragma once
#include "features/activities/ActivityHub.h"
#include "support/CityTest.h"

// Opens the window of the activities.
struct ActivitiesTest : CityTest {
    ActivitiesTest() { Open(UIFormConst::Activity); }

    void LookAtBox(const std::string& name) {  // like Look, but the open box may cover texts behind it
        EXPECT_THAT(CheckScreenSizes(t, name), testing::Not(testing::Contains(testing::HasSubstr("leaves its box"))));
    }

    void Choose(const std::string& name) {  // clicks the button of this activity
        // Only the first ten rows are searched.
        for (int i = 0; i < 10; ++i)
            if (t.Find<Text>("UI_WonderfulActivityBtnItem", "mActivityName", i)->text == name)
                return Press("UI_WonderfulActivityBtnItem", "mBtn", i);
        FAIL() << "there is no button for " << name;
    }

    void ChooseList(ActivityType type) {
        // The tags are indexed by the numeric value of ActivityType, so a change in the order of
        // that enum also changes which tag is clicked.
        t.Click(t.Find<Node>("UI_WonderfulActivityPanel", "mTags[" + std::to_string(static_cast<int>(type)) + "]"));
        t.Run(0.5);
    }

    std::vector<std::string> Column(const std::string& ofClass, const std::string& field, int rows) {
        std::vector<std::string> texts;
        for (int i = 0; i < rows; ++i) texts.push_back(t.Find<Text>(ofClass, field, i)->text);
        return texts;
    }

    Ref<UI_WonderfulActivityPanel> Hub() { return t.Find<UI_WonderfulActivityPanel>("UI_WonderfulActivityPanel"); }
    // Takes only the texts below the Pages node, so names in the list of buttons do not count. An
    // empty result means that no page is shown.
    std::vector<std::string> OnPage() { return t.Texts(Hub()->node().Search("Pages")); }
};
