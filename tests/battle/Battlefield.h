#pragma once
#include "battle/BattleStage.h"
#include "loading/LoadManager.h"

class Actor;
class UI_PopupNumberManager;
struct Renderer;

// A battlefield without its driver: both sides' slots, the cameras, and all that fights need from the sample world.
class Battlefield : public BattleStage {
    FIELDS(Battlefield, BattleStage)
public:
    static Ref<Battlefield> Make();  // turns frames until everything is loaded

    // Heroes of the sample world, in the order in which they can be told apart.
    static const std::vector<int> heroes;
    Ref<Actor> Enter(int heroId, int posId, std::int64_t hp = 100, std::int64_t mp = 0);  // of 100 each
    void Round(int number) { NumberOfRoundsChangedHander.Raise(number); }
    std::vector<std::string> events;  // what actors dealt: "3:attackFrame1"

    Vec3 GetScenePoint(ScenePointType) override { return Vec3(0); }
    void AddSkillEvent(Ref<Actor> sender, std::string name) override;
    Ref<Template> GetSkillTemplate(std::string) override { return {}; }

private:
    void Load();
    void AddCameras();
    std::vector<Ref<Node>> m_slots;
    Ref<Renderer> m_background;
    Ref<UI_PopupNumberManager> m_popups;
    Loads m_loads;
};
