#pragma once
#include <gtest/gtest.h>

#include <functional>
#include <string>
#include <vector>

#include "platform/input/Input.h"
#include "platform/scene/Node.h"

class DrawList;

// Runs the client in a test and simulates its player. Each test has its own data folder, a simulated clock, a fixed random seed
// and no display. An unexpected error in the log fails the test.
class Test {
public:
    Test();
    ~Test();
    Test(const Test&) = delete;
    Test& operator=(const Test&) = delete;

    void Step(int frames = 1);  // runs frames of 1/30 second
    void Run(double seconds);
    // Runs frames until `condition` returns true. On a timeout it fails the test and returns false.
    bool Until(const std::function<bool()>& condition, double seconds = 10);
    void BeforeFrame(std::function<void()> work);  // adds a callback that runs before each frame, e.g. a test server's Step

    // Returns what a field of an active component refers to: Find<Button>("UI_MailPanel", "mCloseBtn"). `index` is an index into
    // the active components of that class, in scene order. Fields can also be given as "mTogs[1]" or "mGold.mIcon".
    template <class T = Component>
    Ref<T> Find(std::string_view className, std::string_view field, int index = 0) {
        return Cast<T>(FindField(className, field, index));
    }

    template <class T = Component>
    Ref<T> Find(std::string_view className) {  // returns the component itself
        return Cast<T>(FindOwner(className, 0));
    }

    // Presses and releases the element's centre. Fails the test, with the reason, if something prevents a click there.
    void Click(Ref<Node> node);
    void Click(const Ref<Component>& element) { Click(element ? Ref<Node>(element->node()) : Ref<Node>()); }
    void Press(Vec2 point);
    void Press(const Ref<Component>& element);
    void Move(Vec2 point);
    void Release();
    void Type(const Ref<Component>& field, std::string_view text);  // clicks the input field, then types
    void Key(Keys key);
    void Touch(int id, ::Touch::Phase phase, Vec2 point);
    void Gyro(Vec3 rate);

    std::vector<std::string> Texts(Ref<Node> node = {}) const;  // all active texts below the node, or in the whole scene
    bool HasText(const std::string& text) const;  // true if an active text is equal to this one
    const DrawList& Frame() const;  // the draw list of the last frame
    std::vector<std::string> Sounds() const;  // the names of all clips played so far
    std::string Music() const;  // the latest looping clip
    const std::vector<std::string>& Log() const { return m_log; }
    std::vector<std::string> PhoneCalls() const;  // calls to the phone's system, such as `pay("sword", 6)`
    const std::vector<std::string>& Urls() const;
    void ExpectError(std::string_view text);  // an error that contains this text has to be logged, and does not fail the test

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

    Ref<Object> FindOwner(std::string_view className, int index);
    Ref<Object> FindField(std::string_view className, std::string_view field, int index);
    void CheckErrors();

    std::string m_folder;  // the client's data folder
    std::string m_notFound;  // why the last element was not found
    std::vector<std::string> m_log;
    std::vector<std::string> m_errors;
    std::vector<std::string> m_expectedErrors;
    std::vector<std::function<void()>> m_beforeFrame;
    Vec2 m_finger{0};
};

// For tests of the form TEST_F(PlayerTest, …) { t.Click(…); }. A plain TEST declares `::Test t`: `Test` alone is gtest's class.
struct PlayerTest : testing::Test {
    ::Test t;
};
