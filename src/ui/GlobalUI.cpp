/*
 * Keeps one instance alive across scenes and fills it with windows and three kinds of tips.
 * Preload adds the windows needed early, Preload1 loads the tip prefabs and then starts the
 * queues. The Show methods only append to a queue; a repeating call for that queue takes out one
 * entry at a time, gets a node from the pool and starts its animation. The matching Destroy method
 * gives the node back to the same pool. Tips may be queued before their prefab is loaded: they
 * wait until StartTipQueues finds it.
 */
#include "ui/GlobalUI.h"

#include "core/GameManager.h"
#include "core/SysDialog.h"
#include "loading/LoadManager.h"
#include "platform/ui/Canvas.h"
#include "ui/aspect/UI_AutoAspect.h"
#include "ui/tips/GetTips.h"
#include "ui/tips/TopTips.h"

void GlobalUI::Awake() {
    HOTFIX(Awake);
    TryOpenOrCloseGuideCamera();
    if (Active) return node().Destroy();  // the launch scene was loaded again: keep the first instance
    Active = this;
    node().KeepAcrossScenes();
}

void GlobalUI::TryOpenOrCloseGuideCamera() {
    HOTFIX(TryOpenOrCloseGuideCamera);
    constexpr int kOtherNodes = 2;  // below m_guidRoot, besides the guide, in templates with a guide camera
    // With 2 nodes below m_guidRoot the camera is off, with 3 it is on. The count is read only
    // here, so this has to be called again after a guide has been added or removed.
    if (m_guidCamera) m_guidCamera->SetActive(m_guidRoot && m_guidRoot->Count() > kOtherNodes);
}

// ---- Loading
Routine GlobalUI::Preload() {
    HOTFIX_ROUTINE(Preload);
    if (m_preloadok) co_return;
    co_await AddWindow(UIFormConst::NetWait, m_netwaitRoot);
    co_await AddWindow(UIFormConst::SysDialog, m_sysdialogRoot);
    if (GameManager::OpenDebug()) co_await AddWindow(UIFormConst::DebugInfo, m_root);
}

Routine GlobalUI::Preload1() {
    HOTFIX_ROUTINE(Preload1);
    if (m_preloadok) co_return;
    if (GameManager::OpenDebug())
        co_await AddWindow(UIFormConst::DebugInfo, m_root);  // a patch may have enabled debugging by now
    co_await LoadTips(UIFormConst::TopTip, "toptips", m_toptipsRoot, 1, &m_toptips);
    co_await LoadTips(UIFormConst::TopTowerTip, "toptowertips", m_toptipsRoot, 1, &m_topTowertips);
    co_await LoadTips(UIFormConst::GetTips, "gettips", m_gettipsRoot, 6, &m_gettips);
    // Set only after all loads have been awaited. If the routine is aborted earlier, the next run
    // passes this point again and the checks in AddWindow and LoadTips skip what is already there.
    m_preloadok = true;
    StartTipQueues();
}

// Adds a window below `root`, unless it is there already: a launch that was aborted may have placed only some of them.
Routine GlobalUI::AddWindow(UIFormConst id, Ref<Node> root) {
    // The parameters are taken by value because the routine still uses them after co_await, when
    // the caller's arguments may be gone.
    HOTFIX_ROUTINE(AddWindow, id, root);
    if (m_addedWindows.contains(id)) co_return;
    Loads held;
    auto load = LoadManager::LoadUIPrefab(id, held);
    co_await load;
    // The id is recorded only after a successful load, so a failed one can be tried again. The
    // insert also repeats the check from above: a second run may have added the window while this
    // one was waiting.
    if (!load.Result() || !m_addedWindows.insert(id).second) co_return;
    held.KeepLoaded();
    Global::AddChildUI(root, load.Result());
}

Routine GlobalUI::LoadTips(UIFormConst id, std::string name, Ref<Node> root, double interval, TipPool* to) {
    HOTFIX_ROUTINE(LoadTips, id, name, root, interval, to);
    if (to->prefab) co_return;
    Loads held;
    auto load = LoadManager::LoadUIPrefab(id, held);
    co_await load;
    // Tested again after the wait, since another run may have filled the same TipPool meanwhile.
    // Replacing its pool would separate the tips on the screen from the pool they have to return
    // to.
    if (!load.Result() || to->prefab) co_return;
    held.KeepLoaded();
    to->pool = NodePool::Make(name, root);
    NodePool::Limits limits;
    limits.interval = interval;
    to->pool->Add(load.Result(), limits);
    to->prefab = load.Result();
}

