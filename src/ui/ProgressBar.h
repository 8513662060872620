#pragma once
#include <cstdint>

#include "platform/scene/Component.h"

struct Slider;
struct Text;

// Shows progress as text ("3/10") and as a bar. The bar is full if nothing is needed.
void ShowProgress(const Ref<Text>& number, const Ref<Slider>& bar, std::int64_t done, std::int64_t needed);
