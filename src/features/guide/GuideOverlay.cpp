#include "features/guide/GuideOverlay.h"

#include <charconv>

#include "data/tables/TaskTables.h"
#include "fx/Camera3DMove.h"
#include "loading/LoadManager.h"
#include "net/NetGameManager.h"
#include "platform/device/Screen.h"
#include "platform/motion/Clip.h"
#include "platform/render/Material.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/GlobalUI.h"
#include "ui/UIManager.h"
#include "ui/aspect/UI_AutoAspect.h"
#include "ui/effects/MaterialsPath.h"
#include "ui/input/PassEvent.h"

// ---- Reading a step
static int WholeSeconds(int milliseconds) { return milliseconds / 1000; }

static GuideStep::Tip ReadTip(const std::string& panel, int delay, int text) {
    GuideStep::Tip tip;
    std::from_chars(panel.data(), panel.data() + panel.size(), tip.panel);
    tip.delay = delay == -1 ? -1 : WholeSeconds(delay);
    tip.text = text;
    return tip;
}

GuideStep ReadStep(const GuideRow& row) {
    GuideStep step;
    step.tips = {ReadTip(row.TipsPannel01, row.TipsPannelDelay01, row.TipsPannelText01),
                 ReadTip(row.TipsPannel02, row.TipsPannelDelay02, row.TipsPannelText02),
                 ReadTip(row.TipsPannel03, row.TipsPannelDelay03, row.TipsPannelText03)};
    step.figure = row.GuiderAnim;
    step.figurePosition = row.GuiderPos;
    step.fingerPosition = {row.MarkPosX, row.MarkPosY};
    step.adaptToAspect = row.IsAdaptation == 1;
    step.button = row.MarkRelateBtn;
    step.dim = row.BlackBoard;
    step.spotlight = row.TipAreaX != 0;
    step.cameraX = row.CameraPosX;
    step.autoAdvance = row.StepEndType != 0;
    step.duration = WholeSeconds(row.StepLastTime);
    step.next = row.NextStepID;
    return step;
}

// ---- Starting and ending a step
void GuideOverlay::Start() {
    HOTFIX(Start);
    m_auto = node().Above<UI_AutoAspect>();
    m_GuideCanvasTrans = GlobalUI::Active->guidCanva;
    BindButtons();
    InitNextGuide();
    m_JumpBtn->SetActive(false);
    Desc->SetActive(false);
}

void GuideOverlay::BindButtons() {
    HOTFIX(BindButtons);
    m_InfoNextBtn->onClick.Subscribe(this, &GuideOverlay::OnTapped);
    m_JumpBtn->onClick.Subscribe(this, &GuideOverlay::GuideOver);
    BtnPenetrate::onPassed = {this, &GuideOverlay::OnButtonPressed};
    BtnPenetrate::onMissed = {this, &GuideOverlay::OnButtonMissed};
}

void GuideOverlay::InitNextGuide() {
    HOTFIX(InitNextGuide);
    for (const Ref<Node>& panel : m_TipPanels) panel->SetActive(false);
    Bg->SetActive(true);
    mFinger->SetActive(false);
    m_Model->SetActive(false);
    mGaoliang->material = {};
    mGaoliang->color = {0, 0, 0, 0};
    m_InfoNextBtn->SetActive(true);
    m_InfoNextBtn->SetEnabled(true);
    BtnPenetrate::mGuidBtnName.clear();
    m_needsPress = false;
}

void GuideOverlay::BeginStep(int step) {
    HOTFIX(BeginStep, step);
    if (Ref<UIManager> windows = UIManager::GetInstance()) windows->isCanMove = false;
    Desc->text = "当前StepID :" + std::to_string(step);
    NowStep = step;
    m_complete = false;
    if (std::exchange(m_shownStep, step) != step) m_failedPresses = 0;
}

Routine GuideOverlay::EndStep(GuideStep step) {
    HOTFIX_ROUTINE(EndStep, step);
    NowStep = step.next;
    m_complete = true;
    if (!step.autoAdvance) co_return;
    co_await RealSeconds(step.duration);
    Click0();
}