// ---- Tips: started one at a time, so that they rise one below the other
template <class T>
static Ref<T> TakeTip(NodePool& pool, const Ref<Template>& prefab) {
    Ref<Node> tip = pool.Take(prefab);
    tip->ToLast();  // in front of the tips that are still moving
    return tip->Get<T>();
}

void GlobalUI::StartTipQueues() {
    HOTFIX(StartTipQueues);
    // Starts the repeating call of a queue if it has entries, its prefab is loaded and no such
    // call is pending. Without the last test, each new tip would add another timer and the tips
    // would no longer be spaced by `period` seconds.
    auto start = [this](bool waiting, const TipPool& tips, void (GlobalUI::*frame)(), double period) {
        if (waiting && tips.prefab && !CallPending(frame)) Call(frame, FRAME_START_TIME, period);
    };
    start(!m_queueToptips.empty(), m_toptips, &GlobalUI::TopTipsFrame, 0.1);
    start(!m_queueTopTowertips.empty(), m_topTowertips, &GlobalUI::TopTowerTipsFrame, 0.1);
    start(!m_queueGettips.empty(), m_gettips, &GlobalUI::GetTipsFrame, 1);
}

void GlobalUI::Reset() {
    HOTFIX_STATIC(GlobalUI, Reset);
    if (!Active) return;
    // The repeating calls are not cancelled here; each one ends itself when it next finds its
    // queue empty.
    Active->m_queueToptips.clear();
    Active->m_queueTopTowertips.clear();
    Active->m_queueGettips.clear();
}

void GlobalUI::ShowTopTips(std::string str) {
    HOTFIX(ShowTopTips, str);
    m_queueToptips.push_back(str);
    StartTipQueues();
}

void GlobalUI::TopTipsFrame() {
    HOTFIX(TopTipsFrame);
    // The call ends one period after the last tip, not together with it. A tip that is queued in
    // between is therefore still shown at the proper distance from the one before.
    if (m_queueToptips.empty()) return CancelCall(&GlobalUI::TopTipsFrame);
    std::string text = std::move(m_queueToptips.front());
    m_queueToptips.pop_front();
    TakeTip<TopTips>(*m_toptips.pool, m_toptips.prefab)->StartAnimation(text);
}

void GlobalUI::DestroyTopTips(Ref<Node> obj) {
    HOTFIX(DestroyTopTips, obj);
    m_toptips.pool->Return(obj);
}

void GlobalUI::ShowTopTowerTips(std::string str, bool up) {
    HOTFIX(ShowTopTowerTips, str, up);
    m_queueTopTowertips.push_back({str, up});
    StartTipQueues();
}

void GlobalUI::TopTowerTipsFrame() {
    HOTFIX(TopTowerTipsFrame);
    if (m_queueTopTowertips.empty()) return CancelCall(&GlobalUI::TopTowerTipsFrame);
    TowerText next = std::move(m_queueTopTowertips.front());
    m_queueTopTowertips.pop_front();
    TakeTip<TopTowerTips>(*m_topTowertips.pool, m_topTowertips.prefab)->StartAnimation(next.text, next.up);
}

void GlobalUI::DestroyTopTowerTips(Ref<Node> obj) {
    HOTFIX(DestroyTopTowerTips, obj);
    m_topTowertips.pool->Return(obj);
}

void GlobalUI::ShowGetTips(int ItemID, int ItemNum) {
    HOTFIX(ShowGetTips, ItemID, ItemNum);
    m_queueGettips.push_back({ItemID, ItemNum});
    StartTipQueues();
}

void GlobalUI::GetTipsFrame() {
    HOTFIX(GetTipsFrame);
    if (m_queueGettips.empty()) return CancelCall(&GlobalUI::GetTipsFrame);
    AcquireData next = m_queueGettips.front();
    m_queueGettips.pop_front();
    // Three items queued at once appear after about 0.001, 1.001 and 2.001 seconds; the call at
    // 3.001 finds the queue empty and cancels itself.
    TakeTip<GetTips>(*m_gettips.pool, m_gettips.prefab)->StartAnimation(next.itemID, next.count);
}

void GlobalUI::DestroyGetTips(Ref<Node> obj) {
    HOTFIX(DestroyGetTips, obj);
    m_gettips.pool->Return(obj);
}
