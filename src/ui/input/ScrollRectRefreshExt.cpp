/*
 * Follows the scroll position while the list is dragged, keeps the tip up to date, and calls
 * DoRefreshCB on release if the last position was far enough beyond the end.
 */
#include "ui/input/ScrollRectRefreshExt.h"

#include "platform/ui/Layout.h"

void ScrollRectRefreshExt::Awake() {
    HOTFIX(Awake);
    LoopList::Awake();
    onChange.Subscribe(this, &ScrollRectRefreshExt::ScrollValueChanged);
}

void ScrollRectRefreshExt::OnBeginDrag(PointerData& data) {
    HOTFIX(OnBeginDrag, data);
    LoopList::OnBeginDrag(data);
    m_isDrag = true;
}

void ScrollRectRefreshExt::ScrollValueChanged(Vec2 position) {
    HOTFIX(ScrollValueChanged, position);
    static constexpr float kPullDistance = 30;  // beyond the end of the list
    if (!m_isDrag || !content) return;
    // The position is a fraction of the content's height, negative beyond the end. With a height
    // of 600, -0.06 gives -36 and counts as a pull, but -0.04 gives only -24.
    m_isRefresh = content->Height() * position.y < -kPullDistance;
    ShowRefreshTipCB.Call(m_isRefresh);
}

void ScrollRectRefreshExt::OnEndDrag(PointerData& data) {
    HOTFIX(OnEndDrag, data);
    LoopList::OnEndDrag(data);
    ShowRefreshTipCB.Call(false);
    m_isDrag = false;
    // The flag is cleared before the callback runs, so one pull causes one call.
    if (std::exchange(m_isRefresh, false)) DoRefreshCB.Call();
}
