#include "platform/render/ImageEffect.h"

template struct Registered<ImageEffect>;
