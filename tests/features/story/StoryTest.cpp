#include "features/story/StoryManager.h"

#include "loading/LoadScene.h"
#include "platform/ui/Text.h"
#include "support/WidgetTest.h"
#include "ui/UISound.h"

namespace {
struct StoryTest : WidgetTest {
    void Tell(const std::string& lines) {
        BuiltIn::Load<Template>("LoadScene")->Make(GlobalUI::Active->m_loadingroot);
        Finish(LoadManager::LoadScene("Main", false));
        Template::Read("Story", R"({ "Canvas": {}, "StoryManager": { "contents": )" + lines + R"( }, "children": [ { "field": "mLabel", "Text": {} } ] })")
            ->Make();
        t.Until([] { return static_cast<bool>(SoundManager::Active); });
        t.Step(2);
    }
    float Alpha() { return t.Find<Text>("StoryManager", "mLabel")->color.a; }
};
}  // namespace

TEST_F(StoryTest, EachLineComesStaysAndGoes) {
    Tell(R"(["Once", "upon"])");
    EXPECT_TRUE(UISound::silent) << "the windows below keep quiet";
    t.Run(0.4);
    EXPECT_NEAR(Alpha(), 0.5F, 0.1F);
    t.Run(3);
    EXPECT_EQ(Alpha(), 1);
    EXPECT_TRUE(t.Reads("Once"));
    t.Run(3.2);
    EXPECT_NEAR(Alpha(), 0.5F, 0.2F);
    t.Run(1.5);
    EXPECT_TRUE(t.Reads("upon"));
    EXPECT_EQ(LoadScene::Active->CurScene(), "");
    t.Until([] { return !StoryManager::Active->IsRun(); });
    t.Until([] { return LoadScene::Active->CurScene() == "Main"; });
    EXPECT_FALSE(UISound::silent);
}
TEST_F(StoryTest, WithoutALineTheWayLeadsOnToTheCity) {
    Tell("[]");
    t.Until([] { return LoadScene::Active->CurScene() == "Main"; });
}
