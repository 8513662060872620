// Reads the materials, shaders and meshes in bundles, which are JSON files.
#include "platform/assets/AssetKind.h"
#include "platform/render/Material.h"
#include "platform/render/Mesh.h"

static Owned<Asset> ReadMaterial(AssetKind::File&& file) {
    JsonText text(file.bytes);
    auto material = MakeOwned<Material>();
    material->ReadJson(text.Root(), [](std::string_view path) {
        return path.empty() ? Ref<Texture>() : FindAsset(PointerTo<Texture>, std::string(path)).As<Texture>();
    });
    return material;
}

static Owned<Asset> ReadShader(AssetKind::File&& file) {
    JsonText text(file.bytes);
    return Shader::Read(BaseName(file.path), text.Root());
}

static std::vector<float> Numbers(const JsonView& from, std::string_view member) {
    std::vector<float> numbers;
    if (auto list = from.Find(member))
        list->Items([&](JsonView number) { numbers.push_back(static_cast<float>(number.AsReal())); });
    return numbers;
}

// {"vertices": [x, y, z, …], "uv": [u, v, …], "triangles": [0, 1, 2, …]}
static Owned<Asset> ReadMesh(AssetKind::File&& file) {
    JsonText text(file.bytes);
    auto mesh = MakeOwned<Mesh>();
    const std::vector<float> vertices = Numbers(text.Root(), "vertices");
    const std::vector<float> uv = Numbers(text.Root(), "uv");
    for (std::size_t i = 0; i + 3 <= vertices.size(); i += 3)
        mesh->vertices.emplace_back(vertices[i], vertices[i + 1], vertices[i + 2]);
    for (std::size_t i = 0; i + 2 <= uv.size(); i += 2) mesh->uv.emplace_back(uv[i], uv[i + 1]);
    for (float corner : Numbers(text.Root(), "triangles")) {
        if (corner < 0 || corner >= static_cast<float>(mesh->vertices.size()))
            throw std::runtime_error("a triangle refers to a missing vertex");
        mesh->triangles.push_back(static_cast<int>(corner));
    }
    return mesh;
}

static const bool registered = AssetKind::Add<Material>({".mat"}, ReadMaterial) &&
                               AssetKind::Add<Shader>({".shader"}, ReadShader) && AssetKind::Add<Mesh>({".mesh"}, ReadMesh);
