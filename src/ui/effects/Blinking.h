#pragma once
#include "platform/scene/Component.h"

struct GroupAlpha;
struct Image;

// Lets a group blink by fading it out and in, until it is stopped.
class UI_BlinkingBlinking : public Component {
    FIELDS(UI_BlinkingBlinking, Component, alphaGroup, m_image)
    OPTIONAL_FIELDS(UI_BlinkingBlinking, UI_Alpha, mAlphaSpeed, m_bStopBlinking)
public:
    bool bStopBlinking() const { return m_bStopBlinking; }
    void SetStopBlinking(bool stop);

    void Update() override;

private:
    Ref<GroupAlpha> alphaGroup;
    Ref<Image> m_image;
    float UI_Alpha = 1;  // the alpha that the group is fading to: 0 or 1
    float mAlphaSpeed = 5;
    bool m_bStopBlinking = false;
};

// Lets several groups blink in step.
class UI_MatBlinking : public Component {
    FIELDS(UI_MatBlinking, Component)
    OPTIONAL_FIELDS(UI_MatBlinking, alphaGroup, mAlphaSpeed)
public:
    void AddList(Ref<GroupAlpha> group);
    void PopList(Ref<GroupAlpha> group);

    void Update() override;

private:
    std::vector<Ref<GroupAlpha>> alphaGroup;
    float mInitVal = 1;  // the alpha that the groups are fading to: 0 or 1
    float mCurVal = 0;  // the groups' current alpha
    float mAlphaSpeed = 5;
};

// A light that rotates behind a reward, a chest or the like.
class UI_CallResLight : public Component {
    FIELDS(UI_CallResLight, Component, mLight)
    OPTIONAL_FIELDS(UI_CallResLight, _angleVal, isImage)
public:
    void SetShow(bool show);
    bool mShow = false;

    void Update() override;

private:
    Ref<Image> mLight;
    float _angleVal = -10;  // degrees per second
    bool isImage = true;  // false: shows and hides its own node instead, without rotation
};
