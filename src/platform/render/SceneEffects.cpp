#include "platform/render/SceneEffects.h"

template struct Registered<Light>;
template struct Registered<Projector>;
template struct Registered<DepthOfField>;
template struct Registered<Skybox>;
template struct Registered<Flare>;
template struct Registered<Trail>;
