#include "features/hero/HeroPage.h"

#include "features/hero/HeroWindow.h"

void HeroPage::Awake() {
    HOTFIX(Awake);
    mPanel->OnClickTag.Subscribe(this, &HeroPage::ClickOpenWin);
    mPanel->OnRefreshWin.Subscribe(this, &HeroPage::RefreshWin);
    mPanel->OnInitChildWin.Subscribe(this, &HeroPage::CloseWin);
    mPanel->OnCloseChildWin.Subscribe(this, &HeroPage::CloseWin);
}

void HeroPage::ClickOpenWin(HeroView view) {
    HOTFIX(ClickOpenWin, view);
    if (view == m_view) return OpenWin();
    if (std::ranges::find(m_keepOpenFor, view) == m_keepOpenFor.end()) CloseWin();
}

void HeroPage::OpenWin() {
    HOTFIX(OpenWin);
    mWinObj->SetActive(true);
}

void HeroPage::CloseWin() {
    HOTFIX(CloseWin);
    mWinObj->SetActive(false);
}

bool HeroPage::IsOpen() const {
    HOTFIX(IsOpen);
    return mWinObj->Active();
}

Shared<S_Role> HeroPage::mCurRole() const {
    HOTFIX(mCurRole);
    return mPanel->mSelectedRole();
}
