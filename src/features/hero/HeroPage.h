#pragma once
#include "features/hero/HeroView.h"
#include "ui/UIBaseItem.h"

class UI_RolePanel;
struct S_Role;

// Base of the pages and overlays of the hero window. When the window changes its view, a page opens if the view is its own, stays
// unchanged if the view is listed in `keepOpenFor`, and closes otherwise.
class HeroPage : public UIBaseItem {
    FIELDS(HeroPage, UIBaseItem, mWinObj, mPanel)
public:
    virtual void ClickOpenWin(HeroView view);
    virtual void RefreshWin(HeroView) {}  // the data of this view has changed
    virtual void OpenWin();
    virtual void CloseWin();
    bool IsOpen() const;

    void Awake() override;

protected:
    HeroPage(HeroView view, std::initializer_list<HeroView> keepOpenFor) : m_view(view), m_keepOpenFor(keepOpenFor) {}
    Shared<S_Role> mCurRole() const;  // the hero that the window shows

    Ref<Node> mWinObj;  // the page's content
    Ref<UI_RolePanel> mPanel;

private:
    HeroView m_view;
    std::vector<HeroView> m_keepOpenFor;
};
