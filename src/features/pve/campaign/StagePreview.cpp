/*
 * Loads the small battle on first use and starts it with the given heroes and enemies. Begin
 * stores both lists and starts a routine that loads the scene if needed and then starts the fight;
 * Play, Pause and Stop work through m_paused, m_heroes and that routine, so they also take effect
 * during the load. SetBackground has to come before the first load, because only LoadBattle moves
 * the background into the battle's scene.
 */
#include "features/pve/campaign/StagePreview.h"

#include "battle/preview/MiniBattleController.h"
#include "battle/rendering/ShadowProjector.h"
#include "loading/LoadScene.h"
#include "platform/assets/Template.h"
#include "platform/motion/Clip.h"
#include "platform/render/HoldFrame.h"

void StagePreview::Awake() {
    HOTFIX(Awake);
    LoadScene::onBattleBefore.Subscribe(this, &StagePreview::StopForFight);
}

void StagePreview::OnDestroy() {
    HOTFIX(OnDestroy);
    if (m_background) m_background->Destroy();
    if (m_battle) m_battle->node().Destroy();
}

// ---- The scene
Routine StagePreview::LoadBattle() {
    HOTFIX_ROUTINE(LoadBattle);
    if (m_battle) co_return;
    auto load = m_loads.Load<Template>("Assets/Prefabs/Battle/MiniBattle.prefab");
    co_await load;
    // A failed load leaves m_battle null, so the next Begin tries again.
    if (!load.Result()) co_return;
    m_battle = load.Result()->Make()->Get<MiniBattleController>();
    m_battle->onRun.Subscribe(this, &StagePreview::SetRunning);
    m_battle->onNewEnemy.Subscribe(this, &StagePreview::NotifyNewEnemy);
    m_backdrop = m_battle->node().Child("Backdrop");
    if (Ref<Node> scenery = m_battle->node().Search("Scenery"); scenery && m_background) m_background->SetParent(scenery);
    // ShowBackground may have run before m_backdrop existed, so the new node takes over the state
    // of the background.
    if (m_backdrop && m_background) m_backdrop->SetActive(m_background->Active());
}

void StagePreview::SetBackground(Ref<Node> background, std::vector<Ref<ClipPlayer>> scenery) {
    HOTFIX(SetBackground, background, scenery);
    m_background = background;
    m_scenery = scenery;
    SetRunning(false);
}

void StagePreview::ShowBackground(bool shown) {
    HOTFIX(ShowBackground, shown);
    for (const Ref<Node>& node : {m_background, m_backdrop})
        if (node) node->SetActive(shown);
}

// ---- The battle
void StagePreview::Begin(std::vector<int> heroes, std::vector<int> enemies) {
    HOTFIX(Begin, heroes, enemies);
    m_heroes = heroes;
    m_enemies = enemies;
    // Ends a start that is still loading, so only the latest lists reach the battle.
    m_starting.Stop();
    m_starting = StartRoutine(StartBattle());
}

Routine StagePreview::StartBattle() {
    HOTFIX_ROUTINE(StartBattle);
    const HoldFrame hold;  // keeps the last picture until the battle loads its models
    co_await LoadBattle();
    if (!m_battle) co_return;
    m_battle->StartBattle(m_heroes, m_enemies);
    // Read after the load, since Pause may have been called while it ran.
    if (m_paused) m_battle->PauseBattle();
    else m_battle->PlayBattle();
}

void StagePreview::Play() {
    HOTFIX(Play);
    m_paused = false;
    // Stop empties m_heroes, so a Play after Stop does nothing until the next Begin.
    if (m_heroes.empty()) return;
    if (!m_battle || !m_battle->isStart()) return Begin(m_heroes, m_enemies);  // paused before it could start
    for (const Ref<ShadowProjector>& shadow : m_battle->node().Below<ShadowProjector>()) {  // the quality may have changed
        shadow->SetActive(false);
        shadow->SetActive(true);
    }
    m_battle->PlayBattle();
}

void StagePreview::Pause() {
    HOTFIX(Pause);
    m_paused = true;
    if (m_battle) m_battle->PauseBattle();
}

void StagePreview::Stop() {
    HOTFIX(Stop);
    m_heroes.clear();
    m_paused = false;
    m_starting.Stop();
    if (m_battle) m_battle->StopBattle();
}

// Called before a real fight, in which neither the small battle nor its background may be visible.
void StagePreview::StopForFight() {
    HOTFIX(StopForFight);
    Stop();
    ShowBackground(false);
}

// ---- Events of the battle
void StagePreview::SetRunning(bool running) {
    HOTFIX(SetRunning, running);
    // SetBackground also calls this with false, so the scenery stands still until the battle
    // reports that the fighters run.
    for (const Ref<ClipPlayer>& layer : m_scenery)
        if (layer) layer->SetSpeed("", running ? 1 : 0);
}

void StagePreview::NotifyNewEnemy() {
    HOTFIX(NotifyNewEnemy);
    onNewEnemy.Raise();
}
