#pragma once
#include "fx/ShaderEffect.h"
#include "platform/base/Curve.h"

// Darkens the image towards its edges.
class Vignetting_simple : public ShaderEffect {
    FIELDS(Vignetting_simple, ShaderEffect, isneed, inAlpha, _maxBlack, _r, _maxDis, shadowTime, shadowSpeed, maxBlackSpeed)
    OPTIONAL_FIELDS(Vignetting_simple, isShade, timesection, lastMaxDis, lastBlack)
public:
    bool isneed = true;  // the effect is on

    // Values of the shader.
    float inAlpha = 1;
    float _maxBlack = 0.2F;  // darkness at the edges
    float _r = 0.03F;
    float _maxDis = 0.6F;

    // Increasing darkness, see setStateShade.
    bool isShade = false;
    float shadowTime = 1.5F;  // duration in seconds
    float shadowSpeed = 0.1F;  // how fast _maxDis increases
    float maxBlackSpeed = 0.02F;  // how fast _maxBlack increases

    void setState(bool state);
    void setState(bool state, float maxBlack, float maxDis);
    void setStateShade();  // increases the darkness for shadowTime seconds, then switches the effect off

    bool CheckResources() override;
    void Update() override;

protected:
    void Render(Ref<RenderTexture> source, Ref<RenderTexture> target) override;

private:
    void EndShade();

    float timesection = 0;  // time since the darkness began to increase
    float lastMaxDis = 0, lastBlack = 0;  // the values before
};

// Lightning: lets the image flash white a few times at regular intervals.
class LightWhite : public ShaderEffect {
    FIELDS(LightWhite, ShaderEffect, speed, aniCur, exeTime, maxTime, maxBriNum, secondIndex)
    OPTIONAL_FIELDS(LightWhite, _brightness, isTotalStart, isStart, isOne, vig, curBriNum, timesection, totalTimeSection)
public:
    float _brightness = 1;  // 1: no flash
    float speed = 1;
    Curve aniCur;  // added to the brightness during a flash
    float exeTime = 2;  // seconds from one series of flashes to the next
    float maxTime = 0.3F;  // position on the curve at which a flash ends
    int maxBriNum = 3;  // flashes in a series
    int secondIndex = 1;  // key of the curve at which all flashes but the first start; 0 after the first series
    bool isTotalStart = false;  // the effect is on
    bool isStart = false;  // a series is running
    bool isOne = false;  // stops after the next series
    Ref<Vignetting_simple> vig;  // disabled during the flashes

    void setTotalStart(bool flag, float time);
    void setTotalStart(bool flag);
    void setOne();
    void setVignet(Ref<Vignetting_simple> vig);
    void setVigEnable(bool isflag);

    bool CheckResources() override;
    void Start() override;
    void Update() override;

protected:
    void Render(Ref<RenderTexture> source, Ref<RenderTexture> target) override;

private:
    void EndFlash();
    void EndSeries();

    int curBriNum = 0;
    float timesection = 0;  // position on the curve
    float totalTimeSection = 0;  // time since the last series began
};
