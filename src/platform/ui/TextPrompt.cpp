#include "platform/ui/TextPrompt.h"

void TextPrompt::Open(const std::string&, Slot<std::string>) {}
