#pragma once
#include "platform/ui/LoopList.h"

// The messages of a conversation, the newest below. It is in sight, unless the player has gone up to older ones and it is not his
// own.
void ShowMessages(LoopList& list, int count, LoopList::FillRow fill, bool lastIsOwn);
void ShowNewest(LoopList& list);
