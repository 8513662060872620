#pragma once
#include <array>
#include <map>

#include "battle/BattleStage.h"
#include "core/json/JsonData.h"
#include "data/records/BattleRecords.h"

class ScriptParser;
class UIBattle;
struct Material;
struct Renderer;

// The positions of one side: six heroes, and the pet as the seventh. The scene defines the heroes' positions for the narrowest
// and the widest screen; those of the current screen are interpolated. The pet's position only moves along with `Parent`.
struct ArmySlots {
    FIELDS(ArmySlots, void, Parent, MinParent, MaxParent, Transforms, TransformsMin, TransformsMax)
    Ref<Node> Parent, MinParent, MaxParent;
    std::vector<Ref<Node>> Transforms, TransformsMin, TransformsMax;
};

// Plays a battle report: loads the resources of the fight, places both sides on the field, has the script parser play one entry
// after the other, and shows the result. A broken report also ends with the result, so that the player is never stuck.
//
//     Global::GotoBattle(msg["fightInfo"], FightType::INSTANCE, stage->FightMap);
class BattleController : public BattleStage {
    FIELDS(BattleController, BattleStage)
    OPTIONAL_FIELDS(BattleController, uiBattle, m_MainCamera, m_Background, m_BackgroundMask, WorldOrigin, OurArmy, Enemy,
                    m_ShakeTime, m_ShakePower, m_ShakeDeltaMax, m_ShakeWeakTime, ActorIdToPrefabDict, OurArmyActorList,
                    EnemyActorList, ScriptParser, WaitForBattleResourceManager, m_OutEnergy, m_BattleStart, m_BattleFinished,
                    testScript, AllActorDict, scriptIndex, isSkipBattle, runScript)
public:
    static constexpr int MaxHeroCount = 6;
    static inline Ref<BattleController> Active;
    BattleController();
    ~BattleController() override;

    // ---- The current or last fight. Also needed for results that are shown without a battle.
    static void InitBattleReport(JsonDoc battleReport, ::FightType type);
    static void InitBattleMapId(int mapId);
    static void ReleaseReport();
    static inline JsonDoc BattleReportJsonData;  // see BattleReport.h
    static inline int MapId = -1;  // id in MapDesData
    static inline ::FightType FightType{};
    static inline float PlaySpeed = 1;

    void SkipBattle();  // ends the fight after the current entry
    void OnBattleExit();  // returns to the city
    void OnExecuteScirpt();  // plays the fight again from the start

    // ---- Actors
    Ref<Actor> GetActorByPosId(int posId) const;  // throws if the position is empty
    Ref<Actor> GetPetActorByForceId(int forceId) const;
    std::map<int, std::string> ActorIdToPrefabDict;  // paths of heroes and pets
    std::vector<Ref<Actor>> OurArmyActorList, EnemyActorList;
    Ref<Actor> SearchActor(std::string appellation) override;
    Vec3 GetScenePoint(ScenePointType point) override;  // OurArmyAll is the side that is acting
    void AddSkillEvent(Ref<Actor> sender, std::string name) override;

    // ---- Scene effects for scripts
    void ShakeCamera(float time, float power);
    void DefaultShakeCamera();
    void BackgroundMaskFade(float targetAlpha, float duration);
    float SetMaskAlpha(float alpha);
    float GetMaskAlpha();

    Ref<UIBattle> uiBattle;
    Owned<::ScriptParser> ScriptParser;
    bool WaitForBattleResourceManager = true;  // cleared when all resources of the battle are loaded
    bool m_OutEnergy = false;  // one of the player's heroes has had full energy
    bool m_BattleStart = false;
    bool m_BattleFinished = false;
    bool testScript = false;  // runs the commands that a developer has loaded into the parser

    void Awake() override;
    void Start() override;
    void Update() override;
    void OnDestroy() override;

private:
    // Preparing the fight
    Routine StartBattle();
    Routine Prepare();
    void RegisterActors(const JsonData& formations);
    void RegisterPrefab(int actorId, std::string path);
    void PlaceSlots();
    Vec3 PlaceArmy(ArmySlots& army, float interpolation);  // returns the centre of the side
    void CreateActors();
    void CreatePet(const JsonData& formations, int forceId);
    void CreateHeroes(const JsonData& units, int forceId);
    Ref<Actor> CreateActor(int actorId, int forceId);
    void Run();
    void PlayBGM();

    // Playing the entries of the report
    void PlayEntries();
    void LoadNextEntry();
    void CheckEntryTimeout();
    void OnPlaybackError(std::exception_ptr error);
    void Finish();
    void ForceFinalState();
    void ShowWinners();

    void UpdateShake();
    void UpdateMask();
    Ref<Material> MaskMaterial();

    Ref<Node> m_MainCamera, m_Background, WorldOrigin;
    Ref<Renderer> m_BackgroundMask;
    ArmySlots OurArmy, Enemy;
    Vec3 LeftPosition{0}, RightPosition{0};  // centre of each side

    std::map<int, Ref<Actor>> AllActorDict;  // by position, including pets
    std::array<Ref<Actor>, 2> PetActorDict;  // by ForceId

    int m_reportNumber = 0;  // number of the report that is being played
    static inline int s_lastReportNumber = 0;
    bool runScript = false;  // true while the report is played
    bool isSkipBattle = false;
    int scriptIndex = 0;  // index of the next entry
    int _waitingCounter = 0;  // frames since the current entry began, without pauses and guides

    // How scripts shake the camera by default
    float m_ShakeTime = 1;  // seconds
    float m_ShakePower = 0.5F;  // greatest offset

    // The camera shake
    float m_ShakeDeltaMax = 0.02F;  // seconds between two jolts
    float m_ShakeWeakTime = 0.8F;  // how fast the power decreases
    bool m_bIsCameraShaking = false;
    float m_CameraShakeTime = 0;  // remaining seconds
    float m_CameraShakePower = 0;  // greatest offset of the next jolt
    float m_ShakeDelta = 0;  // seconds since the last jolt
    Vec3 m_ShakeOffsetPos{0};
    Vec3 m_MainCameraInitPos{0}, m_BackoundInitPos{0};

    // The fading of the background's mask
    bool m_MaskIsFading = false;
    float m_MaskFadeTime = 0;  // seconds since the fading began
    float m_MaskDuration = 0;
    float m_MaskStartAlpha = 0, m_MaskTargetAlpha = 0;
};
DESCRIBED_ELSEWHERE(BattleController)

// Used by the guide: co_await WaitForIntoBattle();
struct WaitForIntoBattle : Wait {  // until the fight has begun, or has failed to start
    bool Check() override;

private:
    bool m_loadingStarted = false;
};

struct WaitForBattleFinished : Wait {  // until the city is loaded again
    bool Check() override;
};
