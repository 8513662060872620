#pragma once
#include "ui/UIBaseItem.h"

class UI_HeroHeadGridItem;
struct S_Role;

// The state of a hero in a list of materials.
enum class CellSelectedState {
    Free,  // can be selected
    Selected,
    Lock,  // protected, so it cannot be used up
    Mask  // of another kind than the selected heroes
};

// A hero that can be used up as material. A click is passed to the owner, which can report the new selection state through the
// last argument.
class UI_RoleAwakeAsStarUpMat : public UIBaseItem {
    FIELDS(UI_RoleAwakeAsStarUpMat, UIBaseItem, mHead, mArrow, mMask, mLock)
public:
    Slot<std::int64_t, CellSelectedState, Ref<Node>, Slot<bool>> OnSelectedItem;  // guid, state, node of the head, result
    CellSelectedState mCurState{};
    int mCurRoleTabId = 0;
    std::int64_t mCurRoleGuid = 0;

    void SetItemUI(const Shared<S_Role>& role, CellSelectedState state);
    void SetMask(CellSelectedState state);
    void SetMask(bool selected);

    void Awake() override;

private:
    void SelectedItem();

    Ref<UI_HeroHeadGridItem> mHead;
    Ref<Image> mArrow, mMask, mLock;
};
