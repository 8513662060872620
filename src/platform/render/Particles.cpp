#include "platform/render/Particles.h"

#include "platform/scene/Node.h"

template struct Registered<Particles>;

void Particles::Play() {
    m_start = Clock::time;
    m_stopped = false;
}

void Particles::Stop() { m_stopped = true; }
bool Particles::Stopped() const { return m_stopped || (!loop && Clock::time >= m_start + static_cast<double>(duration)); }

void Particles::OnEnable() {
    if (!renderer) renderer = node().Get<Renderer>();
    if (renderer) renderer->particles = *this;
    Play();
}

// ---- Positions
// Returns a random number from 0 to 1, always the same for the same seed.
static float Random(std::uint32_t seed) {
    std::uint32_t hash = (seed ^ seed >> 16) * 0x7FEB352D;
    hash = (hash ^ hash >> 15) * 0x846CA68B;
    hash ^= hash >> 16;
    constexpr int kBits = 24;  // as many as a float keeps exactly
    return static_cast<float>(hash >> (32 - kBits)) / static_cast<float>(1 << kBits);
}

static constexpr float kGoldenAngle = 2.39996F;  // the angle between successive particles, which spreads them evenly

glm::mat3 Particles::Axes() const {
    if (scaling == Hierarchy) return glm::mat3(node().Matrix());
    glm::mat3 axes = glm::mat3_cast(node().Rot());
    if (scaling == Local)
        for (int i = 0; i < 3; ++i) axes[i] *= node().LocalScale()[i];
    return axes;
}

float Particles::Lifetime() const { return std::max(0.01F, loop ? lifetime : std::min(lifetime, duration)); }

// Returns how often a particle has flown, with the current flight as a fraction. Particles start one after the other; before its
// first start a particle has a negative number.
float Particles::CyclesOf(int number) const {
    const float last = loop ? Lifetime() : duration - Lifetime();
    const float start = last * static_cast<float>(number) / static_cast<float>(std::min(count, kMaxParticles));
    return (static_cast<float>(Clock::time - m_start) - start) / Lifetime();
}

Particles::Particle Particles::Find(int number, float cycles, const glm::mat3& axes) const {
    const float share = cycles - std::floor(cycles);  // how much of the current flight is over
    const float age = share * Lifetime();
    const float scale = glm::length(axes[0]);
    const auto seed = static_cast<std::uint32_t>(static_cast<int>(cycles) * kMaxParticles + number);  // a new one for each flight
    auto random = [seed](std::uint32_t i) { return Random(seed * 4 + i); };
    auto randomFactor = [&](std::uint32_t i) { return glm::mix(0.6F, 1.0F, random(i)); };

    // The particle starts in the direction `aside` from the centre of the disc, and deviates from the forward direction to the
    // same side, by an angle whose cosine is `ahead`.
    const float around = static_cast<float>(seed) * kGoldenAngle;
    const Vec3 aside(std::cos(around), std::sin(around), 0);
    const float ahead = std::min(1.0F, glm::mix(1.0F, std::cos(glm::radians(spread)), random(0)));
    const Vec3 direction = aside * std::sqrt(1 - ahead * ahead) + Vec3(0, 0, ahead);
    const glm::mat3 discAxes = scaling == Shape ? glm::mat3(node().Matrix()) : axes;
    const Vec3 start = node().Pos() + discAxes * aside * radius * std::sqrt(random(1));  // the root spreads them evenly

    const Vec3 speed = axes * direction * startSpeed * startSpeedFactor * randomFactor(2);
    const Vec3 fall(0, -9.81F * gravity * gravityFactor * scale * age, 0);  // the speed gained by gravity so far
    const float fadeIn = share * 8;  // during the first eighth of the flight
    const float fadeOut = 2 - share * 2;  // during its second half
    const float alpha = std::min({1.0F, fadeIn, fadeOut});
    return {start + (speed + fall / 2.0F) * age, speed + fall, startSize * startSizeFactor * scale * randomFactor(3), alpha};
}

// ---- Drawing
// Returns the size in pixels of one unit at distance 1, whatever the direction of view.
//
// A point's height on the screen is dot(up, point) / dot(ahead, point). As the screen is measured from its lower edge, `up` also
// contains a multiple of `ahead`, which is removed here.
static float PixelsPerUnit(const Mat4& toScreen) {
    const Vec3 up(toScreen[0].y, toScreen[1].y, toScreen[2].y), ahead(toScreen[0].w, toScreen[1].w, toScreen[2].w);
    const float square = glm::dot(ahead, ahead);  // 0 without perspective
    return glm::length(square > 0 ? up - ahead * (glm::dot(up, ahead) / square) : up);
}

static void AddSquare(std::vector<Vertex>& to, Vec3 middle, Vec2 right, Vec2 up, float alpha) {
    for (Vec2 corner : {Vec2(0, 0), Vec2(0, 1), Vec2(1, 1), Vec2(1, 0)})
        to.push_back({Vec2(middle) + right * (corner.x * 2 - 1) + up * (corner.y * 2 - 1), {1, 1, 1, alpha}, corner, middle.z});
}

const std::vector<Vertex>& Particles::BuildQuads(const Mat4& toScreen) const {
    static constexpr float kStretch = 0.06F;  // the added length, in seconds of flight
    static std::vector<Vertex> quads;
    quads.clear();
    if (!Running() || !emitting || Stopped()) return quads;
    const glm::mat3 axes = Axes();
    const float pixels = PixelsPerUnit(toScreen);
    for (int i = 0; i < std::min(count, kMaxParticles); ++i) {
        const float cycles = CyclesOf(i);
        if (cycles < 0 || (!loop && cycles >= 1)) continue;
        const Particle particle = Find(i, cycles, axes);
        const Vec4 at = toScreen * Vec4(particle.position, 1);
        const Vec4 before = toScreen * Vec4(particle.position - particle.velocity * kStretch, 1);
        if (at.w <= 0 || before.w <= 0) continue;
        const float half = particle.size * pixels / at.w / 2;
        const Vec2 middle = Vec2(at) / at.w;
        const Vec2 movement = middle - Vec2(before) / before.w;
        const float length = renderer && renderer->stretched ? glm::length(movement) : 0;
        const Vec2 up = length > 0 ? movement / length : Vec2(0, 1);
        AddSquare(quads, {middle, at.z / at.w}, Vec2(up.y, -up.x) * half, up * (half + length / 2), particle.alpha);
    }
    return quads;
}

Texture& Particles::Dot() {
    static Texture& dot = *[] {
        constexpr int kSize = 32;
        auto* made = new Texture;
        made->width = made->height = kSize;
        for (int i = 0; i < kSize * kSize; ++i) {
            const Vec2 at = (Vec2(i % kSize, i / kSize) + 0.5F) / (kSize / 2.0F) - 1.0F;
            const float light = std::max(0.0F, 1 - glm::length(at));
            made->pixels.push_back(0xFFFFFF | static_cast<std::uint32_t>(255 * std::min(1.0F, light * light * 2)) << 24);
        }
        return made;
    }();
    return dot;
}
