#pragma once
#include "features/guide/GuideOverlay.h"

// Introduces a feature that has just opened, in a few steps. It waits for nothing, and nobody keeps how far it came: it counts as
// shown as soon as it begins.
class GuidSystem : public GuideOverlay {
    FIELDS(GuidSystem, GuideOverlay)
public:
    static inline int stepId = 0;  // where to begin
    static inline Ref<GuidSystem> _instance;

    void Click0() override;
    void GuideOver() override;
    void CloseUI() override;

    void OnAwake() override;
    void Start() override;

private:
    Routine StarGuide(int stepId);
};
