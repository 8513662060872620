#include "platform/motion/Tween.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>
#include <random>

#include "platform/scene/Frame.h"

// ---- Eases
// Rises to 1 and bounces back from it three times, each time less.
static float OutBounce(float t) {
    struct Arc {
        float end;  // the time at which it reaches 1; the last one must not end before t does
        float middle, value;  // the time and value at which it is farthest from 1
    };

    static constexpr Arc kArcs[] = {{1 / 2.75F, 0, 0},
                                    {2 / 2.75F, 1.5F / 2.75F, 0.75F},
                                    {2.5F / 2.75F, 2.25F / 2.75F, 0.9375F},
                                    {std::numeric_limits<float>::max(), 2.625F / 2.75F, 0.984375F}};
    const Arc* arc = kArcs;
    while (t >= arc->end) ++arc;
    return 7.5625F * (t - arc->middle) * (t - arc->middle) + arc->value;
}

// Computes the In eases. The Out and InOut eases mirror them.
static float EaseIn(Ease ease, float t) {
    switch (ease) {
        case Ease::InQuad: return t * t;
        case Ease::InCubic: return t * t * t;
        case Ease::InCirc: return 1 - std::sqrt(std::max(0.0F, 1 - t * t));
        case Ease::InBack: return t * t * (2.70158F * t - 1.70158F);
        case Ease::InBounce: return 1 - OutBounce(1 - t);
        default: return t;
    }
}

float Eased(Ease ease, float t) {
    if (ease == Ease::Linear) return t;
    enum Kind { In, Out, InOut };  // after Linear, Ease lists these three of each curve
    const int kind = (static_cast<int>(ease) - 1) % 3;
    const Ease in = static_cast<Ease>(static_cast<int>(ease) - kind);
    if (kind == In) return EaseIn(in, t);
    if (kind == Out) return 1 - EaseIn(in, 1 - t);
    return t < 0.5F ? EaseIn(in, 2 * t) / 2 : 1 - EaseIn(in, 2 - 2 * t) / 2;
}

// ---- One tween, or a sequence of them
class TweenCore {
public:
    RefBase target;
    Ease ease = Ease::OutQuad;
    Loop loop = Loop::Again;
    int loops = 1;
    double delay = 0, duration = 0, elapsed = 0;  // elapsed includes the delay and all loops
    bool playing = true, keep = false, inSequence = false, dead = false, listed = false;
    std::vector<std::function<void()>> onUpdate, onStep, onEnd;

    std::function<void()> begin;  // reads the start value
    std::function<void(float)> apply;  // 0..1, eased
    std::function<void(Vec4)> setEndValue;

    struct Child {
        double at;
        std::shared_ptr<TweenCore> tween;
        std::function<void()> call;
    };

    std::vector<Child> children;  // of a sequence

    double Length() const { return delay + duration * std::max(loops, 1); }
    bool Endless() const { return loops < 0; }
    bool Ended() const { return dead || (target.self && !target); }

    void Seek(double to) {
        const double before = std::exchange(elapsed, to);
        if (to < delay) return;
        if (!m_begun && begin) begin();
        m_begun = true;
        const bool starts = before < delay;
        const auto [round, share] = PositionAt(to);
        const auto [roundBefore, shareBefore] = starts ? std::pair(0, 0.0F) : PositionAt(before);
        if (children.empty()) apply(Eased(ease, share));
        else {
            const bool repeats = round != roundBefore && round != loops && loop == Loop::Again;
            SeekChildren(starts ? kBeforeStart : Eased(ease, shareBefore) * duration, Eased(ease, share) * duration, repeats);
        }
        RunAll(onUpdate);
        for (int i = roundBefore; i < round && m_steps < round; ++i) {
            RunAll(onStep);
            ++m_steps;
        }
    }

