#pragma once
#include "fx/ShaderEffect.h"
#include "platform/base/Curve.h"

// Darkens the image towards its edges, once also more and more until all light is gone.
class Vignetting_simple : public ShaderEffect {
    FIELDS(Vignetting_simple, ShaderEffect, isneed, inAlpha, _maxBlack, _r, _maxDis, shadowTime, shadowSpeed, maxBlackSpeed)
    OPTIONAL_FIELDS(Vignetting_simple, isShade, timesection, lastMaxDis, lastBlack)
public:
    bool isneed = true;
    float inAlpha = 1, _maxBlack = 0.2F, _r = 0.03F, _maxDis = 0.6F;
    bool isShade = false;  // it gets darker now
    float shadowTime = 1.5F, shadowSpeed = 0.1F, maxBlackSpeed = 0.02F;

    void setState(bool state);
    void setState(bool state, float maxBlack, float maxDis);
    void setStateShade();  // after its time the image is as bright as without it

    bool CheckResources() override;
    void Update() override;

protected:
    void Paint(Ref<RenderTexture> source, Ref<RenderTexture> target) override;

private:
    void EndShade();

    float timesection = 0, lastMaxDis = 0, lastBlack = 0;
};

// Lightning: now and then the image flashes white a few times.
class LightWhite : public ShaderEffect {
    FIELDS(LightWhite, ShaderEffect, speed, aniCur, exeTime, maxTime, maxBriNum, secondIndex)
    OPTIONAL_FIELDS(LightWhite, _brightness, isTotalStart, isStart, isOne, vig, curBriNum, timesection, totalTimeSection)
public:
    float _brightness = 1;  // 1: no flash
    float speed = 1;
    Curve aniCur;  // of the brightness in a flash, above 1
    float exeTime = 2;  // from one thunderstorm to the next
    float maxTime = 0.3F;  // of a flash
    int maxBriNum = 3;  // flashes
    int secondIndex = 1;  // the key of the curve from which the later flashes go on
    bool isTotalStart = false, isStart = false;  // there are storms; one is on
    bool isOne = false;  // it is the last one
    Ref<Vignetting_simple> vig;  // off meanwhile

    void setTotalStart(bool flag, float time);
    void setTotalStart(bool flag);
    void setOne();
    void setVignet(Ref<Vignetting_simple> vig);
    void setVigEnable(bool isflag);

    bool CheckResources() override;
    void Start() override;
    void Update() override;

protected:
    void Paint(Ref<RenderTexture> source, Ref<RenderTexture> target) override;

private:
    void EndFlash();
    void EndStorm();

    int curBriNum = 0;
    float timesection = 0, totalTimeSection = 0;  // on the curve; since the last storm began
};
