#include "core/OwnText.h"

#include "core/Global.h"

std::string OwnText(int id, const std::string& words) {
    std::string text = Global::TextOf(id);
    return text.empty() ? words : text;
}
