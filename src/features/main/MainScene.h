#pragma once
#include "ui/UIManager.h"

class UISound;

// Opens the city: loads the sounds, preloads some windows and shows the main window. Meanwhile, new players see the story. The
// city is hidden during fights.
class MainScene : public Component {
    FIELDS(MainScene, Component, mainRoot)
    OPTIONAL_FIELDS(MainScene, usound)
public:
    static inline Ref<MainScene> Active;
    static Routine LoadSounds();  // the sounds stay loaded until the client exits

    void ChangeBattleBefore();
    void ChangeBattleAfter();

    Ref<Node> mainRoot;  // parent of the city's objects
    Ref<UISound> usound;  // the main window's sounds, played again after a fight

    void Awake() override;
    void Start() override;

private:
    Routine WaitForPlayer();
    Routine OpenCity();
    Routine PreloadTutorial();
};

// A decoration of the city, and its place.
struct MainSceneItemData {
    FIELDS(MainSceneItemData, void, ItemName, Pos, Angle, Scale)
    std::string ItemName;  // a template below "Prefabs/MainScene/"
    Vec3 Pos{0}, Angle{0}, Scale{1};
};

// Loads the city's decorations. A component of the city's template.
class MainSceneController : public MainSceneLoader {
    FIELDS(MainSceneController, Component, m_ItemDatas)
public:
    Routine StartLoadItem() override;

private:
    Routine LoadItem(MainSceneItemData item);

    std::vector<MainSceneItemData> m_ItemDatas;
    Loads m_loads;
};

// References to nodes of the scene, for patches.
class MainSceneRes : public Component {
    OPTIONAL_FIELDS(MainSceneRes, m_List)
    FIELDS(MainSceneRes, Component)
public:
    std::vector<Ref<Node>> m_List;
};
