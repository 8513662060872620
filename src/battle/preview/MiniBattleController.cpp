/*
 * Plays a small endless fight of a hero team against one enemy in a part of the screen.
 * StartBattle loads the actors and the prefabs for the skills in routines, which then write three
 * reports: an attack, a kill and a new enemy. Update plays these line by line through
 * MiniScriptParser and makes a new set after the last one. While the heroes run to the next enemy,
 * waitforRun holds Update back. StopBattle ends the routines and removes what was loaded, but
 * keeps the chosen teams, so StartBattle without arguments can begin again.
 */
#include "battle/preview/MiniBattleController.h"

#include "battle/Actor.h"
#include "battle/BattleResourcesManager.h"
#include "battle/actor/AnimationController.h"
#include "battle/preview/MiniScriptParser.h"
#include "battle/rendering/ShadowProjector.h"
#include "core/GameManager.h"
#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "data/tables/StageTables.h"
#include "platform/assets/Template.h"
#include "platform/base/Random.h"
#include "platform/device/Screen.h"
#include "platform/render/Bloom.h"
#include "platform/render/Camera.h"
#include "platform/render/HoldFrame.h"
#include "ui/stage/UI3DHelper.h"

MiniBattleController::MiniBattleController() = default;
MiniBattleController::~MiniBattleController() = default;

void MiniBattleController::Awake() {
    HOTFIX(Awake);
    Active = this;
    // The leading :: is needed because the member has the same name as its type.
    MiniScriptParser = MakeOwned<::MiniScriptParser>(*this);
    _camera = node().GetOrAdd<Camera>();
    _camera->SetEnabled(false);
}

void MiniBattleController::OnDestroy() {
    HOTFIX(OnDestroy);
    DestroyInitObjRes();
}

void MiniBattleController::Resize() {
    HOTFIX(Resize);
    if (m_screenWidth == Screen::width && m_screenHeight == Screen::height) return;
    m_screenWidth = Screen::width;
    m_screenHeight = Screen::height;
    const auto screenWidth = static_cast<float>(m_screenWidth);
    const auto screenHeight = static_cast<float>(m_screenHeight);
    // Fits a layout of 1920 x 1080 into the screen. At 2400 x 1080 the smaller ratio is 1, so with
    // offx 0 and width 400 the left edge is at 1200 - 200 = 1000 pixels, about 0.417 of the
    // screen.
    float scale = std::min(screenWidth / 1920, screenHeight / 1080);
    float left = static_cast<float>(m_screenWidth / 2) + (offx - width / 2) * scale;
    float bottom = static_cast<float>(m_screenHeight / 2) + (offy - height / 2) * scale;
    _camera->area = {left / screenWidth, bottom / screenHeight, width * scale / screenWidth, height * scale / screenHeight};
}

// ---- Start
void MiniBattleController::StartBattle(std::vector<int> heroIds, std::vector<int> enemyIds) {
    HOTFIX(StartBattle, heroIds, enemyIds);
    if (_start) return;
    // The index EnemySlot belongs to the enemy, so heroes beyond the slots before it are dropped.
    heroIds.resize(std::min<std::size_t>(heroIds.size(), EnemySlot));
    lastid = heroIds;
    CreateEnemyIDAndScalingFactor(enemyIds);
    StartBattle();
}

void MiniBattleController::StartBattle() {
    HOTFIX(StartBattle);
    if (_start || lastid.empty() || _availableEnemies.empty()) return;  // heroes or enemies may not be known yet
    // Set before the routine starts, so a second call during loading does nothing.
    _start = true;
    StartRoutine(_StartBattle());
}

// Ids without a row are skipped. The list can therefore end up empty, and StartBattle then does
// not start, which keeps the random pick below from throwing.
void MiniBattleController::CreateEnemyIDAndScalingFactor(const std::vector<int>& enemyIds) {
    HOTFIX(CreateEnemyIDAndScalingFactor, enemyIds);
    _availableEnemies.clear();
    for (int id : enemyIds)
        if (auto enemy = TableWrapper<EnemyData>::Instance->GetData(id))
            _availableEnemies.push_back({enemy->HeroId, GetEnemyScale(id)});
}

