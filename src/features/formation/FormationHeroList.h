#pragma once
#include "ui/UIBaseItem.h"

struct S_Role;
class UI_FormationPanel;
class UI_HeroHeadGridItem;

// The heroes to choose from, strongest level first. Those who are in the team are marked.
class UI_FormationHerolistFliterWin : public UIBaseItem {
    FIELDS(UI_FormationHerolistFliterWin, UIBaseItem, mPanel, mLoopListView)
public:
    void SetScrollViewData();  // anew, for the camp that the window has chosen
    void UpdateMasks();
    Ref<Node> FindGuidTransform(std::int64_t guid) const;  // the hero's head, when it is in sight

    void Awake() override;

private:
    Ref<Component> OnGetItemByIndexForBattle(LoopList& list, int index);

    Ref<UI_FormationPanel> mPanel;
    Ref<LoopList> mLoopListView;
    std::vector<Shared<S_Role>> mRoles;
};

class UI_FormationHeroListItem : public UIBaseItem {
    FIELDS(UI_FormationHeroListItem, UIBaseItem, mPanel, mHeroHead, mMaskIcon, mArrow, mHpSlider)
public:
    std::int64_t mGuid = 0;
    Ref<UI_HeroHeadGridItem> mHeroHead;

    void SetItemUI(Shared<S_Role> role);
    void UpdateMask();
    void NameForGuide(int index);

    void Awake() override;

private:
    void SelectedHeadItem(Shared<S_Role> role);

    Ref<UI_FormationPanel> mPanel;
    Ref<Image> mMaskIcon, mArrow;  // in the team
    Ref<Slider> mHpSlider;
    bool mGrayState = false;  // dead in the expedition
};
