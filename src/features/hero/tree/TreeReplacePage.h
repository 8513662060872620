#pragma once
#include "data/records/HeroRecords.h"
#include "ui/UIBaseItem.h"

class UI3D;
struct PointerData;
class UI_RoleHeadItem;

// Offers another hero in exchange for one of the player's heroes, who must have four or five stars and belong to one of the first
// four camps. The player accepts or declines the offer.
class TreeReplacePage : public UIBaseItem {
    FIELDS(TreeReplacePage, UIBaseItem, m_SelectBtn, m_leftModel, m_rightModel, m_ReplaceHeroName, m_ReplaceHeroLvl,
           m_ReplaceHeroGroup, m_ReplaceYellowStars, m_GetHeroName, m_GetHeroLvl, m_GetHeroGroup, m_GetYellowStars, m_blessing,
           m_wenhao1, m_wenhao, m_ShowObj, m_ReplaceBtn, m_CancelBtn, m_SaveBtn, m_LookHeroBtn, m_ReplaceText, m_CancelText,
           m_SaveText, m_SelectHeroListObj, m_HeroLoopListView, m_ChooseBtn, m_ChooseObj, mRenleiTog, mBusiTog, mJixieTog,
           mYeshouTog)
public:
    Ref<UI3D> m_ui3D;  // the window's models

    void Open();
    void HideLists();
    void ShowGetHero(int tabId);  // shows the offered hero
    void OnSaved();
    void OnReconnected();
    bool IsSave() const { return GetTabID == 0; }  // no offer is pending

    void Awake() override;

private:
    void BindFilter();
    void Reset();
    void SetBtnShow(bool replace);
    void ClearOffer();

    // ---- The hero to replace
    void ShowHeroList();
    void ChooseBtnClick();
    void GetCurrentRoleList();
    void FillHero(UI_RoleHeadItem& cell, int index);
    void HeroItemOnClick(const Shared<S_Role>& hero);
    void SelectHero(const S_Role& hero);
    void ShowSelectHeroInfo(const S_Role& hero);
    void SpinHero(PointerData& data);

    void ReplaceBtnClick();
    void CancelBtnClick();
    void SaveBtnClick();
    void LookHeroInfoOnClick();

    Ref<Button> m_SelectBtn;  // opens the list of heroes; a drag turns the selected hero's model
    Ref<Node> m_leftModel, m_rightModel;
    Ref<Text> m_ReplaceHeroName, m_ReplaceHeroLvl;
    Ref<Image> m_ReplaceHeroGroup;
    std::array<Ref<Image>, 5> m_ReplaceYellowStars;
    Ref<Text> m_GetHeroName, m_GetHeroLvl;
    Ref<Image> m_GetHeroGroup;
    std::array<Ref<Image>, 5> m_GetYellowStars;
    Ref<Text> m_blessing;  // the price
    Ref<Node> m_wenhao1;  // question mark, until the player has selected a hero
    Ref<Node> m_wenhao;  // question mark in place of the offered hero
    Ref<Node> m_ShowObj;  // details of both heroes, visible once one is selected
    Ref<Button> m_ReplaceBtn, m_CancelBtn, m_SaveBtn, m_LookHeroBtn;
    Ref<Text> m_ReplaceText, m_CancelText, m_SaveText;
    Ref<Node> m_SelectHeroListObj;
    Ref<LoopList> m_HeroLoopListView;
    Ref<Button> m_ChooseBtn;
    Ref<Node> m_ChooseObj;  // the filter by camp
    Ref<Toggle> mRenleiTog, mBusiTog, mJixieTog, mYeshouTog;

    std::vector<Shared<S_Role>> m_ShowRolesList;
    int mCurrentCampType = 0;  // 0: all
    std::int64_t m_CurrentHeroGuid = 0;  // the hero to replace; 0: none
    std::int64_t m_requestedHero = 0;  // the hero for whom an offer was requested
    int GetTabID = 0;  // the offered hero; 0: none
};