MiniBattleController::Enemy MiniBattleController::GetRandomEnmeyActorIDAndScalingFactor() const {
    HOTFIX(GetRandomEnmeyActorIDAndScalingFactor);
    return _availableEnemies.at(Random::Int(0, static_cast<int>(_availableEnemies.size())));
}

void MiniBattleController::SetBattleLighting(bool battle) {
    HOTFIX(SetBattleLighting, battle);
    if (Ref<UI3DHelper> stage = UI3DHelper::GetInstance()) stage->ChangeLight(battle);
    if (m_Shadow) m_Shadow->SetActive(battle);
    if (Ref<Bloom> bloom = node().Get<Bloom>()) bloom->SetEnabled(needPostEffects && GameManager::enableHD());
}

// Starts the battle once all actors are loaded. StopBattle ends this routine, so that no actors appear afterwards.
Routine MiniBattleController::_StartBattle() {
    HOTFIX_ROUTINE(_StartBattle);
    const HoldFrame hold;  // otherwise the field would be empty for a moment
    SetBattleLighting(true);
    std::vector<RoutineRef> actors;
    for (int i = 0; i < static_cast<int>(lastid.size()); ++i) actors.push_back(StartRoutine(InitActor(lastid[i], i, 1)));
    Enemy enemy = GetRandomEnmeyActorIDAndScalingFactor();
    actors.push_back(StartRoutine(InitActor(enemy.HeroId, EnemySlot, enemy.ScalingFactor)));
    co_await PreLoadSkillRes(lastid);
    for (const RoutineRef& actor : actors) co_await actor;
    // A hero or enemy that could not be loaded leaves its slot empty. Without at least one hero
    // and the enemy no reports are made, and _start stays true until StopBattle.
    if (Attackers().empty() || !_actors[EnemySlot]) co_return;
    const bool isFullTeam = lastid.size() == EnemySlot;
    CreateReports(isFullTeam);  // in a smaller team, the first hero begins
    if (!_pause) PlayBattle();
}

Routine MiniBattleController::InitActor(int heroId, int slot, float scalingFactor) {
    HOTFIX_ROUTINE(InitActor, heroId, slot, scalingFactor);
    auto hero = TableWrapper<HeroData>::Instance->GetData(heroId);
    if (!hero) co_return;
    auto load = m_loads.Load<Template>(BattleResourcesManager::SupplementPath(hero->Prefab));
    co_await load;
    if (!load.Result()) co_return;
    Ref<Node> slotNode = Transforms.at(slot);
    Ref<Node> made = load.Result()->Make();
    made->SetPos(slotNode->Pos());
    // The slot's old actor stays until the new one has been loaded and made, so the place does not
    // stand empty during the load.
    if (Ref<Actor> last = _actors.at(slot)) last->node().Destroy();  // still there if it was not killed
    Ref<Actor> actor = made->Get<Actor>();
    // Entered before Init, so that DestroyInitObjRes finds the actor even if the battle stops
    // while Init is running.
    _actors.at(slot) = actor;
    actor->Stage = this;
    co_await actor->Init(heroId, slot, slot == EnemySlot, false);
    // The actor may have been destroyed during the wait.
    if (!actor) co_return;
    actor->AnimationController->MIniBattleAnimationSpeed();
    actor->SetTransform(slotNode, scalingFactor);
    actor->SetShadowPoint(m_Shadow ? m_Shadow->Type : ShadowType::Point);
    actor->node().SetRot(slotNode->Rot());
}

Routine MiniBattleController::PreLoadSkillRes(std::vector<int> heroIds) {
    HOTFIX_ROUTINE(PreLoadSkillRes, heroIds);
    // The scripts come first because the paths of the prefabs are read from them.
    co_await MiniScriptParser->LoadScripts(heroIds);
    std::vector<std::string> paths = MiniScriptParser->GetSkillResPaths();
    paths.push_back(chuxianEffectPath);
    std::map<std::string, Coroutine<Ref<Template>>> loads;
    for (const std::string& path : paths)
        loads.emplace(path, m_loads.Load<Template>(BattleResourcesManager::SupplementPath(path)));
    for (auto& [path, load] : loads) {
        co_await load;
        // A prefab that failed to load gets no entry: FindPrefab then returns null, while
        // GetSkillTemplate throws.
        if (load.Result()) SkillPrefabDict[path] = load.Result();
    }
}

