// Reads meshes from binary glTF files. "ada.glb" is the file's whole scene, "ada.glb#torso" the mesh of one node in its own
// space. The x axis of glTF points the other way, so meshes are mirrored.
#include <cstring>
#include <glm/gtc/matrix_inverse.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <set>

#include "platform/assets/AssetKind.h"
#include "platform/base/Fields.h"
#include "platform/base/Json.h"
#include "platform/render/Mesh.h"

namespace {
struct MeshWithTextures : Mesh {  // also owns the textures in its file
    std::map<int, Owned<Texture>> textures;
    void OnEnd() override { textures.clear(); }
};

// The types of numbers in glTF files. They have the same values as in OpenGL.
enum NumberType { Int8 = 5120, UInt8 = 5121, Int16 = 5122, UInt16 = 5123, UInt32 = 5125, Float32 = 5126 };

// A list of elements in the file, such as vectors. Each consists of one or more numbers.
struct Values {
    std::string_view bytes;
    std::size_t count = 0;  // of the elements
    std::size_t stride = 0;  // the bytes from one element to the next
    int width = 1;  // the numbers in each element
    int type = 0;  // a NumberType
    bool normalized = false;  // integers stand for 0 to 1

    static std::size_t SizeOf(int type) {
        switch (type) {
            case Int8:
            case UInt8: return 1;
            case Int16:
            case UInt16: return 2;
            default: return 4;
        }
    }

    template <class T>
    T Read(std::size_t at) const {
        T value;
        std::memcpy(&value, bytes.substr(at, sizeof value).data(), sizeof value);
        return value;
    }

    double Get(std::size_t i, int part) const {
        const std::size_t at = i * stride + static_cast<std::size_t>(part) * SizeOf(type);
        switch (type) {
            case UInt8: return Read<std::uint8_t>(at) / (normalized ? 255.0 : 1);
            case UInt16: return Read<std::uint16_t>(at) / (normalized ? 65535.0 : 1);
            case UInt32: return Read<std::uint32_t>(at);
            case Float32: return static_cast<double>(Read<float>(at));
            default: throw std::runtime_error("unknown type of numbers");
        }
    }

    float Float(std::size_t i, int part) const { return static_cast<float>(Get(i, part)); }
    Vec3 ToVec3(std::size_t i) const { return {Float(i, 0), Float(i, 1), Float(i, 2)}; }
};

class GlbReader {
public:
    explicit GlbReader(std::string_view file);
    Owned<Asset> Read(std::string_view part);

private:
    static std::string_view Chunk(std::string_view file, std::size_t at);
    std::optional<JsonView> ItemOf(const char* list, std::int64_t index) const;
    std::string_view BufferView(std::int64_t index) const;
    Values Find(const JsonView& accessor, int minWidth) const;

    Mat4 MatrixOf(const JsonView& node) const;
    void AddNode(std::int64_t index, const Mat4& above);
    void AddMesh(std::int64_t index, const Mat4& transform);
    void AddPart(const JsonView& from, const Mat4& transform);
    void AddVertices(const JsonView& attributes, const Mat4& transform);
    void AddTriangles(const JsonView& part, std::size_t firstVertex);
    void AddColors(const JsonView& attributes, Vec4 own, std::size_t count);
    Vec4 ReadMaterial(const JsonView& from, Mesh::Part& part);
    Ref<Texture> TextureOf(std::int64_t texture);

    std::string_view m_data;
    JsonText m_text;
    Owned<MeshWithTextures> m_mesh = MakeOwned<MeshWithTextures>();
    int m_depth = 0;
    std::set<std::int64_t> m_nodes;  // those read so far: each may only occur once
};
}  // namespace

// ---- The file: a header, a chunk of JSON, and a chunk with the data to which the JSON refers
static constexpr std::size_t kFileHeader = 12, kChunkHeader = 8;  // in bytes

static std::uint32_t Number(std::string_view file, std::size_t at) {
    std::uint32_t number = 0;
    if (file.size() < at + sizeof number) throw std::runtime_error("it is truncated");
    std::memcpy(&number, file.data() + at, sizeof number);
    return number;
}

std::string_view GlbReader::Chunk(std::string_view file, std::size_t at) {
    const std::size_t length = Number(file, at);
    if (file.size() - at < length + kChunkHeader) throw std::runtime_error("it is truncated");
    return file.substr(at + kChunkHeader, length);
}

GlbReader::GlbReader(std::string_view file) : m_text(Chunk(file, kFileHeader)) {
    if (!file.starts_with("glTF")) throw std::runtime_error("it is not a binary glTF file");
    const std::size_t data = kFileHeader + kChunkHeader + Chunk(file, kFileHeader).size();
    if (data < file.size()) m_data = Chunk(file, data);
}

static std::int64_t IntOf(const JsonView& of, const char* name, std::int64_t otherwise) {
    auto found = of.Find(name);
    return found ? found->AsInt() : otherwise;
}

std::optional<JsonView> GlbReader::ItemOf(const char* list, std::int64_t index) const {
    std::optional<JsonView> found;
    std::int64_t i = 0;
    if (auto all = m_text.Root().Find(list))
        all->Items([&](JsonView item) {
            if (i++ == index) found = item;
        });
    return found;
}

