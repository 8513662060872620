// The window manager's main window, preloading, release of closed windows, and its watch over the frame rate.
#include "core/GameManager.h"
#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "loading/LoadScene.h"
#include "platform/assets/Template.h"
#include "ui/UIManager.h"
#include "ui/stage/UI3DHelper.h"

void UIManager::ShowMainUI(int id) {
    HOTFIX_STATIC(UIManager, ShowMainUI, id);
    if (Ref<UIManager> ui = GetInstance()) ui->StartRoutine(ui->_ShowMainUI(id));
}
Routine UIManager::_ShowMainUI(int id) {
    HOTFIX_ROUTINE(_ShowMainUI, id);
    InputLock lock(this);
    m_mainUI = id;
    m_showAnimation = false;
    co_await LoadBg3DFormAsync();
    Args none;
    co_await internal_ShowUIForms(id, none);
    isCanMove = true;  // also for the guide's first step
    m_showAnimation = true;
    if (!Main()) {
        LoadScene::GiveUp();
        co_return;
    }
    if (LoadScene::Active) LoadScene::Active->Finish();
}
Routine UIManager::LoadBg3DFormAsync() {
    HOTFIX_ROUTINE(LoadBg3DFormAsync);
    auto load = LoadManager::Load3DPrefab(m_city);
    co_await load;
    if (!load.Result()) co_return;
    Ref<Node> scene = load.Result()->Make();
    scene->name = "MainScene";
    if (Ref<UI3DHelper> helper = UI3DHelper::GetInstance()) scene->SetParent(helper->m_transNormal3D->Parent()->Parent());
    if (Ref<MainSceneLoader> loader = scene->Get<MainSceneLoader>()) co_await loader->StartLoadItem();
}

// ---- Preloading
Routine UIManager::Preload(int lv) {
    HOTFIX_ROUTINE(Preload, lv);
    if (m_preload) co_return;
    std::vector<RoutineRef> loads;
    for (const ABData& row : TableWrapper<ABData>::Instance->GetDictionary())
        if (row.Type == 2 && row.Lv <= lv) loads.push_back(StartRoutine(PreLoadAsync(row.ID)));
    for (const RoutineRef& load : loads) co_await load;  // one that fails is over as well
    m_preload = true;
}
Routine UIManager::PreLoadAsync(int id) {
    HOTFIX_ROUTINE(PreLoadAsync, id);
    if (Find(id) || m_loading.contains(id)) co_return;
    co_await LoadUIFormAsync(id);
    Ref<UIBaseForm> window = Find(id);
    if (!window) co_return;
    window->HideWhenPreload();
    window->SetActive(false);
    _dictALLCount[id] = 0;
}

// ---- Release
std::vector<Ref<UIBaseForm>> UIManager::ClosedForms() const {
    HOTFIX(ClosedForms);
    std::vector<Ref<UIBaseForm>> closed;
    for (const auto& [id, form] : _dictALLUIForms)
        if (id != m_mainUI && form->m_inShowIndex == -1 && !(m_opening && m_opening->id == id)) closed.push_back(form);
    return closed;
}
void UIManager::Release(const Ref<UIBaseForm>& form) {
    HOTFIX(Release, form);
    int id = form->Id;
    _dictALLUIForms.erase(id);
    form->node().Destroy();
    m_prefabs.erase(id);
}
void UIManager::ReleaseCache() {
    HOTFIX_STATIC(UIManager, ReleaseCache);
    if (Ref<UIManager> ui = GetInstance()) ui->ReleaseUI();
}
void UIManager::ReleaseUI() {
    HOTFIX(ReleaseUI);
    for (const Ref<UIBaseForm>& form : ClosedForms()) Release(form);
}
void UIManager::ForceReleaseUI() {
    HOTFIX(ForceReleaseUI);
    static constexpr std::size_t kAtOnce = 5;
    std::vector<Ref<UIBaseForm>> closed = ClosedForms();
    std::stable_sort(closed.begin(), closed.end(), [this](const auto& a, const auto& b) { return _dictALLCount[a->Id] < _dictALLCount[b->Id]; });
    for (std::size_t i = 0; i < std::min(kAtOnce, closed.size()); ++i) Release(closed[i]);
}

// ---- The frame rate, in blocks of fifty seconds: a slow device adapts its screen
void UIManager::Update() {
    HOTFIX(Update);
    if (!GameManager::enableAdapt()) WatchFrameRate();
}
void UIManager::WatchFrameRate() {
    HOTFIX(WatchFrameRate);
    ++frameCount;
    timePassed += Clock::realDelta;
    if (timePassed <= 1) return;
    total += static_cast<float>(frameCount) / timePassed;
    timePassed = 0;
    frameCount = 0;
    if (++count < 50) return;
    if (total / static_cast<float>(count) < 15) {
        GameManager::SetEnableAdapt(true);
        doAdapt();
    }
    total = 0;
    count = 0;
}
void UIManager::doAdapt() { HOTFIX(doAdapt); }  // the screen's own scalers do all that is needed
