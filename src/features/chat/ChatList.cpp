#include "features/chat/ChatList.h"

void ShowMessages(LoopList& list, int count, LoopList::FillRow fill, bool lastIsOwn) {
    const int oldCount = list.Count();
    const bool scrolledUp = oldCount > 0 && !list.Row(oldCount - 1);
    list.Init(count, std::move(fill));
    if (!scrolledUp || (lastIsOwn && count > oldCount)) ScrollToNewest(list);
}

void ScrollToNewest(LoopList& list) { list.MoveTo(list.Count() - 1); }