// ---- Elements of the overlay
void GuideOverlay::ShowFigure(const GuideStep& step) {
    HOTFIX(ShowFigure, step);
    const auto position = static_cast<std::size_t>(step.figurePosition);
    if (step.figure.empty() || position >= m_Points.size()) return;
    m_Model->SetParent(m_Points[position]);
    m_Model->SetLocalPos(Vec3(0));
    m_Model->SetLocalScale(Vec3(1));
    m_Model->SetActive(true);
    PlayClip(m_Model->Get<ClipPlayer>(), step.figure);
}

void GuideOverlay::DisableTaps() {
    HOTFIX(DisableTaps);
    m_InfoNextBtn->SetEnabled(false);
}

void GuideOverlay::PointAt(const GuideStep& step) {
    HOTFIX(PointAt, step);
    BtnPenetrate::mGuidBtnName = step.button;
    m_nextStep = step.next;
    m_fingerPosition = step.fingerPosition;
    m_adaptToAspect = step.adaptToAspect;
    mFinger->SetActive(true);
    PlaceFinger();
    PlayClip(finger, "pointLoop");
}

void GuideOverlay::PlaceFinger() {
    HOTFIX(PlaceFinger);
    mFinger->SetLocalPos(Vec3(m_adaptToAspect ? Resize(m_fingerPosition.x, m_fingerPosition.y) : m_fingerPosition, 0));
}

void GuideOverlay::ShowSpotlight(float radius) {
    HOTFIX(ShowSpotlight, radius);
    DisableTaps();
    auto onLoaded = [this, radius](const Ref<Material>& material) {
        if (!material) return;
        mGaoliang->material = material;
        CenterSpotlight();
        if (radius > 0) SetSpotlight(radius);
    };
    m_material.Load<Material>(MaterialsPath::GuidMak, Slot<Ref<Material>>(this, onLoaded));
}

void GuideOverlay::CenterSpotlight() {
    HOTFIX(CenterSpotlight);
    const Vec3 center = m_GuideCanvasTrans->ToLocal(mFinger->Pos()) + m_FingerFgOffset;
    if (mGaoliang->material) mGaoliang->material->Set("_Center", Vec4(center.x, center.y, center.z, 0));
}

void GuideOverlay::SetSpotlight(float radius) {
    HOTFIX(SetSpotlight, radius);
    if (mGaoliang->material) mGaoliang->material->Set("_Silder", radius);
}

void GuideOverlay::MoveCityCamera(int stepId, const GuideStep& step) {
    HOTFIX(MoveCityCamera, stepId, step);
    const float x = SceneMove(stepId, step.cameraX);
    if (Ref<Camera3DMove> camera = Camera3DMove::GetInstance()) camera->node().SetLocalPos({x, 0, 0});
}

Routine GuideOverlay::ShowTips(GuideStep step) {
    HOTFIX_ROUTINE(ShowTips, step);
    m_needsPress = step.HasFinger() || !step.autoAdvance;
    for (const GuideStep::Tip& tip : step.tips) {
        if (tip.delay == -1) continue;
        co_await Seconds(tip.delay);
        Guarded([&] { ShowTip(tip); });  // an invalid table row must not block the player
    }
}

void GuideOverlay::ShowTip(const GuideStep::Tip& tip) {
    HOTFIX(ShowTip, tip);
    Ref<Node> panel = m_TipPanels.at(static_cast<std::size_t>(tip.panel) - 1);
    panel->SetActive(true);
    panel->Child("di/TitleDesc")->Get<Text>()->text = Show(tip.text);
}

// ---- Clips, independent of the game's speed
void GuideOverlay::PlayClip(const Ref<ClipPlayer>& player, const std::string& clip) {
    HOTFIX(PlayClip, player, clip);
    StartRoutine(Play(player, clip, Clock::scale == 1, {}));
}

Routine GuideOverlay::Play(Ref<ClipPlayer> animation, std::string clip, bool useTimeScale, Slot<> onComplete) {
    HOTFIX_ROUTINE(Play, animation, clip, useTimeScale, onComplete);
    if (!animation || !animation->Play(clip) || useTimeScale) co_return;
    const Ref<Clip> played = animation->Find(clip);
    double progress = 0;
    while (played->loop || progress < static_cast<double>(played->length)) {
        co_await NextFrame();
        co_await EndOfFrame();
        progress += static_cast<double>(Clock::realDelta);
        if (played->loop) progress = std::fmod(progress, static_cast<double>(played->length));
        animation->SetProgress(clip, static_cast<float>(progress) / played->length);
        animation->Sample();
    }
    animation->Stop();
    co_await NextFrame();
    onComplete.Call();
}

