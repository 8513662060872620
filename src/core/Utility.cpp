/*
 * Implements general helpers: the object that runs routines independent of windows, conversions of
 * time, hashing and XOR, and two helpers for the scene. They are mostly independent of each other.
 * The only state kept here is the reference to the routine object, which Container creates on
 * demand.
 */
#include "core/Utility.h"

#include <ctime>

#include "core/PackageKeys.h"
#include "hotpatch/Hotfix.h"
#include "platform/base/Bytes.h"
#include "platform/base/Clock.h"
#include "platform/base/Md5.h"
#include "platform/device/App.h"
#include "platform/render/Camera.h"
#include "platform/render/Particles.h"
#include "platform/scene/Node.h"
#include "platform/ui/Layout.h"

// Adds no behaviour; it only gives routines a component to run on.
struct _Coroutine : Component {
    FIELDS(_Coroutine, Component)
};

template struct Registered<_Coroutine>;
static Ref<_Coroutine> _coroutineContainer;

void Utility::CreateCoroutineContainer() {
    HOTFIX_STATIC(Utility, CreateCoroutineContainer);
    if (_coroutineContainer) return;
    Ref<Node> node = Node::Make("_CoroutineContainer");
    _coroutineContainer = node->Add<_Coroutine>();
    node->KeepAcrossScenes();
}

Component& Utility::Container() {
    HOTFIX_STATIC(Utility, Container);
    // Creating it here lets StartCoroutine work even if nobody has called CreateCoroutineContainer
    // before.
    CreateCoroutineContainer();
    return *_coroutineContainer;
}

std::string Utility::version() {
    HOTFIX_STATIC(Utility, version);
    return App::version;
}

std::string Utility::GetPlatformType() {
    HOTFIX_STATIC(Utility, GetPlatformType);
    return "Android";
}

std::int64_t Utility::TimeStamp() {
    HOTFIX_STATIC(Utility, TimeStamp);
    // Divides as a double so that the rounding sees the fraction: 1700 ms become 1.7 and then 2,
    // where an integer division would give 1.
    return DateTimeToUnixTime(static_cast<double>(Clock::Utc()) / 1000);
}

std::int64_t Utility::DateTimeToUnixTime(double utcSeconds) {
    HOTFIX_STATIC(Utility, DateTimeToUnixTime, utcSeconds);
    return std::llrint(utcSeconds);
}

std::int64_t Utility::DateTimeFromUnixTime(std::int64_t unixTime) {
    HOTFIX_STATIC(Utility, DateTimeFromUnixTime, unixTime);
    std::time_t seconds = unixTime;
    std::tm parts{};
    if (!localtime_r(&seconds, &parts)) throw std::out_of_range("no date for the Unix time " + std::to_string(unixTime));
    // Reads the local calendar fields as if they were UTC, which adds the zone's offset: eight
    // hours ahead of UTC, 0 becomes 08:00 and thus 28800. The result is meant for calendar fields
    // and must not be compared with TimeStamp.
    return timegm(&parts);
}

std::string Utility::GetMD5String(const std::string& source) {
    HOTFIX_STATIC(Utility, GetMD5String, source);
    return Md5(source);
}

void Utility::XorDecryptBytesByKey(std::span<char> bytes, const std::string& key) {
    HOTFIX_STATIC(Utility, XorDecryptBytesByKey, bytes, key);
    Xor(bytes, key);
}

void Utility::XorDecryptBytes(std::span<char> bytes) {
    HOTFIX_STATIC(Utility, XorDecryptBytes, bytes);
    XorDecryptBytesByKey(bytes, TableKey());
}

void Utility::MirrorParticleSystem(const std::vector<Ref<Particles>>& list, bool mirror) {
    HOTFIX_STATIC(Utility, MirrorParticleSystem, list, mirror);
    if (!mirror) return;
    for (const Ref<Particles>& particles : list) {
        if (!particles) continue;
        // The turn is added to the present angles, so call this once per mirroring: a second call
        // would turn a stretched effect back.
        if (particles->renderer && particles->renderer->stretched)
            particles->node().SetAngles(particles->node().Angles() + Vec3(180, 0, 0));
        else particles->scaling = Particles::Hierarchy;  // mirrors the particles together with their parent
    }
}

Vec3 Utility::ScenePosToUIRectPos(const Ref<Camera>& sceneCamera, const Ref<Camera>& uiCamera, const Ref<Layout>& rect,
                                  Vec3 worldPos) {
    HOTFIX_STATIC(Utility, ScenePosToUIRectPos, sceneCamera, uiCamera, rect, worldPos);
    if (!sceneCamera || !uiCamera || !rect) return Vec3(0);
    // Only x and y of the screen position are passed on; the depth seen by the scene camera has no
    // meaning on the plane of the rect.
    return rect->ToPlane(Vec2(sceneCamera->ToScreen(worldPos)), uiCamera).value_or(Vec3(0));
}
