/*
 * Fills and refreshes the campaign's main panel from the player's stage data, and passes its
 * buttons on to the server or to UI_BattlePanel. Opening shows the panel, starts a timer that
 * requests the idle rewards, and rebuilds the stage list; UpdateScrollData also runs UpdateWinUI
 * for the texts, background, fight button and map effect. Stage data is read from Player() at each
 * call, so a change shows only after the matching update method has run. UI_BattlePanel has to
 * exist before Awake, which subscribes to it.
 */
#include "features/pve/campaign/StagePanel.h"

#include "core/GameManager.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "features/pve/campaign/CampaignWindow.h"
#include "features/pve/campaign/CoinEffect.h"
#include "features/pve/campaign/StageNode.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/motion/Clip.h"
#include "platform/render/Material.h"
#include "platform/ui/Controls.h"
#include "ui/UIManager.h"
#include "ui/UISound.h"
#include "ui/tips/TopTips.h"

static const S_LevelNode& Stages() { return Player().m_LevelNodeData; }

// ---- Opening
void UI_BattleMainWin::Awake() {
    HOTFIX(Awake);
    mInstance = this;
    UI_BattlePanel& panel = *UI_BattlePanel::mInstance;
    panel.OnClickTag.Subscribe(this, &UI_BattleMainWin::ClickTagWin);
    panel.OnInitChildWin.Subscribe(this, &UI_BattleMainWin::InitWin);
    panel.UpdateFormationWinAction = {this, &UI_BattleMainWin::UpdateScrollData};
    mCloseBtn->onClick.Subscribe(this, &UI_BattleMainWin::ClickClose);
    mRankBtn->onClick.Subscribe(this, &UI_BattleMainWin::ClickRank);
    mHelpBtn->onClick.Subscribe(this, &UI_BattleMainWin::ClickHelp);
    mNodeDetailBtn->onClick.Subscribe(this, &UI_BattleMainWin::ClickNodeDetail);
    mAwardBtn->onClick.Subscribe(this, &UI_BattleMainWin::OnOpenHookAwardWin);
    mReceivedBtn->onClick.Subscribe(this, &UI_BattleMainWin::QuestInstanceGetExp);
    mSpeedUpBtn->onClick.Subscribe(this, &UI_BattleMainWin::ClickSpeedUpWin);
    mHeroBtn->onClick.Subscribe(this, &UI_BattleMainWin::ClickHeroBtn);
    mBattleBtn->onClick.Subscribe(&panel, &UI_BattlePanel::OnClickBattleFormationWin);
    mMapBtn->onClick.Subscribe(&panel, &UI_BattlePanel::OnClickChooseChapterWin);
    mBattleBg->Request();  // shows nothing until the first background has been loaded
    // Built once and left paused. UpdateWinUI plays it while the idle stage is still to be fought,
    // and pauses it once the stage is passed.
    tweener = Tween::Scale(mBattleBtn->node(), 1.1F, 0.7).Ease(Ease::InOutQuad).Loops(-1, Loop::BackAndForth).Keep().Paused();
}

void UI_BattleMainWin::OnLateDestroy() {
    HOTFIX(OnLateDestroy);
    mInstance = {};
}

// The same event makes the pet and ranking panels hide themselves, but this one shows itself, as
// it lies below them.
void UI_BattleMainWin::InitWin() {
    HOTFIX(InitWin);
    mWinObj->SetActive(true);
}

void UI_BattleMainWin::InitAward() {
    HOTFIX(InitAward);
    mAwardEffect->Init();
}

void UI_BattleMainWin::ClickTagWin(int tag) {  // stays open below the other panels
    HOTFIX(ClickTagWin, tag);
    if (tag == UI_BattlePanel::Main) OpenWin();
}

void UI_BattleMainWin::OpenBattleMainWin() {
    HOTFIX(OpenBattleMainWin);
    OpenWin();
}

void UI_BattleMainWin::OpenWin() {
    HOTFIX(OpenWin);
    InitWin();
    BeginQuestRefreshAward();
    UpdateScrollData();
}

// ---- Idle rewards
void UI_BattleMainWin::BeginQuestRefreshAward() {
    HOTFIX(BeginQuestRefreshAward);
    constexpr float kInterval = 5;  // seconds; continues after the window has been closed
    Player().m_TimerManager.SetEventTimer(GameConfigData::UpdateHookAwardTimer, kInterval,
                                          &UI_BattleMainWin::QuesetUpdateHookAward);
}

void UI_BattleMainWin::QuesetUpdateHookAward() {
    HOTFIX_STATIC(UI_BattleMainWin, QuesetUpdateHookAward);
    NetGameManager::sendmsg(GAME_MSG_ID::INSTANCEUPSPOILS);
    NetGameManager::sendmsg(GAME_MSG_ID::INSTANCEUPEXPGOLD);
}

