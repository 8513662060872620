#include "loading/LoadScene.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "core/SoundManager.h"
#include "core/SysDialog.h"
#include "data/GameData.h"
#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "hotpatch/Hotfix.h"
#include "loading/LoadManager.h"
#include "platform/assets/AssetKind.h"
#include "platform/base/Format.h"
#include "platform/base/Random.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"

STATIC_FIELDS(LoadScene, onBattleBefore, onBattleAfter, battle, sceneLoading)

// The bar fills automatically while the scene is loading, but not to the end. The times are in seconds.
static constexpr float maxtime = 4;
static constexpr float maxprogress = 0.99F;
static constexpr float finishtime = 0.1F;  // to fill the rest when the scene is ready
static constexpr float hidetime = 0.1F;  // until the screen is hidden after that

void LoadScene::Awake() {
    HOTFIX(Awake);
    if (Active) Active->node().Destroy();
    Active = this;
    m_LoginBg->SetActive(false);
    m_LoadingTip->SetActive(false);
    m_StartRoot->SetActive(false);
    [[maybe_unused]] static const int listens = Scenes::onLoaded().Subscribe(&LoadScene::OnSceneLoaded);
}

void LoadScene::ChangeParent(const Ref<Node>& parent) {
    HOTFIX(ChangeParent, parent);
    node().SetParent(parent);
}

void LoadScene::UseLoginImage() {
    HOTFIX(UseLoginImage);
    auto sprite = FindAsset(PointerTo<Sprite>, "Assets/ArtRes/LoginBg/login.jpg").As<Sprite>();
    if (Ref<Image> image = m_LoginBg->Get<Image>(); image && sprite) image->SetSprite(sprite);
}

// ---- Display
void LoadScene::SetProgress(float pg) {
    HOTFIX(SetProgress, pg);
    m_Slider->SetValue(pg);
    m_SliderValue->text = Fixed(pg * 100, 1) + "%";
}

void LoadScene::SetProgressText(int id) {
    HOTFIX(SetProgressText, id);
    ShowProgressText(id >= 0);
    m_ProgressLabel->text = Global::TextOf(id);
    if (id >= 0) ShowStartText(false);
}

void LoadScene::ShowProgressBar(bool flag) {
    HOTFIX(ShowProgressBar, flag);
    m_Slider->SetActive(flag);
    if (flag) SetProgress(0);
}

void LoadScene::ShowProgressText(bool flag) {
    HOTFIX(ShowProgressText, flag);
    m_ProgressLabel->SetActive(flag);
}

void LoadScene::ShowStartText(bool flag) {
    HOTFIX(ShowStartText, flag);
    m_StartRoot->SetActive(flag);
    m_StartLabel->text = Global::GetString(1097);  // "Tap to start"; set here, as the texts are loaded after this screen
}

void LoadScene::ShowTip() {
    HOTFIX(ShowTip);
    auto table = TableWrapper<LoadingTipsData>::Instance;
    if (!table || table->GetDictionary().empty()) return SetProgressText(-1);
    const std::vector<LoadingTipsData>& tips = table->GetDictionary();
    SetProgressText(tips[static_cast<std::size_t>(Random::Int(0, static_cast<int>(tips.size())))].ID);
}

// ---- Changing the scene
void LoadScene::ChangeScene(std::string name, bool progress, bool isEnterGame) {
    HOTFIX_STATIC(LoadScene, ChangeScene, name, progress, isEnterGame);
    if (!Active) return Log::Warning("cannot change to " + name + ": there is no loading screen");
    if (std::exchange(sceneLoading, true)) return;
    if (SoundManager::Active) SoundManager::Active->StopAll(false);
    LoadScene& screen = *Active;
    screen.m_hide.Stop();
    screen.m_TargetScene = name;
    screen.m_LoginBg->SetActive(true);
    screen.SetActive(true);
    screen.node().GetOrAdd<GroupAlpha>()->alpha = screen.m_CurScene == "Story" ? 0 : 1;  // the city is ready behind it
    screen.ShowProgressBar(true);
    screen.ShowTip();
    screen.m_LoadingTip->SetActive(true);
    screen.m_LoadingTip->text = Global::GetString(30011);  // "The first time may take a while"
    screen.m_refresh = !progress;
    screen.m_finish = false;
    screen.m_time = 0;
    screen.StartRoutine(screen.LateChangeScene(std::move(name), isEnterGame));
}

static bool IsCityLoaded() {
    auto scenes = Scenes::Loaded();
    return std::any_of(scenes.begin(), scenes.end(), [](const Ref<Scene>& scene) { return scene->name == "Main"; });
}

