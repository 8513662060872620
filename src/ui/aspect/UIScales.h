#pragma once
#include "ui/aspect/UI_AutoAspect.h"

// Parts of a window that fit themselves to screens of another shape than it was laid out for. They follow the root's count
// of refreshes and always start from what their template says.
class UIFollowsAspect : public Component {
    FIELDS(UIFollowsAspect, Component)
public:
    void Awake() override;
    void Start() override;
    void Update() override;

protected:
    virtual void Resize(const AspectFactors& f) = 0;

    Vec3 m_pos{0}, m_scale{1};  // of the template
    Vec2 m_size{0};

private:
    void Follow();

    Ref<UI_AutoAspect> m_auto;
    unsigned m_refreshTimes = 0;
};

// A background that has to cover the screen.
class UIBgScale : public UIFollowsAspect {
    FIELDS(UIBgScale, UIFollowsAspect)
protected:
    void Resize(const AspectFactors& f) override;
};

// A button that stays near the screen's edge.
class UIButtonScale : public UIFollowsAspect {
    FIELDS(UIButtonScale, UIFollowsAspect)
protected:
    void Resize(const AspectFactors& f) override;
};

// Keeps its size along one side.
class UIFixedScale : public UIFollowsAspect {
    FIELDS(UIFixedScale, UIFollowsAspect, m_type)
public:
    enum FixedType { WidthFixed = 1, HeightFixed };
    FixedType m_type = WidthFixed;

protected:
    void Resize(const AspectFactors& f) override;
};

// A list that grows the way it scrolls.
class UIScrollViewScale : public UIFollowsAspect {
    FIELDS(UIScrollViewScale, UIFollowsAspect, m_type)
public:
    enum ScrollType { Horizontal = 1, Vertical, HorizontalAndVertical };
    ScrollType m_type = Horizontal;

protected:
    void Resize(const AspectFactors& f) override;
};

// A picture over the whole screen, fitted once.
class UISplashScale : public Component {
    FIELDS(UISplashScale, Component)
public:
    void Start() override;
};
