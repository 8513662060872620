#pragma once
#include "platform/render/Renderer.h"
#include "platform/ui/Graphic.h"

// A particle effect: soft dots, or copies of the material's picture, fly forward from the node. The Renderer on the same node
// shows them instead of a mesh; without one they are invisible. Their positions are computed from the time alone.
struct Particles : Component {
    FIELDS(Particles, Component, duration, loop, emitting, scaling, startSize, startSpeed, gravity, startSizeFactor,
           startSpeedFactor, gravityFactor, count, lifetime, spread, radius)
    OPTIONAL_FIELDS(Particles, renderer)
    METHODS(Particles, Play, Stop, Stopped)
public:
    enum Scaling { Hierarchy, Local, Shape };  // scales with all parents; with its own node alone; only the start area does
    float duration = 5;  // game seconds after which an effect without `loop` has ended
    bool loop = true;
    bool emitting = true;
    Scaling scaling = Local;
    float startSize = 1, startSpeed = 5, gravity = 0;
    float startSizeFactor = 1, startSpeedFactor = 1, gravityFactor = 1;
    int count = 16;  // particles at a time, or in total without `loop`; at most kMaxParticles
    float lifetime = 1;  // of each particle; if it is `duration`, without `loop`, all start at once
    float spread = 25;  // the largest angle to the forward direction; 180: all directions
    float radius = 0;  // of the disc where particles start
    Ref<Renderer> renderer;

    static constexpr int kMaxParticles = 64;

    void Play();
    void Stop();
    bool Stopped() const;  // after Stop, or after `duration` without `loop`
    void OnEnable() override;

    const std::vector<Vertex>& BuildQuads(const Mat4& toScreen) const;  // quads on the screen, in a buffer that all effects share
    static Texture& Dot();  // a soft dot, for materials without a picture

private:
    struct Particle {
        Vec3 position, velocity;  // in world space
        float size, alpha;
    };
    float Lifetime() const;
    float CyclesOf(int number) const;
    Particle Find(int number, float cycles, const glm::mat3& axes) const;
    glm::mat3 Axes() const;

    double m_start = 0;
    bool m_stopped = true;
};
