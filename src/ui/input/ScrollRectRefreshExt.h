#pragma once
#include "platform/ui/LoopList.h"

// A list that loads more rows when it is pulled beyond its end and released.
class ScrollRectRefreshExt : public LoopList {
    FIELDS(ScrollRectRefreshExt, LoopList)
    OPTIONAL_FIELDS(ScrollRectRefreshExt, ShowRefreshTipCB, DoRefreshCB)
public:
    Slot<bool> ShowRefreshTipCB;  // true if releasing the list now would load more
    Slot<> DoRefreshCB;

    void OnBeginDrag(PointerData& data) override;
    void OnEndDrag(PointerData& data) override;
    void Awake() override;

private:
    void ScrollValueChanged(Vec2 position);

    bool m_isRefresh = false;  // releasing the list now would load more
    bool m_isDrag = false;
};
