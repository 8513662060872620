#pragma once
#include "data/records/HeroRecords.h"
#include "platform/motion/Tween.h"
#include "ui/UIBaseForm.h"

class UI_RoleHeadItem;
class UISound;

// Composes a hero of five or six stars from other heroes. Lists the heroes that can be made, by camp. The selected one has four
// slots for materials, each of which opens a list of the player's heroes that fit.
class UI_HeroCompoundPanel : public UIBaseForm {
    FIELDS(UI_HeroCompoundPanel, UIBaseForm, m_HeroListView, mRenleiTog, mBusiTog, mJixieTog, mYeshouTog, mTianshiTog, mEmoTog,
           m_CampRedPointList, m_LeftUIObj, heroGrid, m_RedPointList, m_NeedMaterialsObj, MatertialsHeroListView, m_SelectTitle,
           m_SelectMaterialsOk, m_CancelBtn, m_FastIntoBtn, m_HelpBtn, m_LookHeroInfoBtn, m_CloseBtn, m_Title, m_ComBtnText,
           m_SelectText, m_Left, m_ps)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;
    void OnDisplay() override;
    void OnClose() override;

private:
    enum Slot { Master, Attach, Specify, Random, SlotCount };
    enum Sound { Requested, Succeeded };
    using Guids = std::vector<std::int64_t>;

    void BindButtons();
    void BindSelection();
    void RefreshUI();
    void ResetUI();

    // ---- The hero to make
    void GetHeroCompoundList();
    void ClickOnGroupTog(int tab);
    void GetCurrentRoleList();
    void FillHero(UI_RoleHeadItem& cell, int index);
    void CheckCampRedPoint();
    void SelectedHeroComOnClick(int tabId);
    Ptr<const HeroFormulaData> Formula() const;

    // ---- The materials
    void SetCostHeadUI();
    void ShowCounts();
    bool IsComplete() const;  // all slots are filled
    void CheckRedPoint();
    bool CheckChooseHero(int slot, std::int64_t guid) const;
    Guids FittingHeroes(int slot) const;
    void GetHeroComNeedMaterials(int slot);
    void ShowMaterials();
    void FillMaterial(UI_RoleHeadItem& cell, int index);
    bool IsPicked(std::int64_t guid) const;
    void SelectMaterialsHero(std::int64_t guid);
    void SelectMaterialsOkClick();
    void CancelBtnClick();

    void SendComposeHeroMsg();
    void PlaySuccess();
    void HelpBtnOnClick();
    void LookHeroInfoOnClick();

    Ref<LoopList> m_HeroListView;
    Ref<Toggle> mRenleiTog, mBusiTog, mJixieTog, mYeshouTog, mTianshiTog, mEmoTog;
    std::array<Ref<Node>, 6> m_CampRedPointList;
    Ref<Node> m_LeftUIObj;  // the slots, visible while a hero is selected
    std::array<Ref<UI_RoleHeadItem>, SlotCount> heroGrid;
    std::array<Ref<Node>, SlotCount> m_RedPointList;
    Ref<Node> m_NeedMaterialsObj;  // the list of materials
    Ref<LoopList> MatertialsHeroListView;
    Ref<Text> m_SelectTitle;
    Ref<Button> m_SelectMaterialsOk, m_CancelBtn, m_FastIntoBtn, m_HelpBtn, m_LookHeroInfoBtn, m_CloseBtn;
    Ref<Text> m_Title, m_ComBtnText, m_SelectText;
    Ref<Node> m_Left;  // slides in when the window opens
    Ref<Node> m_ps;  // success effect

    std::vector<Ptr<const HeroData>> m_CompoundRolesList;  // all heroes that can be made
    std::vector<Ptr<const HeroData>> m_ShowRolesList;  // the heroes of the selected camp
    int mCurrentCampType = 1;
    int m_CurrentSelectTabid = 0;  // the selected hero; 0: none
    int m_requestedHero = 0;  // the last hero that was requested
    std::array<Guids, SlotCount> m_chosen;
    int m_CurrentFormulaIndex = 0;  // the slot whose list is open
    Guids m_NeedMatertialsList;  // the heroes in the open list
    Guids m_picked;  // the heroes selected in the open list
    Ref<UISound> usound;  // plays a Sound
    float m_leftX = 0;  // where m_Left ends up
    TweenRef m_pstween;  // hides m_ps after some time
};
