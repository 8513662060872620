#pragma once
#include <functional>

#include "platform/motion/Ease.h"
#include "platform/scene/Node.h"

enum class Loop { Again, BackAndForth };

class TweenCore;

// Controls a tween. All calls are no-ops if it is empty or the tween no longer exists.
class TweenRef {
public:
    TweenRef() = default;
    explicit TweenRef(std::shared_ptr<TweenCore> core) : m_core(std::move(core)) {}

    TweenRef& Ease(::Ease ease);
    TweenRef& Delay(double seconds);
    TweenRef& Loops(int count, Loop kind = Loop::Again);  // count -1: endless
    TweenRef& Paused();
    TweenRef& Keep();  // the tween can be restarted after its end

    // Callbacks. They are no longer called once the target is destroyed.
    TweenRef& OnUpdate(std::function<void()> f);
    TweenRef& OnStep(std::function<void()> f);  // after each loop
    TweenRef& OnEnd(std::function<void()> f);  // each time the tween ends, also after a restart

    void Play();
    void Pause();
    void Restart();  // from the beginning, with its delay
    void Kill();  // the target keeps its current value
    bool Playing() const;
    bool Done() const;  // has ended or no longer exists; routines can wait for it
    void SetEndValue(Vec4 value);  // keeps the duration; no-op for rotations, paths, shakes, punches and sequences
    void SetEndValue(Vec3 value) { SetEndValue(Vec4(value, 0)); }
    void SetEndValue(float value) { SetEndValue(Vec4(value)); }

    const std::shared_ptr<TweenCore>& Core() const { return m_core; }

private:
    std::shared_ptr<TweenCore> m_core;
};

// Plays tweens one after the other or at the same time. It starts at once, like every tween.
class Sequence : public TweenRef {
public:
    explicit Sequence(Ref<Object> owner);
    Sequence& Then(const TweenRef& tween);
    Sequence& With(const TweenRef& tween);  // starts together with the last one
    Sequence& At(double seconds, const TweenRef& tween);
    Sequence& At(double seconds, std::function<void()> f);
    Sequence& Wait(double seconds);
    Sequence& Call(std::function<void()> f);

private:
    double m_lastStart = 0;
};

// Starts tweens. They run in game time, by default with Ease::OutQuad (shakes and punches: Ease::Linear). The start value is read
// when a tween first moves.
struct Tween {
    static TweenRef Move(Ref<Node> target, Vec3 to, double seconds);  // in world space
    static TweenRef LocalMove(Ref<Node> target, Vec3 to, double seconds);
    static TweenRef LocalX(Ref<Node> target, float to, double seconds);
    static TweenRef LocalY(Ref<Node> target, float to, double seconds);
    static TweenRef LocalZ(Ref<Node> target, float to, double seconds);
    static TweenRef Path(Ref<Node> target, std::vector<Vec3> points, double seconds);  // in local space, along straight lines
    static TweenRef Scale(Ref<Node> target, Vec3 to, double seconds);
    static TweenRef Scale(Ref<Node> target, float to, double seconds) { return Scale(std::move(target), Vec3(to), seconds); }
    static TweenRef RotateZ(Ref<Node> target, float degrees, double seconds);  // in the shorter direction
    static TweenRef Rotate(Ref<Node> target, Vec3 angles, double seconds);
    static TweenRef Spin(Ref<Node> target, Vec3 angles, double seconds);  // relative to the current rotation
    static TweenRef ShakePos(Ref<Node> target, double seconds, float strength = 1, int vibrato = 10, float randomness = 90,
                             bool fade = true);
    static TweenRef ShakeScale(Ref<Node> target, double seconds, float strength = 1, int vibrato = 10, float randomness = 90,
                               bool fade = true);
    static TweenRef PunchScale(Ref<Node> target, Vec3 strength, double seconds, int vibrato = 10, float elasticity = 1);
    static TweenRef Number(Ref<Object> owner, float from, float to, double seconds, std::function<void(float)> f);

    template <class T>
    static TweenRef Fade(const Ref<T>& target, float to, double seconds) {  // of a GroupAlpha, a text or a picture
        T* t = &*target;
        auto alpha = [t]() -> float& {
            if constexpr (requires { t->alpha; }) return t->alpha;
            else return t->color.a;
        };
        return Make(target, [alpha] { return Vec4(alpha()); }, [alpha](Vec4 v) { alpha() = v.x; }, Vec4(to), seconds);
    }
    template <class T>
    static TweenRef Color(const Ref<T>& target, ::Color to, double seconds) {
        T* t = &*target;
        return Make(
            target, [t] { return Vec4(t->color.r, t->color.g, t->color.b, t->color.a); },
            [t](Vec4 v) { t->color = {v.x, v.y, v.z, v.w}; }, Vec4(to.r, to.g, to.b, to.a), seconds);
    }

private:
    static TweenRef Make(Ref<Object> target, std::function<Vec4()> get, std::function<void(Vec4)> set, Vec4 to, double seconds);
};
