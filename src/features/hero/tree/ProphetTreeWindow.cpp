#include "features/hero/tree/ProphetTreeWindow.h"

#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/hero/EnergyBar.h"
#include "features/hero/tree/TreeReplacePage.h"
#include "features/hero/tree/TreeSummonPage.h"
#include "net/MessageHandler.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Toggle.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"
#include "ui/input/Tabs.h"
#include "ui/stage/UI3D.h"
#include "ui/tips/TopTips.h"

// ---- Opening
void ProphetTreePanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    BindButtons();
    BindTabs(std::array{mSummonTog, mReplaceTog}, {this, &ProphetTreePanel::ClickTogEvent});
}

void ProphetTreePanel::BindButtons() {
    HOTFIX(BindButtons);
    m_CloseBtn->onClick.Subscribe(this, &ProphetTreePanel::ClickClose);
    m_HelpBtn->onClick.Subscribe(this, &ProphetTreePanel::HelpClick);
    m_HelpBtn1->onClick.Subscribe(this, &ProphetTreePanel::HelpClick1);
    mEnergy->OnClickSignBtn = {this, &ProphetTreePanel::QuestGetHero};
    mEnergy->OnClickOpenRule = {this, &ProphetTreePanel::HelpClick};
}

void ProphetTreePanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    SetItemIcon(mAwardIcon, GameConfigData::ProphetTreeAwardItemid);
    SetSlider();
    mReplaceObj->m_ui3D = m_ui3D;
    mSummonObj->Open();
    mReplaceObj->Open();
    if (mSummonTog->On()) ClickTogEvent(0);
    else mSummonTog->SetOn(true);
}

void ProphetTreePanel::ClickTogEvent(int tab) {
    HOTFIX(ClickTogEvent, tab);
    const bool summon = tab == 0;
    mSummonObj->SetActive(summon);
    mReplaceObj->SetActive(!summon);
    mReplaceObj->HideLists();
    m_HelpBtn->SetActive(summon);
    m_HelpBtn1->SetActive(!summon);
    if (m_ui3D) m_ui3D->SetModelVisible(!summon);
}

// ---- Refreshing
void ProphetTreePanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    SetSlider();
    mSummonObj->SetCostNum();
    if (data.empty()) return mSummonObj->PlaySuccessSound();
    switch (data.at(0).As<RefreshProphetTree>()) {
        case RefreshProphetTree::ShowGetHero: return mReplaceObj->ShowGetHero(data.at(1).As<int>());
        case RefreshProphetTree::SetBtn: return mReplaceObj->OnSaved();
        case RefreshProphetTree::ShowGetItem: return mSummonObj->ShowGetItemUI();
    }
}

void ProphetTreePanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    mSummonObj->SetCostNum();
}

void ProphetTreePanel::OnReconnect() {
    HOTFIX(OnReconnect);
    SetSlider();
    mSummonObj->SetCostNum();
    mReplaceObj->OnReconnected();
}

void ProphetTreePanel::OnDisplay() {
    HOTFIX(OnDisplay);
    OnReconnect();
}

void ProphetTreePanel::SetSlider() {
    HOTFIX(SetSlider);
    mEnergy->SetSlider(Player().m_treeEnergy, GameConfigData::ProphetTreeEneryTotal);
}

// ---- The player's actions
void ProphetTreePanel::QuestGetHero() {
    HOTFIX(QuestGetHero);
    if (NetGameManager::HasPendingRequest(GAME_MSG_ID::TREEHEROENERGY)) return;  // a second request could spend energy again
    NetGameManager::sendmsg(GAME_MSG_ID::TREEHEROENERGY);
}

void ProphetTreePanel::HelpClick() {
    HOTFIX(HelpClick);
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {9502});
}

void ProphetTreePanel::HelpClick1() {
    HOTFIX(HelpClick1);
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {9503});
}

void ProphetTreePanel::ClickClose() {
    HOTFIX(ClickClose);
    if (mReplaceObj->IsSave()) ClosePanel();
    else Ask(1143, {this, &ProphetTreePanel::ClosePanel});
}

void ProphetTreePanel::ClosePanel() {
    HOTFIX(ClosePanel);
    mSummonObj->Close();
    if (auto main = UIManager::GetInstance()->Find(static_cast<int>(UIFormConst::MainUIPanel))) main->node().Send("CheckLevel");
    CloseUIForm();
}

// The item received for the full energy.
ON_MESSAGE(TreeHeroEnergy2hero) {
    if (!ShowError(msg)) ShowNewItem(msg["itemId"], msg["itemNum"]);
}
