#include "ui/UIManager.h"

#include "core/GameManager.h"
#include "data/PlayerData.h"
#include "loading/LoadScene.h"
#include "net/LostResponse.h"
#include "net/NetGameManager.h"
#include "platform/assets/Template.h"
#include "platform/render/HoldFrame.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/EventSystem.h"
#include "ui/GlobalUI.h"
#include "ui/UIMaskManager.h"
#include "ui/aspect/UI_AutoAspect.h"
#include "ui/stage/UI3DHelper.h"
#include "ui/tips/TopTips.h"

DESCRIBED_HERE(UIManager)

STATIC_FIELDS(UIManager, isJumpMainUI, mainRoot)

static Ref<UIManager> _instance;

Ref<UIManager> UIManager::GetInstance() {
    HOTFIX_STATIC(UIManager, GetInstance);
    return _instance;
}

void UIManager::Awake() {
    HOTFIX(Awake);
    _instance = this;
    isJumpMainUI = false;  // the last session may have ended in the arena, which keeps it set while it is open
    _canvasScaler = m_transCanvas->GetOrAdd<CanvasScaler>();
    _canvasScaler->match = 1;
    GameManager::Manager()->m_reconnectEvent.Subscribe(this, &UIManager::OnReconnect);
    doAdapt();
}

void UIManager::OnDestroy() {
    HOTFIX(OnDestroy);
    _dictALLUIForms.clear();  // the windows are destroyed with the scene
    m_prefabs.clear();
}

Ref<UIBaseForm> UIManager::Find(int id) const {
    HOTFIX(Find, id);
    auto found = _dictALLUIForms.find(id);
    return found == _dictALLUIForms.end() ? Ref<UIBaseForm>() : found->second;
}

std::vector<int> UIManager::Shown() const {
    HOTFIX(Shown);
    std::vector<int> ids;
    for (const Ref<UIBaseForm>& form : _listShowUIForms) ids.push_back(form->Id);
    return ids;
}

// Returns the template's event system, or the current one if the template has none.
static Ref<EventSystem> InputOf(const Ref<EventSystem>& fromTemplate) {
    return fromTemplate ? fromTemplate : EventSystem::Current();
}

void UIManager::Lock() {
    HOTFIX(Lock);
    ++m_locks;
    if (m_locks == 1) InputOf(m_es)->SetEnabled(false);
}

void UIManager::unLock() {
    HOTFIX(unLock);
    --m_locks;
    if (m_locks == 0) InputOf(m_es)->SetEnabled(true);
}

// ---- Show
void UIManager::ShowUIForms(int id, Args data) {
    HOTFIX_STATIC(UIManager, ShowUIForms, id, data);
    if (!_instance) return;
    if (_instance->m_changed) _instance->m_changedUI = UIJumpParams::create(id, data);
    else _instance->StartRoutine(_instance->_ShowUIForms(id, data));
}

// Keeps the last frame on the screen until the new window has its content: lists and pictures arrive in the next frame, server
// responses a few frames later.
static Routine KeepLastFrame() {
    constexpr int kMaxFrames = 6;
    const HoldFrame hold;
    for (int frame = 0; frame < kMaxFrames; ++frame) {
        co_await NextFrame();
        if (!NetGameManager::HasPendingRequest()) co_return;
    }
}

Routine UIManager::_ShowUIForms(int id, Args data) {
    HOTFIX_ROUTINE(_ShowUIForms, id, data);
    InputLock lock(this);
    co_await internal_ShowUIForms(id, data);
    StartRoutine(KeepLastFrame());
    co_await NextFrame();
}

Routine UIManager::internal_ShowUIForms(int id, Args data) {
    HOTFIX_ROUTINE(internal_ShowUIForms, id, data);
    if (m_mainUI == static_cast<int>(UIFormConst::Null)) co_return;
    co_await EnsureLoaded(id, data);
    OpenWindow(id, data);
}

