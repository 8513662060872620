/*
 * Advances the playing tweens once per frame, turning elapsed time into a loop number and an eased
 * position. AdvanceTweens calls Advance for each listed tween that may run, and Advance calls
 * Seek, which either applies the position to the target or moves the children of a sequence,
 * seeking them in turn. Callbacks run in the middle of this, so they can change the state that the
 * code after them reads.
 */
#include "platform/motion/TweenCore.h"

#include <algorithm>
#include <cmath>

#include "platform/scene/Frame.h"

static constexpr double kBeforeStart = -1;  // before all children, also those at 0

static void RunAll(const std::vector<std::function<void()>>& callbacks) {
    for (std::size_t i = 0; i < callbacks.size(); ++i) Guarded(callbacks[i]);
}

void TweenCore::Seek(double to) {
    const double before = std::exchange(elapsed, to);
    if (to < delay) return;
    if (!m_begun && begin) begin();
    m_begun = true;
    const bool starts = before < delay;
    const auto [round, share] = PositionAt(to);
    // A time within the delay has no loop yet: with delay 1 and duration 1, PositionAt(0.5) would
    // give round -1.
    const auto [roundBefore, shareBefore] = starts ? std::pair(0, 0.0F) : PositionAt(before);
    if (apply) apply(Eased(ease, share));
    else {  // a sequence, which may have no children and only wait
        // At the last loop's end nothing is rewound, so the children keep their final state. Back
        // and forth turns round instead of rewinding.
        const bool repeats = round != roundBefore && round != loops && loop == Loop::Again;
        SeekChildren(starts ? kBeforeStart : Eased(ease, shareBefore) * duration, Eased(ease, share) * duration, repeats);
    }
    RunAll(onUpdate);
    // One long frame can pass several loops: from round 0 to 2, onStep runs twice. m_steps
    // prevents repeats when a sequence moves this tween backwards and forwards again.
    for (int i = roundBefore; i < round && m_steps < round; ++i) {
        RunAll(onStep);
        ++m_steps;
    }
}

void TweenCore::Rewind() {
    elapsed = 0;
    m_steps = 0;
    m_begun = m_begun && children.empty();  // a tween keeps its first start value
    for (Child& child : children)
        if (child.tween) child.tween->Rewind();
}

void TweenCore::Finish() { RunAll(onEnd); }

// Returns the number of the loop, and the position within it from 0 to 1.
std::pair<int, float> TweenCore::PositionAt(double time) const {
    if (duration <= 0) return {std::max(loops, 1), 1.0F};
    const double rounds = (time - delay) / duration;
    int round = static_cast<int>(std::floor(rounds));
    double share = rounds - round;
    const bool isOver = !Endless() && round >= loops;
    if (isOver) {
        round = loops;
        share = 1;
    }
    // With two loops back and forth, the end gives current 1, which runs backwards, so share 1
    // becomes 0: the target finishes where it started.
    const int current = isOver ? loops - 1 : round;  // counted from 0
    const bool backwards = loop == Loop::BackAndForth && current % 2 != 0;
    return {round, static_cast<float>(backwards ? 1 - share : share)};
}

// Moves the children of a sequence from one time to another. `repeats`: a new loop has begun between them.
void TweenCore::SeekChildren(double before, double now, bool repeats) {
    if (repeats) {
        // With duration 2, going from 1.9 to 0.1 plays 1.9 to 2, rewinds, then plays from
        // kBeforeStart to 0.1, so that calls at 0 run again.
        SeekChildren(before, duration, false);
        for (Child& child : children)
            if (child.tween) child.tween->Rewind();
        before = kBeforeStart;
    }
    for (Child& child : children) {
        if (child.call) {
            if (child.at > before && child.at <= now) Guarded(child.call);
            continue;
        }
        if (!child.tween || child.tween->Ended()) continue;
        TweenCore& tween = *child.tween;
        // A child that has moved is also sought when time runs back past its start, to return it
        // to 0.
        const bool hasBegun = child.at <= now || tween.elapsed > 0;
        if (!hasBegun) continue;
        const double time = std::clamp(now - child.at, 0.0, tween.Length());
        const bool ends = time >= tween.Length() && tween.elapsed < tween.Length();
        if (time != tween.elapsed || ends || time == 0) tween.Seek(time);
        if (ends) tween.Finish();
    }
}

// ---- All playing tweens
static std::vector<std::shared_ptr<TweenCore>>& Playing() {
    static auto& playing = *new std::vector<std::shared_ptr<TweenCore>>;
    return playing;
}

void TweenCore::AddToPlaying(const std::shared_ptr<TweenCore>& tween) {
    if (!std::exchange(tween->listed, true)) Playing().push_back(tween);
}

static void Advance(TweenCore& tween) {
    const double to = tween.elapsed + static_cast<double>(Clock::delta);
    const bool ends = !tween.Endless() && to >= tween.Length();
    // Set before the callbacks run: if playing is true again after Finish, one of them has
    // restarted the tween.
    tween.playing = !ends;
    if (!Guarded([&] { tween.Seek(ends ? tween.Length() : to); })) tween.dead = true;
    if (!ends || !tween.IsActive()) return;
    tween.Finish();
    const bool restarted = tween.playing;
    if (!tween.keep && !restarted) tween.dead = true;
}

static void AdvanceTweens() {
    auto& all = Playing();
    // Callbacks may add tweens, which can reallocate the list. Hence the index and the copied
    // pointer; the fixed count leaves new tweens for the next frame.
    for (std::size_t i = 0, count = all.size(); i < count; ++i) {
        std::shared_ptr<TweenCore> tween = all[i];
        if (tween->playing && tween->IsActive()) Advance(*tween);
    }
    std::erase_if(all, [](const std::shared_ptr<TweenCore>& tween) {
        tween->listed = tween->playing && tween->IsActive();
        return !tween->listed;
    });
}

static const bool registered = Frame::Add(Frame::Tweens, AdvanceTweens);
