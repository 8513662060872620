/*
 * Drives a shader property by turning elapsed time into a progress from 0 to 1 and writing the
 * curve's value to the material. Init has to come first, as resetting, starting and updating do
 * nothing before it. Start or Restart sets the animation going, and Update stops it at progress 1.
 */
#include "battle/rendering/MaterialUpdater.h"

#include "hotpatch/Hotfix.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"

MaterialUpdater::MaterialUpdater(Ref<Material> material, std::string propertyName,
                                 MaterialUpdaterInterpolationType interpolationType, MaterialUpdaterResetType resetType)
    : PropertyName(std::move(propertyName)), _interpolationType(interpolationType), _resetType(resetType), _material(material) {
    HOTFIX_CTOR(material, interpolationType, resetType);
}

void MaterialUpdater::Init(float minValue, float maxValue, float duration) {
    HOTFIX(Init, minValue, maxValue, duration);
    _minValue = minValue;
    _maxValue = maxValue;
    _duration = duration;
    _isInited = true;
}

void MaterialUpdater::Reset() {
    HOTFIX(Reset);
    OnlyReset();
    if (_resetType == MaterialUpdaterResetType::ResetAndStart) Restart();
}

void MaterialUpdater::OnlyReset() {
    HOTFIX(OnlyReset);
    if (!_isInited) return;
    if (_material->Has(PropertyName)) {
        // Writes the curve's first value: 0 for Sin, the minimum for Linear and already the
        // maximum for Max.
        _material->Set(PropertyName, CalculatedInterpolation(0));
        return;
    }
    const std::string shader = _material->shader ? _material->shader->name : "";
    Log::Warning("警告：丢失" + PropertyName + "属性, 请检查shader:" + shader);  // "property … is missing, check shader …"
}

void MaterialUpdater::Start() {
    HOTFIX(Start);
    if (!_isStarted) Restart();
}

void MaterialUpdater::Restart() {
    HOTFIX(Restart);
    if (!_isInited) return;
    _isStarted = true;
    _t = 0;
}

void MaterialUpdater::Update() {
    HOTFIX(Update);
    if (!_isInited || !_isStarted || !_material->Has(PropertyName)) return;
    // A duration of 0.5 and a frame of 0.1 seconds add 0.2. The cap makes the last write the exact
    // end value, and a duration of 0 jumps there at once.
    _t = _duration > 0 ? std::min(_t + Clock::delta / _duration, 1.0F) : 1;
    _isStarted = _t < 1;
    _material->Set(PropertyName, CalculatedInterpolation(_t));
}

bool MaterialUpdater::IsFinished() const {
    HOTFIX(IsFinished);
    // An updater without Init counts as finished, so nobody waits for it.
    return !_isInited || _t >= 1;
}

float MaterialUpdater::CalculatedInterpolation(float t) const {
    HOTFIX(CalculatedInterpolation, t);
    switch (_interpolationType) {
        // Ignores the minimum: t = 0.5 gives the maximum, t = 1 about 0.
        case MaterialUpdaterInterpolationType::Sin: return _maxValue * std::sin(t * 3.1415927F);
        case MaterialUpdaterInterpolationType::Linear: return _minValue + (_maxValue - _minValue) * t;
        case MaterialUpdaterInterpolationType::Max: return _maxValue;
    }
    return _minValue;
}
