#pragma once
#include "platform/ui/LoopList.h"

// A list that loads more when it is pulled past its end and let go.
class ScrollRectRefreshExt : public LoopList {
    FIELDS(ScrollRectRefreshExt, LoopList)
    OPTIONAL_FIELDS(ScrollRectRefreshExt, ShowRefreshTipCB, DoRefreshCB)
public:
    Slot<bool> ShowRefreshTipCB;  // whether letting go now would refresh
    Slot<> DoRefreshCB;

    void OnBeginDrag(PointerData& data) override;
    void OnEndDrag(PointerData& data) override;
    void Awake() override;

private:
    void ScrollValueChanged(Vec2 position);
    bool m_isRefresh = false, m_isDrag = false;
};