Routine LoadScene::LateChangeScene(std::string name, bool isEnterGame) {
    HOTFIX_ROUTINE(LateChangeScene, name, isEnterGame);
    co_await EndOfFrame();  // lets the screen appear before the heavy work
    if (name == "Main" && IsCityLoaded()) {
        if (!isEnterGame) GameManager::ReleaseMemoryCache(true, true);
        StartRoutine(_Change2Main());
    } else if (name == "Main") {
        if (Ref<GameData> data = GameManager::GameData(); data && data->m_loadingtip) {
            ShowProgressBar(false);
            SetProgressText(-1);
            m_LoadingTip->text = Global::GetString(30029);  // "On the way to the city…"
        }
        co_await LoadManager::LoadScene("Main", false);
        if (!IsCityLoaded()) AbortLoading();
    } else if (name == "BattleFeild") StartRoutine(EnterBattle());
    else if (name == "Story") StartRoutine(EnterStory());
    else sceneLoading = false;
}

Routine LoadScene::EnterBattle() {
    HOTFIX_ROUTINE(EnterBattle);
    onBattleBefore.Raise();
    co_await _DestroyLastBattle();
    GameManager::ReleaseMemoryCache(true, true);
    co_await LoadManager::LoadScene("BattleFeild", true);
    if (battle) co_return;
    Log::Error("the battle's scene could not be loaded");  // return to the city instead of waiting forever
    m_TargetScene = "Main";
    co_await _Change2Main();
}

// Loads the story on top of the city.
Routine LoadScene::EnterStory() {
    HOTFIX_ROUTINE(EnterStory);
    if (!IsCityLoaded()) co_await LoadManager::LoadScene("Main", false);
    if (!IsCityLoaded()) co_return AbortLoading();
    co_await LoadManager::LoadScene("Story", true);
    if (!battle) m_TargetScene = "Main";
    Finish();
}

Routine LoadScene::_DestroyLastBattle() {
    HOTFIX_ROUTINE(_DestroyLastBattle);
    if (!battle) co_return;
    auto unload = Scenes::Unload(battle);
    co_await unload;
}

Routine LoadScene::_Change2Main() {
    HOTFIX_ROUTINE(_Change2Main);
    co_await _DestroyLastBattle();
    onBattleAfter.Raise();
    Memory::FreeUnused();
    Finish();
    sceneLoading = false;
}

void LoadScene::OnSceneLoaded(Scene& scene, bool added) {
    HOTFIX_STATIC(LoadScene, OnSceneLoaded, scene, added);
    if (added) {
        battle = scene;
        Scenes::Activate(scene);
    }
    sceneLoading = false;
}

// ---- Finishing
void LoadScene::Finish() {
    HOTFIX(Finish);
    m_finishpg = m_Slider->Value();
    m_time = 0;
    m_finish = m_refresh = true;
    if (!m_TargetScene.empty()) m_CurScene = std::exchange(m_TargetScene, "");  // the city's window may call Finish a second time
    if (m_CurScene == "Update") m_LoginBg->SetActive(true);
}

void LoadScene::AbortLoading() {
    HOTFIX_STATIC(LoadScene, AbortLoading);
    Log::Error("the city cannot be opened");
    constexpr int kCityCannotBeOpened = 1100104;  // id of the text
    SysDialog::ShowMsgBox1(kCityCannotBeOpened, {GameManager::Manager(), [] { GameManager::GotoUpdate(false); }});
}

void LoadScene::AbortLoading(const std::string& file) {
    HOTFIX_STATIC(LoadScene, AbortLoading, file);
    Log::Error(file + " has unexpected content");
    SysDialog::ReportUnusableFile(file, {GameManager::Manager(), [] { GameManager::GotoUpdate(false); }});
}

void LoadScene::Update() {
    HOTFIX(Update);
    if (!m_refresh) return;
    const float from = m_finish ? m_finishpg : 0;
    const float to = m_finish ? 1 : maxprogress;
    const float length = m_finish ? finishtime : maxtime;
    const bool elapsed = m_time >= length;
    m_time += Clock::realDelta;
    if (!elapsed) return SetProgress(std::lerp(from, to, std::min(m_time / length, 1.0F)));
    if (!m_finish) return;
    m_refresh = false;
    SetProgress(1);
    m_hide = StartRoutine(DelayHide(hidetime));
}

Routine LoadScene::DelayHide(float time) {
    HOTFIX_ROUTINE(DelayHide, time);
    co_await RealSeconds(time);  // real time, as a guide may pause the battle at its very start
    Memory::Collect();
    SetActive(false);
}