    void Rewind() {
        elapsed = 0;
        m_steps = 0;
        m_begun = m_begun && children.empty();  // a tween keeps its first start value
        for (Child& child : children)
            if (child.tween) child.tween->Rewind();
    }
    void Finish() { RunAll(onEnd); }

private:
    // Returns the number of the loop, and the position within it from 0 to 1.
    std::pair<int, float> PositionAt(double at) const {
        if (duration <= 0) return {std::max(loops, 1), 1.0F};
        double rounds = (at - delay) / duration;
        int round = static_cast<int>(std::floor(rounds));
        double share = rounds - round;
        if (!Endless() && round >= loops) {
            round = loops;
            share = 1;
        }
        bool backwards = loop == Loop::BackAndForth && (share == 1 && round == loops ? loops % 2 == 0 : round % 2 == 1);
        return {round, static_cast<float>(backwards ? 1 - share : share)};
    }

    static constexpr double kBeforeStart = -1;  // before all children, also those at 0

    // Moves the children of a sequence from one time to another. `repeats`: a new loop has begun between them.
    void SeekChildren(double before, double now, bool repeats) {
        if (repeats) {
            SeekChildren(before, duration, false);
            for (Child& child : children)
                if (child.tween) child.tween->Rewind();
            before = kBeforeStart;
        }
        for (Child& child : children) {
            if (child.call) {
                if (child.at > before && child.at <= now) Guarded(child.call);
            } else if (child.tween && !child.tween->Ended() && (child.at <= now || child.tween->elapsed > 0)) {
                double local = std::clamp(now - child.at, 0.0, child.tween->Length());
                bool ends = local >= child.tween->Length() && child.tween->elapsed < child.tween->Length();
                if (local != child.tween->elapsed || ends || local == 0) child.tween->Seek(local);
                if (ends) child.tween->Finish();
            }
        }
    }

    static void RunAll(const std::vector<std::function<void()>>& all) {
        for (std::size_t i = 0; i < all.size(); ++i) Guarded(all[i]);
    }

    bool m_begun = false;
    int m_steps = 0;
};

static std::vector<std::shared_ptr<TweenCore>>& Playing() {
    static auto& playing = *new std::vector<std::shared_ptr<TweenCore>>;
    return playing;
}

static void AddToPlaying(const std::shared_ptr<TweenCore>& tween) {
    if (!std::exchange(tween->listed, true)) Playing().push_back(tween);
}

static bool IsInactive(const TweenCore& tween) { return tween.Ended() || tween.inSequence; }

static void StepTweens() {
    auto& all = Playing();
    for (std::size_t i = 0, count = all.size(); i < count; ++i) {
        std::shared_ptr<TweenCore> tween = all[i];
        if (!tween->playing || IsInactive(*tween)) continue;
        double to = tween->elapsed + static_cast<double>(Clock::delta);
        bool ends = !tween->Endless() && to >= tween->Length();
        tween->playing = !ends;
        if (!Guarded([&] { tween->Seek(ends ? tween->Length() : to); })) tween->dead = true;
        if (ends && !IsInactive(*tween)) {
            tween->Finish();
            if (!tween->keep && !tween->playing) tween->dead = true;
        }
    }
    std::erase_if(all, [](const std::shared_ptr<TweenCore>& tween) {
        bool drop = !tween->playing || IsInactive(*tween);
        if (drop) tween->listed = false;
        return drop;
    });
}

static const bool registered = Frame::Add(Frame::Tweens, StepTweens);

// ---- TweenRef
template <class F>
static void With(const std::shared_ptr<TweenCore>& core, F f) {
    if (core && !core->dead) f(*core);
}

TweenRef& TweenRef::Ease(::Ease ease) {
    With(m_core, [&](TweenCore& tween) { tween.ease = ease; });
    return *this;
}

TweenRef& TweenRef::Delay(double seconds) {
    With(m_core, [&](TweenCore& tween) { tween.delay = seconds; });
    return *this;
}

TweenRef& TweenRef::Loops(int count, Loop kind) {
    With(m_core, [&](TweenCore& tween) {
        tween.loops = count;
        tween.loop = kind;
    });
    return *this;
}

