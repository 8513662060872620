/*
 * Two image effects advance their state in Update and pass it to a shader in Render, which copies
 * the image unchanged while the effect is idle. The lightning waits for exeTime, then runs along
 * its curve once per flash; EndFlash counts the flashes, and EndSeries returns to waiting. During
 * a series the linked vignette is disabled, and EndSeries enables it again.
 */
#include "fx/LightWhite.h"

#include "hotpatch/Hotfix.h"

// ---- The vignette
void Vignetting_simple::setState(bool state) {
    HOTFIX(setState, state);
    isneed = state;
}

void Vignetting_simple::setState(bool state, float maxBlack, float maxDis) {
    HOTFIX(setState, state, maxBlack, maxDis);
    _maxBlack = maxBlack;
    _maxDis = maxDis;
    isneed = state;
}

// Saves the current values for EndShade to restore. It leaves isneed alone, so the darkening is
// visible only if the effect is already on.
void Vignetting_simple::setStateShade() {
    HOTFIX(setStateShade);
    lastMaxDis = _maxDis;
    lastBlack = _maxBlack;
    isShade = true;
}

void Vignetting_simple::Update() {
    HOTFIX(Update);
    if (!isShade) return;
    timesection += Clock::delta;
    if (timesection > shadowTime) return EndShade();
    // The step grows with the elapsed time, so the darkening accelerates: at a shadowSpeed of 0.1,
    // a frame at 0.5 seconds adds 0.05 and one at 1 second adds 0.1.
    _maxDis = std::clamp(_maxDis + timesection * shadowSpeed, 0.0F, 10.0F);
    _maxBlack = std::clamp(_maxBlack + timesection * maxBlackSpeed, 0.0F, 1.0F);
}

void Vignetting_simple::EndShade() {
    HOTFIX(EndShade);
    isShade = isneed = false;
    timesection = 0;
    _maxBlack = lastBlack;
    _maxDis = lastMaxDis;
}

bool Vignetting_simple::CheckResources() {
    HOTFIX(CheckResources);
    return CheckShader(Shader::Find("Hidden/Vignetting_simple"));
}

void Vignetting_simple::Render(Ref<RenderTexture> source, Ref<RenderTexture> target) {
    HOTFIX(Render, source, target);
    if (!isneed) return Draw::Copy(source, target);
    m_material->Set("_IntenAlpha", inAlpha);
    m_material->Set("_maxBlack", _maxBlack);
    m_material->Set("_r", _r);
    m_material->Set("_maxDis", _maxDis);
    Draw::Copy(source, target, m_material, 0);
}

// ---- The lightning
void LightWhite::setTotalStart(bool flag, float time) {
    HOTFIX(setTotalStart, flag, time);
    exeTime = time;
    setTotalStart(flag);
}

void LightWhite::setTotalStart(bool flag) {
    HOTFIX(setTotalStart, flag);
    isTotalStart = flag;
    isOne = false;
}

void LightWhite::setOne() {
    HOTFIX(setOne);
    isOne = isTotalStart = true;
}

void LightWhite::setVignet(Ref<Vignetting_simple> vignette) {
    HOTFIX(setVignet, vignette);
    vig = vignette;
}

void LightWhite::setVigEnable(bool isflag) {
    HOTFIX(setVigEnable, isflag);
    if (vig) vig->SetEnabled(isflag);
}

void LightWhite::Start() {
    HOTFIX(Start);
    aniCur.Add(0.1F, 0.1F);
    aniCur.Add(0.2F, 2);
    aniCur.Add(0.3F, 0.2F);
}

void LightWhite::Update() {
    HOTFIX(Update);
    if (!isTotalStart) return;
    // Counts during the flashes, too, so exeTime runs from the start of one series to the start of
    // the next.
    totalTimeSection += Clock::delta;
    if (!isStart) {
        if (totalTimeSection < exeTime) return;
        totalTimeSection = 0;
        isStart = true;
    }
    // Repeated in each frame of the series, so a vignette that is set meanwhile is disabled as
    // well.
    setVigEnable(false);
    timesection += Clock::delta * speed;
    if (timesection <= maxTime) _brightness = aniCur.At(timesection) + 1;
    else EndFlash();
}

void LightWhite::EndFlash() {
    HOTFIX(EndFlash);
    // With only the keys from Start and the default settings, the first flash runs from 0 to 0.3
    // and the next two from 0.2 to 0.3, about 0.5 seconds in all.
    timesection = aniCur.KeyTime(secondIndex);
    if (++curBriNum >= maxBriNum) EndSeries();
}

void LightWhite::EndSeries() {  // from the second series on, flashes restart at the curve's first key
    HOTFIX(EndSeries);
    isStart = false;
    _brightness = 1;
    curBriNum = secondIndex = 0;
    timesection = 0;
    setVigEnable(true);
    if (std::exchange(isOne, false)) isTotalStart = false;
}

bool LightWhite::CheckResources() {
    HOTFIX(CheckResources);
    return CheckShader(Shader::Find("Hidden/LightWhite"));
}

void LightWhite::Render(Ref<RenderTexture> source, Ref<RenderTexture> target) {
    HOTFIX(Render, source, target);
    // EndSeries sets exactly 1, so no tolerance is needed to recognise the pause between two
    // series.
    if (_brightness == 1 || !isTotalStart) return Draw::Copy(source, target);
    m_material->Set("_brightness", _brightness);
    Draw::Copy(source, target, m_material, 0);
}
