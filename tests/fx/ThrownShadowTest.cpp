#include "fx/BlurGenerator.h"
#include "platform/render/Renderer.h"
#include "support/PainterTest.h"

// A projector casts what a camera sees on a wall of many quads, as a picture and as a shadow.
TEST_F(PainterTest, ProjectedImageAppearsAtTheRightPlaceOnAWall) {
    constexpr int kFaces = 10, kBall = 8;
    auto lookAlong = [](int layers) {
        Ref<Camera> camera = Node::Make("eye")->Add<Camera>();
        camera->orthographic = true;
        camera->orthoSize = 1;
        camera->aspect = 1;
        camera->clear = Camera::Colour;
        camera->background = {0, 0, 0, 0};
        camera->mask = layers;
        return camera;
    };
    Ref<Camera> light = lookAlong(1 << kBall), eye = lookAlong(~(1 << kBall));
    eye->background = {1, 1, 1, 1};
    light->target = RenderTexture::Make(400, 400);
    Ref<BlurGenerator> blur = light->node().Add<BlurGenerator>();
    blur->blurMat = Material::Make(Shader::Find("Hidden/Blur"));

    Owned<Mesh> mesh = MakeOwned<Mesh>();
    for (int i = 0; i < kFaces * kFaces; ++i) {
        const Vec2 low = Vec2(i % kFaces, i / kFaces) / static_cast<float>(kFaces);
        for (Vec2 corner : {Vec2(0, 0), Vec2(0, 1), Vec2(1, 1), Vec2(1, 0)}) {
            const Vec2 uv = low + corner / static_cast<float>(kFaces);
            mesh->uv.push_back(uv);
            mesh->vertices.emplace_back(uv * 2.0F - 1.0F, 0);
        }
        for (int corner : {0, 1, 2, 0, 2, 3}) mesh->triangles.push_back(4 * i + corner);
    }
    Ref<Node> wall = Node::Make("wall"), ball = Node::Make("");
    wall->SetPos({0, 0, 9});
    Ref<Renderer> shown = wall->Add<Renderer>();
    shown->mesh = mesh;
    Ref<Material> picture = Material::Make(Shader::Find("Unlit/Transparent")),
                  shadow = Material::Make(Shader::Find("Projector/Shadow"));
    picture->mainTexture = light->target;
    shadow->Set("_ShadowTex", Ref<Texture>(light->target));
    ball->Add<Renderer>();
    ball->layer = kBall;
    ball->SetLocalScale(Vec3(0.1F));

    auto isHit = [&](const RenderedFrame& seen, Vec2 place) {
        const Vec3 at = eye->ToScreen(Vec3(place, 9));
        return seen.At(at) != Color();
    };
    for (int way = 0; way < 4; ++way)
        for (Vec2 place : {Vec2(0), Vec2(0.93F, -0.93F), Vec2(-0.61F, 0.2F), Vec2(0.4F, 0.79F)}) {
            blur->useBlur = way % 2 == 1;
            shown->materials = {way < 2 ? picture : shadow};
            ball->SetPos({place, 5});
            t.Step();
            const RenderedFrame seen;
            for (Vec2 edge : {Vec2(0), Vec2(0.04F), Vec2(-0.04F)})
                EXPECT_TRUE(isHit(seen, place + edge)) << place.x << " " << edge.x << " " << way;
            const Vec2 inwards(place.x > 0 ? -1 : 1, 0);
            EXPECT_EQ(isHit(seen, place + inwards * 0.07F), blur->useBlur) << "only a blurred edge should reach this far";
            EXPECT_FALSE(isHit(seen, place + inwards * 0.3F));
        }
}
