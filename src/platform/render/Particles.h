#pragma once
#include "platform/render/Renderer.h"
#include "platform/ui/Graphic.h"

// A particle effect: small soft dots, or its material's picture, that fly forward from its node. The renderer beside it draws
// them instead of a mesh; without one there is nothing to see. Where each of them is follows from the time alone.
struct Particles : Component {
    FIELDS(Particles, Component, duration, loop, emitting, scaling, startSize, startSpeed, gravity, startSizeFactor,
           startSpeedFactor, gravityFactor, count, lifetime, spread, radius)
    OPTIONAL_FIELDS(Particles, renderer)
    METHODS(Particles, Play, Stop, Stopped)
public:
    enum Scaling { Hierarchy, Local, Shape };  // with all parents, by its node alone, only the place where they start
    float duration = 5;  // game seconds of one round, at whose end all are gone
    bool loop = true;
    bool emitting = true;
    Scaling scaling = Local;
    float startSize = 1, startSpeed = 5, gravity = 0;
    float startSizeFactor = 1, startSpeedFactor = 1, gravityFactor = 1;
    int count = 16;  // at once, or in its only round; never more than kMost
    float lifetime = 1;  // of each; as long as the only round: all burst out together
    float spread = 25;  // degrees off the way forward; 180: everywhere
    float radius = 0;  // of the disc that they start from
    Ref<Renderer> renderer;

    static constexpr int kMost = 64;

    void Play();
    void Stop();
    bool Stopped() const;  // by Stop, or at the end of its only round
    void OnEnable() override;

    const std::vector<Vertex>& Shown(const Mat4& toScreen) const;  // faces on the screen; valid until the next call
    static Texture& Dot();  // soft, for materials without a picture

private:
    struct Particle {
        Vec3 at, way;  // in the world; way: in a second
        float size, alpha;
    };
    float Life() const, Lives(int number) const;
    Particle Find(int number, float lives, const glm::mat3& axes) const;
    glm::mat3 Axes() const;

    double m_start = 0;
    bool m_stopped = true;
};
