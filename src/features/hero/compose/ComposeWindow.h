#pragma once
#include "data/records/HeroRecords.h"
#include "platform/motion/Tween.h"
#include "ui/UIBaseForm.h"

class UI_RoleHeadItem;
class UISound;

// Makes a hero of five or six stars of others. Of each camp it lists who can be made; whoever is chosen shows its four slots of
// materials, each of which opens a list of the heroes that serve it. The server takes them, and sends the new hero.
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
    enum Sound { Asked, Done };
    using Guids = std::vector<std::int64_t>;

    void BindButtons();
    void BindChoice();
    void RefreshUI();
    void ResetUI();

    // ---- Whom to make
    void GetHeroCompoundList();
    void ShowCamp(int place);
    void FillHero(UI_RoleHeadItem& cell, int index);
    void CheckCampRedPoint();
    void SelectedHeroComOnClick(int tabId);
    Ptr<const HeroFormulaData> Formula() const;

    // ---- Of whom
    void SetCostHeadUI();
    void ShowCounts();
    bool IsComplete() const;  // each slot has its heroes
    void CheckRedPoint();
    bool IsFree(int slot, std::int64_t guid) const;
    Guids Serving(int slot) const;
    void GetHeroComNeedMaterials(int slot);
    void ShowMaterials();
    void FillMaterial(UI_RoleHeadItem& cell, int index);
    bool IsPicked(std::int64_t guid) const;
    void SelectMaterialsHero(std::int64_t guid);
    void SelectMaterialsOkClick();
    void CancelBtnClick();

    void SendComposeHeroMsg();
    void PlayDone();
    void HelpBtnOnClick();
    void LookHeroInfoOnClick();

    Ref<LoopList> m_HeroListView;
    Ref<Toggle> mRenleiTog, mBusiTog, mJixieTog, mYeshouTog, mTianshiTog, mEmoTog;
    std::array<Ref<Node>, 6> m_CampRedPointList;
    Ref<Node> m_LeftUIObj;  // the slots, while a hero is chosen
    std::array<Ref<UI_RoleHeadItem>, SlotCount> heroGrid;
    std::array<Ref<Node>, SlotCount> m_RedPointList;
    Ref<Node> m_NeedMaterialsObj;  // the list of materials
    Ref<LoopList> MatertialsHeroListView;
    Ref<Text> m_SelectTitle;
    Ref<Button> m_SelectMaterialsOk, m_CancelBtn, m_FastIntoBtn, m_HelpBtn, m_LookHeroInfoBtn, m_CloseBtn;
    Ref<Text> m_Title, m_ComBtnText, m_SelectText;
    Ref<Node> m_Left;  // slides in
    Ref<Node> m_ps;  // the effect of a success

    std::vector<Ptr<const HeroData>> m_CompoundRolesList, m_ShowRolesList;  // all that can be made; those of the camp
    int mCurrentCampType = 1;
    int m_CurrentSelectTabid = 0, m_asked = 0;  // whom to make, 0: nobody yet; whom the server was asked for
    std::array<Guids, SlotCount> m_chosen;
    int m_CurrentFormulaIndex = 0;  // the slot whose list is open
    Guids m_NeedMatertialsList, m_picked;  // that list, and who is marked in it
    Ref<UISound> usound;
    float m_leftX = 0;
    TweenRef m_effectEnds;
};
