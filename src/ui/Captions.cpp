/*
 * Looks up each caption's language id and writes the string, line breaks applied, into its Text.
 */
#include "ui/Captions.h"

#include "core/Global.h"
#include "core/Utility.h"

void SetCaptions(std::initializer_list<Caption> captions) {
    for (const Caption& caption : captions) caption.text->text = Utility::WithLineBreaks(Global::GetString(caption.id));
}
