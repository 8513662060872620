#include "platform/motion/Clip.h"

#include <algorithm>
#include <cmath>

#include "platform/assets/AssetKind.h"
#include "platform/scene/Frame.h"
#include "platform/scene/RunningList.h"

template struct Registered<ClipPlayer>;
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

bool Clip::Advance(Node& root, float& time, float step) {
    Ref<Node> alive(root);
    float to = time + step;
    while (loop && to >= length) {
        FireEvents(root, time, length);
        if (!alive) return true;
        to -= length;
        time = 0;  // events at 0 are called in each round
    }
    FireEvents(root, time, std::min(to, length));
    time = loop ? to : std::min(to, length);
    if (!alive) return true;
    Pose(root, time);
    return !loop && to >= length;
}

// ---- The components that play clips
static RunningList<ClipPlayer> g_players;
static RunningList<Cutscene> g_cutscenes;

void ClipPlayer::OnEnable() { g_players.Add(*this); }
void Cutscene::OnEnable() { g_cutscenes.Add(*this); }

template <class T>
static void AdvanceAll(RunningList<T>& players) {
    players.Each([](T& player) {
        if (player.Running()) player.Advance(Clock::delta);  // an event may have disabled it
    });
}

static const bool registered = Frame::Add(Frame::Animation, [] { AdvanceAll(g_players); }) &&
                               Frame::Add(Frame::Animation, [] { AdvanceAll(g_cutscenes); }, 2);  // after Animator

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
    if (!clip->Advance(node(), state.time, seconds * state.speed) || !alive) return;
    if (m_playing == clip) Stop();
    onEnd.Raise(clip->name);
}

// ---- Cutscene
void Cutscene::Play() {
    m_time = 0;
    m_playing = static_cast<bool>(clip);
}

void Cutscene::Advance(float seconds) {
    if (!m_playing || !clip) return;
    Ref<Cutscene> alive(this);
    bool ended = clip->Advance(node(), m_time, seconds * speed);
    if (alive && ended) m_playing = false;
}

static const bool readable =
    AssetKind::Add<Clip>({".anim"}, [](AssetKind::File&& file) { return Owned<Asset>(Clip::Read(file.bytes)); });
