#include "fx/Tail.h"

#include "fx/Ribbon.h"
#include "hotpatch/Hotfix.h"
#include "platform/base/Format.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Node.h"

static constexpr const char* kTint = "_TintColor";

// ---- Start
void Tail::Start() {
    HOTFIX(Start);
    if (!StartEndTime.empty()) nextStateChangeTime = StartEndTime.front();
    segmentsPerPoint = std::max(segmentsPerPoint, 1);
    saved.resize(kMaxPoints);
    savedUp.resize(kMaxPoints);
    points.resize(static_cast<std::size_t>(segmentsPerPoint * kMaxPoints));
    SecondPoints.resize(points.size());
    CreateRibbon();
}

void Tail::CreateRibbon() {  // not below the effect's node, so that the ribbon does not move with it
    HOTFIX(CreateRibbon);
    trail = Node::Make("Trail");
    Ref<Ribbon> ribbon = trail->Add<Ribbon>();
    mesh = ribbon->mesh;
    trailMaterial = ribbon->material = material ? material->Copy() : Material::Make(Shader::Find("Particles/Additive"));
    _startColor = trailMaterial->Get<Color>(kTint);
    Ref<Renderer> renderer = trail->Add<Renderer>();
    renderer->mesh = mesh;
    renderer->materials = {trailMaterial};
    renderer->SetEnabled(false);
    constexpr float kRemovedEarlier = 0.2F;  // seconds before the ribbon has faded completely
    trail->DestroyAfter(LastTime + lifetime - kRemovedEarlier);
}

void Tail::Reset() {
    HOTFIX(Reset);
    savedCnt = 0;
    initialized = false;
    if (mesh) mesh->Clear();
}

// ---- Each frame
void Tail::LateUpdate() {
    HOTFIX(LateUpdate);
    if (saved.empty()) return;  // before Start
    _lastTimer += Clock::delta;
    UpdateEmission();
    if (_lastTimer > LastTime) {
        if (trail) trail->Destroy();
        return node().Destroy();
    }
    if (savedCnt >= kMaxPoints) return;
    if (!Emit) return displayCnt != pointCnt ? Show() : Fade();
    const Vec3 point = node().Pos() + node().Forward() * UpAdd;
    if (!std::exchange(initialized, true)) AddPoint(point);
    AddPoint(point);
    FitSegment(savedCnt - 1);
    if (savedCnt > 3) FitSegment(savedCnt - 2);  // its end direction is known only now
    pointCnt = (savedCnt - 1) * segmentsPerPoint + 1;
    Show();
}

void Tail::UpdateEmission() {
    HOTFIX(UpdateEmission);
    if (_startEndTimeCount >= StartEndTime.size() || _lastTimer <= nextStateChangeTime) return;
    Emit = !Emit;
    if (trailMaterial) trailMaterial->Set(kTint, _startColor);
    if (++_startEndTimeCount < StartEndTime.size()) nextStateChangeTime += StartEndTime[_startEndTimeCount];
    if (Emit) Reset();
}

void Tail::Fade() {
    HOTFIX(Fade);
    if (!trailMaterial) return;
    Color tint = trailMaterial->Get<Color>(kTint);
    if (tint.a <= 0) return;
    tint.a = lifetime > 0 ? std::max(tint.a - _startColor.a / lifetime * Clock::delta, 0.0F) : 0;
    trailMaterial->Set(kTint, tint);
}

// ---- The curve
void Tail::AddPoint(Vec3 point) {
    HOTFIX(AddPoint, point);
    if (savedCnt >= kMaxPoints) return;
    const auto i = static_cast<std::size_t>(savedCnt++);
    saved[i] = point;
    savedUp[i] = node().Forward();
}

Vec3 Tail::InnerEdge(int i) const {  // one unit behind the outer edge
    HOTFIX(InnerEdge, i);
    return saved.at(static_cast<std::size_t>(i)) - savedUp.at(static_cast<std::size_t>(i));
}

