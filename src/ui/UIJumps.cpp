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
    Ref<UIManager> ui = GetInstance();
    if (!ui || JumpParams.empty()) return;
    ui->JumpBefore(static_cast<int>(JumpParams.size()), true);
    ui->StartRoutine(ui->_JumpUIForms(JumpParams));
}

void UIManager::JumpUIFormsNotHide(std::vector<UIJumpParams> JumpParams) {
    HOTFIX_STATIC(UIManager, JumpUIFormsNotHide, JumpParams);
    Ref<UIManager> ui = GetInstance();
    if (!ui || JumpParams.empty()) return;
    ui->JumpBefore(static_cast<int>(JumpParams.size()), false);
    ui->StartRoutine(ui->_JumpUIForms(JumpParams));
}

// Returns the index of the lowest window that may become visible: the first one of the innermost jump that hides those below.
int UIManager::JumpStartIndex() const {
    HOTFIX(JumpStartIndex);
    auto jump = std::find_if(_jumpStack.rbegin(), _jumpStack.rend(), [](const JumpInfo& info) { return info.hides; });
    return jump == _jumpStack.rend() ? 0 : jump->findex + 1;
}

// Begins a jump to `count` windows. With `needHide`, hides the visible windows down to the first full-screen one, and shows the
// main window as the background of the jump.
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

Routine UIManager::_JumpUIForms(std::vector<UIJumpParams> JumpParams) {
    HOTFIX_ROUTINE(_JumpUIForms, JumpParams);
    InputLock lock(this);
    for (const UIJumpParams& window : JumpParams) co_await internal_ShowUIForms(window.id, window.data);
    AdjustJumpRange();
    co_await NextFrame();
}

// Corrects the range of a jump once it has loaded: some of its windows may have been open already or have no template, and
// windows below may have closed meanwhile. Jumps without any windows left end at once.
void UIManager::AdjustJumpRange() {
    HOTFIX(AdjustJumpRange);
    while (!_jumpStack.empty()) {
        JumpInfo& jump = _jumpStack.back();
        jump.tindex = std::min(jump.tindex, TopIndex());
        if (jump.tindex > jump.findex) break;
        EndJump();
        UpdateFixedLayer();
    }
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
    const Ref<UIBaseForm> top = Top();
    Ref<UIBaseForm> fullScreen;
    for (int i = TopIndex(); i >= index && !fullScreen; --i) {
        Ref<UIBaseForm> form = _listShowUIForms.at(static_cast<std::size_t>(i));
        form->Display();
        if (Top() != top) return DisplayDownTo(JumpStartIndex());  // it has closed itself or opened another window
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
    ui->AdjustJumpRange();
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
