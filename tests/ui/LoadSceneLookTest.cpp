#include "loading/LoadScene.h"
#include "platform/ui/Canvas.h"
#include "support/WidgetTest.h"

TEST_F(WidgetTest, TheLoadingScreenCanBeRead) {
    Ref<Node> canvas = Node::Make("Canvas");
    canvas->Add<Canvas>();
    canvas->KeepAcrossScenes();
    BuiltIn::Load<Template>("LoadScene")->Make(canvas);
    LoadScene::ChangeScene("Main", false, false);
    t.Run(2);
    SaveLook("LoadScene");
    EXPECT_THAT(t.Texts(canvas), testing::Contains(testing::HasSubstr("%")));
    EXPECT_THAT(TextFaults(), testing::IsEmpty());
    LoadScene::Active->ShowProgressBar(false);
    EXPECT_THAT(t.Texts(canvas), testing::Not(testing::Contains(testing::HasSubstr("%"))));
    LoadScene::Active->Finish();
    t.Run(1);
    EXPECT_THAT(t.Texts(canvas), testing::IsEmpty());
}
