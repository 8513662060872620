#include "features/main/MainScene.h"

#include "core/GameManager.h"
#include "core/LoadScene.h"
#include "core/UISound.h"
#include "data/PlayerData.h"
#include "net/NetGameManager.h"
#include "platform/assets/Template.h"

STATIC_FIELDS(MainScene, Active)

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
    if (GameManager::GameNet()->port() > 0) StartRoutine(WaitForPlayer());  // else the scene was opened by itself
}
// What the server says of the player may come after its word that the player is in; or it can't be read.
Routine MainScene::WaitForPlayer() {
    HOTFIX_ROUTINE(WaitForPlayer);
    constexpr double kLongest = 10;
    const double end = Clock::Now() + kLongest;
    auto known = [] { return GameManager::PlayerData()->m_gid != 0; };
    auto over = [&] { return known() || Clock::Now() > end; };
    co_await Until(over);
    if (known())
        co_await OpenCity();
    else
        LoadScene::GiveUp();
}
Routine MainScene::OpenCity() {
    HOTFIX_ROUTINE(OpenCity);
    if (!SoundManager::Active) {
        Loads sounds;
        auto load = LoadManager::LoadUIPrefab(UIFormConst::Sound, sounds);
        co_await load;
        if (load.Result()) load.Result()->Make();
        sounds.HandOver();  // they stay for the whole run
    }
    if (Ref<UIManager> windows = UIManager::GetInstance()) co_await windows->Preload(GameManager::PlayerData()->m_level);
    UIManager::ShowMainUI(UIFormConst::MainUIPanel);
}

// ---- A fight begins, and is over
void MainScene::ChangeBattleBefore() {
    HOTFIX(ChangeBattleBefore);
    UIManager::ChangeSceneBefore();
    mainRoot->SetActive(false);
}
void MainScene::ChangeBattleAfter() {
    HOTFIX(ChangeBattleAfter);
    mainRoot->SetActive(true);
    UIManager::ChangeSceneAfter();
    if (usound) usound->PlaySound(-1);
}

// ---- What decorates the city
Routine MainSceneController::StartLoadItem() {
    HOTFIX_ROUTINE(StartLoadItem);
    for (std::size_t i = 0; i < m_ItemDatas.size(); ++i) co_await LoadItem(m_ItemDatas.at(i));
}
Routine MainSceneController::LoadItem(MainSceneItemData item) {
    HOTFIX_ROUTINE(LoadItem, item);
    auto load = m_loads.Load<Template>("Assets/Prefabs/MainScene/" + item.ItemName + ".prefab");
    co_await load;
    if (!load.Result()) co_return;
    Ref<Node> made = load.Result()->Make(node());
    made->SetLocalPos(item.Pos);
    made->SetAngles(item.Angle);
    made->SetLocalScale(item.Scale);
}
