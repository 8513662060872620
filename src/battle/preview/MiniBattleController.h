#pragma once
#include <array>

#include "battle/BattleStage.h"
#include "loading/LoadManager.h"

class MiniScriptParser;
class ShadowProjector;

// One line of the preview battle. Positions are "0" to "5" for the player's heroes and "6" for the enemy.
struct MiniBattleReport {
    FIELDS(MiniBattleReport, void, Type, Sender, Receiver)
    enum TypeEnum { Attack, Attack_Or_KillAndSkipNextLine, Kill, Spwan };
    TypeEnum Type = Attack;
    std::string Sender, Receiver;  // "randomReceiver": one of the player's heroes
};

// The preview battle in the campaign window, without any effect on the game: the heroes attack an enemy until it is dead, and
// then run to the next one.
//
//     MiniBattleController::Active->StartBattle(heroIds, enemyIds);
//     MiniBattleController::Active->PauseBattle();      // hides the battle, which goes on
//     MiniBattleController::Active->PlayBattle();       // shows it again
//     MiniBattleController::Active->StopBattle();
class MiniBattleController : public BattleStage {
    FIELDS(MiniBattleController, BattleStage)
    OPTIONAL_FIELDS(MiniBattleController, offx, offy, width, height, Transforms, needPostEffects, m_Shadow, chuxianEffectPath)
public:
    static constexpr int MaxNumberOfActor = 7;
    static constexpr int EnemySlot = 6;
    static inline Ref<MiniBattleController> Active;
    MiniBattleController();
    ~MiniBattleController() override;

    void StartBattle(std::vector<int> heroIds, std::vector<int> enemyIds);  // no-op while a battle is running
    void StartBattle();  // with the same heroes and enemies as before
    void PlayBattle();
    void PauseBattle();
    void StopBattle();
    bool isStart() const;

    Event<bool> onRun;  // true: the heroes start to run, and the background has to move; false: they stop
    Event<> onNewEnemy;  // not raised while the battle is hidden

    // ---- For skill scripts
    Ref<Actor> GetActorByPosId(std::string posId) const;  // returns an empty Ref for a free position
    Ref<Actor> SearchActor(std::string appellation) override;
    Vec3 GetScenePoint(ScenePointType point) override;
    void AddSkillEvent(Ref<Actor> sender, std::string name) override;
    Ref<Template> GetSkillTemplate(std::string path) override;
    void SkipNextLine();
    Routine DynamicInitActor();  // creates the next enemy

    float offx = 0, offy = 0, width = 1920, height = 1080;  // area on a screen of 1920 × 1080, relative to its centre
    std::vector<Ref<Node>> Transforms;  // the actors' positions
    bool needPostEffects = false;
    std::string chuxianEffectPath = "Assets/Prefabs/Effect1/Prefabs/General_Effects/chuxian.prefab";

    void Awake() override;
    void Update() override;
    void OnDestroy() override;

private:
    struct Enemy {
        int HeroId;
        float ScalingFactor;
    };

    void Resize();
    void CreateEnemyIDAndScalingFactor(const std::vector<int>& enemyIds);
    Enemy GetRandomEnmeyActorIDAndScalingFactor() const;
    Routine _StartBattle();
    Routine InitActor(int heroId, int slot, float scalingFactor);
    Routine PreLoadSkillRes(std::vector<int> heroIds);
    Ref<Template> FindPrefab(const std::string& path) const;
    void SetBattleLighting(bool battle);

    void PlayLines();
    void NextLine();
    void CreateReports(bool randomSenders);
    std::vector<std::string> Attackers() const;
    Routine PlayActorRun();
    void PlayHeroAnimations(std::string animation);
    void DestroyInitObjRes();

    std::array<Ref<Actor>, MaxNumberOfActor> _actors;
    std::map<std::string, Ref<Template>> SkillPrefabDict;  // by the paths in the scripts
    Loads m_loads;
    Owned<::MiniScriptParser> MiniScriptParser;
    std::vector<int> lastid;  // the player's heroes
    std::vector<Enemy> _availableEnemies;
    Ref<ShadowProjector> m_Shadow;
    Ref<Camera> _camera;
    int m_screenWidth = 0, m_screenHeight = 0;  // for which the camera's area was set

    std::vector<MiniBattleReport> BattleReports;  // empty until everything is loaded
    int scriptIndex = 0;
    double m_lineTime = 0;  // seconds since the current line began, without those in which the heroes run
    bool _start = false;  // true while the battle is loading or running, even if it is hidden
    bool _pause = false;  // the battle is hidden
    bool _runScript = false;  // true once the first line has begun
    bool waitforRun = true;  // false while the heroes run
    bool m_failed = false;  // a line could not be played; only the first error is logged
};
