#pragma once
#include "features/hero/decompose/DecomposeRules.h"
#include "ui/UIBaseForm.h"

class UI_HeroTogsControl;
class UI_ItemCell;
class UI_RoleHeadItem;

// Decomposes heroes into items. The player selects them one by one, or the weakest of them at once. One list previews the items,
// another one shows them afterwards.
class UI_HeroDecomposePanel : public UIBaseForm {
    FIELDS(UI_HeroDecomposePanel, UIBaseForm, m_HeroListView, TogsControl, m_ChooseObj, mRenleiTog, mBusiTog, mJixieTog,
           mYeshouTog, mTianshiTog, mEmoTog, mStar1, mStar2, mStar3, mStar4, mStar5, m_GetItemObj, m_GetItemListView,
           m_GetItemOKBtn, m_GetItemOKText, m_PreviewItemObj, m_PreviewListView, m_PreviewOkBtn, m_NoRoot, m_NoText, m_HelpBtn,
           m_HeroDecBtn, m_FastIntoBtn, m_PreviewBtn, m_ChooseBtn, m_HeroShopBtn, m_CloseBtn, m_Title, m_FastIntoText,
           m_decomposeText, m_HeroShopText, m_CurrentHeroCount, m_CostNum1, m_CostNum2, m_InfoTf)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
    void OnReconnect() override;
    void OnDisplay() override;

private:
    static constexpr std::size_t m_SelectMaxCount = 14;  // limit of the quick selection

    struct Item {
        int id = 0;
        std::int64_t amount = 0;
    };

    void BindButtons();
    void BindFilters();
    void ShowCostNum();

    // ---- The heroes shown
    void SetCurWinInfo(CampTypeEnum camp);
    void GetCurrentRoleList(int camp, int star);
    void UpdateScrollData();
    void FillHero(UI_RoleHeadItem& cell, int index);
    void ChooseBtnOnClick();

    // ---- The selection
    bool IsChosen(std::int64_t guid) const;
    bool IsRecommended(std::int64_t guid) const;
    void ClearSelection();
    void HeroItemOnClick(const Shared<S_Role>& hero);
    void FastIntoOnClick();
    void RefreshSelectHeroCount();
    std::vector<Shared<S_Role>> Chosen() const;  // those in m_SelectManuallyHeroId first

    // ---- The items
    void PreviewOnClick();
    void PreviewOkOnClick();
    void ShowGetIitemInfo();
    void ItemOKOnClick();
    void ShowItems(const Ref<LoopList>& list, std::vector<Item>& items);

    void HeroDecOnClick();
    void SendDecomposeHeroMsg();
    void HelpBtnOnClick();
    void ShowHeroShopOnClick();

    Ref<LoopList> m_HeroListView;
    Ref<UI_HeroTogsControl> TogsControl;
    Ref<Node> m_ChooseObj;  // more filters
    Ref<Toggle> mRenleiTog, mBusiTog, mJixieTog, mYeshouTog, mTianshiTog, mEmoTog, mStar1, mStar2, mStar3, mStar4, mStar5;
    Ref<Node> m_GetItemObj;  // the items received
    Ref<LoopList> m_GetItemListView;
    Ref<Button> m_GetItemOKBtn;
    Ref<Text> m_GetItemOKText;
    Ref<Node> m_PreviewItemObj;  // the preview
    Ref<LoopList> m_PreviewListView;
    Ref<Button> m_PreviewOkBtn;
    Ref<Node> m_NoRoot;  // shown if the preview is empty
    Ref<Text> m_NoText;
    Ref<Button> m_HelpBtn, m_HeroDecBtn, m_FastIntoBtn, m_PreviewBtn, m_ChooseBtn, m_HeroShopBtn, m_CloseBtn;
    Ref<Text> m_Title, m_FastIntoText, m_decomposeText, m_HeroShopText, m_CurrentHeroCount;
    Ref<Text> m_CostNum1, m_CostNum2;  // the player's stones for levels and for grades
    Ref<Node> m_InfoTf;  // slides down when the window opens

    std::vector<Shared<S_Role>> m_rolelist;  // the heroes shown
    int m_camp = 0, m_star = 0;  // the filter in use; 0: any
    int mCurrentCampType = 0, m_CurrentStarType = 0;  // set in m_ChooseObj
    // The selected heroes. No hero is in both lists.
    HeroGuids m_SelectManuallyHeroId;  // those that the quick selection would not have taken
    HeroGuids m_FastIntoHeroId;  // those that it has taken, or would have taken when the player selected them
    std::vector<Item> m_preview;  // what the player would receive
    std::vector<Item> m_returned;  // what the player has received
    float m_infoY = 0;  // where m_InfoTf ends up
};
