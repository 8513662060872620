/*
 * Checks the texts of the help page in the settings and the scroll position of the separate help
 * window. The page must follow the selected topic and the selected tab, and the window must open
 * at its first line however it was left.
 */
#include "features/login/settings/HelpPage.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Toggle.h"
#include "support/CityTest.h"

TEST_F(CityTest, HelpPageShowsTheTextOfTheSelectedTopic) {
    t.Click(Main("m_Setting"));
    t.Run(1);
    t.Click(t.Find<Toggle>("UI_OptionHelpPanel", "mHelpTag"));
    t.Run(0.5);
    EXPECT_EQ(t.Find<Text>("UI_HelpWin", "m_Desc")->text, "Choose a stage and place your heroes.\nThey fight by themselves.");
    SaveScreenshot("HelpPage");
    t.Click(t.Find<Button>("UI_HelpWinItem", "m_TitleItemBtn", 1));
    EXPECT_EQ(t.Find<Text>("UI_HelpWin", "m_Desc")->text, Global::GetString(8700025));
    t.Click(t.Find<Toggle>("UI_HelpWin", "mFAQTog"));
    EXPECT_EQ(t.Find<Text>("UI_HelpWin", "m_Desc")->text, Global::GetString(8700027));
    // The name of this toggle matches no help tab, so the text has to be emptied instead of
    // keeping the previous one.
    UI_HelpWin::Instance->ClickTogEvent(Node::Make("PlacardToggle"), true);
    EXPECT_EQ(t.Find<Text>("UI_HelpWin", "m_Desc")->text, "");
}

TEST_F(CityTest, HelpWindowOpensScrolledToTheTop) {
    std::string text;
    // Forty lines do not fit into the window, so it has something to scroll.
    for (int line = 0; line < 40; ++line) text += "Place your heroes.\n";
    for (const char* end : {"They fight by themselves.", "Then wait."}) {
        Open(UIFormConst::HelpPanel, 1, text + end);
        Ref<ScrollView> page = t.Find<Node>("HelpTips", "m_TextDes")->Above<ScrollView>();
        EXPECT_NEAR(page->Position().y, 1, 0.01) << end;
        // Leaves the window at the bottom, which the second opening must not inherit.
        page->SetPosition({0, 0});
        Close(UIFormConst::HelpPanel);
    }
}
