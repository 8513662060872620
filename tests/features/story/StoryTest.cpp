/*
 * Checks the story that is told before the city appears: its lines fade in and out one after
 * another, each with its own picture, and then the city takes over. The first tests build a small
 * story from a template, so that they can choose its lines. The picture test loads the real story
 * scene, and the last test logs in as a new player. Most waits depend on StoryManager::Active and
 * IsRun, which tell whether the story exists and whether it is still running.
 */
#include "features/story/StoryManager.h"

#include "loading/LoadScene.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "sdk/PhoneSimulator.h"
#include "start/PlayedWorld.h"
#include "support/WidgetTest.h"
#include "ui/UISound.h"

namespace {
struct StoryTest : WidgetTest {
    // `lines` is a JSON array that is inserted into the template as it is. The loading screen is
    // made first, because it has to be there when the scene is loaded and when the story ends.
    void StartStory(const std::string& lines) {
        BuiltIn::Load<Template>("LoadScene")->Make(GlobalUI::Active->m_loadingroot);
        RunToEnd(LoadManager::LoadScene("Main", false));
        Template::Read("Story", R"({ "Canvas": {}, "StoryManager": { "contents": )" + lines +
                                    R"( }, "children": [ { "field": "mLabel", "Text": {} } ] })")
            ->Make();
        // The sounds can only be switched off once their manager exists.
        t.Until([] { return static_cast<bool>(SoundManager::Active); });
        t.Step(2);
    }

    float Alpha() { return t.Find<Text>("StoryManager", "mLabel")->color.a; }
};
}  // namespace

TEST_F(StoryTest, EachLineFadesInAndOut) {
    StartStory(R"(["Once", "upon"])");
    EXPECT_TRUE(UISound::silent) << "the sounds of the windows below should be off";
    // The fade takes about 0.8 seconds, so the line is half visible after 0.4. After 3.4 it is
    // fully visible, after 6.6 it is half gone, and after 8.1 the second line has taken its place.
    t.Run(0.4);
    EXPECT_NEAR(Alpha(), 0.5F, 0.1F);
    t.Run(3);
    EXPECT_EQ(Alpha(), 1);
    EXPECT_TRUE(t.HasText("Once"));
    t.Run(3.2);
    EXPECT_NEAR(Alpha(), 0.5F, 0.2F);
    t.Run(1.5);
    EXPECT_TRUE(t.HasText("upon"));
    EXPECT_EQ(LoadScene::Active->CurScene(), "");
    // The story stops first, and only then does the city become the current scene.
    t.Until([] { return !StoryManager::Active->IsRun(); });
    t.Until([] { return LoadScene::Active->CurScene() == "Main"; });
    EXPECT_FALSE(UISound::silent);
}

TEST_F(StoryTest, EmptyStoryLeadsStraightToTheCity) {
    // Without any lines there is no fade to wait for, and the story must still end.
    StartStory("[]");
    t.Until([] { return LoadScene::Active->CurScene() == "Main"; });
}

TEST_F(StoryTest, EachLineHasAPictureOfItsOwn) {
    BuiltIn::Load<Template>("LoadScene")->Make(GlobalUI::Active->m_loadingroot);
    RunToEnd(LoadManager::LoadScene("Main", false));
    RunToEnd(LoadManager::LoadScene("Story", true));
    t.Until([] { return StoryManager::Active->IsRun(); });
    const Ref<Text> line = t.Find<Text>("StoryManager", "mLabel");
    const Ref<Node> pictures = StoryManager::Active->node().Child("Pictures");
    std::map<std::string, std::set<std::string>> lines;  // the lines shown with each picture
    // The loop ends when the story is removed. It looks four times a second, which is often enough
    // to catch each line while it is fully visible.
    for (; StoryManager::Active; t.Run(0.25)) {
        // The pictures change while the text is faded out, so only moments with a fully visible
        // line count.
        if (line->color.a < 1) continue;
        EXPECT_LT(pictures->Child("Curtain")->Get<Image>()->color.a, 0.1F) << line->text;
        // The curtain is a child like the pictures, but merely covers them during a change.
        for (const Node* picture : pictures->Children())
            if (picture->Active() && picture->name != "Curtain") lines[picture->name].insert(line->text);
    }
    EXPECT_EQ(lines.size(), 3);
    // A picture that changed too early or too late would have been seen with two lines.
    for (const auto& [picture, texts] : lines) EXPECT_EQ(texts.size(), 1) << picture;
}

TEST_F(PlayedWorld, NewPlayerSeesTheStoryEvenIfTheirDataArrivesLate) {
    InstallPhoneSimulator("newcomer");
    servers.Run("guides = 1");
    Start();
    Wait("UI_LoginPanel", "m_PlacardCloseBtn");
    // Confirms the login at once but sends the player's data 0.1 seconds later, so the game cannot
    // tell from the confirmation alone that the player is new. It has to wait for the data before
    // it chooses between story and city.
    servers.Run(R"(
        function game.ENTER_GAME(msg)
            push("ENTER_GAME", { code = 0 })
            wait(0.1)
            push("GAMECONFIG", game.GAMECONFIG())
            push("BASEINFO", game.BASEINFO())
            push("NEWPLAYERGIFTINFO", game.NEWPLAYERGIFTINFO())
        end)");
    Click("UI_LoginPanel", "m_PlacardCloseBtn");
    Click("UI_LoginPanel", "m_EnterGameBtn");
    t.Until([] { return StoryManager::Active && StoryManager::Active->IsRun(); });
    t.Until([] { return !StoryManager::Active; }, 60);
    // A single step is allowed, so a window that opened only after a delay would fail the check.
    t.Step(1);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::NewPlayerGiftPanel))
        << "should open at once, so that the city is not visible in between";
}
