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

// Where one side stands: six heroes, and the pet as the seventh. The scene places them for the narrowest and the widest
// screen; the present one lies between.
struct ArmySlots {
    FIELDS(ArmySlots, void, Parent, MinParent, MaxParent, Transforms, TransformsMin, TransformsMax)
    Ref<Node> Parent, MinParent, MaxParent;
    std::vector<Ref<Node>> Transforms, TransformsMin, TransformsMax;
};

// Plays the battle report that was stored for it: loads what the fight needs, puts both sides on the field, lets the script
// parser play entry after entry, and shows the result. The player gets out of every broken report.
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

    // ---- The fight to play, or the last one; also for results that are shown without a battle
    static void InitBattleReport(JsonDoc battleReport, ::FightType type);
    static void InitBattleMapId(int mapId);
    static void ReleaseReport();
    static inline JsonDoc BattleReportJsonData;  // see BattleReport.h
    static inline int MapId = -1;  // MapDesData
    static inline ::FightType FightType{};
    static inline float PlaySpeed = 1;

    void SkipBattle();  // ends it with the entry that plays
    void OnBattleExit();  // back to the city
    void OnExecuteScirpt();  // once more, from the start

    // ---- Who is there
    Ref<Actor> GetActorByPosId(int posId) const;  // throws when nobody stands there
    Ref<Actor> GetPetActorByForceId(int forceId) const;
    std::map<int, std::string> ActorIdToPrefabDict;  // heroes and pets, by their ids
    std::vector<Ref<Actor>> OurArmyActorList, EnemyActorList;
    Ref<Actor> SearchActor(std::string appellation) override;
    Vec3 GetScenePoint(ScenePointType point) override;  // "our army" is the side that acts
    void AddSkillEvent(Ref<Actor> sender, std::string name) override;

    // ---- What scripts do to the scene
    void ShakeCamera(float time, float power);
    void DefaultShakeCamera();
    void BackgroundMaskFade(float targetAlpha, float duration);
    float SetMaskAlpha(float alpha);
    float GetMaskAlpha();

    Ref<UIBattle> uiBattle;
    Owned<::ScriptParser> ScriptParser;
    bool WaitForBattleResourceManager = true;  // cleared when all that the battle needs is loaded
    bool m_OutEnergy = false;  // a hero of ours has had its energy full
    bool m_BattleStart = false, m_BattleFinished = false;
    bool testScript = false;  // plays what a developer has put into the parser

    void Awake() override;
    void Start() override;
    void Update() override;
    void OnDestroy() override;

private:
    // Start
    Routine StartBattle();
    Routine Prepare();
    void RegisterActors(const JsonData& formations);
    void RegisterPrefab(int actorId, std::string path);
    void PlaceSlots();
    Vec3 PlaceArmy(ArmySlots& army, float t);
    void EnterField();
    void CreatePet(const JsonData& formations, int forceId);
    void CreateHeroes(const JsonData& units, int forceId);
    Ref<Actor> CreateActor(int actorId, int forceId);
    void Run();
    void PlayBGM();

    // Entries
    void PlayEntries();
    void LoadNextEntry();
    void WatchEntry();
    void Fail(std::exception_ptr error);
    void Finish();
    void ForceFinalState();
    void ShowWinners();

    void UpdateShake();
    void UpdateMask();
    Ref<Material> MaskMaterial();

    Ref<Node> m_MainCamera, m_Background, WorldOrigin;
    Ref<Renderer> m_BackgroundMask;
    ArmySlots OurArmy, Enemy;
    Vec3 LeftPosition{0}, RightPosition{0};  // the middle of each side

    std::map<int, Ref<Actor>> AllActorDict;  // by position, the pets too
    std::array<Ref<Actor>, 2> m_pets;  // by side

    int m_report = 0;  // which of all reports it plays
    static inline int s_reports = 0;
    bool runScript = false, isSkipBattle = false;
    int scriptIndex = 0;
    int _waitingCounter = 0;  // frames that the entry has taken

    float m_ShakeTime = 1, m_ShakePower = 0.5F, m_ShakeDeltaMax = 0.02F, m_ShakeWeakTime = 0.8F;
    float m_CameraShakeTime = 0, m_CameraShakePower = 0, m_ShakeDelta = 0;
    bool m_bIsCameraShaking = false;
    Vec3 m_MainCameraInitPos{0}, m_BackoundInitPos{0}, m_ShakeOffsetPos{0};

    bool m_MaskIsFading = false;
    float m_MaskFadeTime = 0, m_MaskStartAlpha = 0, m_MaskTargetAlpha = 0, m_MaskDuration = 0;
};
DESCRIBED_ELSEWHERE(BattleController)

// For the guide:  co_await WaitForIntoBattle();
struct WaitForIntoBattle : Wait {  // until the fight plays, or could not begin
    bool Over() override;

private:
    bool m_onTheWay = false;
};
struct WaitForBattleFinished : Wait {  // until the city is back
    bool Over() override;
};
