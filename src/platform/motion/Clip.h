#pragma once
#include "platform/assets/Asset.h"
#include "platform/scene/Node.h"

// A keyframe animation. Each track changes one property of the animated node or of a node below it, which is found by its path.
struct Clip : Asset {
    struct Key {
        FIELDS(Key, void, time, value)
        float time = 0;
        Vec3 value{0};  // alpha and active only use x
    };
    struct Track {
        FIELDS(Track, void, path, property, keys)
        std::string path;
        std::string property;  // "place", "angles", "scale", "alpha", "active"
        std::vector<Key> keys;
    };
    struct EventMark {  // calls a method of the animated node's components each time that playback reaches `time`
        FIELDS(EventMark, void, time, function, text, object)
        float time = 0;
        std::string function, text;
        Ref<Object> object;
    };
    FIELDS(Clip, void, length, loop, tracks, events)
public:
    float length = 1;
    bool loop = false;
    std::vector<Track> tracks;
    std::vector<EventMark> events;  // may be changed at run time

    static Owned<Clip> Read(std::string_view json);  // throws if the clip is not valid

    void Pose(Node& root, float time) const;
    // Calls the events after `from` and up to `to`, in the order of their times. Events at 0 are called when `from` is 0.
    void FireEvents(Node& root, float from, float to);
};

// Plays one clip at a time on its node.
struct ClipPlayer : Component {
    FIELDS(ClipPlayer, Component, clips, playOnStart)
    METHODS(ClipPlayer, Stop, Sample)
public:
    std::vector<Ref<Clip>> clips;  // the first is the default
    bool playOnStart = true;
    Event<const std::string&> onEnd;  // with the clip's name

    bool Play(const std::string& name = "");
    void Stop();
    bool Playing(const std::string& name = "") const;
    Ref<Clip> Find(const std::string& name) const;
    float Time(const std::string& name) const;
    void SetTime(const std::string& name, float time);
    float Progress(const std::string& name) const;  // 0..1
    void SetProgress(const std::string& name, float progress);
    void SetSpeed(const std::string& name, float speed);
    void Sample();  // applies the pose of the current time

    void OnEnable() override;
    void Start() override;
    void Advance(float seconds);

private:
    struct State {
        float time = 0, speed = 1;
    };
    std::map<std::string, State> m_states;
    Ref<Clip> m_playing;
};

// The states of an animator, and which one follows each. Read from a .controller file.
struct AnimatorStates : Asset {
    struct State {
        FIELDS(State, void, name, clip, next, flag, stays, blend)
        std::string name, clip;
        std::string next = "idle";
        std::string flag;
        bool stays = false;  // `next` is null in the file: the state keeps its last pose
        float blend = 0;  // seconds in which the previous state's pose changes into this one's
    };
    FIELDS(AnimatorStates, void, states)
public:
    std::vector<State> states;
    std::map<std::string, Ref<Clip>> clips;  // by State::clip

    static Owned<AnimatorStates> Read(std::string_view json);
};

// Plays the clips of its file's states on its node.
struct Animator : Component {
    FIELDS(Animator, Component, file, speed)
    OPTIONAL_FIELDS(Animator, replaced)
    METHODS(Animator, Play, ResetTrigger)
public:
    Ref<AnimatorStates> file;
    float speed = 1;
    std::map<std::string, Ref<Clip>> replaced;  // clips that play instead of those of the states, by State::clip

    void Trigger(const std::string& name);  // enters the state of that name; several wait in a queue, one for each frame
    void ResetTrigger(const std::string& name);
    void SetFlag(const std::string& name, bool on);  // on: triggers the state with that flag, which repeats until the flag is off
    void Play(const std::string& state);
    struct CurrentState {
        int hash = 0;
        float progress = 0;  // 1.5: halfway through the second round
    };
    CurrentState State() const { return {file && m_state ? Hash(m_state->name) : 0, m_progress}; }
    static int Hash(std::string_view text);
    bool Has(const std::string& state) const { return FindState(state) != nullptr; }
    std::vector<Ref<Clip>> Clips() const;

    void OnEnable() override;
    void Advance(float seconds);

private:
    const AnimatorStates::State* FindState(std::string_view name) const;
    Ref<Clip> ClipOf(const AnimatorStates::State& state) const;
    void Enter(const AnimatorStates::State& state);
    void EnterTriggered();  // enters the state that was triggered first
    void EnterNext();  // at the end of a state: enters the one whose flag is on, else the one that follows
    void Blend(float seconds);
    struct PreviousPose {  // of a node, from which Blend starts
        Ref<Node> node;
        bool rotates;  // Blend changes the rotation, else the position
        Vec3 position;
        Quat rotation;
    };
    std::vector<PreviousPose> m_previousPoses;
    float m_blendTime = 0;
    std::vector<std::string> m_triggers;
    std::map<std::string, bool> m_flags;
    const AnimatorStates::State* m_state = nullptr;
    float m_progress = 0;
    bool m_entered = false;
};

struct Cutscene : Component {
    FIELDS(Cutscene, Component, clip, speed)
    METHODS(Cutscene, Play)
public:
    Ref<Clip> clip;
    float speed = 1;
    float Length() const { return clip ? clip->length : 0; }
    void Play();
    bool Playing() const { return m_playing; }

    void OnEnable() override;
    void Advance(float seconds);

private:
    float m_time = 0;
    bool m_playing = false;
};
