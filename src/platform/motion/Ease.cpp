#include "platform/motion/Ease.h"

#include <algorithm>
#include <cmath>
#include <limits>

// Rises to 1 and bounces back from it three times, each time less.
static float OutBounce(float t) {
    struct Arc {
        float end;  // the time at which it reaches 1; the last one must not end before t does
        float middle, value;  // the time and value at which it is farthest from 1
    };

    static constexpr Arc kArcs[] = {{1 / 2.75F, 0, 0},
                                    {2 / 2.75F, 1.5F / 2.75F, 0.75F},
                                    {2.5F / 2.75F, 2.25F / 2.75F, 0.9375F},
                                    {std::numeric_limits<float>::max(), 2.625F / 2.75F, 0.984375F}};
    const Arc* arc = kArcs;
    while (t >= arc->end) ++arc;
    return 7.5625F * (t - arc->middle) * (t - arc->middle) + arc->value;
}

// Computes the In eases. The Out and InOut eases mirror them.
static float EaseIn(Ease ease, float t) {
    switch (ease) {
        case Ease::InQuad: return t * t;
        case Ease::InCubic: return t * t * t;
        case Ease::InCirc: return 1 - std::sqrt(std::max(0.0F, 1 - t * t));
        case Ease::InBack: return t * t * (2.70158F * t - 1.70158F);
        case Ease::InBounce: return 1 - OutBounce(1 - t);
        default: return t;
    }
}

float Eased(Ease ease, float t) {
    if (ease == Ease::Linear) return t;
    enum Kind { In, Out, InOut };  // after Linear, Ease lists these three of each curve
    const int kind = (static_cast<int>(ease) - 1) % 3;
    const Ease in = static_cast<Ease>(static_cast<int>(ease) - kind);
    if (kind == In) return EaseIn(in, t);
    if (kind == Out) return 1 - EaseIn(in, 1 - t);
    return t < 0.5F ? EaseIn(in, 2 * t) / 2 : 1 - EaseIn(in, 2 - 2 * t) / 2;
}
