#include "battle/BattleController.h"

#include "battle/Actor.h"
#include "battle/actor/BuffStateController.h"
#include "battle/actor/HealthController.h"
#include "battle/actor/HudController.h"
#include "battle/hud/UI_ActorHud.h"
#include "battle/panel/UIBattle.h"
#include "battle/script/ScriptParser.h"
#include "core/GameManager.h"
#include "core/ParseInt.h"
#include "core/json/JsonExt.h"
#include "data/PlayerData.h"
#include "loading/LoadScene.h"
#include "platform/render/Camera.h"
#include "ui/tips/TopTips.h"

DESCRIBED_HERE(BattleController)

STATIC_FIELDS(BattleController, MaxHeroCount, BattleReportJsonData, MapId, FightType, PlaySpeed)

BattleController::BattleController() = default;
BattleController::~BattleController() = default;

// ---- The battle report
void BattleController::InitBattleReport(JsonDoc battleReport, ::FightType type) {
    HOTFIX_STATIC(BattleController, InitBattleReport, battleReport, type);
    BattleReportJsonData = std::move(battleReport);
    FightType = type;
    ++s_lastReportNumber;
}

void BattleController::InitBattleMapId(int mapId) {
    HOTFIX_STATIC(BattleController, InitBattleMapId, mapId);
    MapId = mapId;
}

void BattleController::ReleaseReport() {
    HOTFIX_STATIC(BattleController, ReleaseReport);
    BattleReportJsonData = {};
    MapId = -1;
}

// Releases the report after a failed start, too.
static const int releaseSubscription = LoadScene::onBattleAfter.Subscribe(&BattleController::ReleaseReport);

void BattleController::Awake() {
    HOTFIX(Awake);
    Active = this;
    TimerManager::battle = this;
    BattleStage::Main = this;
    m_reportNumber = s_lastReportNumber;
    ScriptParser = MakeOwned<::ScriptParser>(Ref<BattleStage>(this));
}

// The player can be taken out of a fight at any time, even while it is paused.
void BattleController::OnDestroy() {
    HOTFIX(OnDestroy);
    if (Active == Ref<BattleController>(this)) Clock::scale = 1;
    if (m_reportNumber == s_lastReportNumber) ReleaseReport();  // otherwise the next fight has already stored its own
}

void BattleController::SkipBattle() {
    HOTFIX(SkipBattle);
    if (!m_BattleFinished) isSkipBattle = true;
}

void BattleController::OnBattleExit() {
    HOTFIX(OnBattleExit);
    ReleaseReport();
    Clock::scale = 1;
    m_BattleStart = runScript = false;
    LoadScene::ChangeScene("Main", false, false);
}

void BattleController::OnExecuteScirpt() {
    HOTFIX(OnExecuteScirpt);
    if (runScript) return;
    uiBattle->HideResult();
    for (const auto* side : {&OurArmyActorList, &EnemyActorList})
        for (const Ref<Actor>& actor : *side) actor->Reinit();
    m_BattleFinished = isSkipBattle = false;
    Call(&BattleController::Run, 2);
    uiBattle->RefreshPetMp(0);
}

// ---- Playback
void BattleController::Update() {
    HOTFIX(Update);
    if (runScript) {
        try {
            PlayEntries();
            CheckEntryTimeout();  // called here, as a patch around PlayEntries may swallow its errors
        } catch (...) {
            OnPlaybackError(std::current_exception());
        }
    }
    if (testScript) {
        ScriptParser->Execute();
        testScript = !ScriptParser->CheckFinished();
    }
    UpdateShake();
    UpdateMask();
}

void BattleController::PlayEntries() {
    HOTFIX(PlayEntries);
    if (ScriptParser->CheckFinished()) {
        if (isSkipBattle || scriptIndex >= (*BattleReportJsonData)["process"].Count()) return Finish();
        LoadNextEntry();
    }
    ScriptParser->Execute();
}

void BattleController::LoadNextEntry() {
    HOTFIX(LoadNextEntry);
    static constexpr int kEntriesPerCleanup = 5;
    _waitingCounter = 0;
    ScriptParser->LoadRoundReport((*BattleReportJsonData)["process"][scriptIndex++]);
    for (const Ref<Actor>& hero : OurArmyActorList) m_OutEnergy |= hero->HudController->UIActorHud->UIMpBar->IsFull();
    if (scriptIndex % kEntriesPerCleanup == 0) Memory::Collect();
}

// Reports an entry that never ends as an error. The time does not count while the fight is paused or a guide is running.
void BattleController::CheckEntryTimeout() {
    HOTFIX(CheckEntryTimeout);
    static constexpr int kFrames = 1000;
    const bool isGuided = GameManager::PlayerData() && GameManager::PlayerData()->HasUnfinishedGuide();
    if (isGuided || uiBattle->isPause()) return;
    ++_waitingCounter;
    if (_waitingCounter <= kFrames) return;
    std::string message =
        "skill script " + ScriptParser->GetSkillScriptID() + " does not end:\n" + ScriptParser->ShowAllCommand();
    OnPlaybackError(std::make_exception_ptr(std::runtime_error(message)));
}

