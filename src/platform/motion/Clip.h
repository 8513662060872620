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
    // Advances `time` by `step`, calls the events on the way and applies the pose. Returns true if the clip has ended, or if an
    // event has destroyed the node.
    bool Advance(Node& root, float& time, float step);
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

// Plays one clip from its beginning when Play is called.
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
