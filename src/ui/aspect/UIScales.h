#pragma once
#include "ui/aspect/UI_AutoAspect.h"

// Base of window elements that adapt to screens with another aspect ratio than their layout. They are resized after each resize
// by the window's UI_AutoAspect, always starting from the template's values.
class UIAspectScale : public Component {
    FIELDS(UIAspectScale, Component)
public:
    void Awake() override;
    void Start() override;
    void Update() override;

protected:
    virtual void Resize(const AspectFactors& factors) = 0;

    Vec3 m_pos{0}, m_scale{1};  // values from the template
    Vec2 m_size{0};

private:
    void ResizeIfNeeded();

    Ref<UI_AutoAspect> m_auto;
    unsigned m_refreshTimes = 0;
};

// Enlarges a background so that it covers the screen.
class UIBgScale : public UIAspectScale {
    FIELDS(UIBgScale, UIAspectScale)
protected:
    void Resize(const AspectFactors& factors) override;
};

// Keeps a button near the screen's edge.
class UIButtonScale : public UIAspectScale {
    FIELDS(UIButtonScale, UIAspectScale)
protected:
    void Resize(const AspectFactors& factors) override;
};

// Keeps an element's share of the screen's width or height.
class UIFixedScale : public UIAspectScale {
    FIELDS(UIFixedScale, UIAspectScale, m_type)
public:
    enum FixedType { WidthFixed = 1, HeightFixed };
    FixedType m_type = WidthFixed;  // other values in a template act like HeightFixed

protected:
    void Resize(const AspectFactors& factors) override;
};

// Scales the length of a list in its scroll direction: up if the screen is longer in that direction than the layout, else down.
class UIScrollViewScale : public UIAspectScale {
    FIELDS(UIScrollViewScale, UIAspectScale, m_type)
public:
    enum ScrollType { Horizontal = 1, Vertical, HorizontalAndVertical };
    ScrollType m_type = Horizontal;  // other values in a template act like HorizontalAndVertical

protected:
    void Resize(const AspectFactors& factors) override;
};

// Scales a full-screen picture once, at the start.
class UISplashScale : public Component {
    FIELDS(UISplashScale, Component)
public:
    void Start() override;
};
