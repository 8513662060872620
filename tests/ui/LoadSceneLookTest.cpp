#include "loading/LoadScene.h"
#include "platform/render/DrawList.h"
#include "platform/ui/Canvas.h"
#include "support/WidgetTest.h"

static bool Covers(const DrawList& shown, Vec2 place) {
    for (const DrawItem& item : shown)
        if (item.kind == DrawItem::Image && item.color.a == 1 && item.rect.Has(place)) return true;
    return false;
}

TEST_F(WidgetTest, LoadingScreenShowsProgressAndCoversTheScene) {
    Ref<Node> canvas = Node::Make("Canvas");
    canvas->Add<Canvas>();
    canvas->KeepAcrossScenes();
    BuiltIn::Load<Template>("LoadScene")->Make(canvas);
    LoadScene::ChangeScene("Main", false, false);
    t.Run(2);
    SaveScreenshot("LoadScene");
    EXPECT_THAT(t.Texts(canvas), testing::Contains(testing::HasSubstr("%")));
    EXPECT_THAT(FindTextFaults(), testing::IsEmpty());
    t.Screen(3440, 1440);
    t.Step();
    for (float x : {1.0F, 3439.0F})
        EXPECT_TRUE(Covers(t.Frame(), {x, 720})) << "the city should not be visible beside it while it is being loaded";
    LoadScene::Active->ShowProgressBar(false);
    EXPECT_THAT(t.Texts(canvas), testing::Not(testing::Contains(testing::HasSubstr("%"))));
    LoadScene::Active->Finish();
    t.Run(1);
    EXPECT_THAT(t.Texts(canvas), testing::IsEmpty());
}
