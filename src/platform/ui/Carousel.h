#pragma once
#include "platform/base/Curve.h"
#include "platform/scene/Component.h"

struct Carousel;

struct CarouselItem : Component {
    FIELDS(CarouselItem, Component)
    OPTIONAL_FIELDS(CarouselItem, carousel)
    METHODS(CarouselItem, OnClick)
public:
    Ref<Carousel> carousel;

    virtual void OnCreate() {}
    virtual void OnStart() {}  // its carousel knows it now
    virtual void OnClick();  // centres itself
    // Where it is drawn among the others: the one with the highest value is in front.
    virtual void SetItemDepth(float depthCurveValue, int depthFactor, float itemCount);
    virtual void SetSelectState(bool /*isCenter*/) {}  // each time one has come to rest in the centre

    void Awake() override { OnCreate(); }
    bool Takes(Pointer::Kind kind) const override { return kind == Pointer::Click; }
    void OnPointer(Pointer::Kind kind, PointerData& data) override;
};

// A ring of items, the CarouselItems below it. The curves run from 0, the left end, over 0.5, the centre, to 1.
struct Carousel : Component {
    FIELDS(Carousel, Component, place, scale, depth)
    METHODS(Carousel, Turn, Center, Centered)
public:
    Curve place, scale, depth;  // place: from the middle, in shares of the width. Each has a plain shape when left out

    void Turn(int steps);  // 1: the next item comes to the centre
    void Center(Ref<CarouselItem> item);
    Ref<CarouselItem> Centered() const;  // or on its way there

    void Awake() override;
    void Start() override;
    void LateUpdate() override;
    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

private:
    int CenterIndex() const;
    void Put();
    void TellSelected();

    std::vector<Ref<CarouselItem>> m_items;
    float m_turn = 0;  // the item in the centre, between two while it turns
    int m_goal = 0;
    bool m_dragging = false, m_told = false;
};
