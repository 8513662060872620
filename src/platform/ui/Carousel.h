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
    virtual void OnStart() {}  // called once `carousel` is set
    virtual void OnClick();  // moves the item to the centre
    // Sets the item's place in the drawing order: the item with the highest value is in front.
    virtual void SetItemDepth(float depthCurveValue, int depthFactor, float itemCount);
    virtual void SetSelectState(bool /*isCenter*/) {}  // called on all items whenever one has come to rest in the centre

    void Awake() override { OnCreate(); }
    bool Takes(Pointer::Kind kind) const override { return kind == Pointer::Click; }
    void OnPointer(Pointer::Kind kind, PointerData& data) override;
};

// A ring of the CarouselItems below its node. The curves determine each item's place, scale and depth by its position in the
// ring: 0 is the left end, 0.5 the centre, 1 the right end.
struct Carousel : Component {
    FIELDS(Carousel, Component, place, scale, depth)
    METHODS(Carousel, Turn, Center, Centered)
public:
    // An empty curve gets a default shape.
    Curve place;  // distance from the centre, as a share of the width
    Curve scale, depth;

    void Turn(int steps);  // 1: moves the next item to the centre
    void Center(Ref<CarouselItem> item);
    Ref<CarouselItem> Centered() const;  // the item in the centre, or moving there

    void Awake() override;
    void Start() override;
    void LateUpdate() override;
    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

private:
    int CenterIndex() const;
    void PlaceItems();
    void NotifySelection();

    std::vector<Ref<CarouselItem>> m_items;
    // Index of the item in the centre, a fraction while the ring turns. It counts on beyond the last item and below 0.
    float m_position = 0;
    int m_target = 0;  // where m_position is moving to
    bool m_dragging = false, m_selectionNotified = false;
};
