#pragma once
#include "battle/script/ICommand.h"
#include "loading/LoadManager.h"

class BattleController;

// A developer's menu over a battle. It replays or skips the battle and changes its speed. It can also start attacks that are not
// part of the battle's report.
class UIMountainBattleFeild : public Component {
    FIELDS(UIMountainBattleFeild, Component)
    OPTIONAL_FIELDS(UIMountainBattleFeild, _bfc)
public:
    static inline bool _showGUI = true;  // toggled with F12

    void Init();  // attaches the menu to the current battle

    void OnExecuteScirpt();
    void OnSkipBattle();
    void OnBattleExit();
    void OnSetPlaySpeed1X();
    void OnSetPlaySpeedDown();
    void OnSetPlaySpeedUp();

    // Called by buttons of the test scene.
    void OnMeleeAtkButton();
    void OnRemoteAtkButton();
    void OnOverallAtkButton();

    void Update() override;
    void OnGui() override;

private:
    void PlayerUnitAction();
    void SetPlaySpeed(float speed);
    void LoadEffect(std::string path);
    bool HasActors(std::size_t count) const;
    void AddHit(ActorAssistant sender, std::string event, Ref<Actor> target);

    Ref<BattleController> _bfc;
    Loads m_loads;
};
