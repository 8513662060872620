#include "platform/ui/Canvas.h"

#include "platform/scene/Node.h"

template struct Registered<Canvas>;
template struct Registered<CanvasScaler>;
template struct Registered<GroupAlpha>;
template struct Registered<Mask>;

float CanvasScaler::Factor() const { return 1; }
