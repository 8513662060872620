#include "platform/motion/Tween.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <random>

#include "platform/motion/TweenCore.h"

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
        TweenCore::AddToPlaying(m_core);
    });
}

void TweenRef::Pause() {
    With(m_core, [](TweenCore& tween) { tween.playing = false; });
}

void TweenRef::Restart() {
    With(m_core, [&](TweenCore& tween) {
        tween.Rewind();
        tween.playing = true;
        TweenCore::AddToPlaying(m_core);
    });
}

void TweenRef::Kill() {
    With(m_core, [](TweenCore& tween) { tween.dead = true; });
}

bool TweenRef::Playing() const { return m_core && m_core->playing && m_core->IsActive(); }

bool TweenRef::Done() const {
    return !m_core || !m_core->IsActive() || (!m_core->Endless() && m_core->elapsed >= m_core->Length());
}

void TweenRef::SetEndValue(Vec4 value) {
    With(m_core, [&](TweenCore& tween) {
        if (tween.setEndValue) tween.setEndValue(value);
    });
}

Sequence::Sequence(Ref<Object> owner) : TweenRef(std::make_shared<TweenCore>()) {
    Core()->target = owner;
    Core()->ease = ::Ease::Linear;
    TweenCore::AddToPlaying(Core());
}

Sequence& Sequence::At(double seconds, const TweenRef& tween) {
    if (!tween.Core()) return *this;
    tween.Core()->inSequence = true;
    tween.Core()->playing = true;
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
    TweenCore::AddToPlaying(core);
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
    struct Turn {
        Vec3 from;
        float degrees;
    };

    Node* node = target.get();
    auto turn = std::make_shared<Turn>();
    auto core = Start(target, seconds, [node, turn](float t) { node->SetAngles(turn->from + Vec3(0, 0, turn->degrees * t)); });
    core->begin = [node, turn, degrees] {
        const Vec3 from = node->Angles();
        *turn = {from, std::remainder(degrees - from.z, 360.0F)};  // the shorter way round
    };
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

// Returns the point that lies at a share of the path's length. The path has at least two points.
static Vec3 PointOn(const std::vector<Vec3>& path, float share) {
    float length = 0;
    for (std::size_t i = 1; i < path.size(); ++i) length += glm::distance(path[i - 1], path[i]);
    float left = length * share;
    for (std::size_t i = 1; i < path.size(); ++i) {
        const float part = glm::distance(path[i - 1], path[i]);
        const bool isLast = i + 1 == path.size();  // an ease that overshoots goes beyond it
        if (left <= part || isLast) return part > 0 ? glm::mix(path[i - 1], path[i], left / part) : path[i];
        left -= part;
    }
    return path.back();
}

TweenRef Tween::Path(Ref<Node> target, std::vector<Vec3> points, double seconds) {
    Node* node = target.get();
    auto path = std::make_shared<std::vector<Vec3>>();
    auto core = Start(target, seconds, [node, path](float t) {
        if (path->size() > 1) node->SetLocalPos(PointOn(*path, t));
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
    const float swings = std::max(1.0F, static_cast<float>(vibrato) * static_cast<float>(seconds));
    auto swing = [=](float t) {
        float wave = std::sin(t * std::numbers::pi_v<float> * swings);
        if (wave < 0) wave *= elasticity;  // the strength of the swing to the other side
        return strength * (wave * (1 - t));
    };
    return TweenRef(StartOffset(target, seconds, &Node::LocalScale, &Node::SetLocalScale, swing));
}

TweenRef Tween::Number(Ref<Object> owner, float from, float to, double seconds, std::function<void(float)> f) {
    return Make(owner, [from] { return Vec4(from); }, [f = std::move(f)](Vec4 v) { f(v.x); }, Vec4(to), seconds);
}
