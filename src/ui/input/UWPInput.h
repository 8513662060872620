#pragma once
#include "platform/base/Event.h"

struct Text;

// Text input through the device's own dialog instead of an input field. The window passes the label that shows the text, and its
// maximum length.
class UWPInput {
public:
    static inline Event<std::string> OnOpen;  // opens the device's dialog, which must return the text through CloseInput

    static void OpenInput(Ref<Text> Label, int maxlen);
    static void CloseInput(std::string str);
    static std::string LimitString(std::string str);  // cuts the text to sMax, where ASCII characters count half

protected:  // accessible to patches
    static inline Ref<Text> sLabel;
    static inline int sMax = 0;  // below 1: no limit
};
