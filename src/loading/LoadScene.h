#pragma once
#include "platform/scene/Component.h"

struct Scene;
struct Slider;
struct Text;

// The loading screen, and the one way to the scenes "Main" (the city), "BattleFeild" and "Story". A fight is put on top of
// the city, which hides meanwhile and is there at once afterwards.
class LoadScene : public Component {
    FIELDS(LoadScene, Component, m_Slider, m_SliderValue, m_ProgressLabel, m_StartRoot, m_StartLabel, m_LoadingTip, m_LoginBg)
public:
    static inline Ref<LoadScene> Active;

    // Ignored while another change is under way. `progress`: the caller moves the bar.
    static void ChangeScene(std::string name, bool progress, bool isEnterGame);
    void Finish();  // the new scene is ready to be seen
    static void GiveUp();  // the city can't be: the player is told, and sent back to the login
    static void GiveUp(const std::string& file);  // because of that one
    // The city hides and comes back.
    static inline Event<> onBattleBefore, onBattleAfter;

    void SetProgress(float pg);
    void SetProgressText(int id);  // a text of the language; −1: none
    void ShowProgressBar(bool flag);
    void ShowProgressText(bool flag);
    void ShowStartText(bool flag);
    void ChangeParent(const Ref<Node>& parent);  // one that stays across scenes
    void TakeLoginPicture();  // its own is built in, and may be older than the one of the login window

    bool IsFinish() const { return m_finish; }
    const std::string& CurScene() const { return m_CurScene; }
    const std::string& TargetScene() const { return m_TargetScene; }

    void Awake() override;
    void Update() override;

protected:  // for patches
    static inline Ref<Scene> battle;  // on top of the city: a fight, or the story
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
    bool m_finish = false, m_refresh = false;  // the new scene is ready; the bar moves by itself
    float m_time = 0, m_finishpg = 0;
    RoutineRef m_hide;
};
