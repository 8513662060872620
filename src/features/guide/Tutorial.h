#pragma once
#include <map>

#include "platform/motion/Tween.h"
#include "ui/UIBaseForm.h"

class UI_AutoAspect;

// One step of the tutorial: the button to press in a window, and what the girl says about it.
struct TutorialInfo {
    FIELDS(TutorialInfo, void, m_form, m_button, m_girlpos, m_needblack, m_flip, m_lang, m_next)
    Ref<UIBaseForm> m_form;
    Ref<Layout> m_button;
    Vec3 m_girlpos{0};
    bool m_needblack = false;  // darkens everything except the button
    bool m_flip = false;  // mirrors the girl
    int m_lang = -1;  // id of the girl's text; below 0: no girl
    int m_next = -1;  // the step that follows a press; below 1: none
};

// Leads a new player from button to button. The steps are registered by the templates of the windows (see TutorialManager), and
// `Trigger` starts one of them.
class Tutorial : public Component {
    FIELDS(Tutorial, Component, m_show, m_mask, m_mask1, m_black, m_finger, m_girl, m_tips)
public:
    static inline Ref<Tutorial> Active;
    static void Trigger(int step);  // steps above 99999998 end the tutorial; no-op if it is not loaded
    static void Block(bool show);  // false hides the tutorial

    void DoNext();  // starts the step that follows the current one
    void Register(int step, Shared<TutorialInfo> info);
    void Show(int step, Shared<TutorialInfo> info);
    void FingerAnimation(Vec3 pos);

    void Awake() override;
    void Update() override;

    std::map<int, std::vector<Shared<TutorialInfo>>> m_dic;  // by step; entries of destroyed windows are removed
    int m_curstep = 0;  // the step that was shown last
    Shared<TutorialInfo> m_curinfo;  // describes m_curstep; null once its window is closed
    int m_waiting = -1;  // step that was triggered before its window registered it; -1: none

private:
    void StartStep(int step);
    Routine ShowDelayed(int step, Shared<TutorialInfo> info);
    Routine ShowAfterResize();
    Vec3 CenterOf(const Layout& button) const;
    void ShowGirl(const TutorialInfo& info);
    void CheckForResize();

    Ref<Node> m_show;  // parent of everything visible
    Ref<Layout> m_mask, m_mask1;  // placed over the button
    Ref<Node> m_black, m_finger, m_girl;
    Ref<Text> m_tips;
    Ref<Layout> rt;  // parent of the masks
    Ref<UI_AutoAspect> m_auto;
    unsigned m_refreshTimes = 0;  // number of m_auto's resizes that have been handled
    TweenRef tweener;
};

// Registers one step of the tutorial. Belongs to the template of the step's window.
class TutorialManager : public Component {
    FIELDS(TutorialManager, Component)
    OPTIONAL_FIELDS(TutorialManager, m_form, m_step, m_next, m_button, m_needblack, m_girlpos, m_flip, m_lang)
public:
    void Awake() override;

private:
    int m_step = 0;

    // These are described in TutorialInfo.
    Ref<UIBaseForm> m_form;
    int m_next = -1;
    Ref<Layout> m_button;
    bool m_needblack = false;
    Vec3 m_girlpos{0};
    bool m_flip = false;
    int m_lang = -1;
};

// Covers the whole screen and forwards clicks to the nodes below. A click that one of them handles starts the next step. Five
// clicks in a row that hit nothing end the tutorial.
class FingerEvent : public Component {
    FIELDS(FingerEvent, Component)
    OPTIONAL_FIELDS(FingerEvent, m_bgmask)
public:
    int m_times = 0;  // consecutive clicks that no node has handled

    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

private:
    bool ForwardClick(PointerData& data);  // returns false if no node has handled the click

    Ref<Node> m_bgmask;  // never receives a click
};
