#pragma once
#include "ui/UIBaseItem.h"

class UI_HeroHeadGridItem;
struct S_Role;

// What a hero is in a list of materials: free to be chosen, chosen, protected, or of another kind than those chosen.
enum class CellSelectedState { Free, Selected, Lock, Mask };

// A hero that may be used up. A tap asks the owner, who answers by the last argument whether it is chosen now, or not at all.
class UI_RoleAwakeAsStarUpMat : public UIBaseItem {
    FIELDS(UI_RoleAwakeAsStarUpMat, UIBaseItem, mHead, mArrow, mMask, mLock)
public:
    Slot<std::int64_t, CellSelectedState, Ref<Node>, Slot<bool>> OnSelectedItem;  // the hero's guid, its state, its head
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
