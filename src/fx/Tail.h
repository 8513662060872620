#pragma once
#include "platform/scene/Component.h"

struct Material;
struct Mesh;
struct Renderer;

// On an effect that moves: draws a ribbon along its way. It fades once the effect no longer emits, and ends both after
// their time.
class Tail : public Component {
    FIELDS(Tail, Component, Emit, lifetime, LastTime, UpAdd, _maxRenderPoint, segmentsPerPoint, uvSegments)
    OPTIONAL_FIELDS(Tail, material, StartEndTime, colors, widths, saved, savedUp, savedCnt, points, SecondPoints, pointCnt,
                    displayCnt, initialized, trail, mesh, trailMaterial)
public:
    bool Emit = false;
    Ref<Material> material;  // the ribbon has a copy
    float lifetime = 1;  // seconds in which it fades; 0: it is gone at once
    float LastTime = 2;
    std::vector<float> StartEndTime;  // when it begins or ends to emit, each counted from the one before
    float UpAdd = 0;  // how far before the effect the ribbon runs
    int _maxRenderPoint = 30;  // the newest ones are shown
    std::vector<Color> colors;  // from the effect to the ribbon's end
    std::vector<float> widths;
    int segmentsPerPoint = 4;  // how smooth it is
    int uvSegments = 0;  // how often the picture is repeated across it, less one

    void Reset();  // begins a new ribbon
    void printPoints(), printAllPoints();  // to the log

    void Start() override;
    void LateUpdate() override;

private:
    static constexpr int kPoints = 128;  // then the ribbon stays as it is
    void MakeRibbon();
    void FollowSchedule();
    void Record(Vec3 point);
    Vec3 InnerEdge(int i) const;
    void FitSegment(int i);
    void Show();
    void BuildMesh();
    void Fade();

    std::vector<Vec3> saved, savedUp;  // where the effect was, and the way it faced
    int savedCnt = 0;
    std::vector<Vec3> points, SecondPoints;  // the curves of both edges
    int pointCnt = 0;
    int displayCnt = 0;  // of these the mesh knows
    bool initialized = false;  // the first point of this ribbon is there

    Ref<Node> trail;
    Ref<Mesh> mesh;
    Ref<Material> trailMaterial;
    Color _startColor;
    float _lastTimer = 0, nextStateChangeTime = 0;
    std::size_t _startEndTimeCount = 0;
};