// Loads a window that is about to open, if necessary. Tells the player if it cannot be loaded.
Routine UIManager::EnsureLoaded(int id, Args data) {
    HOTFIX_ROUTINE(EnsureLoaded, id, data);
    auto mainIsLoading = [this] { return !m_showAnimation && !Main(); };
    // Wait for the main window: it is placed on top when it opens, and would cover this one for good.
    if (id != m_mainUI && mainIsLoading()) co_await While(mainIsLoading);
    if (id == static_cast<int>(UIFormConst::Formation) || id == static_cast<int>(UIFormConst::Battle))
        GameManager::ReleaseMemoryCache(true, true);
    if (Find(id)) co_return;
    if (m_loading.contains(id)) co_return;  // the pending load opens the window, with the arguments of the first request
    if (id != m_mainUI) m_curUI = UIJumpParams::create(id, data);
    RoutineRef load = StartRoutine(LoadUIFormAsync(id));  // `co_await load` also returns if the load has failed
    co_await load;
    if (m_curUI && m_curUI->id == id) m_curUI.reset();
    if (!Find(id) && id != m_mainUI) TopTips::ShowTopTips(1100102);  // "not open yet"
}

// Opens a window on top of the others. No-op if it is not loaded or already open.
void UIManager::OpenWindow(int id, const Args& data) {
    HOTFIX(OpenWindow, id, data);
    Ref<UIBaseForm> window = Find(id);
    if (!window) return;
    if (!window->node().Active()) window->SetActive(true);
    auto [count, added] = _dictALLCount.emplace(id, 0);
    if (!added) ++count->second;
    if (window->m_inShowIndex != -1) return;

    if (window->UIType.UIFormType == UIFormType::Normal) HideBelow();
    PlaceMaskBehind(window);
    if (window->UIType.UIFormType != UIFormType::Guid) _listShowUIForms.push_back(window);
    window->Open(TopIndex(), m_showAnimation);
    window->Params = data;
    Guarded([&] { window->OnInitedData(data); });
    if (window && window->IsActive()) window->InvokeOpen();  // it may have closed itself, or have opened a window that hides it
    UpdateCityState();
}

// Hides the visible windows down to the first full-screen one, and the main window.
void UIManager::HideBelow() {
    HOTFIX(HideBelow);
    for (int i = TopIndex(); i >= 0; --i) {
        Ref<UIBaseForm> below = _listShowUIForms.at(static_cast<std::size_t>(i));
        below->Hiding();
        if (below->UIType.UIFormType != UIFormType::Normal) continue;
        if (Ref<UIBaseForm> main = Main()) main->Hiding();
        return;
    }
}

void UIManager::PlaceMaskBehind(const Ref<UIBaseForm>& form) {
    HOTFIX(PlaceMaskBehind, form);
    Ref<UIMaskManager> mask = UIMaskManager::GetInstance();
    if (!mask) return;
    if (form && form->UIType.UIFormType == UIFormType::PopUp) mask->SetMaskWindow(form, form->UIType.UIFormLucencyType);
    else mask->CancelMaskWindow();
}