TweenRef& TweenRef::Paused() {
    With(m_core, [&](TweenCore& tween) { tween.playing = false; });
    return *this;
}

TweenRef& TweenRef::Keep() {
    With(m_core, [&](TweenCore& tween) { tween.keep = true; });
    return *this;
}

TweenRef& TweenRef::OnUpdate(std::function<void()> f) {
    With(m_core, [&](TweenCore& tween) { tween.onUpdate.push_back(std::move(f)); });
    return *this;
}

TweenRef& TweenRef::OnStep(std::function<void()> f) {
    With(m_core, [&](TweenCore& tween) { tween.onStep.push_back(std::move(f)); });
    return *this;
}

TweenRef& TweenRef::OnEnd(std::function<void()> f) {
    With(m_core, [&](TweenCore& tween) { tween.onEnd.push_back(std::move(f)); });
    return *this;
}

void TweenRef::Play() {
    With(m_core, [&](TweenCore& tween) {
        if (!tween.Endless() && tween.elapsed >= tween.Length()) return;
        tween.playing = true;
        AddToPlaying(m_core);
    });
}

void TweenRef::Pause() {
    With(m_core, [](TweenCore& tween) { tween.playing = false; });
}

void TweenRef::Restart() {
    With(m_core, [&](TweenCore& tween) {
        tween.Rewind();
        tween.playing = true;
        AddToPlaying(m_core);
    });
}

void TweenRef::Kill() {
    With(m_core, [](TweenCore& tween) { tween.dead = true; });
}

bool TweenRef::Playing() const { return m_core && m_core->playing && !IsInactive(*m_core); }

bool TweenRef::Done() const {
    return !m_core || IsInactive(*m_core) || (!m_core->Endless() && m_core->elapsed >= m_core->Length());
}

void TweenRef::SetEndValue(Vec4 value) {
    With(m_core, [&](TweenCore& c) {
        if (c.setEndValue) c.setEndValue(value);
    });
}

Sequence::Sequence(Ref<Object> owner) : TweenRef(std::make_shared<TweenCore>()) {
    Core()->target = owner;
    Core()->ease = ::Ease::Linear;
    AddToPlaying(Core());
}

Sequence& Sequence::At(double seconds, const TweenRef& tween) {
    if (!tween.Core()) return *this;
    tween.Core()->inSequence = tween.Core()->playing = true;
    Core()->children.push_back({seconds, tween.Core(), {}});
    Core()->duration = std::max(Core()->duration, seconds + tween.Core()->Length());
    m_lastStart = seconds;
    return *this;
}

Sequence& Sequence::At(double seconds, std::function<void()> f) {
    Core()->children.push_back({seconds, {}, std::move(f)});
    Core()->duration = std::max(Core()->duration, seconds);
    return *this;
}

Sequence& Sequence::Then(const TweenRef& tween) { return At(Core()->duration, tween); }
Sequence& Sequence::With(const TweenRef& tween) { return At(m_lastStart, tween); }

Sequence& Sequence::Wait(double seconds) {
    Core()->duration += seconds;
    return *this;
}

Sequence& Sequence::Call(std::function<void()> f) { return At(Core()->duration, std::move(f)); }

// ---- Starting tweens
static std::shared_ptr<TweenCore> Start(Ref<Object> target, double seconds, std::function<void(float)> apply) {
    auto core = std::make_shared<TweenCore>();
    core->target = target;
    core->dead = !target;
    core->duration = std::max(seconds, 0.0);
    core->apply = std::move(apply);
    AddToPlaying(core);
    return core;
}

