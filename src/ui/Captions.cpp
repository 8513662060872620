#include "ui/Captions.h"

#include "core/Global.h"

void SetCaptions(std::initializer_list<Caption> captions) {
    for (const Caption& caption : captions) caption.text->text = Global::GetString(caption.id);
}
