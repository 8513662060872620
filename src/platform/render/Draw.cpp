#include "platform/render/Draw.h"

#include "platform/render/DrawList.h"
#include "platform/scene/Frame.h"

std::vector<Draw::MeshInstance>& Draw::Meshes() {
    static std::vector<MeshInstance> meshes;
    return meshes;
}

void Draw::Mesh(Ref<::Mesh> mesh, Vec3 pos, Quat rot, Ref<Material> material, int layer) {
    Mat4 toWorld = glm::mat4_cast(rot);
    toWorld[3] = Vec4(pos, 1);
    Meshes().push_back({mesh, toWorld, material, layer});
}

void Draw::Copy(Ref<Texture> source, Ref<RenderTexture> target, Ref<Material> material, int pass) {
    DrawItem& item = Frame::drawList.Add(DrawItem::Copy);
    item.texture = source;
    item.target = target;
    item.SetMaterial(material);
    item.pass = pass;
    item.camera = Camera::Current();
    if (!target) item.rect = Camera::PixelsOf(item.camera.get());
}

static const bool cleared = Frame::Add(Frame::Presenting, [] { Draw::Meshes().clear(); });