TweenRef Tween::Make(Ref<Object> target, std::function<Vec4()> get, std::function<void(Vec4)> set, Vec4 to, double seconds) {
    if (!target) return {};
    struct Ends {
        Vec4 from, to;
    };

    auto ends = std::make_shared<Ends>(Ends{{}, to});
    auto core = Start(target, seconds, [ends, set = std::move(set)](float t) {
        set(t == 1 ? ends->to : ends->from + (ends->to - ends->from) * t);
    });
    core->begin = [ends, get = std::move(get)] { ends->from = get(); };
    core->setEndValue = [ends](Vec4 value) { ends->to = value; };
    return TweenRef(core);
}

template <class Get, class Set>
static auto AccessorsOf(const Ref<Node>& target, Get get, Set set) {
    Node* node = target.get();
    return std::pair([node, get] { return Vec4((node->*get)(), 0); }, [node, set](Vec4 v) { (node->*set)(Vec3(v)); });
}

TweenRef Tween::Move(Ref<Node> target, Vec3 to, double seconds) {
    auto [get, set] = AccessorsOf(target, &Node::Pos, &Node::SetPos);
    return Make(target, get, set, Vec4(to, 0), seconds);
}

TweenRef Tween::LocalMove(Ref<Node> target, Vec3 to, double seconds) {
    auto [get, set] = AccessorsOf(target, &Node::LocalPos, &Node::SetLocalPos);
    return Make(target, get, set, Vec4(to, 0), seconds);
}

TweenRef Tween::Scale(Ref<Node> target, Vec3 to, double seconds) {
    auto [get, set] = AccessorsOf(target, &Node::LocalScale, &Node::SetLocalScale);
    return Make(target, get, set, Vec4(to, 0), seconds);
}

TweenRef Tween::LocalX(Ref<Node> target, float to, double seconds) {
    Node* node = target.get();
    return Make(target, [node] { return Vec4(node->LocalPos().x); }, [node](Vec4 v) { node->SetLocalX(v.x); }, Vec4(to), seconds);
}

TweenRef Tween::LocalY(Ref<Node> target, float to, double seconds) {
    Node* node = target.get();
    return Make(target, [node] { return Vec4(node->LocalPos().y); }, [node](Vec4 v) { node->SetLocalY(v.x); }, Vec4(to), seconds);
}

TweenRef Tween::LocalZ(Ref<Node> target, float to, double seconds) {
    Node* node = target.get();
    return Make(target, [node] { return Vec4(node->LocalPos().z); }, [node](Vec4 v) { node->SetLocalZ(v.x); }, Vec4(to), seconds);
}

TweenRef Tween::RotateZ(Ref<Node> target, float degrees, double seconds) {
    Node* node = target.get();
    auto angles = std::make_shared<std::pair<Vec3, float>>();
    auto core =
        Start(target, seconds, [node, angles](float t) { node->SetAngles(angles->first + Vec3(0, 0, angles->second * t)); });
    core->begin = [node, angles, degrees] { *angles = {node->Angles(), std::remainder(degrees - node->Angles().z, 360.0F)}; };
    return TweenRef(core);
}

TweenRef Tween::Rotate(Ref<Node> target, Vec3 angles, double seconds) {
    Node* node = target.get();
    auto from = std::make_shared<Quat>();
    auto core =
        Start(target, seconds, [node, from, to = FromAngles(angles)](float t) { node->SetLocalRot(glm::slerp(*from, to, t)); });
    core->begin = [node, from] { *from = node->LocalRot(); };
    return TweenRef(core);
}

TweenRef Tween::Spin(Ref<Node> target, Vec3 angles, double seconds) {
    Node* node = target.get();
    auto from = std::make_shared<Quat>();
    auto core = Start(target, seconds, [node, from, angles](float t) { node->SetLocalRot(*from * FromAngles(angles * t)); });
    core->begin = [node, from] { *from = node->LocalRot(); };
    return TweenRef(core);
}

