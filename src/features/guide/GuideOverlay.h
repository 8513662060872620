#pragma once
#include <array>

#include "ui/UIBaseForm.h"

class UI_AutoAspect;
struct GuideRow;

// What the row of a step tells of its look. Times in whole seconds.
struct GuideLook {
    struct Tip {
        int panel = 0;  // counted from 1
        int delay = -1;  // −1: no such panel
        int text = 0;
    };
    std::array<Tip, 3> tips;
    std::string figure;  // the clip that the guide's figure plays; none: no figure
    int figurePlace = 0;
    Vec2 mark{0};  // where the finger lies; x = 0: no finger
    bool adapts = false;  // the finger follows the screen's shape
    std::string button;  // its name: the only one that can be pressed
    float dim = 0;
    bool spotlight = false;
    float cameraX = 0;
    bool endsByItself = false;
    int lasts = 0;
    int next = -1;

    bool HasMark() const { return mark.x != 0; }
};
GuideLook LookOf(const GuideRow& row);

// Lies over everything while a player is led: dims the screen but for a spot, points at the one button that can be pressed, and
// lets a figure speak. Two guides share the template, and only one of them is switched on.
class GuideOverlay : public UIBaseForm {
    FIELDS(GuideOverlay, UIBaseForm, m_InfoNextBtn, m_JumpBtn, Bg, Desc, mGaoliang, mFinger, finger, m_Model, m_Points,
           m_TipPanels)
    OPTIONAL_FIELDS(GuideOverlay, m_FingerFgOffset)
public:
    virtual void Click0() = 0;  // on to the next step
    virtual void GuideOver() = 0;
    virtual void CloseUI() = 0;  // the overlay is gone at once, wherever the guide was

    Vec2 Resize(float sx, float sy);  // a place for the layout's own screen, on the present one
    float SceneMove(int step, float x);  // where the city's camera stands in that step
    // Plays a clip to its end; without `useTimeScale` also while the game's time stands still.
    Routine Play(Ref<ClipPlayer> animation, std::string clip, bool useTimeScale, Slot<> onComplete);

    int ShownStep() const { return m_step; }
    bool IsComplete() const { return m_complete; }  // all of it is shown

    void Start() override;
    void Update() override;

    int NowStep = 0;  // the step that is being shown; once all of it is, the one that follows
    Ref<Button> m_InfoNextBtn;  // the whole screen
    Ref<Node> Bg;  // all that can be seen, and gets in the way of a press

protected:
    virtual void Tapped() { Click0(); }

    void InitNextGuide();  // nothing is shown, and every press leads on
    void BeginStep(int step);
    void ShowFigure(const GuideLook& look);
    void PointAt(const GuideLook& look);
    void TakeNoTaps();  // but one on the button that is pointed at
    void ShowSpotlight(float radius);
    void SetSpotlight(float radius);
    void MoveCity(int step, const GuideLook& look);
    Routine ShowTips(GuideLook look);
    Routine EndStep(GuideLook look);
    bool PressedInVain();  // leads back, or the fifth time in a step lets the player go; tells whether it did either

    bool m_complete = false;

    Ref<Node> mFinger;
    Ref<Image> mGaoliang;

private:
    void BindButtons();
    void PlaceFinger();
    void CenterSpotlight();
    bool IsButtonThere() const;  // under the finger that points at it
    void Passed();
    void Missed();
    bool AskAgain();
    void ShowTip(const GuideLook::Tip& tip);
    void PlayClip(const Ref<ClipPlayer>& player, const std::string& clip);

    Ref<Button> m_JumpBtn;  // hidden: nobody skips the guide
    Ref<Text> Desc;
    Ref<ClipPlayer> finger;
    Ref<Node> m_Model;  // the figure
    std::vector<Ref<Node>> m_Points;  // where it may stand
    std::vector<Ref<Node>> m_TipPanels;
    Vec3 m_FingerFgOffset{-35, 25, 0};  // from the finger to its tip
    Ref<UI_AutoAspect> m_auto;
    Ref<Node> m_GuideCanvasTrans;
    Loads m_material;
    int m_step = 0;  // the one that was begun last
    int m_vain = 0;  // its presses in vain
    double m_vainAt = 0;  // the last of them
    int m_pressed = 0, m_askedAgain = 0;  // the last step whose button was pressed, and how often the player was led back to it
    double m_pressedAt = 0;
    bool m_needsPress = false;  // on the button that is pointed at: nothing else leads on
    int m_next = -1;  // the step that such a press leads on to
    Vec2 m_mark{0};
    bool m_adapts = false;
    unsigned m_refreshTimes = 0;  // of the screen's adaptations followed
};

// Marks the overlay, whichever guide it shows. There is one at most.
class GuidCtrl : public Component {
    FIELDS(GuidCtrl, Component)
public:
    static inline Ref<GuidCtrl> _instance;

    void Awake() override;
    void OnDestroy() override;
};
