#include "features/main/MainScene.h"

#include "core/GameManager.h"
#include "data/PlayerData.h"
#include "features/guide/StepGuide.h"
#include "features/main/UI_Main.h"
#include "features/story/StoryManager.h"
#include "loading/LoadScene.h"
#include "net/NetGameManager.h"
#include "platform/assets/Template.h"
#include "ui/GlobalUI.h"
#include "ui/UISound.h"

template struct Registered<MainSceneRes>;

void MainScene::Awake() {
    HOTFIX(Awake);
    Active = this;
    UIManager::mainRoot = mainRoot;
    LoadScene::onBattleBefore.Subscribe(this, &MainScene::ChangeBattleBefore);
    LoadScene::onBattleAfter.Subscribe(this, &MainScene::ChangeBattleAfter);
}

void MainScene::Start() {
    HOTFIX(Start);
    if (GameManager::GameNet()->port() > 0) StartRoutine(WaitForPlayer());  // otherwise the scene was opened without a server
}

// The server may send the player's data only after it has confirmed the login. The timeout is for data that cannot be read.
Routine MainScene::WaitForPlayer() {
    HOTFIX_ROUTINE(WaitForPlayer);
    constexpr double kTimeout = 10;
    const double end = Clock::Now() + kTimeout;
    auto isKnown = [] { return Player().m_gid != 0; };
    auto done = [&] { return isKnown() || Clock::Now() > end; };
    co_await Until(done);
    if (!isKnown()) co_return LoadScene::AbortLoading();
    if (Player().IsNew() && !StoryManager::IsActiveOrPending()) LoadScene::ChangeScene("Story", false, false);
    try {
        co_await OpenCity();
    } catch (const std::exception& error) {
        Log::Error(error.what());
        LoadScene::AbortLoading();
    }
}

static Routine LoadSoundTemplate() {
    if (SoundManager::Active) co_return;
    Loads sounds;
    auto load = LoadManager::LoadUIPrefab(UIFormConst::Sound, sounds);
    co_await load;
    if (!load.Result() || SoundManager::Active) co_return;  // the story and the city may both have requested the sounds
    load.Result()->Make();
    sounds.KeepLoaded();
}

Routine MainScene::LoadSounds() {
    HOTFIX_STATIC(MainScene, LoadSounds);
    return LoadSoundTemplate();
}

// Loads the tutorial's overlay before the windows, as their templates register the tutorial's steps with it.
Routine MainScene::PreloadTutorial() {
    HOTFIX_ROUTINE(PreloadTutorial);
    if (UI_GuidPanel::IsDue() && GlobalUI::Active) co_await GlobalUI::Active->PreloadTutorial();
}

Routine MainScene::OpenCity() {
    HOTFIX_ROUTINE(OpenCity);
    co_await LoadSounds();
    co_await PreloadTutorial();
    if (Ref<UIManager> windows = UIManager::GetInstance()) co_await windows->Preload(Player().m_level);
    UIManager::ShowMainUI(UIFormConst::MainUIPanel);
    auto opened = [] { return UIManager::GetInstance()->Find(static_cast<int>(UIFormConst::MainUIPanel)); };
    co_await Until(opened);
    if (!UI_Main::mInstance) LoadScene::AbortLoading("Prefabs/UI/UI_Main");
}

// ---- Beginning and end of a fight
void MainScene::ChangeBattleBefore() {
    HOTFIX(ChangeBattleBefore);
    UIManager::ChangeSceneBefore();
    mainRoot->SetActive(false);
}

void MainScene::ChangeBattleAfter() {
    HOTFIX(ChangeBattleAfter);
    mainRoot->SetActive(true);
    UIManager::ChangeSceneAfter();
    Player().m_TimerManager.NotifyAll();  // otherwise some windows still show the time from before the fight
    if (usound) usound->PlaySound(-1);
}

// ---- Decorations
Routine MainSceneController::StartLoadItem() {
    HOTFIX_ROUTINE(StartLoadItem);
    for (std::size_t i = 0; i < m_ItemDatas.size(); ++i) co_await LoadItem(m_ItemDatas.at(i));
}

Routine MainSceneController::LoadItem(MainSceneItemData item) {
    HOTFIX_ROUTINE(LoadItem, item);
    auto load = m_loads.Load<Template>("Assets/Prefabs/MainScene/" + item.ItemName + ".prefab");
    co_await load;
    if (!load.Result()) co_return;
    Ref<Node> decoration = load.Result()->Make(node());
    decoration->SetLocalPos(item.Pos);
    decoration->SetAngles(item.Angle);
    decoration->SetLocalScale(item.Scale);
}
