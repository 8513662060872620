#include "features/chat/ChatList.h"

void ShowMessages(LoopList& list, int count, LoopList::FillRow fill, bool lastIsOwn) {
    const int before = list.Count();
    const bool readsOlder = before > 0 && !list.Row(before - 1);
    list.Init(count, std::move(fill));
    if (!readsOlder || (lastIsOwn && count > before)) ShowNewest(list);
}
void ShowNewest(LoopList& list) { list.MoveTo(list.Count() - 1); }
