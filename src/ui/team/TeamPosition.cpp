/*
 * Shows one position of the team and turns taps and drags on it into calls to the window, which
 * holds the team and decides whether a move may start. The position where a drag begins reports
 * its start, movement and end; the one that receives the drop reports itself as the target.
 */
#include "ui/team/TeamPosition.h"

#include "data/PlayerData.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Layout.h"
#include "ui/cells/UI_HeroHeadGridItem.h"
#include "ui/team/TeamWindow.h"

void UI_TeamPosition::Awake() {
    HOTFIX(Awake);
    mHeroHead->OnSelectedItem = {this, &UI_TeamPosition::Tap};
}

void UI_TeamPosition::InitCell() {
    HOTFIX(InitCell);
    Shared<S_Role> role = Player().GetRole(mPanel->CurFormationList.at(static_cast<std::size_t>(mCellIndex)));
    // SetHide gets true when there is a hero to show, and false for an empty position.
    mHeroHead->SetHide(bool(role));
    if (role) mHeroHead->SetItemUI(role);
}

void UI_TeamPosition::Tap() {
    HOTFIX(Tap);
    mPanel->LeaveFormation(mCellIndex);
}

bool UI_TeamPosition::Takes(Pointer::Kind kind) const {
    HOTFIX(Takes, kind);
    return kind == Pointer::BeginDrag || kind == Pointer::Drag || kind == Pointer::EndDrag || kind == Pointer::Drop;
}

void UI_TeamPosition::OnPointer(Pointer::Kind kind, PointerData& data) {
    HOTFIX(OnPointer, kind, data);
    if (kind == Pointer::BeginDrag && mPanel->BeginDrag(data.id, mCellIndex)) mHeroHead->SetHide(false);
    // Needs no check of BeginDrag's result, as the window ignores pointers other than the dragging
    // one.
    if (kind == Pointer::BeginDrag || kind == Pointer::Drag) FollowPointer(data);
    if (kind == Pointer::Drop) mPanel->Drop(data.id, mCellIndex);
    if (kind == Pointer::EndDrag) mPanel->EndDrag(data.id);
}

void UI_TeamPosition::FollowPointer(const PointerData& data) {
    HOTFIX(FollowPointer, data);
    if (auto position = mPanel->layout().ToPlane(data.at, Canvas::Of(node())->camera)) mPanel->Drag(data.id, *position);
}
