#pragma once
#include <cstdint>
#include <span>

#include "core/Coroutine.h"

class Camera;
struct Particles;

// Small operations that everybody shares.
class Utility {
public:
    // Work that must go on when its window closes or the scene changes runs on one object that stays for the whole run.
    static void CreateCoroutineContainer();
    static RoutineRef StartCoroutine(Routine routine) { return Container().StartRoutine(std::move(routine)); }
    template <class T>
    static Coroutine<T> StartCoroutine(Routine routine) {
        return Coroutine<T>(Container(), std::move(routine));
    }

    static std::string version();  // of the installed package
    static std::int64_t TimeStamp();  // Unix seconds
    static std::int64_t DateTimeToUnixTime(double utcSeconds);  // the nearest whole second

    static std::string GetMD5String(const std::string& source);
    static void XorDecryptBytesByKey(std::span<char> bytes, const std::string& key);  // its own inverse

    // Effects below something that has turned to face the other way.
    static void MirrorParticleSystem(const std::vector<Ref<Particles>>& list, bool mirror);
    // Where on the plane of `rect` a place of the scene is seen; zero when it is not.
    static Vec3 ScenePosToUIRectPos(const Ref<Camera>& sceneCamera, const Ref<Camera>& uiCamera, const Ref<Layout>& rect,
                                    Vec3 worldPos);

private:
    static Component& Container();
};
