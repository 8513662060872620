#pragma once
#include "loading/LoadManager.h"
#include "platform/scene/Component.h"

class MiniBattleController;
struct ClipPlayer;

// The small battle that plays in the background of the campaign's window. The window's background picture is shown behind the
// fighters, and the scenery in front of it moves past while they run.
class StagePreview : public Component {
    FIELDS(StagePreview, Component)
public:
    Event<> onNewEnemy;

    void SetBackground(Ref<Node> background, std::vector<Ref<ClipPlayer>> scenery);
    void ShowBackground(bool shown);  // call when the window is shown or hidden

    // The battle can be paused, continued and stopped at any time, also while it is loading.
    void Begin(std::vector<int> heroes, std::vector<int> enemies);  // has no effect on a battle that is running
    void Play();
    void Pause();
    void Stop();

    void Awake() override;
    void OnDestroy() override;

private:
    Routine LoadBattle();
    Routine StartBattle();
    void SetRunning(bool running);
    void NotifyNewEnemy();
    void StopForFight();

    Loads m_loads;
    Ref<MiniBattleController> m_battle;
    std::vector<int> m_heroes, m_enemies;
    bool m_paused = false;
    RoutineRef m_starting;
    Ref<Node> m_background;  // the window's background
    Ref<Node> m_backdrop;  // the part of the battle's scene that shows the background
    std::vector<Ref<ClipPlayer>> m_scenery;
};