// ---- Show, hide, stop
bool MiniBattleController::isStart() const {
    HOTFIX(isStart);
    return _start;
}

void MiniBattleController::PlayBattle() {
    HOTFIX(PlayBattle);
    if (!_start) return;
    _pause = false;
    if (BattleReports.empty()) return;  // still loading
    _runScript = true;
    _camera->SetEnabled(true);
}

// Hides the battle by switching its camera off. During loading, _pause also keeps _StartBattle
// from playing the finished reports; later it keeps DynamicInitActor from raising onNewEnemy.
// _runScript is left as it is, so a script that has begun plays on unseen.
void MiniBattleController::PauseBattle() {
    HOTFIX(PauseBattle);
    _pause = true;
    _camera->SetEnabled(false);
}

void MiniBattleController::StopBattle() {
    HOTFIX(StopBattle);
    SetBattleLighting(false);
    StopRoutines();
    // StopRoutines has cut PlayActorRun off, so the listeners hear of the end of the run from
    // here. In the last half second of a run they have already been told and get it twice.
    if (!waitforRun) onRun.Raise(false);
    _start = _pause = _runScript = m_failed = false;
    waitforRun = true;
    _camera->SetEnabled(false);
    BattleReports.clear();
    scriptIndex = 0;
    DestroyInitObjRes();
}

void MiniBattleController::DestroyInitObjRes() {
    HOTFIX(DestroyInitObjRes);
    RemoveAllActorsByCreated(true);
    for (Ref<Actor>& actor : _actors)
        if (Ref<Actor> removed = std::exchange(actor, {})) removed->node().Destroy();
    MiniScriptParser->Clear();
    SkillPrefabDict.clear();
    m_loads.Clear();
}

// ---- Playback
void MiniBattleController::Update() {
    HOTFIX(Update);
    Resize();
    // waitforRun is false during a run and true otherwise.
    if (!_runScript || !waitforRun) return;
    try {
        PlayLines();
    } catch (const std::exception& error) {
        MiniScriptParser->Clear();  // continues with the next line
        // Logs the first error of a battle and no later ones, since the same line can fail again
        // in each round. StopBattle resets the flag.
        if (!std::exchange(m_failed, true)) Log::Exception(error.what(), node());
    }
}

void MiniBattleController::PlayLines() {
    HOTFIX(PlayLines);
    static constexpr double kTimeoutSeconds = 15;  // an expected animation event may never arrive
    if (MiniScriptParser->CheckFinished()) NextLine();
    MiniScriptParser->Execute();
    m_lineTime += Clock::delta;
    if (m_lineTime > kTimeoutSeconds) MiniScriptParser->Clear();
}

void MiniBattleController::NextLine() {
    HOTFIX(NextLine);
    m_lineTime = 0;
    // The index can lie beyond the end, as SkipNextLine raises it without a check. From the second
    // set on, the senders are random in smaller teams too.
    if (scriptIndex >= static_cast<int>(BattleReports.size())) {
        scriptIndex = 0;
        CreateReports(true);
    }
    MiniBattleReport line = BattleReports.at(scriptIndex++);
    if (line.Type == MiniBattleReport::Spwan) StartRoutine(PlayActorRun());
    MiniScriptParser->LoadRoundReport(line);
}

void MiniBattleController::SkipNextLine() {
    // scriptIndex already points to the line after the current one. During the attack it is 1, so
    // it becomes 2 and the kill is left out.
    HOTFIX(SkipNextLine);
    ++scriptIndex;
}

