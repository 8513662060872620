/*
 * Reads the number of an item from the name of its node and reports it through
 * OnGetSelectCallTypeFunc whenever the carousel marks the item as centred.
 */
#include "ui/carousel/MyCarouselItem.h"

#include "platform/ui/Button.h"
#include "platform/ui/Image.h"

void MyCarouselItem::OnCreate() {
    HOTFIX(OnCreate);
    CarouselItem::OnCreate();
    callType = std::atoi(node().name.c_str());
}

void MyCarouselItem::OnStart() {
    HOTFIX(OnStart);
    uButton->onClick.Subscribe(this, &CarouselItem::OnClick);
}

void MyCarouselItem::SelectedCallType() {
    HOTFIX(SelectedCallType);
    OnGetSelectCallTypeFunc.Call(callType);
}

void MyCarouselItem::SetItemDepth(float depthCurveValue, int depthFactor, float itemCount) {
    HOTFIX(SetItemDepth, depthCurveValue, depthFactor, itemCount);
    // The fraction is cut off: a curve value of 0.5 among 5 items gives order 2.
    node().SetOrder(static_cast<int>(depthCurveValue * itemCount));
}

void MyCarouselItem::SetSelectState(bool isCenter) {
    HOTFIX(SetSelectState, isCenter);
    rawImage->color.a = isCenter ? 1 : 0.4F;
    if (isCenter) SelectedCallType();
}
