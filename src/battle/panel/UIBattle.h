#pragma once
#include "loading/LoadManager.h"

class UI_BattleUIPanel;

// The windows of the battle scene: the controls, and the result, which is hidden until the end of the fight.
class UIBattle : public Component {
    FIELDS(UIBattle, Component)
    OPTIONAL_FIELDS(UIBattle, m_result, m_bui)
public:
    Routine Preload();  // call once

    void ShowResult();  // returns to the city if the result's window is missing
    void HideResult();
    void RefreshPetMp(int mp);
    void PlayRandomBGM();
    bool isPause() const;

private:
    Ref<Node> m_result;
    Ref<UI_BattleUIPanel> m_bui;
    Loads m_loads;
};
