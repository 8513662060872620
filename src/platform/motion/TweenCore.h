#pragma once
#include "platform/motion/Tween.h"

// A tween, or a sequence of them. Other files control it through a TweenRef.
class TweenCore {
public:
    RefBase target;
    Ease ease = Ease::OutQuad;
    Loop loop = Loop::Again;
    int loops = 1;  // -1: endless
    double delay = 0;
    double duration = 0;  // of one loop
    double elapsed = 0;  // includes the delay and all loops

    bool playing = true;  // false: paused or at its end
    bool keep = false;  // can be restarted after its end
    bool inSequence = false;  // advanced by its sequence only
    bool dead = false;  // never plays again
    bool listed = false;  // see AddToPlaying
    std::vector<std::function<void()>> onUpdate, onStep, onEnd;

    std::function<void()> begin;  // reads the start value
    std::function<void(float)> apply;  // 0..1, eased
    std::function<void(Vec4)> setEndValue;

    struct Child {  // a tween or a call
        double at;
        std::shared_ptr<TweenCore> tween;
        std::function<void()> call;
    };
    std::vector<Child> children;  // of a sequence

    double Length() const { return delay + duration * std::max(loops, 1); }
    bool Endless() const { return loops < 0; }
    bool Ended() const { return dead || (target.self && !target); }
    bool IsActive() const { return !Ended() && !inSequence; }  // advances by itself, unless it is paused

    void Seek(double to);  // shows the state after this time
    void Rewind();
    void Finish();  // calls onEnd

    static void AddToPlaying(const std::shared_ptr<TweenCore>& tween);  // lets it advance in each frame

private:
    std::pair<int, float> PositionAt(double time) const;
    void SeekChildren(double before, double now, bool repeats);

    bool m_begun = false;  // `begin` has been called
    int m_steps = 0;  // the number of loops for which onStep has been called
};
