/*
 * Small, independent components that each try out one part of the platform. In the countdown test,
 * three timers run at once; each writes to its own text, and the one chosen by a button also
 * writes to the child window. Several of the others look up what they need in Start and use it in
 * later frames, so they must sit on a node that has those parts.
 */
#include "features/devtools/TestComponents.h"

#include "core/Utility.h"
#include "data/PlayerData.h"
#include "platform/base/Format.h"
#include "platform/input/Input.h"
#include "platform/render/Camera.h"
#include "platform/render/Gui.h"
#include "platform/ui/Button.h"
#include "platform/ui/Layout.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"

// ---- Countdowns
void TestTimerWith2UI::Start() {
    HOTFIX(Start);
    clostBtn->onClick.Subscribe(this, &TestTimerWith2UI::CloseChild);
    timeBtn1->onClick.Subscribe(this, &TestTimerWith2UI::SelectedTimer1);
    timeBtn2->onClick.Subscribe(this, &TestTimerWith2UI::SelectedTimer2);
    timeBtn3->onClick.Subscribe(this, &TestTimerWith2UI::SelectedTimer3);
    TimerManager& timers = Player().m_TimerManager;
    // The callbacks ignore the id they receive. Each stands for a fixed type instead, so a timer
    // and its callback must keep the same number.
    timers.SetTimer(1, 100, {this, &TestTimerWith2UI::ShowTimeType1});
    timers.SetTimer(2, 50, {this, &TestTimerWith2UI::ShowTimeType2});
    timers.SetTimer(3, 10, {this, &TestTimerWith2UI::ShowTimeType3});
    CloseChild();
}

void TestTimerWith2UI::Update() { HOTFIX(Update); }

void TestTimerWith2UI::SelectedTimer1() {
    HOTFIX(SelectedTimer1);
    // The child window's time keeps its previous text until this timer's next call.
    mCurType = 1;
    OpenChild();
}

void TestTimerWith2UI::SelectedTimer2() {
    HOTFIX(SelectedTimer2);
    mCurType = 2;
    OpenChild();
}

void TestTimerWith2UI::SelectedTimer3() {
    HOTFIX(SelectedTimer3);
    mCurType = 3;
    OpenChild();
}

void TestTimerWith2UI::OpenChild() {
    HOTFIX(OpenChild);
    mChildWin->SetActive(true);
}

void TestTimerWith2UI::CloseChild() {
    HOTFIX(CloseChild);
    // mCurType stays set, so the chosen timer goes on updating the hidden window's text.
    mChildWin->SetActive(false);
}

void TestTimerWith2UI::ShowTimeType1(std::int64_t seconds, std::int64_t id) {
    HOTFIX(ShowTimeType1, seconds, id);
    ShowTime(1, timer1, seconds);
}

void TestTimerWith2UI::ShowTimeType2(std::int64_t seconds, std::int64_t id) {
    HOTFIX(ShowTimeType2, seconds, id);
    ShowTime(2, timer2, seconds);
}

void TestTimerWith2UI::ShowTimeType3(std::int64_t seconds, std::int64_t id) {
    HOTFIX(ShowTimeType3, seconds, id);
    ShowTime(3, timer3, seconds);
}

void TestTimerWith2UI::ShowTime(int type, Ref<Text> text, std::int64_t seconds) {
    HOTFIX(ShowTime, type, text, seconds);
    if (text) Utility::ShowTimeBySecond(seconds, text);
    // With mCurType 2, the second timer writes to both texts and the others only to their own. A
    // timer without a text of its own doesn't reach the child window either.
    if (text && mCurType == type) Utility::ShowTimeBySecond(seconds, page2Time);
}

// ---- Objects, rows, bars
void TestAddObj::Start() { HOTFIX(Start); }

void TestAddObj::Update() {
    HOTFIX(Update);
    // The local placement is reset so that the copy doesn't keep the offset of the original.
    if (Input::Down(Keys::T) && m_obj) m_obj->Copy(node())->ResetLocal();
}

void TestChatItem::Start() {
    HOTFIX(Start);
    Ref<Node> level = node().Child("HeadBackground/LevelBackground/Level");
    // If the path doesn't exist, _uiText stays empty and Update does nothing.
    if (level) _uiText = level->Get<Text>();
    _item = node().Get<ListRow>();
}

void TestChatItem::Update() {
    HOTFIX(Update);
    // Read again in each frame, because a list can give a row a new index while scrolling.
    if (_uiText && _item) _uiText->text = std::to_string(_item->index);
}

void TestHP::Start() {
    HOTFIX(Start);
    hpSlider = node().Get<Slider>();
    rectTrans = layout();
    Init();
}

void TestHP::Init() {
    HOTFIX(Init);
    value = maxValue;
    // The slider takes a share of the whole, so 1 is a full bar whatever maxValue is.
    hpSlider->SetValue(1);
}

void TestHP::Update() {
    HOTFIX(Update);
    Ref<Camera> camera = Camera::Main();
    if (!target || !camera) return;
    // Follows the target on the screen. The depth is dropped and the offset is added after the
    // projection, so it doesn't shrink with distance: a screen point of (400, 300) and an offset
    // of (0, 50) give (400, 350, 0).
    rectTrans->node().SetPos(Vec3(Vec2(camera->ToScreen(target->Pos())) + offsetPos, 0));
}

// ---- Scale, tweens and texts
void TestLocalScale::Start() {
    HOTFIX(Start);
    // Mirrors the node from left to right and keeps its size: a scale of (2, 2, 2) becomes (-2, 2,
    // 2).
    node().SetLocalScale(node().LocalScale() * Vec3(-1, 1, 1));
}

void TestStopTween::Start() { HOTFIX(Start); }
void TestStopTween::Update() { HOTFIX(Update); }

void TestTextWidth::Start() {
    HOTFIX(Start);
    _content = node().Get<Text>();
}

void TestTextWidth::OnGui() {
    HOTFIX(OnGui);
    // The width is asked for at each drawing, so the number follows changes of the text.
    if (_content) Gui::Label({10, 10, 300, 200}, General(_content->PreferredWidth()), {{1, 0, 0, 1}, 40, Align::UpperLeft});
}
