#include "ui/stage/UI3D.h"

#include "battle/Actor.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "support/WidgetTest.h"
#include "ui/UIBaseForm.h"
#include "ui/UIMaskManager.h"

namespace {
// A window that can show a model.
struct UI3DTest : WindowTest {
    UI3DTest() {
        UIManager::GetInstance()->m_transPopUp->SetActive(false);  // hides the main window's substitute
        window = file->Make(UIManager::GetInstance()->m_transNormal);
        stage = window->Get<UI3D>();
        before = ABManager::Active->RefCounts();
    }

    std::vector<int> ShownModels() {
        t.Run(2);
        std::vector<int> heroes;
        for (const Ref<Actor>& actor : Scenes::All<Actor>()) heroes.push_back(actor->ActorId);
        return heroes;
    }

    std::vector<std::string> LoadedBundles() {  // returns the bundles that were loaded for the models
        t.Step(3);
        std::vector<std::string> held;
        for (const auto& [name, count] : ABManager::Active->RefCounts())
            if (count > before[name]) held.push_back(name);
        return held;
    }

    Owned<Template> file = Template::Read("Stage", R"({ "LogonUIForm": {}, "UI3D": {}, "children": [
        { "field": "bg", "Image": { "color": "#203050" } }, { "field": "model", "at": [0, -250], "size": [1, 1], "scale": 220 } ] })");
    Ref<Node> window;
    Ref<UI3D> stage;
    std::map<std::string, int> before;
};

using testing::ElementsAre;
using testing::IsEmpty;
}  // namespace

TEST_F(UI3DTest, OnlyTheLastRequestedModelIsShown) {
    stage->load(1001, false);
    stage->load(2001, true);
    stage->load(2001, false);
    EXPECT_THAT(ShownModels(), ElementsAre(2001));
    EXPECT_EQ(stage->getModel()->Parent(), stage->model);
    SaveScreenshot("UI3D");
    stage->bform->closeEvent.Raise();
    EXPECT_THAT(ShownModels(), IsEmpty());
    EXPECT_THAT(LoadedBundles(), IsEmpty());
}

TEST_F(UI3DTest, PopUpModelIsDrawnBetweenTheMaskAndItsWindow) {
    UIManager& ui = *UIManager::GetInstance();
    ui.m_transPopUp->SetActive(true);
    Ref<Node> popUp = file->Make(ui.m_transPopUp);
    Node::Make("next", ui.m_transPopUp);
    Ref<UI3D> models = popUp->Get<UI3D>();
    t.Step();
    UIMaskManager::GetInstance()->SetMaskWindow(models->bform, UIFormLucenyType::ImPenetrable);
    std::span<Node* const> order = ui.m_transPopUp->Children();
    ASSERT_GE(order.size(), 3U);
    EXPECT_EQ(order.back(), popUp.get());
    EXPECT_EQ(order[order.size() - 2], &models->group->node());
    EXPECT_EQ(order[order.size() - 3], t.Find<Node>("UIMaskManager", "_goMaskPanel").get());
}

TEST_F(UI3DTest, CancelledModelLoadsNeverAppear) {
    stage->load("Assets/Prefabs/Actor/ada.prefab", false);
    stage->load("Assets/Prefabs/Actor/cogwin.prefab", false);
    EXPECT_EQ(ShownModels().size(), 1u);
    EXPECT_THAT(LoadedBundles(), testing::Contains("prefabs/actor/cogwin"));
    EXPECT_THAT(LoadedBundles(), testing::Not(testing::Contains("prefabs/actor/ada")));
    for (int frames : {0, 1, 2, 3, 5}) {  // interrupts the load at different moments
        stage->load(1001, false);
        t.Step(frames);
        stage->unload();
        EXPECT_THAT(ShownModels(), IsEmpty()) << frames;
        EXPECT_THAT(LoadedBundles(), IsEmpty());
    }
    stage->load(1001, false);
    stage->load(777777, false);  // no such hero
    EXPECT_THAT(ShownModels(), IsEmpty());
    stage->load(1001, false);
    t.Step();
    window->Destroy();
    EXPECT_THAT(ShownModels(), IsEmpty());
    EXPECT_THAT(LoadedBundles(), IsEmpty());
}

TEST_F(UI3DTest, TextureLoadedForADestroyedWindowIsReleased) {
    Ref<RawImage> map = Node::Make("map", UIManager::GetInstance()->m_transNormal)->Add<RawImage>();
    window->Get<UIBaseForm>()->SetImageTexture(map, "Assets/ArtRes/Map/meadow.jpg", true, "", {});
    window->Destroy();
    t.Run(1);
    EXPECT_THAT(LoadedBundles(), IsEmpty());
}
