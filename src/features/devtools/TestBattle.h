#pragma once
#include "platform/scene/Component.h"

// In a scene for developers: plays each fight that the scene's other components store, and puts the battle menu over it. The
// scene takes the city's place, so every fight leads back to it; it is then loaded anew.
class TestBattle : public Component {
    FIELDS(TestBattle, Component, root, menu)
public:
    Ref<Node> root;  // hides meanwhile
    Ref<Node> menu;  // has the UIMountainBattleFeild

    void Start() override;
    void Update() override;

private:
    Routine Play();
    void LoadAgain();

    std::string m_scene;
    bool m_plays = false;
};
