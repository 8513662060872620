#pragma once
#include "platform/scene/Component.h"

struct Scene;
struct Slider;
struct Text;

// The loading screen. Also changes between the scenes "Main" (the city), "BattleFeild" and "Story". A battle is loaded on top of
// the city, which is only hidden meanwhile and can be shown at once afterwards.
class LoadScene : public Component {
    FIELDS(LoadScene, Component, m_Slider, m_SliderValue, m_ProgressLabel, m_StartRoot, m_StartLabel, m_LoadingTip, m_LoginBg)
public:
    static inline Ref<LoadScene> Active;

    // Does nothing while another change is in progress. `progress`: the caller updates the progress bar.
    static void ChangeScene(std::string name, bool progress, bool isEnterGame);
    void Finish();  // called when the new scene is ready to be shown
    static void AbortLoading();  // tells the player that the city cannot be opened, and returns to the login
    static void AbortLoading(const std::string& file);  // the same for an unusable file
    // Raised when the city is hidden for a battle, and when it is shown again.
    static inline Event<> onBattleBefore, onBattleAfter;

    void SetProgress(float pg);
    void SetProgressText(int id);  // id of the text; -1: none
    void ShowProgressBar(bool flag);
    void ShowProgressText(bool flag);
    void ShowStartText(bool flag);
    void ChangeParent(const Ref<Node>& parent);  // moves the screen to a node that is kept across scenes
    void UseLoginImage();  // replaces the built-in picture, which may be older than that of the login window

    bool IsFinish() const { return m_finish; }
    const std::string& CurScene() const { return m_CurScene; }
    const std::string& TargetScene() const { return m_TargetScene; }

    void Awake() override;
    void Update() override;

protected:  // for patches
    static inline Ref<Scene> battle;  // the scene on top of the city: a battle or the story
    static inline bool sceneLoading = false;

private:
    static void OnSceneLoaded(Scene& scene, bool added);
    void ShowTip();
    Routine LateChangeScene(std::string name, bool isEnterGame);
    Routine EnterBattle();
    Routine EnterStory();
    Routine _Change2Main();
    Routine _DestroyLastBattle();
    Routine DelayHide(float time);

    Ref<Slider> m_Slider;
    Ref<Text> m_SliderValue, m_ProgressLabel, m_StartLabel, m_LoadingTip;
    Ref<Node> m_StartRoot, m_LoginBg;
    std::string m_CurScene, m_TargetScene;
    bool m_finish = false;  // the new scene is ready
    bool m_refresh = false;  // the bar moves automatically
    float m_time = 0;  // since the bar began to move, in seconds
    float m_finishpg = 0;  // the bar's value when the scene became ready
    RoutineRef m_hide;
};