// Logs the error and informs the player. The result is shown in the next frame.
void BattleController::OnPlaybackError(std::exception_ptr error) {
    HOTFIX(OnPlaybackError, error);
    TopTips::ShowTopTips(1017);  // "That did not work"
    ScriptParser->Clear();
    isSkipBattle = true;
    Guarded([&] { std::rethrow_exception(error); });
}

void BattleController::Finish() {
    HOTFIX(Finish);
    runScript = false;
    m_BattleFinished = true;
    scriptIndex = _waitingCounter = 0;
    if (std::exchange(isSkipBattle, false)) Guarded([&] { ForceFinalState(); });
    Guarded([&] { ShowWinners(); });
    uiBattle->ShowResult();
}

void BattleController::ForceFinalState() {
    HOTFIX(ForceFinalState);
    const JsonData& stat = (*BattleReportJsonData)["result"]["stat"];
    for (const char* side : {"ourArmies", "enemies"})
        for (const JsonData& row : stat[side])
            Guarded([&] {  // a broken row must not affect the others
                Ref<Actor> actor = GetActorByPosId(row["id"]);
                actor->HealthController->HP.SetValue(row["hp"]);
                if (actor->HealthController->IsDead()) actor->ReliveValue = false;
            });
}

void BattleController::ShowWinners() {
    HOTFIX(ShowWinners);
    bool victory = JsonDataHelper::GetBoolFromInt((*BattleReportJsonData)["result"], "victory");
    for (const Ref<Actor>& actor : victory ? OurArmyActorList : EnemyActorList) {
        if (!actor->HealthController->IsAlive()) continue;
        actor->BuffStateController->CleanAllBuff();
        actor->PlayAnimation("win");
    }
    const std::size_t winner = victory ? 0 : 1;
    for (std::size_t side = 0; side < PetActorDict.size(); ++side)
        if (PetActorDict[side]) PetActorDict[side]->SetActive(side == winner);
}

// ---- Actors
Ref<Actor> BattleController::GetActorByPosId(int posId) const {
    HOTFIX(GetActorByPosId, posId);
    auto found = AllActorDict.find(posId);
    if (found == AllActorDict.end()) throw std::runtime_error("no actor on position " + std::to_string(posId));
    return found->second;
}

Ref<Actor> BattleController::GetPetActorByForceId(int forceId) const {
    HOTFIX(GetPetActorByForceId, forceId);
    return forceId == 0 || forceId == 1 ? PetActorDict[static_cast<std::size_t>(forceId)] : Ref<Actor>();
}

Ref<Actor> BattleController::SearchActor(std::string appellation) {
    HOTFIX(SearchActor, appellation);
    if (std::optional<int> posId = ParseInt(appellation)) return GetActorByPosId(*posId);
    return BattleStage::SearchActor(appellation);
}

Vec3 BattleController::GetScenePoint(ScenePointType point) {
    HOTFIX(GetScenePoint, point);
    if (point == ScenePointType::ScreenCamera) return HudCamera->node().Pos();
    const bool isActingSide = point == ScenePointType::OurArmyAll;
    const bool isOtherSide = point == ScenePointType::EnemyAll;
    if (!isActingSide && !isOtherSide) return WorldOrigin->Pos();
    switch (ScriptParser->WhoAttackRound) {
        case EWhoRound::LeftRound: return isActingSide ? LeftPosition : RightPosition;
        case EWhoRound::RightRound: return isActingSide ? RightPosition : LeftPosition;
        default: return Vec3(0);
    }
}

void BattleController::AddSkillEvent(Ref<Actor> sender, std::string name) {
    HOTFIX(AddSkillEvent, sender, name);
    ScriptParser->AddSkillEvent(sender, name);
}

// ---- For the guide
bool WaitForIntoBattle::Check() {
    HOTFIX(Check);
    if (!LoadScene::Active) return false;
    if (LoadScene::Active->TargetScene() == "BattleFeild") m_loadingStarted = true;
    if (m_loadingStarted && LoadScene::Active->CurScene() == "Main" && LoadScene::Active->TargetScene().empty()) return true;
    return BattleController::Active && LoadScene::Active->CurScene() == "BattleFeild" &&
           (BattleController::Active->m_BattleStart || BattleController::Active->m_BattleFinished);
}

bool WaitForBattleFinished::Check() {
    HOTFIX(Check);
    return LoadScene::Active && !BattleController::Active && LoadScene::Active->CurScene() == "Main";
}
