#pragma once
#include "platform/base/Event.h"

struct Text;

// Texts typed into the device's own dialog instead of a field: a window names the label that shows it and how long it may be.
class UWPInput {
public:
    static inline Event<std::string> OnOpen;  // the device opens its dialog, and answers with CloseInput

    static void OpenInput(Ref<Text> Label, int maxlen);
    static void CloseInput(std::string str);
    static std::string LimitString(std::string str);  // a wide character counts as one, two others as one

protected:  // for patches
    static inline Ref<Text> sLabel;
    static inline int sMax = 0;  // below 1: no limit
};
