#pragma once
#include <cstdint>

#include "platform/scene/Component.h"

struct Slider;
struct Text;

// How much of what is needed has been done: "3/10", and a bar, which is full where nothing is needed.
void ShowProgress(const Ref<Text>& number, const Ref<Slider>& bar, std::int64_t done, std::int64_t needed);
