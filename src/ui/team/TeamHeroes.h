#pragma once
#include "platform/motion/Tween.h"
#include "ui/UIBaseItem.h"

enum class CampTypeEnum;
struct S_Role;
class UI_HeroHeadGridItem;
class UI_HeroTogsControl;
class UI_TeamWindow;

// The list of heroes that can be put into the team, sorted by level. Heroes who are already in the team are marked.
class UI_FormationHerolistFliterWin : public UIBaseItem {
    FIELDS(UI_FormationHerolistFliterWin, UIBaseItem, mPanel, mLoopListView)
public:
    void SetScrollViewData();  // refills the list for the selected camp
    void UpdateMasks();
    Ref<Node> FindGuidTransform(std::int64_t guid) const;  // head of the hero, if it is in view

    void Awake() override;

private:
    Ref<Component> OnGetItemByIndexForBattle(LoopList& list, int index);

    Ref<UI_TeamWindow> mPanel;
    Ref<LoopList> mLoopListView;
    std::vector<Shared<S_Role>> mRoles;
};

class UI_TeamHeroItem : public UIBaseItem {
    FIELDS(UI_TeamHeroItem, UIBaseItem, mPanel, mHeroHead, mMaskIcon, mArrow)
public:
    std::int64_t mGuid = 0;
    Ref<UI_HeroHeadGridItem> mHeroHead;

    virtual void SetItemUI(Shared<S_Role> role, int index);
    virtual bool CanFight() const { return true; }
    void UpdateMask();

    void Awake() override;

protected:
    Ref<UI_TeamWindow> mPanel;

private:
    void SelectedHeadItem(Shared<S_Role> role);

    Ref<Image> mMaskIcon, mArrow;  // visible while the hero is in the team
};

// A button that unfolds a list of camps. Choosing a camp filters the list of heroes.
class UI_CampFilter : public UIBaseItem {
    FIELDS(UI_CampFilter, UIBaseItem, mPanel, m_FilterBtn, m_FilterBk, mFilterBtns)
public:
    void CloseFilter();

    void Awake() override;

private:
    void OnClickFilter();
    void UpdateTween(float height);
    void SelectedCampFilterBtn(CampTypeEnum camp);

    Ref<UI_TeamWindow> mPanel;
    Ref<Button> m_FilterBtn;
    Ref<Layout> m_FilterBk;
    Ref<UI_HeroTogsControl> mFilterBtns;
    bool mIsExpanding = false;
    TweenRef m_unfolding;
};
