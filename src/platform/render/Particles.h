#pragma once
#include "platform/render/Renderer.h"

// A particle effect: its settings and how long it lasts. The particles themselves are not drawn.
struct Particles : Component {
    FIELDS(Particles, Component, duration, loop, emitting, scaling, startSize, startSpeed, gravity, startSizeFactor,
           startSpeedFactor, gravityFactor)
    OPTIONAL_FIELDS(Particles, renderer)
    METHODS(Particles, Play, Stop, Stopped)
public:
    enum Scaling { Hierarchy, Local, Shape };
    float duration = 5;  // game seconds of one round
    bool loop = true;
    bool emitting = true;
    Scaling scaling = Local;
    float startSize = 1, startSpeed = 5, gravity = 0;
    float startSizeFactor = 1, startSpeedFactor = 1, gravityFactor = 1;
    Ref<Renderer> renderer;

    void Play();
    void Stop();
    bool Stopped() const;  // by Stop, or at the end of its only round
    void OnEnable() override { Play(); }

private:
    double m_start = 0;
    bool m_stopped = true;
};
