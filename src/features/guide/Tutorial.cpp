#include "features/guide/Tutorial.h"

#include "core/Global.h"
#include "core/ObjectPool.h"
#include "core/Utility.h"
#include "platform/render/Camera.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Text.h"
#include "ui/aspect/UI_AutoAspect.h"
#include "ui/refresh/RefreshMain.h"

static constexpr int kLastStep = 99999998;  // any higher step ends the tutorial

void Tutorial::Awake() {
    HOTFIX(Awake);
    Active = this;
    rt = m_mask->node().Parent()->Get<Layout>();
    m_show->SetActive(false);
}

// ---- Starting a step
void Tutorial::Trigger(int step) {
    HOTFIX_STATIC(Tutorial, Trigger, step);
    if (!Active) return;
    if (step > kLastStep) return Active->node().Destroy();
    Active->StartStep(step);
    constexpr int kCampaign = 30;
    if (step == kCampaign) RefreshMainWindow(RefreshMain::Tutorial);
}

void Tutorial::StartStep(int step) {
    HOTFIX(StartStep, step);
    m_show->SetActive(false);  // until the step's window is open
    const auto found = m_dic.find(step);
    m_waiting = found == m_dic.end() ? step : -1;
    if (found == m_dic.end()) return;
    for (const Shared<TutorialInfo>& info : found->second) {
        if (!info->m_form || !info->m_form->IsActive()) continue;
        Utility::StartCoroutine(ShowDelayed(step, info));
        return;
    }
}

void Tutorial::Block(bool show) {
    HOTFIX_STATIC(Tutorial, Block, show);
    if (Active) Active->SetActive(show);
}

void Tutorial::DoNext() {
    HOTFIX(DoNext);
    if (m_curinfo && m_curinfo->m_next > 0) Trigger(m_curinfo->m_next);
}

void Tutorial::Register(int step, Shared<TutorialInfo> info) {
    HOTFIX(Register, step, info);
    m_dic[step].push_back(info);
    if (step != m_waiting) return;
    m_waiting = -1;
    Utility::StartCoroutine(ShowDelayed(step, info));
}

void Tutorial::Update() {
    HOTFIX(Update);
    for (auto& [step, infos] : m_dic)
        std::erase_if(infos, [](const Shared<TutorialInfo>& info) { return !info->m_form || !info->m_button; });
    std::erase_if(m_dic, [](const auto& step) { return step.second.empty(); });
    if (m_curinfo && (!m_curinfo->m_form || !m_curinfo->m_form->IsActive() || !m_curinfo->m_button)) {
        m_curinfo = {};
        m_show->SetActive(false);
    }
    CheckForResize();
}

// ---- Showing a step
Routine Tutorial::ShowDelayed(int step, Shared<TutorialInfo> info) {
    HOTFIX_ROUTINE(ShowDelayed, step, info);
    m_show->SetActive(false);
    co_await Seconds(0.3);
    Show(step, info);
}

void Tutorial::Show(int step, Shared<TutorialInfo> info) {
    HOTFIX(Show, step, info);
    if (!info->m_form || !info->m_form->IsActive() || !info->m_button) return;  // closed in the meantime
    m_curstep = step;
    m_curinfo = info;
    m_show->SetActive(true);
    const Vec3 at = CenterOf(*info->m_button);
    const float size = std::max(info->m_button->size.x, info->m_button->size.y);
    for (const Ref<Layout>& mask : {m_mask, m_mask1}) {
        mask->size = {size, size};
        mask->node().SetLocalPos(at);
    }
    m_black->SetLocalPos({-at.x, -at.y, at.z});
    m_black->SetActive(info->m_needblack);
    m_mask1->SetActive(info->m_needblack);
    FingerAnimation(at);
    ShowGirl(*info);
}

