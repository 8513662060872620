// Part of UIManager: jumps, and windows that are requested while the scene changes.
#include "ui/UIManager.h"
#include "ui/UIMaskManager.h"

static const KnownType jumps{TypeFor<std::vector<UIJumpParams>>::type};  // makes the type known to patches

void UIManager::JumpUIForms(int id, Args data) {
    HOTFIX_STATIC(UIManager, JumpUIForms, id, data);
    std::vector<UIJumpParams> jump{UIJumpParams::create(id, data)};
    JumpUIForms(jump);
}

void UIManager::JumpUIForms(std::vector<UIJumpParams> JumpParams) {
    HOTFIX_STATIC(UIManager, JumpUIForms, JumpParams);
    if (Ref<UIManager> ui = GetInstance()) ui->StartRoutine(ui->_JumpUIForms(JumpParams, true));
}

void UIManager::JumpUIFormsNotHide(std::vector<UIJumpParams> JumpParams) {
    HOTFIX_STATIC(UIManager, JumpUIFormsNotHide, JumpParams);
    if (Ref<UIManager> ui = GetInstance()) ui->StartRoutine(ui->_JumpUIForms(JumpParams, false));
}

// The jump begins when all its windows have been loaded. Until then the windows below stay as they are and may still close, and a
// jump whose windows are open already or cannot be loaded changes nothing.
Routine UIManager::_JumpUIForms(std::vector<UIJumpParams> JumpParams, bool needHide) {
    HOTFIX_ROUTINE(_JumpUIForms, JumpParams, needHide);
    InputLock lock(this);
    for (const UIJumpParams& jump : JumpParams) co_await EnsureLoaded(jump.id, jump.data);
    auto isClosed = [this](const UIJumpParams& jump) {
        const Ref<UIBaseForm> window = Find(jump.id);
        return window && window->m_inShowIndex == -1;
    };
    const auto count = static_cast<int>(std::ranges::count_if(JumpParams, isClosed));
    if (count > 0) JumpBefore(count, needHide);
    for (const UIJumpParams& jump : JumpParams) OpenWindow(jump.id, jump.data);
    if (count > 0) AdjustJumpRange();
    co_await NextFrame();
}

// Returns the index of the lowest window that may become visible: the first one of the innermost jump that hides those below.
int UIManager::JumpStartIndex() const {
    HOTFIX(JumpStartIndex);
    auto jump = std::find_if(_jumpStack.rbegin(), _jumpStack.rend(), [](const JumpInfo& info) { return info.hides; });
    return jump == _jumpStack.rend() ? 0 : jump->findex + 1;
}

// Hides the visible windows down to the first full-screen one and shows the main window as the background of the jump.
void UIManager::JumpBefore(int count, bool needHide) {
    HOTFIX(JumpBefore, count, needHide);
    int outer = JumpStartIndex();
    _jumpStack.push_back({TopIndex(), TopIndex() + count, needHide});
    if (!needHide) return;
    for (int i = TopIndex(); i >= outer; --i) {
        Ref<UIBaseForm> form = _listShowUIForms.at(static_cast<std::size_t>(i));
        if (form->Id == m_mainUI) break;
        form->Hiding();
        if (form->UIType.UIFormType == UIFormType::Normal) break;
    }
    DisplayMain();  // even if it is visible already, as this resets isJumpMainUI
    PlaceMaskBehind({});
}

// Corrects the range of a jump if some of its windows have closed themselves while they opened.
void UIManager::AdjustJumpRange() {
    HOTFIX(AdjustJumpRange);
    if (_jumpStack.empty()) return;
    JumpInfo& jump = _jumpStack.back();
    jump.tindex = std::min(jump.tindex, TopIndex());
    if (jump.tindex <= jump.findex) EndJump();
    UpdateCityState();
}

void UIManager::DisplayMain() {
    HOTFIX(DisplayMain);
    isJumpMainUI = true;
    if (Ref<UIBaseForm> main = Main()) main->Display();
    isJumpMainUI = false;
}

void UIManager::EndJump() {
    HOTFIX(EndJump);
    if (_jumpStack.empty()) throw std::logic_error("no jump to end");
    JumpInfo jump = _jumpStack.back();
    _jumpStack.pop_back();
    for (int i = jump.tindex; i > jump.findex; --i) {
        Ref<UIBaseForm> form = _listShowUIForms.back();
        _listShowUIForms.pop_back();
        form->Close();
    }
    DisplayDownTo(JumpStartIndex());
}

// Shows the windows from the top down to the first full-screen one, but none below `index`. Shows the main window if no other
// full-screen window covers it.
void UIManager::DisplayDownTo(int index) {
    HOTFIX(DisplayDownTo, index);
    Ref<UIBaseForm> fullScreen;
    for (int i = TopIndex(); i >= index && !fullScreen; --i) {
        Ref<UIBaseForm> form = _listShowUIForms.at(static_cast<std::size_t>(i));
        form->Display();
        if (form->UIType.UIFormType == UIFormType::Normal) fullScreen = form;
    }
    if (fullScreen && fullScreen->Id != m_mainUI) {
        if (Ref<UIBaseForm> main = Main()) main->Hiding();
    } else DisplayMain();
    PlaceMaskBehind(Top());
}

void UIManager::ChangeSceneBefore() {
    HOTFIX_STATIC(UIManager, ChangeSceneBefore);
    Ref<UIManager> ui = GetInstance();
    if (!ui) return;
    ui->m_changed = true;
    ui->m_changedUI = std::exchange(ui->m_curUI, std::nullopt);
}

// Calls OnInitedData once the window is visible. A hidden window cannot start routines, so its content would be missing.
static Routine InitWhenVisible(Ref<UIBaseForm> form) {
    auto hidden = [form] { return form && form->m_inShowIndex >= 0 && !form->IsActive(); };
    co_await While(hidden);
    if (form && form->IsActive()) form->OnInitedData(form->Params);
}

void UIManager::ChangeSceneAfter() {
    HOTFIX_STATIC(UIManager, ChangeSceneAfter);
    Ref<UIManager> ui = GetInstance();
    if (!ui) return;
    if (std::exchange(ui->m_changed, false) && !ui->Main()) {  // a fight began before the city had opened
        Utility::StartCoroutine(LoadManager::LoadScene("Main", false));
        return;
    }
    auto shown = ui->_listShowUIForms;
    for (const Ref<UIBaseForm>& form : shown) {
        if (!form) continue;
        if (form->IsActive() || form->Id == ui->m_mainUI) Guarded([&] { form->OnInitedData(form->Params); });
        else ui->StartRoutine(InitWhenVisible(form));
    }
    if (auto held = std::exchange(ui->m_changedUI, std::nullopt)) JumpUIForms(held->id, held->data);
}
