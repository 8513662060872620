#pragma once
#include "platform/ui/LoopList.h"

// Shows the messages of a conversation, the newest at the bottom. Scrolls to the newest one, unless the player has scrolled up to
// older messages and the new one was written by somebody else.
void ShowMessages(LoopList& list, int count, LoopList::FillRow fill, bool lastIsOwn);
void ScrollToNewest(LoopList& list);
