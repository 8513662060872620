#pragma once
#include <map>

#include "platform/motion/Tween.h"
#include "ui/UIBaseForm.h"

class UI_AutoAspect;

// A step of the tutorial in one window: what to press there, and what the girl says to it.
struct TutorialInfo {
    FIELDS(TutorialInfo, void, m_form, m_button, m_girlpos, m_needblack, m_flip, m_lang, m_next)
    Ref<UIBaseForm> m_form;
    Ref<Layout> m_button;
    Vec3 m_girlpos{0};
    bool m_needblack = false;  // all but the button is dark
    bool m_flip = false;  // the girl looks the other way
    int m_lang = -1;  // below 0: she is not there
    int m_next = -1;  // the step that a press leads on to; below 1: none
};

// Points at one button after the other while a player is new. The windows' templates bring the steps, and others say which one
// it is now. Without the overlay nothing happens.
class Tutorial : public Component {
    FIELDS(Tutorial, Component, m_show, m_mask, m_mask1, m_black, m_finger, m_girl, m_tips)
public:
    static inline Ref<Tutorial> Active;
    static void Trigger(int step);
    static void Block(bool show);  // false: it waits out of sight

    void DoNext();
    void Register(int step, Shared<TutorialInfo> info);
    void Show(int step, Shared<TutorialInfo> info);
    void FingerAnimation(Vec3 pos);

    void Awake() override;
    void Update() override;

    std::map<int, std::vector<Shared<TutorialInfo>>> m_dic;  // by step; a window that has gone takes its own with it
    int m_curstep = 0;
    Shared<TutorialInfo> m_curinfo;
    int m_waiting = -1;  // a step that no window has brought yet

private:
    void Find(int step);
    Routine ShowSoon(int step, Shared<TutorialInfo> info);
    Routine ShowAgain();
    Vec3 PlaceOf(const Layout& button) const;
    void ShowGirl(const TutorialInfo& info);
    void FollowScreen();

    Ref<Node> m_show;  // all that can be seen
    Ref<Layout> m_mask, m_mask1;  // lie over the button
    Ref<Node> m_black, m_finger, m_girl;
    Ref<Text> m_tips;
    Ref<Layout> rt;  // where the masks lie
    Ref<UI_AutoAspect> m_auto;
    unsigned m_refreshTimes = 0;  // of its adaptations followed
    TweenRef tweener;
};

// On a window's template: one step of the tutorial.
class TutorialManager : public Component {
    FIELDS(TutorialManager, Component)
    OPTIONAL_FIELDS(TutorialManager, m_form, m_step, m_next, m_button, m_needblack, m_girlpos, m_flip, m_lang)
public:
    void Awake() override;

private:
    Ref<UIBaseForm> m_form;
    int m_step = 0, m_next = -1;
    Ref<Layout> m_button;
    bool m_needblack = false;
    Vec3 m_girlpos{0};
    bool m_flip = false;
    int m_lang = -1;
};

// Lies over the whole screen and passes clicks on to what is below. Whoever presses in vain too often is done with the tutorial.
class FingerEvent : public Component {
    FIELDS(FingerEvent, Component)
    OPTIONAL_FIELDS(FingerEvent, m_bgmask)
public:
    int m_times = 0;  // clicks in a row that nothing took

    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

private:
    bool PassOn(PointerData& data);
    Ref<Node> m_bgmask;  // never gets a click
};
