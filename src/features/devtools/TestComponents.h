#pragma once
#include "platform/scene/Component.h"

struct Button;
struct Layout;
struct ListRow;
struct Slider;
struct Text;

// Components for test scenes. Each of them tries out one part of the client.

// Runs three countdowns at the same time. A window repeats one of them.
class TestTimerWith2UI : public Component {
    FIELDS(TestTimerWith2UI, Component, mChildWin, timeBtn1, timeBtn2, timeBtn3, clostBtn, page2Time, timer1, timer2, timer3)
    OPTIONAL_FIELDS(TestTimerWith2UI, mCurType)
public:
    void Start() override;
    void Update() override;

private:
    void SelectedTimer1();
    void SelectedTimer2();
    void SelectedTimer3();
    void OpenChild();
    void CloseChild();
    void ShowTimeType1(std::int64_t seconds, std::int64_t id);
    void ShowTimeType2(std::int64_t seconds, std::int64_t id);
    void ShowTimeType3(std::int64_t seconds, std::int64_t id);
    void ShowTime(int type, Ref<Text> text, std::int64_t seconds);

    Ref<Node> mChildWin;
    Ref<Button> timeBtn1, timeBtn2, timeBtn3, clostBtn;
    Ref<Text> page2Time, timer1, timer2, timer3;
    int mCurType = 0;  // the countdown in the window
};

// Adds a copy of m_obj when T is pressed.
class TestAddObj : public Component {
    FIELDS(TestAddObj, Component)
    OPTIONAL_FIELDS(TestAddObj, m_obj)
public:
    Ref<Node> m_obj;

    void Start() override;
    void Update() override;
};

// Shows the index of the list row that it is on.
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

// A health bar that follows its target.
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

// Mirrors its node horizontally.
class TestLocalScale : public Component {
    FIELDS(TestLocalScale, Component)
public:
    void Start() override;
};

// Does nothing by itself. Patches can use it to try out tweens.
class TestStopTween : public Component {
    FIELDS(TestStopTween, Component)
public:
    void Start() override;
    void Update() override;
};

// Shows the preferred width of its text.
class TestTextWidth : public Component {
    FIELDS(TestTextWidth, Component)
    OPTIONAL_FIELDS(TestTextWidth, _content)
public:
    void Start() override;
    void OnGui() override;

private:
    Ref<Text> _content;
};
