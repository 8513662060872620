#pragma once
#include "ui/UIManager.h"

class UISound;

// Opens the city: its sounds, the windows that are wanted at once, the main window. While a fight lies on top it hides.
class MainScene : public Component {
    FIELDS(MainScene, Component, mainRoot)
    OPTIONAL_FIELDS(MainScene, usound)
public:
    static inline Ref<MainScene> Active;
    static Routine LoadSounds();  // they stay for the whole run

    void ChangeBattleBefore();
    void ChangeBattleAfter();

    Ref<Node> mainRoot;  // the city's own objects
    Ref<UISound> usound;  // the main window's; it plays again after a fight

    void Awake() override;
    void Start() override;

private:
    Routine WaitForPlayer();
    Routine OpenCity();
    Routine PreloadTutorial();
};

struct MainSceneItemData {
    FIELDS(MainSceneItemData, void, ItemName, Pos, Angle, Scale)
    std::string ItemName;  // a template below "Prefabs/MainScene/"
    Vec3 Pos{0}, Angle{0}, Scale{1};
};

// On the city's template: puts up what decorates it.
class MainSceneController : public MainSceneLoader {
    FIELDS(MainSceneController, Component, m_ItemDatas)
public:
    Routine StartLoadItem() override;

private:
    Routine LoadItem(MainSceneItemData item);

    std::vector<MainSceneItemData> m_ItemDatas;
    Loads m_loads;
};

// Keeps things of the scene at hand for patches.
class MainSceneRes : public Component {
    OPTIONAL_FIELDS(MainSceneRes, m_List)
    FIELDS(MainSceneRes, Component)
public:
    std::vector<Ref<Node>> m_List;
};
