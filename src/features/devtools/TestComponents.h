#pragma once
#include "platform/scene/Component.h"

struct Button;
struct Layout;
struct ListRow;
struct Slider;
struct Text;

// With these developers try single pieces of the client, on objects of their scenes.

// Three countdowns that go on beside each other; a window shows one of them once more.
class TestTimerWith2UI : public Component {
    FIELDS(TestTimerWith2UI, Component, mChildWin, timeBtn1, timeBtn2, timeBtn3, clostBtn, page2Time, timer1, timer2, timer3)
    OPTIONAL_FIELDS(TestTimerWith2UI, mCurType)
public:
    void Start() override;
    void Update() override;

private:
    void SelectedTimer1(), SelectedTimer2(), SelectedTimer3();
    void OpenChild(), CloseChild();
    void ShowTimeType1(std::int64_t seconds, std::int64_t id), ShowTimeType2(std::int64_t seconds, std::int64_t id),
        ShowTimeType3(std::int64_t seconds, std::int64_t id);
    void ShowTime(int type, Ref<Text> text, std::int64_t seconds);

    Ref<Node> mChildWin;
    Ref<Button> timeBtn1, timeBtn2, timeBtn3, clostBtn;
    Ref<Text> page2Time, timer1, timer2, timer3;
    int mCurType = 0;  // the countdown in the window
};

// T makes another one.
class TestAddObj : public Component {
    FIELDS(TestAddObj, Component)
    OPTIONAL_FIELDS(TestAddObj, m_obj)
public:
    Ref<Node> m_obj;
    void Start() override;
    void Update() override;
};

// On a row: shows which one of its list it is.
class TestChatItem : public Component {
    FIELDS(TestChatItem, Component)
    OPTIONAL_FIELDS(TestChatItem, _uiText, _item)
public:
    void Start() override;
    void Update() override;

private:
    Ref<Text> _uiText;
    Ref<ListRow> _item;
};

// A health bar that goes with its owner.
class TestHP : public Component {
    FIELDS(TestHP, Component, offsetPos, maxValue)
    OPTIONAL_FIELDS(TestHP, hpSlider, rectTrans, target, value)
public:
    Ref<Slider> hpSlider;
    Ref<Layout> rectTrans;
    Ref<Node> target;
    Vec2 offsetPos{0};  // in pixels
    float value = 0, maxValue = 0;
    void Start() override;
    void Update() override;

private:
    void Init();
};

// Shows itself mirrored.
class TestLocalScale : public Component {
    FIELDS(TestLocalScale, Component)
public:
    void Start() override;
};

class TestStopTween : public Component {
    FIELDS(TestStopTween, Component)
public:
    void Start() override;
    void Update() override;
};

// Tells how wide its text wants to be.
class TestTextWidth : public Component {
    FIELDS(TestTextWidth, Component)
    OPTIONAL_FIELDS(TestTextWidth, _content)
public:
    void Start() override;
    void OnGui() override;

private:
    Ref<Text> _content;
};
