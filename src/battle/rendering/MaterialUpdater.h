#pragma once
#include "platform/base/Fields.h"
#include "platform/render/Material.h"

enum class MaterialUpdaterInterpolationType {
    Sin,  // from 0 to the maximum and back
    Linear,  // from the minimum to the maximum
    Max  // always the maximum
};

enum class MaterialUpdaterResetType { OnlyReset, ResetAndStart };

// Animates one property of a material along a curve, in game time. Inactive until Init.
class MaterialUpdater {
    FIELDS(MaterialUpdater, void)
public:
    MaterialUpdater(Ref<Material> material, std::string propertyName, MaterialUpdaterInterpolationType interpolationType,
                    MaterialUpdaterResetType resetType);
    std::string PropertyName;

    void Init(float minValue, float maxValue, float duration);
    void Reset();
    void OnlyReset();  // sets the initial value; a running animation continues
    void Start();  // no-op while it is running
    void Restart();
    void Update();
    bool IsFinished() const;
    float CalculatedInterpolation(float t) const;

private:
    MaterialUpdaterInterpolationType _interpolationType;
    MaterialUpdaterResetType _resetType;
    Ref<Material> _material;
    bool _isInited = false;
    bool _isStarted = false;
    float _t = 0;  // progress of the animation, 0..1
    float _minValue = 0, _maxValue = 0;
    float _duration = 0;  // seconds
};
