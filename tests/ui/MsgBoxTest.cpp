#include "ui/boxes/MsgBox.h"

#include "platform/ui/Button.h"
#include "support/WidgetTest.h"
#include "ui/cells/UI_ItemCell.h"
#include "ui/tips/DetailsTips.h"

using testing::Contains;
using testing::Not;

namespace {
struct MsgBoxTest : WindowTest {
    void Press(const char* button) { t.Click(t.Find<Button>("MsgBox", button)); }
    std::vector<std::string> Said() { return t.Texts(MsgBox::Instance->node()); }
    Slot<> Note(const char* what) {
        return {UIManager::GetInstance(), [this, what] { notes += what; }};
    }
    std::string notes;
};
}  // namespace

TEST_F(MsgBoxTest, ClosesBeforeItCallsBackSoThatAnAnswerMayAskTheNextQuestion) {
    Ask("Leave the guild?", {UIManager::GetInstance(), [this] {
                                 notes += UIManager::isUIActive(UIFormConst::MsgBox) ? "open " : "closed ";
                                 Ask("Really?", Note("yes"), Note("no"));
                             }});
    Wait(UIFormConst::MsgBox);
    Look("MsgBoxQuestion");
    Press("m_OkBtn");
    Wait(UIFormConst::MsgBox);
    EXPECT_THAT(Said(), Contains("Really?"));
    Press("m_CancelBtn");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::MsgBox));
    EXPECT_EQ(notes, "closed no");
}
TEST_F(MsgBoxTest, ShowsWhatWasGotAndTellsMoreAboutIt) {
    Open(UIFormConst::MsgBox, {0, 0, Note("ok"), 0, 20201, 12345});
    EXPECT_THAT(Said(), testing::IsSupersetOf({"You have received", "X12K"}));
    Look("MsgBoxItem");
    t.Click(t.Find<UI_ItemCell>("MsgBox", "mItemCellList[0]")->m_SelectedBtn);
    Wait(UIFormConst::DetailsTips);
    EXPECT_THAT(t.Texts(DetailsTips::mInstance->node()), Contains(testing::HasSubstr("Moonlight sword")));
    UIManager::CloseUIForms(UIFormConst::DetailsTips);
    Press("m_OneOkBtn");
    EXPECT_EQ(notes, "ok");
    Open(UIFormConst::MsgBox, {0, 0, Note("ok"), 0, std::int64_t{20201}, std::int64_t{5'000'000'000}});
    EXPECT_THAT(Said(), Contains("X5000M"));
}
TEST_F(MsgBoxTest, ShowsTwoThingsACrystalOrAHero) {
    Open(UIFormConst::MsgBox, {2, Note("ok"), 5419, std::vector<int>{1, 40021}, std::vector<int>{500, 30}});
    EXPECT_THAT(Said(), testing::IsSupersetOf({"500", "30"}));
    Look("MsgBoxTwoItems");
    Press("m_OneOkBtn");
    Open(UIFormConst::MsgBox, {0, 0, Note("ok"), 5419, 9001});
    EXPECT_THAT(Said(), Not(Contains("500")));
    Look("MsgBoxCrystal");
    Press("m_OneOkBtn");
    Open(UIFormConst::MsgBox, {0, 0, Note("ok"), 5419, 2001, 0, false});
    Look("MsgBoxHero");
    EXPECT_THAT(Said(), Contains("1"));  // the hero's level
    t.Click(t.Find<Button>("MsgBox", "m_CloseBtn"));
    EXPECT_EQ(notes, "okok");
}
