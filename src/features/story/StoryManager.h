#pragma once
#include "platform/scene/Component.h"

struct Text;

// Controls the scene "Story", which shows the intro to new players, line by line, and then opens the city.
class StoryManager : public Component {
    FIELDS(StoryManager, Component, mLabel, contents)
    OPTIONAL_FIELDS(StoryManager, contentIds, waitTime, fadeTime)
public:
    static inline Ref<StoryManager> Active;
    static bool IsActiveOrPending();  // the story is playing or about to begin

    bool IsRun() const { return mIsRun; }

    void Awake() override;
    void Start() override;
    void Update() override;
    void OnDestroy() override;

private:
    enum class FadeState { None, FadeIn, FadeOut };  // None: the line is fully visible

    Routine Begin();
    void SetRun(bool run);
    void SetFadeState(FadeState state);
    void ShowLine();
    void ShowNext();
    void SetAlpha(float alpha);

    Ref<Text> mLabel;
    std::vector<std::string> contents;  // the lines
    std::vector<int> contentIds;  // ids of translated texts, shown after `contents`
    float waitTime = 5;  // seconds for which a line is fully visible
    float fadeTime = 1;  // seconds to fade it in or out
    float runTime = 0;  // seconds in the current state
    bool mIsRun = false;
    std::size_t step = 0;  // the current line
    FadeState mFadeState = FadeState::FadeIn;
};
