#pragma once
#include "ui/UIBaseForm.h"

class HeroEnergyBar;
class TreeReplacePage;
class TreeSummonPage;

// What the window is to do: the first argument of its refresh. Without one the player's energy or items have changed.
enum class RefreshProphetTree {
    ShowGetHero,  // the hero offered, by table id
    SetBtn,  // it was taken
    ShowGetItem  // what a summon has brought
};

// The prophet tree: it summons heroes of a camp that the player chooses, and offers others for heroes of four or five stars.
// Each summon fills its energy, which turns into an item.
class ProphetTreePanel : public UIBaseForm {
    FIELDS(ProphetTreePanel, UIBaseForm, mSummonTog, mReplaceTog, mSummonObj, mReplaceObj, mEnergy, mAwardIcon, m_CloseBtn,
           m_HelpBtn, m_HelpBtn1)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnAmounts() override;
    void OnReconnect() override;
    void OnDisplay() override;

private:
    void BindButtons();
    void ClickTogEvent(int tab);
    void SetSlider();
    void QuestGetHero();
    void HelpClick();
    void HelpClick1();
    void ClickClose();
    void Leave();

    Ref<Toggle> mSummonTog, mReplaceTog;
    Ref<TreeSummonPage> mSummonObj;
    Ref<TreeReplacePage> mReplaceObj;
    Ref<HeroEnergyBar> mEnergy;
    Ref<Image> mAwardIcon;  // what the energy turns into
    Ref<Button> m_CloseBtn, m_HelpBtn, m_HelpBtn1;  // help for the summons, and for what the tree offers
};