// Experience is shown but does not count for mHasAwardVal: with 0 gold, 0 stones and 50 experience
// the flag is false. PlayEffect uses the flag as it was at the last call of this method.
void UI_BattleMainWin::UpdateAwardInfo() {
    HOTFIX(UpdateAwardInfo);
    const S_LevelNode& idle = Stages();
    mAwardGoldInfo->text = Global::SetCurrencyShow(idle.mHookAwardGold);
    mAwardSoulInfo->text = Global::SetCurrencyShow(idle.mHookAwardStone);
    mAwardExpInfo->text = Global::SetCurrencyShow(idle.mHookAwardExp);
    mHasAwardVal = idle.mHookAwardGold > 0 || idle.mHookAwardStone > 0;
}

// ---- The player's gold and souls
void UI_BattleMainWin::SetMatNum() {
    HOTFIX(SetMatNum);
    UpdateOwnerGold();
    UpdateOwnerStone();
}

void UI_BattleMainWin::UpdateOwnerGold() {
    HOTFIX(UpdateOwnerGold);
    mOwnerGold->text = Global::SetCurrencyShow(Player().m_gold);
}

void UI_BattleMainWin::UpdateOwnerStone() {
    HOTFIX(UpdateOwnerStone);
    constexpr int kSoul = 6;  // an item id
    mOwnerSoul->text = Global::SetCurrencyShow(Player().GetItemCount(kSoul));
}

// ---- The stages of the map. The list is scrolled to the one before the idle stage.
void UI_BattleMainWin::UpdateScrollData() {
    HOTFIX(UpdateScrollData);
    UpdateWinUI();
    const auto& stages = Stages().CurLevelNodes;
    auto idle = std::ranges::find(stages, Stages().HookStageId, [](const auto& stage) { return stage->StageId; });
    // Starting one row early keeps the stage before the idle one in view. An idle stage at index 5
    // gives 4, index 0 gives max(0, -1) = 0, and a stage that is not on this map also gives 0.
    const int first = idle == stages.end() ? 0 : std::max(0, static_cast<int>(idle - stages.begin()) - 1);
    mLoopListView->Init(static_cast<int>(stages.size()), {this, &UI_BattleMainWin::OnGetItemByIndex});
    mLoopListView->MoveTo(first);
}

Ref<Component> UI_BattleMainWin::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    // The index is a position in CurLevelNodes as counted by Init, so UpdateScrollData must run
    // again after the stages change.
    const auto& stages = Stages().CurLevelNodes;
    auto row = list.NewRow<UI_BattleLevelNodeItem>("LevelNodeItem");
    row->OnClickLevelNodeBtn = {this, &UI_BattleMainWin::ShowSelectedLevelNodeAwardWin};
    row->SetItemData(stages.at(static_cast<std::size_t>(index)));
    return row;
}

void UI_BattleMainWin::ShowSelectedLevelNodeAwardWin(int tabId) {
    HOTFIX(ShowSelectedLevelNodeAwardWin, tabId);
    UI_BattlePanel::mInstance->ShowStage(tabId, UI_BattlePanel::Stage);
}

// ---- The idle stage
void UI_BattleMainWin::UpdateWinUI() {
    HOTFIX(UpdateWinUI);
    UpdateAwardInfo();
    RefreshSpeedUpBtn();
    RefreshSpeedUpRedPoint();
    const S_LevelNode& stages = Stages();
    // The rewards and the speed-up button do not depend on the idle stage, so they are refreshed
    // before this return. The name, background and buttons keep their last state until the stage
    // arrives.
    if (!stages.HookStageData) return;  // not received from the server yet
    ShowBackground(stages.HookStageData->FightMap);
    mLevelNodeName->text = Global::TextOf(stages.HookStageData->Name);
    // Passed means that the furthest stage lies beyond the idle one. If both are the same stage,
    // the status of the last stage decides.
    const bool passed = stages.SelfHookLevelNodeId() < stages.SelfLastLevelNodeId() || stages.mLastLevelStatus > 0;
    mPassObj->SetActive(passed);
    mBattleBtn->SetActive(!passed);
    if (passed) tweener.Pause();
    else tweener.Play();
    // True only on the first stage of the following map. Idle map 4 with furthest map 5, stage 1
    // switches the effect on; reaching stage 2 there switches it off again.
    const bool hasReachedNextMap = stages.LastMapId == stages.HookMapId + 1 && stages.LastStageId == 1;
    ShowMapEffect(hasReachedNextMap);
}

void UI_BattleMainWin::ShowBackground(int fightMap) {
    HOTFIX(ShowBackground, fightMap);
    auto map = TableWrapper<MapDesData>::Instance->GetData(fightMap);
    // UpdateWinUI calls this on each refresh, so an unchanged path has to stop here, or the same
    // picture would be loaded and then unloaded as its own predecessor.
    if (!map || map->FightMap == mLastLoadPath) return;
    const std::string path = map->FightMap;
    const std::string last = mLastLoadPath;
    // Set before the load has finished, so that a refresh during the load finds the path unchanged
    // and does not request it again.
    mLastLoadPath = path;
    if (last.empty()) m_frozenFrame.emplace();
    const int ticket = mBattleBg->Request();
    // path and last are captured by value, as mLastLoadPath may name another background by the
    // time the load ends. The new texture is handed over before OnLoadImage unloads the previous
    // path.
    m_backgrounds.Load<Texture>(path, {this, [this, path, last, ticket](const Ref<Texture>& texture) {
                                           mBattleBg->OnLoaded(ticket, texture);
                                           m_frozenFrame.reset();
                                           OnLoadImage(path, last);
                                       }});
}

