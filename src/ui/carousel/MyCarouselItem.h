#pragma once
#include "platform/ui/Carousel.h"

struct Button;
struct RawImage;

// One kind of summons in a carousel. The name of its node is the number that is reported when the item reaches the centre.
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
