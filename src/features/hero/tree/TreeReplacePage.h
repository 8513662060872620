#pragma once
#include "data/records/HeroRecords.h"
#include "ui/UIBaseItem.h"

class UI3D;
struct PointerData;
class UI_RoleHeadItem;

// Offers another hero for one of the player's of four or five stars, of the first four camps. The offer is taken, or let go.
class TreeReplacePage : public UIBaseItem {
    FIELDS(TreeReplacePage, UIBaseItem, m_SelectBtn, m_leftModel, m_rightModel, m_ReplaceHeroName, m_ReplaceHeroLvl,
           m_ReplaceHeroGroup, m_ReplaceYellowStars, m_GetHeroName, m_GetHeroLvl, m_GetHeroGroup, m_GetYellowStars, m_blessing,
           m_wenhao1, m_wenhao, m_ShowObj, m_ReplaceBtn, m_CancelBtn, m_SaveBtn, m_LookHeroBtn, m_ReplaceText, m_CancelText,
           m_SaveText, m_SelectHeroListObj, m_HeroLoopListView, m_ChooseBtn, m_ChooseObj, mRenleiTog, mBusiTog, mJixieTog,
           mYeshouTog)
public:
    Ref<UI3D> Stage;  // its window's

    void Open();
    void HideLists();
    void ShowGetHero(int tabId);  // who is offered
    void Saved();
    void Reconnected();
    bool IsSave() const { return GetTabID == 0; }  // no offer is waiting

    void Awake() override;

private:
    void BindFilter();
    void Reset();
    void SetBtnShow(bool replace);
    void ForgetOffer();

    // ---- Whom to replace
    void ShowHeroList();
    void ChooseBtnClick();
    void GetCurrentRoleList();
    void FillHero(UI_RoleHeadItem& cell, int index);
    void HeroItemOnClick(const Shared<S_Role>& hero);
    void Choose(const S_Role& hero);
    void ShowSelectHeroInfo(const S_Role& hero);
    void SpinHero(PointerData& data);

    void ReplaceBtnClick();
    void CancelBtnClick();
    void SaveBtnClick();
    void LookHeroInfoOnClick();

    Ref<Button> m_SelectBtn;  // opens the list of heroes; a drag turns the one that is chosen
    Ref<Node> m_leftModel, m_rightModel;
    Ref<Text> m_ReplaceHeroName, m_ReplaceHeroLvl;
    Ref<Image> m_ReplaceHeroGroup;
    std::array<Ref<Image>, 5> m_ReplaceYellowStars;
    Ref<Text> m_GetHeroName, m_GetHeroLvl;
    Ref<Image> m_GetHeroGroup;
    std::array<Ref<Image>, 5> m_GetYellowStars;
    Ref<Text> m_blessing;  // the price
    Ref<Node> m_wenhao1, m_wenhao;  // question marks in place of both heroes
    Ref<Node> m_ShowObj;  // about both, once a hero is chosen
    Ref<Button> m_ReplaceBtn, m_CancelBtn, m_SaveBtn, m_LookHeroBtn;
    Ref<Text> m_ReplaceText, m_CancelText, m_SaveText;
    Ref<Node> m_SelectHeroListObj;
    Ref<LoopList> m_HeroLoopListView;
    Ref<Button> m_ChooseBtn;
    Ref<Node> m_ChooseObj;  // the filter by camp
    Ref<Toggle> mRenleiTog, mBusiTog, mJixieTog, mYeshouTog;

    std::vector<Shared<S_Role>> m_ShowRolesList;
    int mCurrentCampType = 0;  // 0: all
    std::int64_t m_CurrentHeroGuid = 0;  // whom to replace; 0: nobody yet
    std::int64_t m_asked = 0;  // for whom an offer is on its way
    int GetTabID = 0;  // who is offered; 0: nobody
};
