#pragma once
#include <array>

#include "ui/UIBaseForm.h"

class UI_AutoAspect;
struct GuideRow;

// A step of a guide, read from its table row. Times are in whole seconds.
struct GuideStep {
    struct Tip {
        int panel = 0;  // index, starting at 1
        int delay = -1;  // time after the previous tip; −1: this tip is not used
        int text = 0;  // text id
    };

    std::array<Tip, 3> tips;
    std::string figure;  // clip that the guide's figure plays; empty: no figure
    int figurePosition = 0;  // index in GuideOverlay::m_Points
    Vec2 fingerPosition{0};  // x = 0: no finger
    bool adaptToAspect = false;  // adjusts the finger's position to the screen's aspect ratio
    std::string button;  // name of the only button that can be pressed
    float dim = 0;  // how much the screen is darkened, up to 1
    bool spotlight = false;  // leaves a bright circle around the finger
    float cameraX = 0;  // position of the city's camera
    bool autoAdvance = false;  // goes to the next step without a tap, after `duration`
    int duration = 0;
    int next = -1;  // the next step; the guide ends if there is no such step

    bool HasFinger() const { return fingerPosition.x != 0; }
};

GuideStep ReadStep(const GuideRow& row);

// Base of the guides that cover the whole screen: dims it except for a spotlight, points at the only button that can be pressed,
// and shows a figure with its text. UI_GuidPanel and GuidSystem are components of the same template; only one of them is enabled.
class GuideOverlay : public UIBaseForm {
    FIELDS(GuideOverlay, UIBaseForm, m_InfoNextBtn, m_JumpBtn, Bg, Desc, mGaoliang, mFinger, finger, m_Model, m_Points,
           m_TipPanels)
    OPTIONAL_FIELDS(GuideOverlay, m_FingerFgOffset)
public:
    virtual void Click0() = 0;  // starts the step NowStep
    virtual void GuideOver() = 0;
    virtual void CloseUI() = 0;  // closes the overlay at any step

    Vec2 Resize(float sx, float sy);  // converts a position on the reference screen to the current screen
    // Returns the position of the city's camera in this step: `x`, or another one on narrow screens, where it also lowers the
    // figure.
    float SceneMove(int step, float x);
    // Starts a clip. Without `useTimeScale` the clip runs in real time, even while the game is paused. Only then, and unless the
    // clip is a loop, `onComplete` is called at its end.
    Routine Play(Ref<ClipPlayer> animation, std::string clip, bool useTimeScale, Slot<> onComplete);

    int ShownStep() const { return m_shownStep; }
    bool IsComplete() const { return m_complete; }  // the current step has been shown completely

    void Start() override;
    void Update() override;

    int NowStep = 0;  // the step that Click0 starts: the shown one until it is complete, then the one after it
    Ref<Button> m_InfoNextBtn;  // covers the whole screen
    Ref<Node> Bg;  // parent of everything that is visible or blocks taps

protected:
    virtual void OnTapped() { Click0(); }

    void InitNextGuide();  // hides everything, and lets a tap anywhere call OnTapped
    void BeginStep(int step);
    void ShowFigure(const GuideStep& step);
    void PointAt(const GuideStep& step);
    void DisableTaps();  // except on the button that the finger points at
    void ShowSpotlight(float radius);
    void SetSpotlight(float radius);
    void MoveCityCamera(int stepId, const GuideStep& step);
    Routine ShowTips(GuideStep step);
    Routine EndStep(GuideStep step);
    // Handles a press without effect: repeats an earlier step or, after several such presses, closes the guide. Returns whether
    // it did either.
    bool HandleFailedPress();

    bool m_complete = false;  // see IsComplete

    Ref<Node> mFinger;
    Ref<Image> mGaoliang;  // dims the screen, except for the spotlight

private:
    void BindButtons();
    void PlaceFinger();
    void CenterSpotlight();
    bool IsButtonUnderFinger() const;  // the expected button is under the finger's tip
    void OnButtonPressed();
    void OnButtonMissed();
    bool RetryLastStep();
    void ShowTip(const GuideStep::Tip& tip);
    void PlayClip(const Ref<ClipPlayer>& player, const std::string& clip);

    Ref<Button> m_JumpBtn;  // always hidden: the guide cannot be skipped
    Ref<Text> Desc;  // the step's number for developers; hidden
    Ref<ClipPlayer> finger;  // moves the finger
    Ref<Node> m_Model;  // the guide's figure
    std::vector<Ref<Node>> m_Points;  // possible positions of the figure
    std::vector<Ref<Node>> m_TipPanels;
    Vec3 m_FingerFgOffset{-35, 25, 0};  // offset from the finger's node to its tip
    Ref<UI_AutoAspect> m_auto;
    Ref<Node> m_GuideCanvasTrans;
    Loads m_material;
    int m_shownStep = 0;
    int m_failedPresses = 0;  // number of presses without effect in this step
    double m_lastFailedPress = 0;  // time of the last such press
    int m_pressedStep = 0;  // the last step whose button was pressed
    int m_retries = 0;  // how often the guide went back to m_pressedStep
    double m_pressTime = 0;
    bool m_needsPress = false;  // the step points at a button or waits for a tap
    int m_nextStep = -1;  // the step that follows a press on the button
    Vec2 m_fingerPosition{0};
    bool m_adaptToAspect = false;
    unsigned m_refreshTimes = 0;  // number of m_auto's resizes that have been handled
};

// Marks the overlay's node, of which there is at most one. Frees the overlay's template when the node is destroyed.
class GuidCtrl : public Component {
    FIELDS(GuidCtrl, Component)
public:
    static inline Ref<GuidCtrl> _instance;

    void Awake() override;
    void OnDestroy() override;
};