// ---- The main window, with the city behind it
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
    isCanMove = true;  // even if the guide is about to start
    m_showAnimation = true;
    if (!Main()) {
        LoadScene::AbortLoading();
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

// ---- Loading
Routine UIManager::LoadUIFormAsync(int id) {
    HOTFIX_ROUTINE(LoadUIFormAsync, id);

    struct Loading {
        Ref<UIManager> manager;
        int id;

        ~Loading() {
            if (manager) manager->m_loading.erase(id);
        }
    } loading{this, id};

    m_loading.insert(id);
    const HoldFrame hold;  // the window that has opened this one may be closed already
    auto load = LoadManager::LoadUIPrefab(id, m_prefabs[id]);
    co_await load;
    Ref<Template> prefab = load.Result();
    Ref<UIBaseForm> window = prefab ? Prepare(id, prefab->Make(m_transNormal)) : Ref<UIBaseForm>();
    if (window) _dictALLUIForms[id] = window;
    else m_prefabs.erase(id);
}

Ref<UIBaseForm> UIManager::Prepare(int id, Ref<Node> made) {
    HOTFIX(Prepare, id, made);
    Ref<UIBaseForm> window = made->Get<UIBaseForm>();
    if (!window) {
        Log::Error("the template of window " + std::to_string(id) + " has no window class");
        made->Destroy();
        return {};
    }
    if (window->UIType.UIFormType == UIFormType::PopUp) made->SetParent(m_transPopUp);
    if (window->UIType.UIFormType == UIFormType::Guid) made->SetParent(m_transGuid);
    window->SetAlphaGroup(made->GetOrAdd<GroupAlpha>());
    Ref<UI_AutoAspect> aspect = made->GetOrAdd<UI_AutoAspect>();
    aspect->canvasScaler = _canvasScaler;
    aspect->Resize();
    window->Id = id;
    window->CreateAnimation();
    return window;
}

// ---- Refresh
void UIManager::RefreshUIForms(int id, Args data) {
    HOTFIX_STATIC(UIManager, RefreshUIForms, id, data);
    Ref<UIBaseForm> form = _instance ? _instance->Find(id) : Ref<UIBaseForm>();
    if (form && (form->IsActive() || id == _instance->m_mainUI)) Guarded([&] { form->OnRefreshData(data); });
}

bool UIManager::isUIActive(int id) {
    HOTFIX_STATIC(UIManager, isUIActive, id);
    Ref<UIBaseForm> form = _instance ? _instance->Find(id) : Ref<UIBaseForm>();
    return form && form->IsActive();
}

bool UIManager::IsOnTop(UIFormConst id) {
    HOTFIX_STATIC(UIManager, IsOnTop, id);
    Ref<UIBaseForm> top = _instance ? _instance->Top() : Ref<UIBaseForm>();
    return top && top->Id == static_cast<int>(id);
}

bool UIManager::IsPending(UIFormConst id) {
    HOTFIX_STATIC(UIManager, IsPending, id);
    return _instance && _instance->m_changedUI && _instance->m_changedUI->id == static_cast<int>(id);
}

void UIManager::ShowFixed(bool flag) {
    HOTFIX_STATIC(UIManager, ShowFixed, flag);
    if (_instance && _instance->m_transFixed) _instance->m_transFixed->SetActive(flag);
}

bool UIManager::showAnimation() {
    HOTFIX_STATIC(UIManager, showAnimation);
    return _instance && _instance->m_showAnimation;
}

void UIManager::OnReconnect() {
    HOTFIX(OnReconnect);
    if (LostResponse::Consume()) TopTips::ShowTopTips(1100105);  // "The connection was interrupted"
    if (!m_changed) NotifyVisibleWindows(&UIBaseForm::OnReconnect);
}

void UIManager::NotifyInventoryChanged() {
    HOTFIX_STATIC(UIManager, NotifyInventoryChanged);
    if (_instance) _instance->NotifyVisibleWindows(&UIBaseForm::OnInventoryChanged);
}

void UIManager::NotifyVisibleWindows(void (UIBaseForm::*hook)()) {
    HOTFIX(NotifyVisibleWindows, hook);
    auto shown = _listShowUIForms;  // a copy, as windows may close in the hook
    for (const Ref<UIBaseForm>& form : shown)
        if (form && (form->IsActive() || form->Id == m_mainUI)) Guarded([&] { ((*form).*hook)(); });
}

// ---- Close
void UIManager::CloseUIForms(int id) {
    HOTFIX_STATIC(UIManager, CloseUIForms, id);
    if (!_instance) return;
    if (Ref<UIBaseForm> form = _instance->Find(id)) _instance->_CloseUIForms(form);
}

void UIManager::CloseUIForms(Ref<UIBaseForm> form) {
    HOTFIX_STATIC(UIManager, CloseUIForms, form);
    if (_instance && form) _instance->_CloseUIForms(form);
}

void UIManager::CloseWhenOnTop(UIFormConst id) {
    HOTFIX_STATIC(UIManager, CloseWhenOnTop, id);
    if (Ref<UIBaseForm> form = _instance ? _instance->Find(static_cast<int>(id)) : Ref<UIBaseForm>()) form->CloseWhenOnTop();
}

void UIManager::_CloseUIForms(Ref<UIBaseForm> form) {
    HOTFIX(_CloseUIForms, form);
    if (form->m_inShowIndex == -1 || form != Top()) return;
    int id = form->Id;
    if (!_jumpStack.empty() && _jumpStack.back().tindex == form->m_inShowIndex) EndJump();
    else CloseTopWindow(form);
    UpdateCityState();
    AfterClose(id);
}

void UIManager::CloseTopWindow(const Ref<UIBaseForm>& form) {
    HOTFIX(CloseTopWindow, form);
    if (!form || form != Top()) throw std::invalid_argument("the window to close is not the topmost");
    _listShowUIForms.pop_back();
    form->Close();
    if (form->UIType.UIFormType == UIFormType::PopUp) PlaceMaskBehind(Top());
    else DisplayDownTo(JumpStartIndex());
}

// Returns true if the city's camera can be switched off while the window is open.
bool UIManager::HidesScene(const Ref<UIBaseForm>& form) {
    HOTFIX_STATIC(UIManager, HidesScene, form);
    return form->m_ui3D ||
           (form->UIType.UIFormType == UIFormType::Normal && form->Id != static_cast<int>(UIFormConst::MainUIPanel));
}

void UIManager::UpdateCityState() {  // the city cannot be dragged while a guide is running
    HOTFIX(UpdateCityState);
    bool hidden = false;
    for (const Ref<UIBaseForm>& form : _listShowUIForms) hidden |= form->IsActive() && HidesScene(form);
    UIMaskManager::ShowScene(!hidden);
    const bool isGuideDue = GameManager::PlayerData() && GameManager::PlayerData()->HasUnfinishedGuide();
    // A guide that was aborted has no window.
    const bool isGuideRunning = isGuideDue && GlobalUI::Active && GlobalUI::Active->HasGuide();
    isCanMove = Top() && Top()->Id == m_mainUI && !isGuideRunning;
}

// Shows or hides the fixed layer for the window that is topmost now.
void UIManager::UpdateFixedLayer() {
    HOTFIX(UpdateFixedLayer);
    Ref<UIBaseForm> top = Top();
    if (top && top->m_needFixed != UIFixedType::Keep) ShowFixed(top->m_needFixed == UIFixedType::Show);
}

void UIManager::AfterClose(int id) {  // also releases memory
    HOTFIX(AfterClose, id);
    UpdateFixedLayer();
    auto release = [this, id] {
        if (id == static_cast<int>(UIFormConst::Formation)) GameManager::ReleaseMemoryCache(true, true);
        else if (_dictALLUIForms.size() >= _listShowUIForms.size() + m_maxCache) {
            ForceReleaseUI();
            GameManager::ReleaseMemoryCache(true, false);
        }
    };
    Call(release, 0);  // in the next frame, as a window that closes itself is still running
}

// ---- Frame rate: if it is low on average, the client adapts to a slow device
static constexpr float kSlowFrameRate = 15;

void UIManager::Update() {
    HOTFIX(Update);
    if (!GameManager::enableAdapt()) WatchFrameRate();
}

void UIManager::WatchFrameRate() {
    HOTFIX(WatchFrameRate);
    ++frameCount;
    timePassed += Clock::realDelta;
    if (timePassed <= fpsMeasuringDelta) return;
    total += static_cast<float>(frameCount) / timePassed;
    timePassed = 0;
    frameCount = 0;
    if (++count < checkCount) return;
    const float average = total / static_cast<float>(count);
    if (average < kSlowFrameRate) {
        GameManager::SetEnableAdapt(true);
        doAdapt();
    }
    total = 0;
    count = 0;
}

void UIManager::doAdapt() { HOTFIX(doAdapt); }  // no-op: the canvas scalers already fit the windows to the screen
