/*
 * Falls back to the caller's words when the lookup yields nothing.
 */
#include "core/TextOrDefault.h"

#include "core/Global.h"

std::string TextOrDefault(int id, const std::string& words) {
    std::string text = Global::TextOf(id);
    return text.empty() ? words : text;
}
