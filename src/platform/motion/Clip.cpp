#include "platform/motion/Clip.h"

#include <algorithm>
#include <cmath>

#include "platform/assets/AssetKind.h"
#include "platform/scene/Frame.h"
#include "platform/scene/RunningList.h"

template struct Registered<ClipPlayer>;
template struct Registered<Animator>;
template struct Registered<Cutscene>;

Owned<Clip> Clip::Read(std::string_view json) {
    JsonText text(json);
    Owned<Clip> clip = MakeOwned<Clip>();
    ReadRecord(*clip, text.Root());
    if (!(clip->length >= 0.001F)) throw std::runtime_error("a clip must have a length");  // a loop of length 0 would never end
    for (const Track& track : clip->tracks)
        if (track.keys.empty()) throw std::runtime_error("a track has no keys: " + track.path);
    return clip;
}

static Vec3 ValueAt(const std::vector<Clip::Key>& keys, float time) {
    auto after = std::find_if(keys.begin(), keys.end(), [time](const Clip::Key& k) { return k.time > time; });
    if (after == keys.begin()) return after->value;
    if (after == keys.end()) return keys.back().value;
    auto before = after - 1;
    return glm::mix(before->value, after->value, (time - before->time) / (after->time - before->time));
}

static void SetAlpha(Node& node, float alpha) {  // of each component that has an alpha or a colour
    for (Component* c : node.Components()) {
        const ClassInfo* type = FindClass(typeid(*c));
        if (!type) continue;
        if (auto field = FindField(*type, c, "alpha"); field && field->type->value == typeid(float))
            *static_cast<float*>(field->address) = alpha;
        else if (auto color = FindField(*type, c, "color"); color && color->type->value == typeid(Color))
            static_cast<Color*>(color->address)->a = alpha;
    }
}

void Clip::Pose(Node& root, float time) const {
    for (const Track& track : tracks) {
        Ref<Node> node = track.path.empty() ? Ref<Node>(root) : root.Child(track.path);
        if (!node) continue;
        Vec3 value = ValueAt(track.keys, time);
        if (track.property == "place") node->SetLocalPos(value);
        else if (track.property == "angles") node->SetAngles(value);
        else if (track.property == "scale") node->SetLocalScale(value);
        else if (track.property == "alpha") SetAlpha(*node, value.x);
        else if (track.property == "active") node->SetActive(value.x > 0.5F);
    }
}

void Clip::FireEvents(Node& root, float from, float to) {
    Ref<Node> alive(root);
    std::vector<EventMark> passed;
    for (const EventMark& mark : events) {
        const bool atStart = mark.time == 0 && from == 0 && to > 0;
        if (atStart || (mark.time > from && mark.time <= to)) passed.push_back(mark);
    }
    std::stable_sort(passed.begin(), passed.end(), [](const EventMark& a, const EventMark& b) { return a.time < b.time; });
    for (const EventMark& mark : passed)
        if (alive) root.Send(mark.function, {Value(mark.text), Value(mark.object)});
}

static RunningList<ClipPlayer> g_players;
static RunningList<Animator> g_animators;
static RunningList<Cutscene> g_cutscenes;

void ClipPlayer::OnEnable() { g_players.Add(*this); }
void Animator::OnEnable() { g_animators.Add(*this); }
void Cutscene::OnEnable() { g_cutscenes.Add(*this); }

// Advances `time` by `step`, calls the events on the way and applies the pose. Returns true if the clip has ended, or if an event
// has destroyed the node.
static bool AdvanceClip(Clip& clip, Node& root, float& time, float step) {
    Ref<Node> alive(root);
    float to = time + step;
    while (clip.loop && to >= clip.length) {
        clip.FireEvents(root, time, clip.length);
        if (!alive) return true;
        to -= clip.length;
        time = 0;  // events at 0 are called in each round
    }
    clip.FireEvents(root, time, std::min(to, clip.length));
    time = clip.loop ? to : std::min(to, clip.length);
    if (!alive) return true;
    clip.Pose(root, time);
    return !clip.loop && to >= clip.length;
}

// ---- ClipPlayer
Ref<Clip> ClipPlayer::Find(const std::string& name) const {
    for (const Ref<Clip>& clip : clips)
        if (clip && (name.empty() || clip->name == name)) return clip;
    return {};
}

void ClipPlayer::Start() {
    if (playOnStart && !m_playing) Play();
}

bool ClipPlayer::Play(const std::string& name) {
    Ref<Clip> clip = Find(name);
    if (!clip) return false;
    if (m_playing != clip) m_states[clip->name].time = 0;
    m_playing = clip;
    return true;
}

void ClipPlayer::Stop() {
    if (m_playing) m_states[m_playing->name].time = 0;
    m_playing = {};
}

bool ClipPlayer::Playing(const std::string& name) const { return m_playing && (name.empty() || m_playing->name == name); }
static const std::string& NameOf(const Ref<Clip>& clip, const std::string& fallback) { return clip ? clip->name : fallback; }

