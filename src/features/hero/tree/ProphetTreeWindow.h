#pragma once
#include "ui/UIBaseForm.h"

class HeroEnergyBar;
class TreeReplacePage;
class TreeSummonPage;

// What the window has to update: the first argument of UIManager::RefreshUIForms. Without it a summon has ended, or the energy
// has changed.
enum class RefreshProphetTree {
    ShowGetHero,  // the hero offered, by table id
    SetBtn,  // the offer was accepted
    ShowGetItem  // the result of a summon
};

// The prophet tree summons heroes of a camp that the player chooses, and replaces heroes of four or five stars by others. Summons
// fill its energy bar, which can be exchanged for an item when it is full.
class ProphetTreePanel : public UIBaseForm {
    FIELDS(ProphetTreePanel, UIBaseForm, mSummonTog, mReplaceTog, mSummonObj, mReplaceObj, mEnergy, mAwardIcon, m_CloseBtn,
           m_HelpBtn, m_HelpBtn1)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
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
    void ClosePanel();

    Ref<Toggle> mSummonTog, mReplaceTog;
    Ref<TreeSummonPage> mSummonObj;
    Ref<TreeReplacePage> mReplaceObj;
    Ref<HeroEnergyBar> mEnergy;
    Ref<Image> mAwardIcon;  // the item for the full energy
    Ref<Button> m_CloseBtn;
    Ref<Button> m_HelpBtn;  // explains summons
    Ref<Button> m_HelpBtn1;  // explains replacements
};
