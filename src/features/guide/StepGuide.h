#pragma once
#include "features/guide/GuideOverlay.h"

struct Canvas;

// Leads a new player through the steps of a table, also into a fight and back. The server keeps how far they came: a guide that
// was broken off goes on at the memory point of the saved step.
class UI_GuidPanel : public GuideOverlay {
    FIELDS(UI_GuidPanel, GuideOverlay)
public:
    static inline Ref<UI_GuidPanel> mInstance;  // of the open overlay, also while that shows the other guide
    static bool IsDue();  // the player has not finished it, and the server wants it
    int LastStep = 0;  // the saved step that this run began with
    int LastWaitType = 0;  // the present step's

    void ContinueGuide(int step);  // after the naming
    void JumpToStep(int step);
    void SendSaveStep(int finshStepID);
    void GetBtnOnClick(int type);  // for buttons of a template: a touch of the golden finger
    Vec2 WordToCanvasPos(Ref<Canvas> canvas, Vec3 world);

    void Click0() override;
    void GuideOver() override;
    void CloseUI() override;

    void OnAwake() override;
    void Start() override;
    void OnDestroy() override;

private:
    enum Waits { FightBegun = 1, EnergyFull, FightOver, WholeFight };  // a step's WaitType

    void Tapped() override;
    Routine StarGuide(int stepId);
    Routine SaveLater(int step);
    Routine WaitForFight();
    Routine ShrinkSpotlight();
    int InsteadOf(int step) const;
    void Skip();
    void AskForName();
    void StopTime();
    void LetTimeRun();

    bool m_waiting = false;  // for what happens in a fight
    bool m_stopped = false;  // time stands still until the player has read the step
};
