#pragma once
#include "platform/scene/Component.h"

struct Text;

// The scene "Story": tells a new player line by line where they have come to, then leads on to the city.
class StoryManager : public Component {
    FIELDS(StoryManager, Component, mLabel, contents)
    OPTIONAL_FIELDS(StoryManager, contentIds, waitTime, fadeTime)
public:
    static inline Ref<StoryManager> Active;
    static bool IsComing();  // it is told now, or will be in a moment

    bool IsRun() const { return mIsRun; }

    void Awake() override;
    void Start() override;
    void Update() override;
    void OnDestroy() override;

private:
    enum class FadeState { None, FadeIn, FadeOut };  // None: the line stays

    Routine Begin();
    void SetRun(bool run);
    void Enter(FadeState state);
    void ShowLine();
    void ShowNext();
    void SetAlpha(float alpha);

    Ref<Text> mLabel;
    std::vector<std::string> contents;
    std::vector<int> contentIds;  // texts in the player's language, told after those
    float waitTime = 5, fadeTime = 1;
    float runTime = 0;  // in the present state
    bool mIsRun = false;
    std::size_t step = 0;
    FadeState mFadeState = FadeState::FadeIn;
};