std::vector<std::string> MiniBattleController::Attackers() const {
    HOTFIX(Attackers);
    std::vector<std::string> present;
    for (int i = 0; i < EnemySlot; ++i)
        if (_actors[i]) present.push_back(std::to_string(i));
    return present;
}

// Needs at least one hero, as at would throw otherwise. With heroes in slots 0 and 2 the two
// senders are drawn separately from "0" and "2" and may be the same; without randomSenders both
// are "0".
void MiniBattleController::CreateReports(bool randomSenders) {
    HOTFIX(CreateReports, randomSenders);
    std::vector<std::string> attackers = Attackers();
    auto pickAttacker = [&] { return attackers.at(randomSenders ? Random::Int(0, static_cast<int>(attackers.size())) : 0); };
    std::string first = pickAttacker();
    std::string second = pickAttacker();
    std::string enemy = std::to_string(EnemySlot);
    BattleReports = {
        {MiniBattleReport::Attack, first, enemy}, {MiniBattleReport::Kill, second, enemy}, {MiniBattleReport::Spwan, "", enemy}};
}

void MiniBattleController::PlayHeroAnimations(std::string animation) {
    HOTFIX(PlayHeroAnimations, animation);
    for (int i = 0; i < EnemySlot; ++i)
        if (_actors[i]) _actors[i]->PlayAnimation(animation);
}

Routine MiniBattleController::PlayActorRun() {
    HOTFIX_ROUTINE(PlayActorRun);
    waitforRun = false;
    onRun.Raise(true);
    PlayHeroAnimations("run");
    co_await Seconds(3);
    PlayHeroAnimations("idle");
    onRun.Raise(false);
    co_await Seconds(0.5);
    waitforRun = true;
}

Routine MiniBattleController::DynamicInitActor() {
    HOTFIX_ROUTINE(DynamicInitActor);
    // Equals the 3 + 0.5 seconds of PlayActorRun: if both start together, the enemy comes in when
    // the heroes have stopped.
    co_await Seconds(3.5);
    if (Ref<Template> light = FindPrefab(chuxianEffectPath)) {
        Ref<Node> made = light->Make();
        made->SetPos(Transforms.at(EnemySlot)->Pos());
        AddActorByCreated("chuxian", made->GetOrAdd<Actor>());
    }
    if (!_pause) onNewEnemy.Raise();
    Enemy enemy = GetRandomEnmeyActorIDAndScalingFactor();
    co_await InitActor(enemy.HeroId, EnemySlot, enemy.ScalingFactor);
}

// ---- For skill scripts
Ref<Actor> MiniBattleController::GetActorByPosId(std::string posId) const {
    HOTFIX(GetActorByPosId, posId);
    // One digit from 0 to 6 is taken as a slot. Another name, such as "10", gives null, and
    // SearchActor then passes it on to BattleStage.
    const bool isPosition = posId.size() == 1 && posId[0] >= '0' && posId[0] <= '6';
    return isPosition ? _actors[posId[0] - '0'] : Ref<Actor>();
}

Ref<Actor> MiniBattleController::SearchActor(std::string appellation) {
    HOTFIX(SearchActor, appellation);
    if (Ref<Actor> fighter = GetActorByPosId(appellation)) return fighter;
    return BattleStage::SearchActor(appellation);
}

Vec3 MiniBattleController::GetScenePoint(ScenePointType point) {
    HOTFIX(GetScenePoint, point);
    return Vec3(0);
}

void MiniBattleController::AddSkillEvent(Ref<Actor> sender, std::string name) {
    HOTFIX(AddSkillEvent, sender, name);
    // Events that arrive after StopBattle are ignored.
    if (_start) MiniScriptParser->AddSkillEvent(sender, name);
}

Ref<Template> MiniBattleController::FindPrefab(const std::string& path) const {
    HOTFIX(FindPrefab, path);
    auto found = SkillPrefabDict.find(path);
    return found == SkillPrefabDict.end() ? Ref<Template>() : found->second;
}

Ref<Template> MiniBattleController::GetSkillTemplate(std::string path) {
    HOTFIX(GetSkillTemplate, path);
    return SkillPrefabDict.at(path);
}