// ---- Presses on the button that the finger points at
// Goes to the next step even if this one was not complete: the window that has opened may cover the button.
void GuideOverlay::OnButtonPressed() {
    HOTFIX(OnButtonPressed);
    if (std::exchange(m_pressedStep, m_shownStep) != m_shownStep) m_retries = 0;
    m_pressTime = Clock::realTime;
    NowStep = m_nextStep;
    Click0();
}

bool GuideOverlay::IsButtonUnderFinger() const {
    HOTFIX(IsButtonUnderFinger);
    const Vec3 tip = m_GuideCanvasTrans->ToWorld(m_GuideCanvasTrans->ToLocal(mFinger->Pos()) + m_FingerFgOffset);
    return static_cast<bool>(BtnPenetrate::ButtonAt(Vec2(tip)));
}

void GuideOverlay::OnButtonMissed() {
    HOTFIX(OnButtonMissed);
    if (m_needsPress && !IsButtonUnderFinger()) HandleFailedPress();
}

// Called for presses without effect, for example when the server has refused the request that should have brought the button.
// Goes back to the step that sends the request. If that does not help either, closes the guide.
bool GuideOverlay::HandleFailedPress() {
    HOTFIX(HandleFailedPress);
    constexpr int kMaxFailures = 5;
    constexpr double kMinInterval = 0.5;  // seconds; quicker presses are not counted separately
    if (NetGameManager::HasPendingRequest()) return false;  // the button may still appear
    if (Clock::realTime - m_lastFailedPress < kMinInterval) return false;
    m_lastFailedPress = Clock::realTime;
    if (RetryLastStep()) return true;
    if (++m_failedPresses < kMaxFailures) return false;
    CloseUI();
    return true;
}

bool GuideOverlay::RetryLastStep() {
    HOTFIX(RetryLastStep);
    constexpr int kMaxRetries = 2;
    constexpr double kMaxOpeningTime = 3;  // seconds that a window may take to open
    const bool mayStillOpen = Clock::realTime - m_pressTime < kMaxOpeningTime;
    if (m_pressedStep == 0 || m_retries == kMaxRetries || mayStillOpen) return false;
    ++m_retries;
    NowStep = m_pressedStep;
    Click0();
    return true;
}

// ---- Changes of the screen's size
void GuideOverlay::Update() {
    HOTFIX(Update);
    UIBaseForm::Update();
    if (!m_auto || m_refreshTimes == m_auto->m_refreshTimes) return;
    m_refreshTimes = m_auto->m_refreshTimes;
    if (!mFinger->Active()) return;
    PlaceFinger();
    CenterSpotlight();
}

Vec2 GuideOverlay::Resize(float sx, float sy) {
    HOTFIX(Resize, sx, sy);
    const AspectFactors factors = AspectFactors::Of(*m_auto->canvasScaler);
    if (factors.IsWider()) return {sx * factors.width / factors.height, sy};
    return {sx, sy * factors.height / factors.width};
}

float GuideOverlay::SceneMove(int step, float x) {
    HOTFIX(SceneMove, step, x);
    constexpr float kWideAspect = 1.7F;
    if (static_cast<float>(Screen::width) / static_cast<float>(Screen::height) >= kWideAspect) return x;
    m_Model->SetLocalPos({0, -0.6F, 0});
    switch (step) {  // on a narrow screen, some buildings are visible only from another position
        case 4:
        case 74: return 65;
        case 13:
        case 51:
        case 79: return 20;
        case 32: return 70;
        case 69:
        case 20001: return -35;
        case 10001:
        case 30001: return 49.4F;
        case 40001: return 58.5F;
        default: return x;
    }
}

// ---- Tag of the open overlay
void GuidCtrl::Awake() {
    HOTFIX(Awake);
    _instance = this;
}

void GuidCtrl::OnDestroy() {
    HOTFIX(OnDestroy);
    _instance = {};
    LoadManager::UnLoadUIPrefab(UIFormConst::GuidPanel);
    if (GlobalUI::Active) GlobalUI::Active->TryOpenOrCloseGuideCamera();
}