// Fits a smooth curve from the recorded point i - 1 to i. At the ends of the ribbon, only this segment defines its direction.
void Tail::FitSegment(int i) {
    HOTFIX(FitSegment, i);
    auto fit = [&](std::vector<Vec3>& curve, auto point) {
        const Vec3 from = point(i - 1);
        const Vec3 to = point(i);
        const Vec3 leaving = (to - point(std::max(i - 2, 0))) / 2.0F;
        const Vec3 arriving = (point(std::min(i + 1, savedCnt - 1)) - from) / 2.0F;
        const auto first = static_cast<std::size_t>((i - 1) * segmentsPerPoint);
        for (int j = 0; j < segmentsPerPoint; ++j) {
            const float t = static_cast<float>(j) / static_cast<float>(segmentsPerPoint);
            const float t2 = t * t;
            const float t3 = t2 * t;
            curve[first + static_cast<std::size_t>(j)] =
                (2 * t3 - 3 * t2 + 1) * from + (3 * t2 - 2 * t3) * to + (t3 - 2 * t2 + t) * leaving + (t3 - t2) * arriving;
        }
        if (i == savedCnt - 1) curve[first + static_cast<std::size_t>(segmentsPerPoint)] = to;
    };
    fit(points, [this](int k) { return saved.at(static_cast<std::size_t>(k)); });
    fit(SecondPoints, [this](int k) { return InnerEdge(k); });
}

// ---- The mesh
void Tail::Show() {
    HOTFIX(Show);
    displayCnt = pointCnt;
    if (!trail || !mesh) return;
    trail->Get<Renderer>()->SetEnabled(displayCnt >= 2);
    if (displayCnt >= 2) BuildMesh();
}

// Interpolates between keys that are spread evenly along the ribbon, starting at the effect. `end` is 1 at the effect and 0 at
// the ribbon's end.
template <class T>
static T InterpolateKeys(const std::vector<T>& keys, float end) {
    const float at = static_cast<float>(keys.size() - 1) * (1 - end);
    const auto key = static_cast<std::size_t>(at);
    return key + 1 < keys.size() ? glm::mix(keys[key], keys[key + 1], at - static_cast<float>(key)) : keys.back();
}

void Tail::BuildMesh() {
    HOTFIX(BuildMesh);
    std::vector<Vec4> shades;
    for (const Color& color : colors) shades.emplace_back(color.r, color.g, color.b, color.a);
    if (shades.empty()) shades.emplace_back(1);
    if (shades.size() == 1) shades.emplace_back(0);  // a single colour fades out towards the ribbon's end
    const std::vector<float> sizes = widths.empty() ? std::vector<float>{1} : widths;

    constexpr float kMargin = 0.05F;  // the ribbon leaves out the border of its texture
    const int first = std::max(displayCnt - _maxRenderPoint, 0);
    const int count = displayCnt - first;
    mesh->Clear();
    for (int row = 0; row < count; ++row) {
        const auto point = static_cast<std::size_t>(first + row);
        const float end = static_cast<float>(row) / static_cast<float>(_maxRenderPoint);
        const Vec4 shade = InterpolateKeys(shades, end);
        const float u = std::clamp(static_cast<float>(row) / static_cast<float>(count), kMargin, 1 - kMargin);
        mesh->vertices.push_back(points[point]);
        mesh->vertices.push_back(glm::mix(points[point], SecondPoints[point], InterpolateKeys(sizes, end)));
        mesh->colors.insert(mesh->colors.end(), 2, Color{shade.x, shade.y, shade.z, shade.w});
        mesh->uv.emplace_back(u, kMargin);
        mesh->uv.emplace_back(u, static_cast<float>(uvSegments) + 1 - kMargin);
        if (row > 0)
            mesh->triangles.insert(mesh->triangles.end(), {2 * row - 2, 2 * row - 1, 2 * row, 2 * row, 2 * row - 1, 2 * row + 1});
    }
}

// ---- For developers
static void Print(std::string text, const std::vector<Vec3>& points, int count) {
    text += General(static_cast<float>(Clock::time)) + ":\n";
    for (int i = 0; i < count; ++i) {
        const Vec3 p = points[static_cast<std::size_t>(i)];
        text += "Index: " + std::to_string(i) + "\tPos: (" + Fixed(p.x, 1) + ", " + Fixed(p.y, 1) + ", " + Fixed(p.z, 1) + ")\n";
    }
    Log::Info(text);
}

void Tail::printPoints() {
    HOTFIX(printPoints);
    if (savedCnt > 0) Print("Saved Points at time ", saved, savedCnt);
}

void Tail::printAllPoints() {
    HOTFIX(printAllPoints);
    if (pointCnt > 0) Print("Points at time ", points, pointCnt);
}
