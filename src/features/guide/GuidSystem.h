#pragma once
#include "features/guide/GuideOverlay.h"

// Introduces a feature that has just been unlocked, in a few steps. The progress is not saved: the guide counts as shown as soon
// as it has started.
class GuidSystem : public GuideOverlay {
    FIELDS(GuidSystem, GuideOverlay)
public:
    static inline int stepId = 0;  // first step to show
    static inline Ref<GuidSystem> _instance;

    void Click0() override;
    void GuideOver() override;
    void CloseUI() override;

    void OnAwake() override;
    void Start() override;

private:
    Routine StarGuide(int stepId);
};