std::string_view GlbReader::BufferView(std::int64_t index) const {
    auto view = ItemOf("bufferViews", index);
    if (!view) throw std::runtime_error("a buffer view is missing");
    const auto from = static_cast<std::size_t>(IntOf(*view, "byteOffset", 0));
    const auto length = static_cast<std::size_t>(IntOf(*view, "byteLength", 0));
    if (from > m_data.size() || length > m_data.size() - from) throw std::runtime_error("its data is truncated");
    return m_data.substr(from, length);
}

static int WidthOf(std::string_view accessorType) {
    if (accessorType == "SCALAR") return 1;
    if (accessorType == "VEC2") return 2;
    if (accessorType == "VEC3") return 3;
    return 4;
}

// `minWidth`: the least number of numbers in each element.
Values GlbReader::Find(const JsonView& accessor, int minWidth) const {
    auto found = ItemOf("accessors", accessor.AsInt());
    if (!found) throw std::runtime_error("an accessor is missing");
    Values values;
    values.width = WidthOf(found->Find("type").value().AsText());
    values.type = static_cast<int>(IntOf(*found, "componentType", 0));
    values.count = static_cast<std::size_t>(IntOf(*found, "count", 0));
    const auto normalized = found->Find("normalized");
    values.normalized = values.type != Float32 && values.type != UInt32 && normalized && normalized->AsBool();
    const bool isIndexList = minWidth == 1;
    if (values.width < minWidth || (isIndexList && values.type == Float32))
        throw std::runtime_error("an accessor has an unsupported type");
    const std::int64_t index = IntOf(*found, "bufferView", -1);
    const JsonView view = ItemOf("bufferViews", index).value();
    const std::size_t size = static_cast<std::size_t>(values.width) * Values::SizeOf(values.type);
    values.stride = static_cast<std::size_t>(IntOf(view, "byteStride", static_cast<std::int64_t>(size)));
    values.bytes = BufferView(index);
    const auto from = static_cast<std::size_t>(IntOf(*found, "byteOffset", 0));
    if (from > values.bytes.size()) throw std::runtime_error("an accessor exceeds its buffer");
    values.bytes.remove_prefix(from);
    // The first two conditions keep the product in the third one from overflowing.
    if (values.count > 0 && (values.count > values.bytes.size() || values.stride > values.bytes.size() ||
                             (values.count - 1) * values.stride + size > values.bytes.size()))
        throw std::runtime_error("an accessor exceeds its buffer");
    return values;
}

// ---- Nodes
template <class T>
static T Vector(const JsonView& of, const char* name, T otherwise) {
    if (auto found = of.Find(name)) ReadPlain(std::span(&otherwise[0], static_cast<std::size_t>(T::length())), *found);
    return otherwise;
}

Mat4 GlbReader::MatrixOf(const JsonView& node) const {
    if (auto matrix = node.Find("matrix")) {
        Mat4 result(1);
        ReadPlain(std::span(&result[0][0], 16), *matrix);
        return result;
    }
    const Vec4 turn = Vector(node, "rotation", Vec4(0, 0, 0, 1));
    return glm::translate(Mat4(1), Vector(node, "translation", Vec3(0))) * glm::mat4_cast(Quat(turn.w, turn.x, turn.y, turn.z)) *
           glm::scale(Mat4(1), Vector(node, "scale", Vec3(1)));
}

void GlbReader::AddNode(std::int64_t index, const Mat4& above) {
    constexpr int kMaxDepth = 100;
    auto node = ItemOf("nodes", index);
    if (!node || m_depth > kMaxDepth || !m_nodes.insert(index).second) throw std::runtime_error("its nodes are not a tree");
    const Mat4 transform = above * MatrixOf(*node);
    ++m_depth;
    if (auto mesh = node->Find("mesh")) AddMesh(mesh->AsInt(), transform);
    if (auto children = node->Find("children")) children->Items([&](JsonView child) { AddNode(child.AsInt(), transform); });
    --m_depth;
}

Owned<Asset> GlbReader::Read(std::string_view part) {
    bool found = false;
    if (part.empty()) {
        if (auto scene = ItemOf("scenes", IntOf(m_text.Root(), "scene", 0)))
            scene->Find("nodes").value().Items([&](JsonView node) { AddNode(node.AsInt(), Mat4(1)); });
    } else if (auto nodes = m_text.Root().Find("nodes"))
        nodes->Items([&](JsonView node) {
            if (found || !node.Find("name") || node.Find("name")->AsText() != part || !node.Find("mesh")) return;
            found = true;
            AddMesh(node.Find("mesh")->AsInt(), Mat4(1));
        });
    if (!part.empty() && !found) throw std::runtime_error("there is no node of this name with a mesh");
    return std::move(m_mesh);
}

// ---- Meshes
void GlbReader::AddMesh(std::int64_t index, const Mat4& transform) {
    auto mesh = ItemOf("meshes", index);
    if (!mesh) throw std::runtime_error("a mesh is missing");
    mesh->Find("primitives").value().Items([&](JsonView part) { AddPart(part, transform); });
}

