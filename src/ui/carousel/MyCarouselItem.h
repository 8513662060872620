#pragma once
#include "platform/ui/Carousel.h"

struct Button;
struct RawImage;

// One kind of summons in a ring. Its node's name is the number that it reports when it comes to the centre.
class MyCarouselItem : public CarouselItem {
    FIELDS(MyCarouselItem, CarouselItem, uButton, rawImage)
public:
    Slot<int> OnGetSelectCallTypeFunc;
    int callType = -1;

    void SelectedCallType();

    void OnCreate() override;
    void OnStart() override;
    void SetItemDepth(float depthCurveValue, int depthFactor, float itemCount) override;
    void SetSelectState(bool isCenter) override;

private:
    Ref<Button> uButton;
    Ref<RawImage> rawImage;
};
