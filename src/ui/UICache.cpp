// Part of UIManager: preloading windows, and releasing closed ones.
#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "ui/UIManager.h"

// ---- Preloading
Routine UIManager::Preload(int lv) {
    HOTFIX_ROUTINE(Preload, lv);
    static constexpr int kWindow = 2;  // ABData::Type
    // The flag is set only after all loads have ended. A second call before that passes this check
    // and relies on PreLoadAsync to skip windows that are loaded or loading.
    if (m_preload) co_return;
    std::vector<RoutineRef> loads;
    // All loads start before the first is awaited, so they overlap. With lv 10, a row with Lv 10
    // is loaded and one with Lv 11 is not.
    for (const ABData& row : TableWrapper<ABData>::Instance->GetDictionary())
        if (row.Type == kWindow && row.Lv <= lv) loads.push_back(StartRoutine(PreLoadAsync(row.ID)));
    for (const RoutineRef& load : loads) co_await load;  // also returns if the load has failed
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
    for (const auto& [id, form] : _dictALLUIForms) {
        const bool isOpen = form->m_inShowIndex != -1;
        // A window that has just loaded still has index −1 until OpenWindow runs; m_curUI protects
        // it in between.
        const bool isOpening = m_curUI && m_curUI->id == id;
        if (!isOpen && !isOpening && id != m_mainUI) closed.push_back(form);
    }
    return closed;
}

void UIManager::Release(const Ref<UIBaseForm>& form) {
    HOTFIX(Release, form);
    // Read before Destroy, as the last erase still needs it. The entry in _dictALLCount stays, so
    // the count survives a release.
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
    std::vector<Ref<UIBaseForm>> closed = ClosedForms();
    // The least opened windows go first: with m_clearCacheNum 2 and counts 5, 0 and 3, those with
    // 0 and 3 are released.
    std::stable_sort(closed.begin(), closed.end(),
                     [this](const auto& a, const auto& b) { return _dictALLCount[a->Id] < _dictALLCount[b->Id]; });
    for (std::size_t i = 0; i < std::min<std::size_t>(m_clearCacheNum, closed.size()); ++i) Release(closed[i]);
}
