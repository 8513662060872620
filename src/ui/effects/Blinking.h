#pragma once
#include "platform/scene/Component.h"

struct GroupAlpha;
struct Image;

// Fades a group out and in again for as long as it is wanted.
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
    float UI_Alpha = 1;  // where it goes now: 0 or 1
    float mAlphaSpeed = 5;
    bool m_bStopBlinking = false;
};

// Lets groups that join and leave blink together.
class UI_MatBlinking : public Component {
    FIELDS(UI_MatBlinking, Component)
    OPTIONAL_FIELDS(UI_MatBlinking, alphaGroup, mAlphaSpeed)
public:
    void AddList(Ref<GroupAlpha> cg);
    void PopList(Ref<GroupAlpha> cg);

    void Update() override;

private:
    std::vector<Ref<GroupAlpha>> alphaGroup;
    float mInitVal = 1, mAlphaSpeed = 5, mCurVal = 0;
};

// A light that turns behind something great.
class UI_CallResLight : public Component {
    FIELDS(UI_CallResLight, Component, mLight)
    OPTIONAL_FIELDS(UI_CallResLight, _angleVal, isImage)
public:
    void SetShow(bool show);
    bool mShow = false;

    void Update() override;

private:
    Ref<Image> mLight;
    float _angleVal = -10;  // degrees a second
    bool isImage = true;  // false: its own node is shown and hidden instead
};
