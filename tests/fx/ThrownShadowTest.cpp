/*
 * Renders a small ball through one camera into a texture, shows that texture on a wall and looks
 * at the wall through a second camera. Both cameras see the same square from -1 to 1, so the image
 * has to appear at the ball's own x and y. Each place is tried with a plain picture and a
 * projected shadow, sharp and blurred.
 */
#include "fx/BlurGenerator.h"
#include "platform/render/Renderer.h"
#include "support/PainterTest.h"

static constexpr int kBallLayer = 8;

static Ref<Camera> CreateCamera(int layers) {
    Ref<Camera> camera = Node::Make("eye")->Add<Camera>();
    camera->orthographic = true;
    camera->orthoSize = 1;
    camera->aspect = 1;
    camera->clear = Camera::Colour;
    camera->background = {0, 0, 0, 0};
    camera->mask = layers;
    return camera;
}

// Creates a square wall of many quads, from -1 to 1 in both directions.
static Owned<Mesh> CreateWall() {
    // Quad 23, for example, is column 3 of row 2: its first corner has uv (0.3, 0.2) and lies at
    // (-0.4, -0.6). Quads share no vertices, so quad i owns the indices from 4 * i to 4 * i + 3.
    constexpr int kQuads = 10;  // in each direction
    Owned<Mesh> mesh = MakeOwned<Mesh>();
    for (int i = 0; i < kQuads * kQuads; ++i) {
        const Vec2 quad(i % kQuads, i / kQuads);
        for (Vec2 corner : {Vec2(0, 0), Vec2(0, 1), Vec2(1, 1), Vec2(1, 0)}) {
            const Vec2 uv = (quad + corner) / static_cast<float>(kQuads);
            mesh->uv.push_back(uv);
            mesh->vertices.emplace_back(uv * 2.0F - 1.0F, 0);
        }
        for (int corner : {0, 1, 2, 0, 2, 3}) mesh->triangles.push_back(4 * i + corner);
    }
    return mesh;
}

// A projector casts what a camera sees on a wall, as a picture and as a shadow.
TEST_F(PainterTest, ProjectedImageAppearsAtTheRightPlaceOnAWall) {
    // The layer masks are complements: the light sees the ball alone, and the eye sees everything
    // else. Otherwise the eye would draw the ball itself, in front of the wall, and the test would
    // pass without a projection.
    Ref<Camera> light = CreateCamera(1 << kBallLayer);
    Ref<Camera> eye = CreateCamera(~(1 << kBallLayer));
    eye->background = {1, 1, 1, 1};
    light->target = RenderTexture::Make(400, 400);
    Ref<BlurGenerator> blur = light->node().Add<BlurGenerator>();
    blur->blurMat = Material::Make(Shader::Find("Hidden/Blur"));

    // Held here for the length of the test, because the renderer is only given a reference.
    const Owned<Mesh> mesh = CreateWall();
    Ref<Node> wall = Node::Make("wall");
    Ref<Node> ball = Node::Make("");
    wall->SetPos({0, 0, 9});
    Ref<Renderer> shown = wall->Add<Renderer>();
    shown->mesh = mesh;
    Ref<Material> picture = Material::Make(Shader::Find("Unlit/Transparent"));
    Ref<Material> shadow = Material::Make(Shader::Find("Projector/Shadow"));
    picture->mainTexture = light->target;
    shadow->Set("_ShadowTex", Ref<Texture>(light->target));
    ball->Add<Renderer>();
    ball->layer = kBallLayer;
    ball->SetLocalScale(Vec3(0.1F));

    // A place counts as hit when its pixel differs from Color(), which is what the unmarked wall
    // has to show.
    auto isHit = [&](const RenderedFrame& seen, Vec2 place) {
        const Vec3 at = eye->ToScreen(Vec3(place, 9));
        return seen.At(at) != Color();
    };
    auto expectImageAt = [&](Vec2 place) {
        ball->SetPos({place, 5});
        t.Step();
        const RenderedFrame seen;
        for (Vec2 edge : {Vec2(0), Vec2(0.04F), Vec2(-0.04F)}) EXPECT_TRUE(isHit(seen, place + edge)) << place.x << " " << edge.x;
        // Probing towards the middle keeps the point on the wall: from 0.93, a step of 0.3
        // outwards would leave it at 1.
        const Vec2 inwards(place.x > 0 ? -1 : 1, 0);
        EXPECT_EQ(isHit(seen, place + inwards * 0.07F), blur->useBlur) << "only a blurred edge should reach this far";
        EXPECT_FALSE(isHit(seen, place + inwards * 0.3F));
    };
    for (const Ref<Material>& material : {picture, shadow})
        for (bool blurred : {false, true}) {
            SCOPED_TRACE(material->shader->name + (blurred ? ", blurred" : ""));
            shown->materials = {material};
            blur->useBlur = blurred;
            for (Vec2 place : {Vec2(0), Vec2(0.93F, -0.93F), Vec2(-0.61F, 0.2F), Vec2(0.4F, 0.79F)}) expectImageAt(place);
        }
}
