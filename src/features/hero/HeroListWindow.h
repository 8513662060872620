#pragma once
#include "data/records/HeroRecords.h"
#include "features/hero/HeroTabs.h"
#include "ui/UIBaseForm.h"

class UI_HeroHeadGridItem;
class UI_HeroTogsControl;

// Lists the player's heroes, filtered by camp and sorted, with the number of slots. The other tab lists all heroes of the game. A
// tap on a hero opens the hero window with the same list.
class UI_HeroPanel : public UIBaseForm {
    FIELDS(UI_HeroPanel, UIBaseForm, mLoopListView, mCloseBtn, m_NoHeadTipObj, m_NoHeadTipDesc, m_PlayerAdjustObj, m_ChildObj,
           mCamps, mTagsControl, m_SortBtn, m_AddGridBtn, m_SortObjlv, m_SortObjGrade, m_ArrowObj, m_SortChildRoot, m_LevelDesc,
           m_GradeDesc, m_PackageNumDesc, m_TitleDesc, m_MineDesc, m_AllDesc)
public:
    static inline Ref<UI_HeroPanel> Instance;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnDisplay() override;
    void OnReconnect() override;

private:
    enum class ArrowState { Down, Up };  // Up: the sort menu is open or opening

    void OpenPanel();
    bool IsOutdated() const;
    void ClickToggle(int tab);
    void ChooseCamp(CampTypeEnum camp);
    void Sort(enumRoleListSortType by);
    void SortByLevel();
    void SortByGrade();
    void UpdateItemsInfo();
    void FillHead(UI_HeroHeadGridItem& head, int index);
    void UpdatePackageCount();

    void ClickHeadItem(Shared<S_Role> role);
    void ClickSortBtn();
    void InitArrow();
    void ClickAddGridBtn();
    void BuyCell();

    Ref<LoopList> mLoopListView;
    Ref<Button> mCloseBtn;
    Ref<Node> m_NoHeadTipObj;
    Ref<Text> m_NoHeadTipDesc;
    Ref<Node> m_PlayerAdjustObj;  // visible only for the player's own heroes
    Ref<Node> m_ChildObj;
    Ref<UI_HeroTogsControl> mCamps;
    Ref<UI_HeroTagBtnsControl> mTagsControl;
    Ref<Button> m_SortBtn, m_AddGridBtn, m_SortObjlv, m_SortObjGrade;
    Ref<Node> m_ArrowObj;  // arrow of the sort button
    Ref<Node> m_SortChildRoot;  // the sort menu
    Ref<Text> m_LevelDesc, m_GradeDesc, m_PackageNumDesc, m_TitleDesc, m_MineDesc, m_AllDesc;

    enumHeroWinTag m_CurWinTag = enumHeroWinTag::Mine;
    CampTypeEnum m_CurCampFilter = CampTypeEnum::None;  // None: all
    enumRoleListSortType m_CurSortType = enumRoleListSortType::Default;
    ArrowState m_CurArrowState = ArrowState::Down;
    std::vector<Shared<S_Role>> mResRoles;  // the heroes shown
};
