#pragma once
#include "platform/motion/Clip.h"

// The states of an animator, and which one follows each. Read from a .controller file.
struct AnimatorStates : Asset {
    struct State {
        FIELDS(State, void, name, clip, next, flag, stays, blend)
        std::string name, clip;
        std::string next = "idle";  // the state that follows at the end of the clip
        std::string flag;  // while it is on, the state repeats, see Animator::SetFlag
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
    CurrentState State() const { return {file && file == m_stateFile ? Hash(m_state->name) : 0, m_progress}; }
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
    bool PlayClip(Clip& clip, float seconds);  // returns true if the clip has ended

    void KeepPose(const Clip& nextClip);  // of the nodes that the next clip moves, for Blend
    void Blend(float seconds);

    const AnimatorStates::State* m_state = nullptr;  // may only be used while m_stateFile is `file`, which a patch can replace
    Ref<AnimatorStates> m_stateFile;  // contains m_state
    float m_progress = 0;  // see CurrentState
    bool m_entered = false;  // the state has just been entered: the beginning of its clip has not been shown yet
    std::vector<std::string> m_triggers;
    std::map<std::string, bool> m_flags;

    struct PreviousPose {  // of a node, from which Blend starts
        Ref<Node> node;
        bool rotates;  // Blend changes the rotation, else the position
        Vec3 position;
        Quat rotation;
    };
    std::vector<PreviousPose> m_previousPoses;
    float m_blendTime = 0;  // seconds since the state was entered
};
