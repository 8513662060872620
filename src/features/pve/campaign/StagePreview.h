#pragma once
#include "loading/LoadManager.h"
#include "platform/scene/Component.h"

class MiniBattleController;
struct ClipPlayer;

// The small battle that plays behind the campaign window. The window's background lies behind the fighters, and what it has in
// front of that passes by while they run.
class StagePreview : public Component {
    FIELDS(StagePreview, Component)
public:
    Event<> onNewEnemy;

    void SetBackground(Ref<Node> background, std::vector<Ref<ClipPlayer>> passing);
    void ShowBackground(bool shown);  // with the window

    void Begin(std::vector<int> heroes, std::vector<int> enemies);  // changes nothing while one is under way
    void Play(), Pause();  // also while it still loads
    void Stop();

    void Awake() override;
    void OnDestroy() override;

private:
    Routine Place();
    Routine StartBattle();
    void Run(bool running);
    void MeetEnemy();
    void MakeRoom();

    Loads m_loads;
    Ref<MiniBattleController> m_battle;
    std::vector<int> m_heroes, m_enemies;
    bool m_paused = false;
    RoutineRef m_starting;
    Ref<Node> m_background, m_backdrop;  // the window's, and all that it is shown with
    std::vector<Ref<ClipPlayer>> m_passing;
};
