/*
 * Remembers the label and the limit in static fields from OpenInput until CloseInput delivers the
 * text, so only one label can be edited at a time.
 */
#include "ui/input/UWPInput.h"

#include "platform/base/Utf8.h"
#include "platform/ui/Text.h"

STATIC_FIELDS(UWPInput, OnOpen, sLabel, sMax)

void UWPInput::OpenInput(Ref<Text> Label, int maxlen) {
    HOTFIX_STATIC(UWPInput, OpenInput, Label, maxlen);
    sLabel = Label;
    sMax = maxlen;
    if (sLabel) OnOpen.Raise(sLabel->text);
}

void UWPInput::CloseInput(std::string str) {
    HOTFIX_STATIC(UWPInput, CloseInput, str);
    if (sLabel) sLabel->text = LimitString(str);
}

std::string UWPInput::LimitString(std::string str) {
    HOTFIX_STATIC(UWPInput, LimitString, str);
    if (sMax <= 0) return str;
    // Counting whole characters instead of bytes keeps the cut from splitting a UTF-8 sequence.
    std::u32string characters = ToCharacters(str);
    int width = 0;
    auto end = std::ranges::find_if(characters, [&](char32_t c) {
        // With sMax = 3 the text may be 6 wide: two ASCII and two other characters fit exactly,
        // and whatever follows is cut.
        width += c < 0x80 ? 1 : 2;
        return width > 2 * sMax;
    });
    return ToUtf8({characters.begin(), end});
}
