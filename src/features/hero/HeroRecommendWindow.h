#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

struct HeroRecommend;
class UI_RoleHeadItem;

// Lists recommended teams of six heroes.
class UI_HeroRecommendPanel : public UIBaseForm {
    FIELDS(UI_HeroRecommendPanel, UIBaseForm, mLoopListView, CloseBtn)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    Ref<LoopList> mLoopListView;
    Ref<Button> CloseBtn;
    std::vector<int> _AwardTableKeys;  // ids of the teams
};

// A recommended team.
class UI_HeroRecommendItem : public UIBaseItem {
    FIELDS(UI_HeroRecommendItem, UIBaseItem, mItems, mName, mDecs, mStars)
public:
    void SetItem(const HeroRecommend& team);

private:
    std::array<Ref<UI_RoleHeadItem>, 6> mItems;
    Ref<Text> mName, mDecs;
    std::array<Ref<Image>, 5> mStars;
};
