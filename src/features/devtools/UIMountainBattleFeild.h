#pragma once
#include "battle/script/ICommand.h"
#include "loading/LoadManager.h"

class BattleController;

// For developers, over a battle: plays it again, skips it, or changes its speed; and lets heroes attack without a report.
class UIMountainBattleFeild : public Component {
    FIELDS(UIMountainBattleFeild, Component)
    OPTIONAL_FIELDS(UIMountainBattleFeild, _bfc)
public:
    static inline bool _showGUI = true;  // F12

    void Init();  // with the battle that runs

    void OnExecuteScirpt(), OnSkipBattle(), OnBattleExit();
    void OnSetPlaySpeed1X(), OnSetPlaySpeedDown(), OnSetPlaySpeedUp();

    // For buttons of the scene.
    void OnMeleeAtkButton(), OnRemoteAtkButton(), OnOverallAtkButton();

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
