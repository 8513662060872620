// All controls, for windows that use many.
#pragma once
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Dropdown.h"
#include "platform/ui/Flow.h"
#include "platform/ui/Image.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Layout.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"
#include "platform/ui/TextPrompt.h"
#include "platform/ui/Toggle.h"
