#pragma once
#include "platform/scene/Component.h"

// For test scenes: plays each fight that another component of the scene stores in the BattleController, with a developer's menu
// on top. The scene stands in for the city, so that every fight leads back to it. It is then loaded again.
class TestBattle : public Component {
    FIELDS(TestBattle, Component, root, menu)
public:
    Ref<Node> root;  // hidden during a fight
    Ref<Node> menu;  // the node with UIMountainBattleFeild

    void Start() override;
    void Update() override;

private:
    Routine Play();
    void ReloadScene();

    std::string m_scene;  // the scene's real name
    bool m_isPlaying = false;
};
