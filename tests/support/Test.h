#pragma once
#include <gtest/gtest.h>

#include <functional>
#include <string>
#include <vector>

#include "platform/input/Input.h"
#include "platform/scene/Node.h"

class DrawList;

// A player in front of the program: with a data folder of its own, the clock turned by hand, no display and dice that
// always fall the same. A logged error that was not expected fails the test.
class Test {
public:
    Test();
    ~Test();
    Test(const Test&) = delete;
    Test& operator=(const Test&) = delete;

    void Step(int frames = 1);  // 30 a second
    void Run(double seconds);
    bool Until(const std::function<bool()>& over, double seconds = 10);  // whether it came true; fails the test otherwise
    void BeforeFrame(std::function<void()> work);  // what answers outside of the client: servers, files

    // What the field of an active component of that class refers to: Find<Button>("UI_MailPanel", "mCloseBtn").
    // `which`: of several such components, in the order of the scene. "mTogs[1]" and "mGold.mIcon" are fields too.
    template <class T = Component>
    Ref<T> Find(std::string_view ofClass, std::string_view field, int which = 0) {
        return Cast<T>(FindField(ofClass, field, which));
    }
    template <class T = Component>
    Ref<T> Find(std::string_view ofClass) {  // the component itself
        return Cast<T>(FindOwner(ofClass, 0));
    }

    // As a finger does it: a press in the element's middle. Fails, and names the culprit, when it cannot reach it.
    void Click(Ref<Node> node);
    void Click(const Ref<Component>& element) { Click(element ? Ref<Node>(element->node()) : Ref<Node>()); }
    void Press(Vec2 point), Move(Vec2 point), Release();
    void Press(const Ref<Component>& element);
    void Type(const Ref<Component>& field, std::string_view text);  // clicks it, then types
    void Key(Keys key);
    void Touch(int id, ::Touch::Phase phase, Vec2 point);
    void Gyro(Vec3 rate);

    std::vector<std::string> Texts(Ref<Node> node = {}) const;  // what can be read on it, or anywhere
    bool Reads(const std::string& text) const;  // somewhere, exactly this
    const DrawList& Frame() const;  // what the last frame showed
    std::vector<std::string> Sounds() const;  // the names of all clips played so far
    std::string Music() const;  // the latest of those that loop
    const std::vector<std::string>& Log() const { return m_log; }
    std::vector<std::string> Calls() const;  // to the phone: pay("sword", 6)
    const std::vector<std::string>& Urls() const;
    void Expect(std::string_view text);  // an error with this in it belongs to the test, and has to come

    void Screen(int width, int height, float dpi = 96);
    void Pause(bool paused);

private:
    template <class T>
    static Ref<T> Cast(const Ref<Object>& found) {
        if (Ref<T> same = found.As<T>()) return same;
        if constexpr (std::is_same_v<T, Node>)
            return found.As<Component>() ? Ref<Node>(found.As<Component>()->node()) : Ref<Node>();
        else return found.As<Node>() ? found.As<Node>()->Get<T>() : Ref<T>();
    }
    Ref<Object> FindOwner(std::string_view ofClass, int which);
    Ref<Object> FindField(std::string_view ofClass, std::string_view field, int which);
    void CheckErrors();

    std::string m_folder, m_notFound;
    std::vector<std::string> m_log, m_errors, m_expected;
    std::vector<std::function<void()>> m_before;
    Vec2 m_finger{0};
};

// TEST_F(PlayerTest, …) { t.Click(…); }. In the body of a plain TEST it is written ::Test t.
struct PlayerTest : testing::Test {
    ::Test t;
};
