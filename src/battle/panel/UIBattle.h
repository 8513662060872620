#pragma once
#include "loading/LoadManager.h"

class UI_BattleUIPanel;

// The windows of the battle scene: the control panel, and the result, hidden until the end.
class UIBattle : public Component {
    FIELDS(UIBattle, Component)
    OPTIONAL_FIELDS(UIBattle, m_result, m_bui)
public:
    Routine Preload();  // once

    void ShowResult();  // without its window: back to the city
    void HideResult();
    void RefreshPetMp(int mp);
    void PlayRandomBGM();
    bool isPause() const;

private:
    Ref<Node> m_result;
    Ref<UI_BattleUIPanel> m_bui;
    Loads m_loads;
};
