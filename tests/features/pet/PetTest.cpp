/*
 * Tests the pet window through its buttons: levels, grades, skills, activation, rebirth and the
 * choice of a pet for the campaign. The server's pets are kept in the Lua table `pets`; a test
 * changes it and pushes PETINFO or PETINFOLIST to tell the client. Several tests delay or drop
 * messages, or push updates while a pet is open, to check that the selected pet stays selected and
 * its details stay current. Cells and skills are counted from 0 in the window, but tabId and skill
 * start at 1 in requests.
 */
#include "core/Global.h"
#include "data/Pets.h"
#include "platform/base/Format.h"
#include "support/CityTest.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {
// The item that activation costs and rebirth gives back.
constexpr int kSoul = 25;

// Opens the window of pets. The player has an owl of level 9 and grade 2.
struct PetTest : CityTest {
    // The window is open before a test body starts, so data changed in a test reaches it through a
    // pushed message.
    PetTest() { Open(UIFormConst::PetPanel); }
    // Looks the text up on every call, so it gives what is displayed now.
    std::string DetailText(const char* field) { return t.Find<Text>("UI_PetDetails", field)->text; }
    void OpenOwl() { Press("UI_PetItem", "m_IconBtn"); }
};
}  // namespace

TEST_F(PetTest, PetGainsLevelsAndGrades) {
    SaveScreenshot("Pets");
    OpenOwl();
    SaveScreenshot("PetDetails");
    EXPECT_EQ(DetailText("m_Level"), "9/10");
    Press("UI_PetDetails", "m_PetGradeUpBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::PETLEVELUP), R"({"tabId":1,"type":1})");
    EXPECT_EQ(DetailText("m_Level"), "10/10");
    Press("UI_PetDetails", "m_AdvanceBtn");
    SaveScreenshot("PetAdvance");
    Press("UI_PetAdvance", "m_AdvanceBtn");
    // The same request serves both upgrades: type 1 raises the level and type 2 the grade. A new
    // grade keeps the level and raises its limit, here from 10/10 to 10/15.
    EXPECT_EQ(Sent(GAME_MSG_ID::PETLEVELUP), R"({"tabId":1,"type":2})");
    EXPECT_EQ(DetailText("m_Level"), "10/15");
    EXPECT_FALSE(t.Find<Node>("UI_PetPanel", "m_PetAdvance")->Active());
    Run(R"(pets[1].level = 20 -- the highest level
        pets[1].gradeLevel = 4
        push('PETINFO', { petinfo = pets[1] }))");
    EXPECT_FALSE(IsVisible("UI_PetDetails", "m_PetGradeUpBtn") || IsVisible("UI_PetDetails", "m_AdvanceBtn"));
}

TEST_F(PetTest, DoubleTapAdvancesPetOnce) {
    Run("pets[1].level = 10 push('PETINFO', { petinfo = pets[1] })");
    // Holds the first request back long enough for both taps to come before its response. A second
    // request would be refused, and the refusal would show the message checked below.
    DelayRequests("PETLEVELUP", 0.2);
    OpenOwl();
    Press("UI_PetDetails", "m_AdvanceBtn");
    const auto advance = t.Find<Button>("UI_PetAdvance", "m_AdvanceBtn");
    t.Click(advance);
    t.Click(advance);
    t.Run(1);
    EXPECT_FALSE(HasText("That did not work. Please try again."));
}

TEST_F(PetTest, SkillUpgradeShowsGains) {
    OpenOwl();
    Press("UI_PetDetails", "mPetSkillTog");
    // Pressing a locked skill first must not disturb the selection: the upgrade below has to be
    // sent for the first skill.
    Press("UI_PetDetails", "mSkillInfos[3]");  // a locked skill
    Press("UI_PetDetails", "mSkillInfos[0]");
    // Clicks directly and waits only briefly, because the gain is shown for a short time and is
    // gone 2 seconds later.
    t.Click(t.Find("UI_PetDetails", "m_SkillGradeUpBtn"));
    t.Run(0.3);
    EXPECT_EQ(Sent(GAME_MSG_ID::PETSKILLLEVELUP), R"({"tabId":1,"skill":1})");
    EXPECT_THAT(DetailText("ShowUpInfo"), HasSubstr("+2"));
    SaveScreenshot("PetSkills");
    t.Run(2);
    EXPECT_EQ(DetailText("ShowUpInfo"), "");
    // Holds the finger down until Release, since the tip belongs to a long press and not to a tap.
    t.Press(t.Find("UI_PetDetails", "mSkillInfos[3]"));
    t.Run(0.4);
    EXPECT_THAT(t.Find<Text>("UI_SkillInfoPop", "mContent")->text, HasSubstr(Format(Global::TextOf(5307), 4)));
    SaveScreenshot("PetSkillTip");
    t.Release();
}

TEST_F(PetTest, UpdateOfOtherPetKeepsSelectedOne) {
    OpenOwl();
    // Brings news of pet 2 while pet 1 is open. Both the text and the next request must still
    // belong to pet 1.
    Run("push('PETINFO', { petinfo = add_pet(2, 3) })");
    EXPECT_EQ(DetailText("m_Level"), "9/10");
    Press("UI_PetDetails", "m_PetGradeUpBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::PETLEVELUP), R"({"tabId":1,"type":1})");
}

TEST_F(PetTest, NewPetListUpdatesSelectedPet) {
    OpenOwl();
    // Sends the whole list instead of a single pet. The open details must take the new level from
    // it and not keep showing 9/10.
    Run("pets[1].level = 10 push('PETINFOLIST', game.PETINFOLIST())");
    EXPECT_EQ(DetailText("m_Level"), "10/10");
}

TEST_F(PetTest, LateActivationKeepsSelectedPet) {
    // The player opens the owl while the activation of pet 2 is still on its way. Its arrival must
    // unlock pet 2 without switching to it.
    DelayRequests("PETACTIVATION", 3);
    Press("UI_PetItem", "m_IconBtn", 1);
    Press("MsgBox", "m_OkBtn");
    OpenOwl();
    t.Run(3);
    EXPECT_TRUE(FindPet(2));
    EXPECT_EQ(DetailText("m_Level"), "9/10");
}

TEST_F(PetTest, UpgradesAreShownWithoutResponses) {
    // The handlers still change the server's data, but their results are discarded. The window
    // therefore has to follow the pushed updates alone. The table is emptied first, so the pet
    // activated from cell 1 becomes pets[1].
    Run(R"(pets = {}
        push('PETINFOLIST', game.PETINFOLIST())
        for _, request in ipairs { 'PETACTIVATION', 'PETLEVELUP' } do
            local handler = game[request]
            game[request] = function(msg) handler(msg) end -- sends no response
        end)");
    Press("UI_PetItem", "m_IconBtn", 1);
    Press("MsgBox", "m_OkBtn");
    EXPECT_FALSE(t.Find<Node>("UI_PetItem", "m_Lock", 1)->ActiveInScene()) << "the player's first pet should have been unlocked";
    Press("UI_PetItem", "m_IconBtn", 1);
    // Level 5 is the limit of the first grade, which makes the advance button available. The new
    // grade then turns 5/5 into 5/10.
    Run("pets[1].level = 5 push('PETINFO', { petinfo = pets[1] })");
    Press("UI_PetDetails", "m_AdvanceBtn");
    Press("UI_PetAdvance", "m_AdvanceBtn");
    EXPECT_EQ(DetailText("m_Level"), "5/10");
    EXPECT_FALSE(t.Find<Node>("UI_PetPanel", "m_PetAdvance")->Active());
}

TEST_F(PetTest, RebirthSelectsFirstSkill) {
    OpenOwl();
    Press("UI_PetDetails", "mPetSkillTog");
    // Selects the second skill, so that the request for skill 1 at the end proves that rebirth
    // moved the selection back.
    Press("UI_PetDetails", "mSkillInfos[1]");
    const auto souls = Player().GetItemCount(kSoul);
    Press("UI_PetDetails", "m_PetRebornBtn");
    Press("MsgBox", "m_OkBtn");
    EXPECT_EQ(Player().GetItemCount(kSoul), souls + 20) << "should return what the second grade has cost";
    Press("UI_PetPanel", "m_GetItemBtn");
    Press("UI_PetDetails", "m_SkillGradeUpBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::PETSKILLLEVELUP), R"({"tabId":1,"skill":1})");
}

TEST_F(PetTest, PetIsActivatedAndReborn) {
    Press("UI_PetItem", "m_PetPreviewBtn", 1);
    SaveScreenshot("PetPreview");
    EXPECT_TRUE(HasText("Lv:" + std::to_string(GameConfigData::petskill)));
    Press("UI_PetPreview", "m_ClosePetPreview");
    const auto souls = Player().GetItemCount(kSoul);
    Press("UI_PetItem", "m_IconBtn", 1);
    Press("MsgBox", "m_OkBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::PETACTIVATION), R"({"tabId":2})");
    // Read before the activation, so the difference is its price of 50.
    EXPECT_EQ(Player().GetItemCount(kSoul), souls - 50) << "should cost as much as the message box says";
    EXPECT_EQ(DetailText("m_Level"), "1/5");
    // Raises the level first; otherwise 1/5 after the rebirth would prove nothing.
    Press("UI_PetDetails", "m_PetGradeUpBtn");
    Press("UI_PetDetails", "m_PetRebornBtn");
    Press("MsgBox", "m_OkBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::PETREBORN), R"({"tabId":2})");
    EXPECT_EQ(DetailText("m_Level"), "1/5");
    SaveScreenshot("PetReborn");
    Press("UI_PetPanel", "m_GetItemBtn");
    // The pet whose details are open disappears from the list. After the reconnect the window must
    // return to the overview of pets.
    Run("pets = {} push('PETINFOLIST', game.PETINFOLIST())");
    UIManager::GetInstance()->Find(static_cast<int>(UIFormConst::PetPanel))->OnReconnect();
    EXPECT_TRUE(IsVisible("UI_PetPanel", "m_PetCanvasObj"));
}

TEST_F(PetTest, ActivatedPetIsShownWithLateUpdates) {
    // The response to the activation comes before the pet's data, and the details must still end
    // up filled.
    DelayUpdates();
    Press("UI_PetItem", "m_IconBtn", 1);
    Press("MsgBox", "m_OkBtn");
    EXPECT_EQ(DetailText("m_Level"), "1/5");
}

TEST_F(PetTest, CampaignUsesSelectedPet) {
    Close(UIFormConst::PetPanel);
    // 0 stands for no pet, so the press on a locked one below must leave it unchanged.
    Player().m_BattlePetTabId = 0;
    Open(UIFormConst::Battle);
    t.Click(t.Find<Node>("UI_BattleMainWin", "mWinObj")->Search("Pet"));
    t.Run(0.5);
    SaveScreenshot("CampaignPets");
    Press("UI_UpFormationForPetItem", "mRequestBtn", 1);  // a locked pet
    EXPECT_EQ(Player().m_BattlePetTabId, 0);
    // The second tap must not undo the choice made by the first.
    for (int tap = 0; tap < 2; ++tap) t.Click(t.Find("UI_UpFormationForPetItem", "mRequestBtn"));  // a double tap selects it, too
    // The message that follows must not overwrite the new choice either, so the pet is checked
    // only after it.
    Run("game.INSTANCEONHOOK { instanceId = 10201 }");  // the servers send the last team again
    EXPECT_EQ(Player().m_BattlePetTabId, 1);
    Press("UI_UpFormationForPetWin", "mCloseBtn");
    EXPECT_FALSE(IsVisible("UI_UpFormationForPetWin", "mWinObj"));
}
