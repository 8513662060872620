/*
 * Plays lines of text one after another on a single label, then loads the scene "Main". Awake
 * collects the lines, and Start launches Begin, which waits for the sounds before SetRun(true)
 * lets Update work. Update takes each line through fade-in, a pause and fade-out, and then
 * ShowNext moves on to the next line or the end.
 */
#include "features/story/StoryManager.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "core/Utility.h"
#include "features/main/MainScene.h"
#include "loading/LoadScene.h"
#include "platform/ui/Text.h"
#include "ui/UISound.h"

bool StoryManager::IsActiveOrPending() {
    HOTFIX_STATIC(StoryManager, IsActiveOrPending);
    const Ref<LoadScene> scenes = LoadScene::Active;
    if (!scenes) return false;
    const std::string& next = scenes->TargetScene();  // set once the story is over, while its last picture is still visible
    return (next.empty() ? scenes->CurScene() : next) == "Story";
}

void StoryManager::Awake() {
    HOTFIX(Awake);
    Active = this;
    mLabel->text.clear();
    for (int id : contentIds) contents.push_back(Utility::WithLineBreaks(Global::GetString(id)));
}

void StoryManager::Start() {
    HOTFIX(Start);
    SetAlpha(0);
    StartRoutine(Begin());
}

Routine StoryManager::Begin() {
    HOTFIX_ROUTINE(Begin);
    co_await MainScene::LoadSounds();
    if (SoundManager::Active) SoundManager::Active->PlayBGM("story", true, 0.5F, 0.5F);
    SetRun(true);
    ShowLine();
}

// Also mutes the windows that open below the story.
void StoryManager::SetRun(bool run) {
    HOTFIX(SetRun, run);
    mIsRun = run;
    UISound::silent = run;
}

void StoryManager::OnDestroy() {
    HOTFIX(OnDestroy);
    // The mute is static and would outlast this object if the scene closed in the middle of the
    // story.
    SetRun(false);
}

// ---- The lines
void StoryManager::ShowLine() {
    HOTFIX(ShowLine);
    if (step >= contents.size()) {
        // Stops Update, which would otherwise find the last fade-out complete in the next frame
        // too and ask for the scene again. An empty story gets here on the first call.
        SetRun(false);
        return LoadScene::ChangeScene("Main", false, false);
    }
    mLabel->text = contents[step];
    SetFadeState(FadeState::FadeIn);
}

void StoryManager::SetFadeState(FadeState state) {
    HOTFIX(SetFadeState, state);
    mFadeState = state;
    runTime = 0;
    SetAlpha(state == FadeState::FadeIn ? 0 : 1);
}

void StoryManager::Update() {
    HOTFIX(Update);
    if (!mIsRun) return;
    runTime += Clock::delta;
    // A fadeTime of 0 counts as complete at once, which avoids dividing by zero. With fadeTime 1
    // and runTime 0.25, the alpha is 0.25 when fading in and 0.75 when fading out.
    const float progress = fadeTime > 0 ? std::min(runTime / fadeTime, 1.0F) : 1;
    switch (mFadeState) {
        case FadeState::FadeIn:
            SetAlpha(progress);
            if (progress >= 1) SetFadeState(FadeState::None);
            break;
        case FadeState::None:
            if (runTime >= waitTime) SetFadeState(FadeState::FadeOut);
            break;
        case FadeState::FadeOut:
            SetAlpha(1 - progress);
            if (progress >= 1) ShowNext();
            break;
    }
}

void StoryManager::ShowNext() {
    HOTFIX(ShowNext);
    ++step;
    ShowLine();
}

void StoryManager::SetAlpha(float alpha) {
    HOTFIX(SetAlpha, alpha);
    mLabel->color.a = alpha;
}
