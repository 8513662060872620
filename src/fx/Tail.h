#pragma once
#include "platform/scene/Component.h"

struct Material;
struct Mesh;

// Draws a ribbon along the path of a moving effect. It fades when the effect stops emitting. Both are destroyed after LastTime.
class Tail : public Component {
    FIELDS(Tail, Component, Emit, lifetime, LastTime, UpAdd, _maxRenderPoint, segmentsPerPoint, uvSegments)
    OPTIONAL_FIELDS(Tail, material, StartEndTime, colors, widths, saved, savedUp, savedCnt, points, SecondPoints, pointCnt,
                    displayCnt, initialized, trail, mesh, trailMaterial)
public:
    bool Emit = false;
    Ref<Material> material;  // the ribbon uses a copy
    float lifetime = 1;  // seconds until the ribbon has faded; 0: it disappears immediately
    float LastTime = 2;
    std::vector<float> StartEndTime;  // when `Emit` changes, in seconds after the previous change
    float UpAdd = 0;  // distance of the ribbon in front of the effect
    int _maxRenderPoint = 30;  // only the newest points are drawn
    std::vector<Color> colors;  // from the effect to the ribbon's end
    std::vector<float> widths;
    int segmentsPerPoint = 4;  // smoothness of the curve
    int uvSegments = 0;  // repetitions of the texture across the ribbon, minus one

    void Reset();  // starts a new ribbon
    // Both write to the log.
    void printPoints();
    void printAllPoints();

    void Start() override;
    void LateUpdate() override;

private:
    static constexpr int kMaxPoints = 128;  // then the ribbon stops growing
    void CreateRibbon();
    void UpdateEmission();
    void AddPoint(Vec3 point);
    Vec3 InnerEdge(int i) const;
    void FitSegment(int i);
    void Show();
    void BuildMesh();
    void Fade();

    std::vector<Vec3> saved, savedUp;  // recorded positions and directions of the effect
    int savedCnt = 0;
    std::vector<Vec3> points, SecondPoints;  // the curves of both edges
    int pointCnt = 0;
    int displayCnt = 0;  // number of points in the mesh
    bool initialized = false;  // the current ribbon has its first point

    Ref<Node> trail;
    Ref<Mesh> mesh;
    Ref<Material> trailMaterial;
    Color _startColor;
    float _lastTimer = 0;  // seconds since the start
    float nextStateChangeTime = 0;  // when `Emit` changes next
    std::size_t _startEndTimeCount = 0;  // how often it has changed
};
