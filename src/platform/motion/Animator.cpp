#include "platform/motion/Animator.h"

#include <cmath>

#include "platform/assets/AssetKind.h"
#include "platform/scene/Frame.h"
#include "platform/scene/RunningList.h"

template struct Registered<Animator>;

static RunningList<Animator> g_animators;

void Animator::OnEnable() { g_animators.Add(*this); }

Owned<AnimatorStates> AnimatorStates::Read(std::string_view json) {
    JsonText text(json);
    Owned<AnimatorStates> file = MakeOwned<AnimatorStates>();
    text.Root().Members([&](std::string_view name, JsonView state) {
        AnimatorStates::State& made = file->states.emplace_back();
        made.name = made.clip = name;
        ReadRecord(made, state);
        auto next = state.Find("next");
        made.stays = next && next->GetKind() == JsonView::Null;
    });
    return file;
}

int Animator::Hash(std::string_view text) {  // FNV-1a
    std::uint32_t hash = 2166136261U;
    for (char c : text) hash = (hash ^ static_cast<unsigned char>(c)) * 16777619U;
    return static_cast<int>(hash);
}

const AnimatorStates::State* Animator::FindState(std::string_view name) const {
    if (!file) return nullptr;
    for (const auto& state : file->states)
        if (state.name == name) return &state;
    return nullptr;
}

Ref<Clip> Animator::ClipOf(const AnimatorStates::State& state) const {
    if (auto other = replaced.find(state.clip); other != replaced.end() && other->second) return other->second;
    auto own = file->clips.find(state.clip);
    return own == file->clips.end() ? Ref<Clip>() : own->second;
}

std::vector<Ref<Clip>> Animator::Clips() const {
    std::vector<Ref<Clip>> clips;
    if (file)
        for (const auto& state : file->states)
            if (Ref<Clip> clip = ClipOf(state)) clips.push_back(clip);
    return clips;
}

void Animator::Trigger(const std::string& name) { m_triggers.push_back(name); }
void Animator::ResetTrigger(const std::string& name) { std::erase(m_triggers, name); }

void Animator::SetFlag(const std::string& name, bool on) {
    bool before = std::exchange(m_flags[name], on);
    if (!on || before || !file) return;
    for (const auto& state : file->states)
        if (state.flag == name) Trigger(state.name);
}

void Animator::Play(const std::string& state) {
    if (const auto* found = FindState(state)) Enter(*found);
}

void Animator::KeepPose(const Clip& nextClip) {
    for (const Clip::Track& track : nextClip.tracks) {
        const bool rotates = track.property == "angles";
        const bool moves = track.property == "place";
        if (track.path.empty() || (!rotates && !moves)) continue;
        if (Ref<Node> part = node().Child(track.path))
            m_previousPoses.push_back({part, rotates, part->LocalPos(), part->LocalRot()});
    }
}

void Animator::Enter(const AnimatorStates::State& state) {
    m_previousPoses.clear();
    m_blendTime = 0;
    const bool blends = m_state && state.blend > 0;
    if (Ref<Clip> clip = ClipOf(state); clip && blends) KeepPose(*clip);
    m_state = &state;
    m_stateFile = file;
    m_progress = 0;
    m_entered = true;  // this frame shows the beginning of the clip
}

// Mixes the previous state's pose into the current one for a while, so that limbs do not jump from one to the other.
void Animator::Blend(float seconds) {
    if (m_previousPoses.empty()) return;
    m_blendTime += seconds * speed;
    const float share = m_blendTime / m_state->blend;
    if (share >= 1) return m_previousPoses.clear();
    for (const PreviousPose& previous : m_previousPoses) {
        if (!previous.node) continue;
        if (previous.rotates) previous.node->SetLocalRot(glm::slerp(previous.rotation, previous.node->LocalRot(), share));
        else previous.node->SetLocalPos(glm::mix(previous.position, previous.node->LocalPos(), share));
    }
}

void Animator::EnterTriggered() {
    while (!m_triggers.empty()) {
        const auto* next = FindState(m_triggers.front());
        m_triggers.erase(m_triggers.begin());
        if (next) return Enter(*next);
    }
}

void Animator::EnterNext() {
    for (const auto& state : file->states) {
        if (state.flag.empty() || !m_flags[state.flag]) continue;
        if (&state == m_state) m_progress = 0;  // plays again
        else Enter(state);
        return;
    }
    if (m_state->stays) return;
    if (const auto* next = FindState(m_state->next)) Enter(*next);
}

bool Animator::PlayClip(Clip& clip, float seconds) {
    Ref<Animator> alive(this);
    const AnimatorStates::State* state = m_state;
    const float step = seconds * speed;
    const float rounds = std::floor(m_progress);
    float time = (m_progress - rounds) * clip.length;
    const bool ended = clip.Advance(node(), time, step);
    if (!alive || file != m_stateFile) return false;
    if (m_state != state || m_entered) {  // an event has entered another state: show the pose it starts from
        Blend(0);
        return false;
    }
    Blend(seconds);
    m_progress = ended ? rounds + 1 : (m_progress * clip.length + step) / clip.length;
    return ended;
}

void Animator::Advance(float seconds) {
    if (!file || speed == 0) return;
    if (file != m_stateFile && !file->states.empty()) Enter(FindState("idle") ? *FindState("idle") : file->states.front());
    EnterTriggered();
    if (file != m_stateFile) return;
    Ref<Clip> clip = ClipOf(*m_state);
    if (std::exchange(m_entered, false)) {
        if (clip) clip->Pose(node(), 0);
        return Blend(seconds);
    }
    if (m_state->stays && m_progress >= 1 && clip && !clip->loop) return;  // keeps its last pose
    if (!clip) m_progress += seconds * speed;  // a state without a clip lasts a second
    else if (!PlayClip(*clip, seconds)) return;
    if (m_progress >= 1) EnterNext();
}

static void AdvanceAnimators() {
    g_animators.Each([](Animator& animator) {
        if (animator.Running()) animator.Advance(Clock::delta);  // an event may have disabled it
    });
}

static const bool registered = Frame::Add(Frame::Animation, AdvanceAnimators, 1);  // after ClipPlayer, before Cutscene

static Owned<Asset> ReadAnimator(AssetKind::File&& file) {
    Owned<AnimatorStates> animator = AnimatorStates::Read(file.bytes);
    std::string folder = file.path.substr(0, file.path.rfind('/') + 1);
    for (const AnimatorStates::State& state : animator->states) {  // a clip without a path lies in the same folder
        std::string path = state.clip.starts_with("Assets/") ? state.clip : folder + state.clip + ".anim";
        if (Ref<Clip> clip = FindAsset(PointerTo<Clip>, path).As<Clip>()) animator->clips[state.clip] = clip;
    }
    return animator;
}

static const bool readable = AssetKind::Add<AnimatorStates>({".controller"}, ReadAnimator);
