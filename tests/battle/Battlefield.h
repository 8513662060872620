#pragma once
#include "battle/BattleStage.h"
#include "loading/LoadManager.h"

class Actor;
class UI_PopupNumberManager;
struct Renderer;

// A battlefield without a battle report: the positions of both sides, the cameras, and the sample world's assets for fights.
class Battlefield : public BattleStage {
    FIELDS(Battlefield, BattleStage)
public:
    static Ref<Battlefield> Make();  // runs frames until everything is loaded

    // Ids of heroes in the sample world that look different from each other.
    static const std::vector<int> heroes;
    Ref<Actor> AddHero(int heroId, int posId, std::int64_t hp = 100, std::int64_t mp = 0);  // both have a maximum of 100
    void StartRound(int number) { NumberOfRoundsChangedHander.Raise(number); }
    std::vector<std::string> events;  // the skill events of all actors: "3:attackFrame1"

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
