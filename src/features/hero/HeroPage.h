#pragma once
#include "features/hero/HeroView.h"
#include "ui/UIBaseItem.h"

class UI_RolePanel;
struct S_Role;

// A page or overlay of the hero window, which tells all of them what is to be seen: each shows itself, stays as it is under
// what it opened, or makes way.
class HeroPage : public UIBaseItem {
    FIELDS(HeroPage, UIBaseItem, mWinObj, mPanel)
public:
    virtual void ClickOpenWin(HeroView view);
    virtual void RefreshWin(HeroView) {}  // that view has something new to show
    virtual void OpenWin();
    virtual void CloseWin();
    bool IsOpen() const;

    void Awake() override;

protected:
    HeroPage(HeroView own, std::initializer_list<HeroView> staysUnder) : m_own(own), m_staysUnder(staysUnder) {}
    Shared<S_Role> mCurRole() const;  // the hero that the window shows

    Ref<Node> mWinObj;  // what is shown and hidden
    Ref<UI_RolePanel> mPanel;

private:
    HeroView m_own;
    std::vector<HeroView> m_staysUnder;
};