float ClipPlayer::Time(const std::string& name) const {
    auto state = m_states.find(NameOf(Find(name), name));
    return state == m_states.end() ? 0 : state->second.time;
}

void ClipPlayer::SetTime(const std::string& name, float time) { m_states[NameOf(Find(name), name)].time = time; }

float ClipPlayer::Progress(const std::string& name) const {
    Ref<Clip> clip = Find(name);
    return clip ? Time(name) / clip->length : 0;
}

void ClipPlayer::SetProgress(const std::string& name, float progress) {
    if (Ref<Clip> clip = Find(name)) SetTime(name, progress * clip->length);
}

void ClipPlayer::SetSpeed(const std::string& name, float speed) { m_states[NameOf(Find(name), name)].speed = speed; }

void ClipPlayer::Sample() {
    if (m_playing) m_playing->Pose(node(), m_states[m_playing->name].time);
}

void ClipPlayer::Advance(float seconds) {
    if (!m_playing) return;
    Ref<ClipPlayer> alive(this);
    Ref<Clip> clip = m_playing;
    State& state = m_states[clip->name];
    if (!AdvanceClip(*clip, node(), state.time, seconds * state.speed) || !alive) return;
    if (m_playing == clip) Stop();
    onEnd.Raise(clip->name);
}

// ---- Animator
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

int Animator::Hash(std::string_view text) {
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

void Animator::Enter(const AnimatorStates::State& state) {
    m_previousPoses.clear();
    m_blendTime = 0;
    if (Ref<Clip> clip = m_state && state.blend > 0 ? ClipOf(state) : Ref<Clip>())
        for (const Clip::Track& track : clip->tracks)
            if (const bool rotates = track.property == "angles"; rotates || track.property == "place")
                if (Ref<Node> moved = track.path.empty() ? Ref<Node>() : node().Child(track.path))
                    m_previousPoses.push_back({moved, rotates, moved->LocalPos(), moved->LocalRot()});
    m_state = &state;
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

void Animator::Advance(float seconds) {
    if (!file || speed == 0) return;
    if (!m_state && !file->states.empty()) Enter(FindState("idle") ? *FindState("idle") : file->states.front());
    EnterTriggered();
    if (!m_state) return;
    Ref<Clip> clip = ClipOf(*m_state);
    if (std::exchange(m_entered, false)) {
        if (clip) clip->Pose(node(), 0);
        return Blend(seconds);
    }
    if (m_state->stays && m_progress >= 1 && clip && !clip->loop) return;  // keeps its last pose
    if (!clip) {
        m_progress += seconds * speed;  // a state without a clip lasts a second
    } else {
        Ref<Animator> alive(this);
        const auto* state = m_state;
        float time = (m_progress - std::floor(m_progress)) * clip->length, rounds = std::floor(m_progress);
        float step = seconds * speed;
        bool ended = AdvanceClip(*clip, node(), time, step);
        if (!alive) return;
        if (m_state != state || m_entered) return Blend(0);  // an event has entered another state: show the pose it starts from
        Blend(seconds);
        m_progress = ended ? rounds + 1 : (m_progress * clip->length + step) / clip->length;
        if (!ended) return;
    }
    if (m_progress >= 1) EnterNext();
}

// ---- Cutscene
void Cutscene::Play() {
    m_time = 0;
    m_playing = static_cast<bool>(clip);
}

void Cutscene::Advance(float seconds) {
    if (!m_playing || !clip) return;
    Ref<Cutscene> alive(this);
    bool ended = AdvanceClip(*clip, node(), m_time, seconds * speed);
    if (alive && ended) m_playing = false;
}

static void StepAnimation() {
    auto advance = [](auto& player) {
        if (player.Running()) player.Advance(Clock::delta);  // an event may have disabled it
    };
    g_players.Each(advance);
    g_animators.Each(advance);
    g_cutscenes.Each(advance);
}

static const bool registered = Frame::Add(Frame::Animation, StepAnimation);

static Owned<Asset> ReadAnimator(AssetKind::File&& file) {
    Owned<AnimatorStates> animator = AnimatorStates::Read(file.bytes);
    std::string folder = file.path.substr(0, file.path.rfind('/') + 1);
    for (const AnimatorStates::State& state : animator->states) {  // a clip without a path lies in the same folder
        std::string path = state.clip.starts_with("Assets/") ? state.clip : folder + state.clip + ".anim";
        if (Ref<Clip> clip = FindAsset(PointerTo<Clip>, path).As<Clip>()) animator->clips[state.clip] = clip;
    }
    return animator;
}

static const bool kinds =
    AssetKind::Add<Clip>({".anim"}, [](AssetKind::File&& file) { return Owned<Asset>(Clip::Read(file.bytes)); }) &&
    AssetKind::Add<AnimatorStates>({".controller"}, ReadAnimator);