void UI_BattleMainWin::OnLoadImage(std::string curPath, std::string lastPath) {
    HOTFIX(OnLoadImage, curPath, lastPath);
    m_backgrounds.Unload(lastPath);
}

// The effect asks the player to continue on the next map.
void UI_BattleMainWin::ShowMapEffect(bool on) {
    HOTFIX(ShowMapEffect, on);
    MapBtnTx->SetActive(on);
    // Without this, a refresh within the 0.65 delay would queue a second start, and a waiting
    // start could still play after the effect was switched off.
    CancelCall(&UI_BattleMainWin::PlayMapEffect);
    if (on) Call(&UI_BattleMainWin::PlayMapEffect, 0.65);
    else ResetMapBtn();
}

void UI_BattleMainWin::PlayMapEffect() {
    HOTFIX(PlayMapEffect);
    MapBtnTx->Play();
}

void UI_BattleMainWin::ResetMapBtn() {
    HOTFIX(ResetMapBtn);
    mMapBtn->node().SetLocalScale(Vec3(1));
}

// ---- Speed-up
void UI_BattleMainWin::RefreshSpeedUpBtn() {
    HOTFIX(RefreshSpeedUpBtn);
    const bool open = GameManager::OpenInstanceSpeedUp();
    mSpeedUpLock->SetActive(!open);
    if (open && !mShineMaterial && mShineMaterialRes) mShineMaterial = mShineMaterialRes->Copy();
    mSpeedUpBtnImg->material = open ? mShineMaterial : Ref<Material>();
}

void UI_BattleMainWin::RefreshSpeedUpRedPoint() {
    HOTFIX(RefreshSpeedUpRedPoint);
    mSpeedUpRedPoint->SetActive(Stages().mSpeedUpRedPoint);
}

void UI_BattleMainWin::ClickSpeedUpWin() {
    HOTFIX(ClickSpeedUpWin);
    if (GameManager::OpenInstanceSpeedUp()) return UI_BattlePanel::mInstance->OpenSpeedUpWin();
    const std::string text = Global::TextOf(1225001);
    if (!text.empty()) TopTips::ShowTopTips(Format(text, GameConfigData::InstanceSpeedUpLv));
}

// ---- Collecting the idle rewards
void UI_BattleMainWin::QuestInstanceGetExp() {
    HOTFIX(QuestInstanceGetExp);
    mGetHookAwardSound->PlaySound(0);
    // The request goes out first. The reward panel then opens from the counts already in the
    // player's data, and stays closed if there are none.
    NetGameManager::sendmsg(GAME_MSG_ID::INSTANCEGETEXP);
    OnOpenHookAwardWin();
}

void UI_BattleMainWin::OnOpenHookAwardWin() {
    HOTFIX(OnOpenHookAwardWin);
    if (!Stages().mHookAwardItemNums.empty()) UI_BattlePanel::mInstance->OnClickLevelNodeAwardWin();
}

void UI_BattleMainWin::GetSuccessSound() {
    HOTFIX(GetSuccessSound);
    mGetHookAwardSound->PlaySound(1);
}

void UI_BattleMainWin::PlayEffect() {
    HOTFIX(PlayEffect);
    if (mHasAwardVal) mAwardEffect->PlayEffect();
}

// ---- The other buttons
void UI_BattleMainWin::ClickClose() {
    HOTFIX(ClickClose);
    mWinObj->SetActive(false);
    // Set before CloseUIForms, so that code run by that call already sees the new value.
    // ClickHeroBtn likewise sets it to true before its jump.
    UIManager::isJumpMainUI = false;
    UIManager::CloseUIForms(UIFormConst::Battle);
}

void UI_BattleMainWin::ClickRank() {
    HOTFIX(ClickRank);
    NetGameManager::sendmsg(GAME_MSG_ID::INSTANCERNAK);
}

void UI_BattleMainWin::ClickHelp() {
    HOTFIX(ClickHelp);
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {9507});
}

void UI_BattleMainWin::ClickNodeDetail() {
    HOTFIX(ClickNodeDetail);
    if (auto stage = Stages().HookStageData) UI_BattlePanel::mInstance->ShowStage(stage->ID, UI_BattlePanel::IdleStage);
}

void UI_BattleMainWin::ClickHeroBtn() {
    HOTFIX(ClickHeroBtn);
    UIManager::isJumpMainUI = true;
    Utility::JumpToUI(UIFormConst::Hero);
}
