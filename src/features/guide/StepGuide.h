#pragma once
#include "features/guide/GuideOverlay.h"

struct Canvas;

// Leads a new player through the steps of the GuidStepData table, including a fight. The server saves the progress: an
// interrupted guide resumes at the `MemoryPoint` of the saved step.
class UI_GuidPanel : public GuideOverlay {
    FIELDS(UI_GuidPanel, GuideOverlay)
public:
    static inline Ref<UI_GuidPanel> mInstance;  // set while the overlay is open, even if it shows GuidSystem
    static bool IsDue();  // the player has not finished the guide, and the server has enabled guides
    static constexpr int NamingStep = 3;  // in this step the player chooses a name
    int LastStep = 0;  // the saved step when the guide was opened
    int LastWaitType = 0;  // WaitType of the current step

    void ContinueGuide(int step);  // called once the player has chosen a name
    void JumpToStep(int step);
    void SendSaveStep(int finshStepID);
    void GetBtnOnClick(int type);  // for buttons in templates: buys gold, like the golden finger's window
    Vec2 WordToCanvasPos(Ref<Canvas> canvas, Vec3 world);

    void Click0() override;
    void GuideOver() override;
    void CloseUI() override;

    void OnAwake() override;
    void Start() override;
    void OnDestroy() override;

private:
    enum WaitKind { FightStarted = 1, EnergyFull, FightEnded, WholeFight };  // values of GuidStepData::WaitType

    void OnTapped() override;
    Routine StarGuide(int stepId);
    Routine SaveLater(int step);
    Routine WaitForFight();
    Routine ShrinkSpotlight();
    int FallbackStep(int step) const;
    void SkipDoneSteps();
    void ShowNamingWindow();
    void PauseTime();
    void ResumeTime();

    bool m_waiting = false;  // the step waits for an event in a fight
    bool m_timePaused = false;  // the fight is paused until the player has read the step
};