void GlbReader::AddPart(const JsonView& from, const Mat4& transform) {
    constexpr std::int64_t kTriangles = 4;
    if (IntOf(from, "mode", kTriangles) != kTriangles) throw std::runtime_error("only triangles are supported");
    const JsonView attributes = from.Find("attributes").value();
    const std::size_t firstVertex = m_mesh->vertices.size();
    AddVertices(attributes, glm::scale(Mat4(1), {-1, 1, 1}) * transform);
    Mesh::Part part{m_mesh->triangles.size(), 0, {}, false};
    AddColors(attributes, ReadMaterial(from, part), m_mesh->vertices.size() - firstVertex);
    AddTriangles(from, firstVertex);
    part.count = m_mesh->triangles.size() - part.first;
    m_mesh->parts.push_back(part);
}

void GlbReader::AddVertices(const JsonView& attributes, const Mat4& transform) {
    const Values points = Find(attributes.Find("POSITION").value(), 3);
    const std::size_t first = m_mesh->vertices.size();
    const std::size_t end = first + points.count;
    for (std::size_t i = 0; i < points.count; ++i) m_mesh->vertices.emplace_back(transform * Vec4(points.ToVec3(i), 1));
    m_mesh->normals.resize(end);
    if (auto known = attributes.Find("NORMAL")) {
        const Values normals = Find(*known, 3);
        const glm::mat3 turn = glm::inverseTranspose(glm::mat3(transform));
        for (std::size_t i = 0; i < std::min(points.count, normals.count); ++i)
            m_mesh->normals[first + i] = glm::normalize(turn * normals.ToVec3(i));
    }
    m_mesh->uv.resize(end);
    if (auto known = attributes.Find("TEXCOORD_0")) {
        const Values uv = Find(*known, 2);
        for (std::size_t i = 0; i < std::min(points.count, uv.count); ++i)
            m_mesh->uv[first + i] = {uv.Float(i, 0), 1 - uv.Float(i, 1)};
    }
}

void GlbReader::AddTriangles(const JsonView& part, std::size_t firstVertex) {
    const std::size_t count = m_mesh->vertices.size() - firstVertex;
    auto add = [&](std::size_t corner) {
        if (corner >= count) throw std::runtime_error("a triangle refers to a missing vertex");
        m_mesh->triangles.push_back(static_cast<int>(firstVertex + corner));
    };
    if (auto known = part.Find("indices")) {
        const Values corners = Find(*known, 1);
        for (std::size_t i = 0; i + 2 < corners.count; i += 3)
            for (std::size_t corner = i; corner < i + 3; ++corner) add(static_cast<std::size_t>(corners.Get(corner, 0)));
    } else
        for (std::size_t i = 0; i < count / 3 * 3; ++i) add(i);
}

// ---- Colours and textures
void GlbReader::AddColors(const JsonView& attributes, Vec4 own, std::size_t count) {
    auto known = attributes.Find("COLOR_0");
    const Values colors = known ? Find(*known, 3) : Values();
    for (std::size_t i = 0; i < count; ++i) {
        Vec4 color = own;
        if (i < colors.count) color *= Vec4(colors.ToVec3(i), colors.width == 4 ? colors.Float(i, 3) : 1);
        m_mesh->colors.push_back({color.r, color.g, color.b, color.a});
    }
}

Vec4 GlbReader::ReadMaterial(const JsonView& from, Mesh::Part& part) {
    auto material = ItemOf("materials", IntOf(from, "material", -1));
    auto bothSides = material ? material->Find("doubleSided") : std::nullopt;
    part.closed = !bothSides || !bothSides->AsBool();
    auto look = material ? material->Find("pbrMetallicRoughness") : std::nullopt;
    if (!look) return Vec4(1);
    if (auto texture = look->Find("baseColorTexture")) part.texture = TextureOf(IntOf(*texture, "index", -1));
    return Vector(*look, "baseColorFactor", Vec4(1));
}

Ref<Texture> GlbReader::TextureOf(std::int64_t texture) {
    auto found = ItemOf("textures", texture);
    const std::int64_t source = found ? IntOf(*found, "source", -1) : -1;
    auto picture = ItemOf("images", source);
    if (!picture || !picture->Find("bufferView")) return {};  // a separate image file, which bundles do not contain
    Owned<Texture>& made = m_mesh->textures[static_cast<int>(source)];
    if (!made) {
        Owned<Asset> read = AssetKind::Find(PointerTo<Texture>, ".png")
                                ->make({"", std::string(BufferView(picture->Find("bufferView")->AsInt()))});
        made = Owned<Texture>(static_cast<Texture*>(read.Release()));
    }
    return made;
}

static Owned<Asset> ReadGlb(AssetKind::File&& file) {
    const auto mark = file.path.find('#');
    return GlbReader(file.bytes).Read(mark == file.path.npos ? "" : std::string_view(file.path).substr(mark + 1));
}

static const bool registered = AssetKind::Add<Mesh>({".glb"}, ReadGlb);
