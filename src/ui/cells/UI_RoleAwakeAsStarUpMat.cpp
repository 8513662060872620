#include "ui/cells/UI_RoleAwakeAsStarUpMat.h"

#include "data/records/HeroRecords.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/cells/UI_HeroHeadGridItem.h"

void UI_RoleAwakeAsStarUpMat::Awake() {
    HOTFIX(Awake);
    mHead->OnSelectedItem = {this, &UI_RoleAwakeAsStarUpMat::SelectedItem};
}

void UI_RoleAwakeAsStarUpMat::SetItemUI(const Shared<S_Role>& role, CellSelectedState state) {
    HOTFIX(SetItemUI, role, state);
    mCurRoleTabId = role->m_tabId;
    mCurRoleGuid = role->m_guid;
    SetMask(state);
    mHead->SetItemUI(role);
}

void UI_RoleAwakeAsStarUpMat::SetMask(CellSelectedState state) {
    HOTFIX(SetMask, state);
    mCurState = state;
    mLock->SetActive(state == CellSelectedState::Lock);
    mMask->SetActive(state != CellSelectedState::Free);
    mArrow->SetActive(state == CellSelectedState::Selected);
}

void UI_RoleAwakeAsStarUpMat::SetMask(bool selected) {
    HOTFIX(SetMask, selected);
    SetMask(selected ? CellSelectedState::Selected : CellSelectedState::Free);
}

void UI_RoleAwakeAsStarUpMat::SelectedItem() {
    HOTFIX(SelectedItem);
    const Slot<bool> answer(this, [this](bool selected) { SetMask(selected); });
    OnSelectedItem.Call(mCurRoleGuid, mCurState, mHead->m_SelectedBtn->node(), answer);
}
