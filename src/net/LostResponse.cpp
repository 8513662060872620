#include "net/LostResponse.h"

#include <utility>

#include "hotpatch/Hotfix.h"

static bool g_lost = false;

void LostResponse::Record() {
    HOTFIX_STATIC(LostResponse, Record);
    g_lost = true;
}

bool LostResponse::Consume() {
    HOTFIX_STATIC(LostResponse, Consume);
    return std::exchange(g_lost, false);
}