TweenRef Tween::Path(Ref<Node> target, std::vector<Vec3> points, double seconds) {
    Node* node = target.get();
    auto path = std::make_shared<std::vector<Vec3>>();
    auto core = Start(target, seconds, [node, path](float t) {  // `t` is a share of the path's length
        float whole = 0;
        for (std::size_t i = 1; i < path->size(); ++i) whole += glm::distance((*path)[i - 1], (*path)[i]);
        float left = whole * t;
        for (std::size_t i = 1; i < path->size(); ++i) {
            float part = glm::distance((*path)[i - 1], (*path)[i]);
            if (left <= part || i + 1 == path->size())
                return node->SetLocalPos(part > 0 ? glm::mix((*path)[i - 1], (*path)[i], left / part) : (*path)[i]);
            left -= part;
        }
    });
    core->begin = [node, path, points = std::move(points)] {
        *path = points;
        path->insert(path->begin(), node->LocalPos());
    };
    return TweenRef(core);
}

namespace {
struct Shake {  // offsets to move through, one after the other
    std::vector<Vec3> points;

    Vec3 At(float t) const {
        float position = t * static_cast<float>(points.size() - 1);
        std::size_t i = std::min(static_cast<std::size_t>(position), points.size() - 2);
        return glm::mix(points[i], points[i + 1], position - static_cast<float>(i));
    }
};
}  // namespace

static Shake MakeShake(double seconds, float strength, int vibrato, float randomness, bool fade) {
    static std::minstd_rand random(7);
    int count = std::max(2, static_cast<int>(static_cast<double>(vibrato) * seconds));
    Shake shake{{Vec3(0)}};
    float angle = std::uniform_real_distribution<float>(0, 360)(random);
    for (int i = 0; i < count; ++i) {
        float left = fade ? 1 - static_cast<float>(i) / static_cast<float>(count) : 1;
        angle += 180 + std::uniform_real_distribution<float>(-randomness, randomness)(random);
        shake.points.push_back(Vec3(std::cos(glm::radians(angle)), std::sin(glm::radians(angle)), 0) * strength * left);
    }
    shake.points.emplace_back(0);
    return shake;
}

template <class Get, class Set>
static std::shared_ptr<TweenCore> StartOffset(Ref<Node> target, double seconds, Get get, Set set,
                                              std::function<Vec3(float)> offset) {
    Node* node = target.get();
    auto from = std::make_shared<Vec3>();
    auto core = Start(target, seconds, [=, offset = std::move(offset)](float t) { (node->*set)(*from + offset(t)); });
    core->begin = [=] { *from = (node->*get)(); };
    core->ease = Ease::Linear;
    return core;
}

TweenRef Tween::ShakePos(Ref<Node> target, double seconds, float strength, int vibrato, float randomness, bool fade) {
    Shake shake = MakeShake(seconds, strength, vibrato, randomness, fade);
    return TweenRef(StartOffset(target, seconds, &Node::LocalPos, &Node::SetLocalPos, [shake](float t) { return shake.At(t); }));
}

TweenRef Tween::ShakeScale(Ref<Node> target, double seconds, float strength, int vibrato, float randomness, bool fade) {
    Shake shake = MakeShake(seconds, strength, vibrato, randomness, fade);
    return TweenRef(
        StartOffset(target, seconds, &Node::LocalScale, &Node::SetLocalScale, [shake](float t) { return shake.At(t); }));
}

TweenRef Tween::PunchScale(Ref<Node> target, Vec3 strength, double seconds, int vibrato, float elasticity) {
    auto swing = [=](float t) {  // elasticity: the strength of the swing to the other side
        float wave =
            std::sin(t * std::numbers::pi_v<float> * std::max(1.0F, static_cast<float>(vibrato) * static_cast<float>(seconds)));
        return strength * ((wave < 0 ? wave * elasticity : wave) * (1 - t));
    };
    return TweenRef(StartOffset(target, seconds, &Node::LocalScale, &Node::SetLocalScale, swing));
}

TweenRef Tween::Number(Ref<Object> owner, float from, float to, double seconds, std::function<void(float)> f) {
    return Make(owner, [from] { return Vec4(from); }, [f = std::move(f)](Vec4 v) { f(v.x); }, Vec4(to), seconds);
}
