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
    std::vector<std::string> ShownTexts() { return t.Texts(MsgBox::Instance->node()); }

    Slot<> Record(const char* what) {
        return {UIManager::GetInstance(), [this, what] { records += what; }};
    }

    std::string records;
};
}  // namespace

TEST_F(MsgBoxTest, ClosesBeforeItsCallbackRuns) {
    auto askAgain = [this] {
        records += UIManager::isUIActive(UIFormConst::MsgBox) ? "open " : "closed ";
        Ask("Really?", Record("yes"), Record("no"));
    };
    Ask("Leave the guild?", {UIManager::GetInstance(), askAgain});
    WaitForWindow(UIFormConst::MsgBox);
    Look("MsgBoxQuestion");
    Press("m_OkBtn");
    WaitForWindow(UIFormConst::MsgBox);
    EXPECT_THAT(ShownTexts(), Contains("Really?"));
    Press("m_CancelBtn");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::MsgBox));
    EXPECT_EQ(records, "closed no");
}

TEST_F(MsgBoxTest, ShowsReceivedItemsWithTheirDetails) {
    Open(UIFormConst::MsgBox, {MsgBox::Message, 0, Record("ok"), 0, 20201, 12345});
    EXPECT_THAT(ShownTexts(), testing::IsSupersetOf({"You have received", "X12K"}));
    Look("MsgBoxItem");
    t.Click(t.Find<UI_ItemCell>("MsgBox", "mItemCellList[0]")->m_SelectedBtn);
    WaitForWindow(UIFormConst::DetailsTips);
    EXPECT_THAT(t.Texts(DetailsTips::mInstance->node()), Contains(testing::HasSubstr("Moonlight sword")));
    UIManager::CloseUIForms(UIFormConst::DetailsTips);
    Press("m_OneOkBtn");
    EXPECT_EQ(records, "ok");
    Open(UIFormConst::MsgBox, {MsgBox::Message, 0, Record("ok"), 0, std::int64_t{20201}, std::int64_t{5'000'000'000}});
    EXPECT_THAT(ShownTexts(), Contains("X5000M"));
}

TEST_F(MsgBoxTest, ShowsItemsCrystalsAndHeroes) {
    Open(UIFormConst::MsgBox, {MsgBox::TwoItems, Record("ok"), 5419, std::vector<int>{1, 40021}, std::vector<int>{500, 30}});
    EXPECT_THAT(ShownTexts(), testing::IsSupersetOf({"500", "30"}));
    Look("MsgBoxTwoItems");
    Press("m_OneOkBtn");
    Open(UIFormConst::MsgBox, {MsgBox::Message, 0, Record("ok"), 5419, 9001});
    EXPECT_THAT(ShownTexts(), Not(Contains("500")));
    Look("MsgBoxCrystal");
    Press("m_OneOkBtn");
    Open(UIFormConst::MsgBox, {MsgBox::Message, 0, Record("ok"), 5419, 2001, 0, false});
    Look("MsgBoxHero");
    EXPECT_THAT(ShownTexts(), Contains("1"));  // the hero's level
    t.Click(t.Find<Button>("MsgBox", "m_CloseBtn"));
    EXPECT_EQ(records, "okok");
}