// Returns the button's centre in the masks' coordinates. A button whose pivot lies on an edge is treated as a square.
Vec3 Tutorial::CenterOf(const Layout& button) const {
    HOTFIX(CenterOf, button);
    const Canvas* canvas = Canvas::Of(button.node());
    const Vec3 world = button.node().Pos();
    const Vec2 screen(canvas && canvas->camera ? canvas->camera->ToScreen(world) : world);
    Vec2 at = rt->ToLocal(screen).value_or(Vec2(0));
    const float half = std::max(button.size.x, button.size.y) / 2;
    for (int axis : {0, 1}) {
        if (button.pivot[axis] == 0) at[axis] += half;
        if (button.pivot[axis] == 1) at[axis] -= half;
    }
    return {at, 0};
}

void Tutorial::FingerAnimation(Vec3 pos) {
    HOTFIX(FingerAnimation, pos);
    constexpr double kDuration = 0.7;  // seconds
    const Vec3 nearButton = pos + Vec3(20, -20, 0);
    const Vec3 away(pos.x + 40, pos.y - 40, 0);
    tweener.Kill();
    m_finger->SetLocalPos(nearButton);
    tweener = Tween::LocalMove(m_finger, away, kDuration).Ease(Ease::InOutQuad).Loops(-1, Loop::BackAndForth).Keep();
    tweener.Restart();
}

void Tutorial::ShowGirl(const TutorialInfo& info) {
    HOTFIX(ShowGirl, info);
    m_girl->SetActive(info.m_lang >= 0);
    if (info.m_lang < 0) return;
    const Vec3 scale(info.m_flip ? -1 : 1, 1, 1);
    m_girl->SetLocalPos(info.m_girlpos);
    m_girl->SetLocalScale(scale);
    m_tips->node().SetLocalScale(scale);  // mirrored twice, the text is readable
    m_tips->text = Utility::WithLineBreaks(Global::GetString(info.m_lang));
}

// ---- Changes of the screen's size
void Tutorial::CheckForResize() {
    HOTFIX(CheckForResize);
    if (!m_auto) m_auto = node().Above<UI_AutoAspect>();
    if (!m_auto || m_refreshTimes >= m_auto->m_refreshTimes) return;
    ++m_refreshTimes;
    Utility::StartCoroutine(ShowAfterResize());
}

Routine Tutorial::ShowAfterResize() {
    HOTFIX_ROUTINE(ShowAfterResize);
    co_await Seconds(0.2);
    if (m_show->Active() && m_curinfo) Show(m_curstep, m_curinfo);
}

// ---- Registering a window's step
void TutorialManager::Awake() {
    HOTFIX(Awake);
    if (!Tutorial::Active) return;
    auto info = NewRecord<TutorialInfo>();
    *info = {m_form, m_button, m_girlpos, m_needblack, m_flip, m_lang, m_next};
    Tutorial::Active->Register(m_step, info);
}

// ---- Clicks
bool FingerEvent::Takes(Pointer::Kind kind) const {
    HOTFIX(Takes, kind);
    return kind == Pointer::Down || kind == Pointer::Up || kind == Pointer::Click || kind == Pointer::Drag;
}

void FingerEvent::OnPointer(Pointer::Kind kind, PointerData& data) {
    HOTFIX(OnPointer, kind, data);
    constexpr int kMaxMissedClicks = 5;
    if (kind != Pointer::Click) return;
    if (ForwardClick(data)) {
        m_times = 0;
        if (Tutorial::Active) Tutorial::Active->DoNext();
        return;
    }
    ++m_times;
    if (m_times >= kMaxMissedClicks) Tutorial::Trigger(kLastStep + 1);
}

bool FingerEvent::ForwardClick(PointerData& data) {
    HOTFIX(ForwardClick, data);
    Ref<EventSystem> events = EventSystem::Current();
    for (const Ref<Node>& hit : events->HitsAt(data.at)) {
        const bool isOverlay = hit == data.hit || hit == m_bgmask || (hit && hit->IsBelow(node()));
        if (hit && !isOverlay && events->Deliver(hit, Pointer::Click, data)) return true;
    }
    return false;
}
